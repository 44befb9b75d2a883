/*
 * Saves rewards and builds them again. A record holds the ID, then the shared fields, then those
 * of the subclass, and reading must follow the same order. Worths and texts are not written, since
 * they are worked out again from the ID, the rolled fields and, for some kinds, the run's ruleset.
 */
namespace Cindervale;

public abstract partial class Reward
{
    private static readonly RecordFields<Reward> fields = new()
    {
        { 1, static it => ref it.consumeSoulGroup, Written.AsTagAlone },
    };

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(RewardID);
        fields.Write(this, writer);
        _AddBytesToWriter(writer);
    }

    public static Reward NewRewardFromReader(DataReader reader, GameStruct? gameStruct)
    {
        // The ID comes first because New needs it to pick the subclass, whose own import runs
        // below. An ID that New refuses throws DamagedDataException before any field is read.
        var reward = New(reader.GetKey<RewardID>(), gameStruct);
        fields.Read(reward, reader);
        reward._ImportValuesFromReader(reader);
        return reward;
    }

    /// <summary>The fields of the kind, with an end of their own.</summary>
    protected abstract void _AddBytesToWriter(DataWriter writer);

    protected abstract void _ImportValuesFromReader(DataReader reader);
}

public sealed partial class DemonStatueBasicReward
{
    private static readonly RecordFields<DemonStatueBasicReward> fields = new()
    {
        { 1, static it => ref it.amount, Written.Always },
    };

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportValuesFromReader(DataReader reader) => fields.Read(this, reader);
}

public sealed partial class PotionReward
{
    private static readonly RecordFields<PotionReward> fields = new()
    {
        { 1, static it => ref it.intensity, Written.Always },
    };

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportValuesFromReader(DataReader reader) => fields.Read(this, reader);
}

public sealed partial class DemonStatueMysteryReward
{
    /// <summary>
    /// isBonusReward has to be kept with the amount, as it decides whether the choice number or the
    /// bonus number applies.
    /// </summary>
    private static readonly RecordFields<DemonStatueMysteryReward> fields = new()
    {
        { 1, static it => ref it.amount, Written.Always },
        { 2, static it => ref it.isBonusReward, Written.AsTagAlone },
    };

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportValuesFromReader(DataReader reader) => fields.Read(this, reader);
}
