/*
 * Holds what came of one intermission as an immutable value, and turns it into tagged bytes and
 * back. AddBytesToWriter puts a tag byte before each field and a stop byte at the end.
 * NewFromReader goes from tag to tag and replaces one field at a time, so the order of the fields
 * does not matter to it. Both sides must agree on the tags and on the width of each field.
 */
namespace Cindervale;

/// <summary>What happened to the party between two rooms.</summary>
/// <param name="ushortValue">How much of the reward there is.</param>
public readonly record struct IntermissionResult(
    ushort roomNumberCleared, IntermissionID intermissionID, IntermissionOutcome outcome, IntermissionReward reward, ushort ushortValue)
{
    /// <summary>
    /// These numbers stand in the written data: giving one to another field would make existing
    /// data read wrongly.
    /// </summary>
    private const byte HeaderByte_RoomNumberCleared = 1;
    private const byte HeaderByte_IntermissionID = 2;
    private const byte HeaderByte_Outcome = 3;
    private const byte HeaderByte_Reward = 4;
    private const byte HeaderByte_UShortValue = 5;

    /// <summary>The stream only decides whether it went well.</summary>
    public IntermissionResult(ushort roomNumberCleared, SeedFactory seedFactory) : this(roomNumberCleared, IntermissionID.Null,
        seedFactory.GetRandomInt(0, 2) == 1 ? IntermissionOutcome.Bad : IntermissionOutcome.Good, IntermissionReward.Null, 0)
    { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_RoomNumberCleared);
        writer.Put(roomNumberCleared);
        writer.Put(HeaderByte_IntermissionID);
        writer.Put(intermissionID);
        writer.Put(HeaderByte_Outcome);
        writer.Put(outcome);
        writer.Put(HeaderByte_Reward);
        writer.Put(reward);
        // If this tag is absent, the reader leaves the value at 0.
        writer.PutFieldIfSet(HeaderByte_UShortValue, ushortValue);
        // Marks the end of the record, so that the reader does not take whatever follows for
        // another tag.
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static IntermissionResult NewFromReader(DataReader reader)
    {
        // The default value: each field is zero, and stays so if its tag never comes.
        var result = new IntermissionResult();
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_RoomNumberCleared:
                    result = result with { roomNumberCleared = reader.GetUShort() };
                    break;
                case HeaderByte_IntermissionID:
                    result = result with { intermissionID = reader.GetKnown<IntermissionID>() };
                    break;
                case HeaderByte_Outcome:
                    result = result with { outcome = reader.GetKnown<IntermissionOutcome>() };
                    break;
                case HeaderByte_Reward:
                    result = result with { reward = reader.GetKnown<IntermissionReward>() };
                    break;
                case HeaderByte_UShortValue:
                    result = result with { ushortValue = reader.GetUShort() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return result;
    }
}
