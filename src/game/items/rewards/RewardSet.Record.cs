namespace Cindervale;

public sealed partial class RewardSet
{
    private const byte HeaderByte_Rewards = 1;
    private const byte HeaderByte_CreatureLevel = 2;
    private const byte HeaderByte_BonusIndex = 3;
    private const byte HeaderByte_ExposeMysteryReward = 4;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Rewards);
        writer.Put(checked((byte)rewards.Length));
        foreach (var reward in rewards)
            reward.AddBytesToWriter(writer);
        writer.Put(HeaderByte_CreatureLevel);
        writer.Put(creatureLevel);
        if (OffersBonus)
        {
            writer.Put(HeaderByte_BonusIndex);
            writer.Put(bonusIndex);
        }

        if (exposeMysteryReward)
            writer.Put(HeaderByte_ExposeMysteryReward);
        writer.Put(HeaderByte_Stop);
    }

    public RewardSet(DataReader reader, GameStruct? gameStruct)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Rewards:
                    rewards = new Reward[reader.GetByte()];
                    for (int i = 0; i < rewards.Length; i++)
                        rewards[i] = Reward.NewRewardFromReader(reader, gameStruct);
                    break;
                case HeaderByte_CreatureLevel:
                    creatureLevel = reader.GetUShort();
                    break;
                case HeaderByte_BonusIndex:
                    bonusIndex = reader.GetSByte();
                    break;
                case HeaderByte_ExposeMysteryReward:
                    exposeMysteryReward = true;
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        if (bonusIndex >= rewards.Length)
            throw new DamagedDataException($"The bonus belongs to choice {bonusIndex}, but there are only {rewards.Length}.");
    }
}
