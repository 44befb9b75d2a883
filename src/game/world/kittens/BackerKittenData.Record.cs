namespace Cindervale;

public sealed partial class BackerKittenData
{
    private const byte HeaderByte_KittenNumbersAvailable = 1;
    private const byte HeaderByte_Rewards = 2;
    private const byte HeaderByte_TotalKittensRescued_DEPRECATED = 3;
    private const byte HeaderByte_BackerKittenNumbersRescued = 4;

    public void AddBytesToWriter(DataWriter writer)
    {
        if (kittenNumbersAvailable.Count > 0)
        {
            writer.Put(HeaderByte_KittenNumbersAvailable);
            writer.Put(checked((byte)kittenNumbersAvailable.Count));
            foreach (byte number in kittenNumbersAvailable)
                writer.Put(number);
        }

        if (dict_kittenNumbers_rewards.Count > 0)
        {
            writer.Put(HeaderByte_Rewards);
            writer.Put((byte)dict_kittenNumbers_rewards.Count);
            foreach (var (number, reward) in dict_kittenNumbers_rewards)
            {
                writer.Put(number);
                reward.AddBytesToWriter(writer);
            }
        }

        if (backerKittenNumbersRescued.Count > 0)
        {
            writer.Put(HeaderByte_BackerKittenNumbersRescued);
            writer.Put((byte)backerKittenNumbersRescued.Count);
            foreach (byte number in backerKittenNumbersRescued)
                writer.Put(number);
        }

        writer.Put(HeaderByte_Stop);
    }

    public BackerKittenData(DataReader reader, GameStruct? gameStruct)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_KittenNumbersAvailable:
                    kittenNumbersAvailable.Clear();
                    for (int left = reader.GetByte(); left > 0; left--)
                        kittenNumbersAvailable.Add(ReadNumber(reader));
                    break;
                case HeaderByte_Rewards:
                    for (int left = reader.GetByte(); left > 0; left--)
                        dict_kittenNumbers_rewards[ReadNumber(reader)] = Reward.NewRewardFromReader(reader, gameStruct);
                    break;
                case HeaderByte_TotalKittensRescued_DEPRECATED:
                    reader.GetByte();
                    break;
                case HeaderByte_BackerKittenNumbersRescued:
                    for (int left = reader.GetByte(); left > 0; left--)
                        backerKittenNumbersRescued.Add(ReadNumber(reader));
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: BackerKittenData constructor: No case for header byte {tag}");
                    return;
            }
        }
    }

    private static byte ReadNumber(DataReader reader) => reader.GetByte() is >= 1 and <= TotalKittens and var number
        ? number
        : throw new DamagedDataException("There is no kitten with such a number.");
}
