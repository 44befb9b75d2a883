/*
 * Saves and loads a set of choices as numbered fields, with the rewards nested as records of their
 * own.
 */
namespace Cindervale;

public sealed partial class RewardSet
{
    private static readonly RecordFields<RewardSet> fields = new()
    {
        {
            1, static (it, to) => it.PutRewards(to),
            static (it, from) => it.rewards = from.GetList(from.GetByte(), 1, static from => Reward.NewRewardFromReader(from, from.GameStruct))
        },
        { 2, static it => ref it.creatureLevel, Written.Always },
        { 3, static it => it.OffersBonus, static (it, to) => to.Put(it.bonusIndex), static (it, from) => it.bonusIndex = from.GetSByte() },
        { 4, static it => ref it.exposeMysteryReward, Written.AsTagAlone },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public RewardSet(DataReader reader)
    {
        fields.Read(this, reader);
        // Checked once all fields are in; GetBonusRewardFromRegularReward would otherwise index
        // past the array.
        if (bonusIndex >= rewards.Length)
            throw new DamagedDataException($"The bonus belongs to choice {bonusIndex}, but there are only {rewards.Length}.");
    }

    private void PutRewards(DataWriter writer)
    {
        // The count is read back as one byte, so more than 255 rewards throw here rather than
        // write a wrapped count.
        writer.Put(checked((byte)rewards.Length));
        foreach (var reward in rewards)
            reward.AddBytesToWriter(writer);
    }
}
