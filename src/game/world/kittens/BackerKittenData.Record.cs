/*
 * Writes and reads the available kittens, the rewards that belong to kittens and the numbers of
 * the rescued. One table ties each tag to its way of writing and reading, and AddBytesToWriter and
 * the reading constructor both run through it. Rewards and rescued numbers are stored as a count
 * byte and then that many entries.
 */
namespace Cindervale;

public sealed partial class BackerKittenData
{
    /// <summary>
    /// Tags are part of the saved data, so a number must keep its meaning. Tag 3 is only read: its
    /// byte has to be taken off the stream for the next tag to be found, and the value is dropped.
    /// </summary>
    private static readonly RecordFields<BackerKittenData> fields = new("ERROR: BackerKittenData constructor: No case for header byte", endsThere: true)
    {
        { 1, static it => it.kittenNumbersAvailable, byte.MaxValue, static (to, number) => to.Put(number), ReadNumber },
        { 2, static it => it.dict_kittenNumbers_rewards.Count > 0, static (it, to) => it.PutRewards(to), static (it, from) => it.GetRewards(from) },
        { 4, static it => it.backerKittenNumbersRescued.Count > 0, static (it, to) => it.PutRescued(to), static (it, from) => it.GetRescued(from) },

        { 3, static (_, from) => from.GetByte() }, // old versions counted the rescued ones
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public BackerKittenData(DataReader reader) => fields.Read(this, reader);

    private void PutRewards(DataWriter writer)
    {
        // One byte is enough for the count, as the keys are distinct kitten numbers.
        writer.Put((byte)dict_kittenNumbers_rewards.Count);
        foreach (var (number, reward) in dict_kittenNumbers_rewards)
        {
            writer.Put(number);
            reward.AddBytesToWriter(writer);
        }
    }

    private void GetRewards(DataReader reader)
    {
        // The index is evaluated before the right side, so the number is read before its reward,
        // in the order in which PutRewards wrote them.
        for (int left = reader.GetByte(); left > 0; left--)
            dict_kittenNumbers_rewards[ReadNumber(reader)] = Reward.NewRewardFromReader(reader, reader.GameStruct);
    }

    private void PutRescued(DataWriter writer)
    {
        writer.Put((byte)backerKittenNumbersRescued.Count);
        foreach (byte number in backerKittenNumbersRescued)
            writer.Put(number);
    }

    private void GetRescued(DataReader reader)
    {
        for (int left = reader.GetByte(); left > 0; left--)
            backerKittenNumbersRescued.Add(ReadNumber(reader));
    }

    /// <summary>
    /// Kitten numbers from saved data come through here: 0 or anything above TotalKittens throws
    /// instead of getting into the collections.
    /// </summary>
    private static byte ReadNumber(DataReader reader) => reader.GetByte() is >= 1 and <= TotalKittens and var number
        ? number
        : throw new DamagedDataException("There is no kitten with such a number.");
}
