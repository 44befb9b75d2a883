namespace Cindervale;

public abstract partial class Reward
{
    private const byte HeaderByte_ConsumeSoulGroup = 1;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(RewardID);
        if (consumeSoulGroup)
            writer.Put(HeaderByte_ConsumeSoulGroup);
        writer.Put(HeaderByte_Stop);
        _AddBytesToWriter(writer);
    }

    public static Reward NewRewardFromReader(DataReader reader, GameStruct? gameStruct)
    {
        var reward = New(reader.GetKey<RewardID>(), gameStruct);
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_ConsumeSoulGroup)
                reward.consumeSoulGroup = true;
            else
                reader.OnUnknownTag();
        }

        reward._ImportValuesFromReader(reader);
        return reward;
    }

    /// <summary>The fields of the kind, with an end of their own.</summary>
    protected abstract void _AddBytesToWriter(DataWriter writer);

    protected abstract void _ImportValuesFromReader(DataReader reader);
}

public sealed partial class DemonStatueBasicReward
{
    private const byte HeaderByte_StatIncreaseAmount = 1;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_StatIncreaseAmount);
        writer.Put(amount);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_StatIncreaseAmount)
                amount = reader.GetKnown<StatIncreaseAmount>();
            else
                reader.OnUnknownTag();
        }
    }
}

public sealed partial class PotionReward
{
    private const byte HeaderByte_Intensity = 1;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Intensity);
        writer.Put(intensity);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_Intensity)
                intensity = reader.GetKnown<VesselIntensity>();
            else
                reader.OnUnknownTag();
        }
    }
}

public sealed partial class DemonStatueMysteryReward
{
    private const byte HeaderByte_StatIncreaseAmount = 1;
    private const byte HeaderByte_IsBonusReward = 2;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_StatIncreaseAmount);
        writer.Put(amount);
        if (isBonusReward)
            writer.Put(HeaderByte_IsBonusReward);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_StatIncreaseAmount:
                    amount = reader.GetKnown<StatIncreaseAmount>();
                    break;
                case HeaderByte_IsBonusReward:
                    isBonusReward = true;
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
