/*
 * Holds one world event and its tagged byte form, which GameStruct writes and reads as the entries
 * of dict_worldEvents, keyed by id.
 */
namespace Cindervale;

/// <summary>Something that has happened in a run and changes it for good.</summary>
public readonly record struct WorldEvent(WorldEventID id, bool hasHappened, ushort amount)
{
    private const byte HeaderByte_WorldEventID = 1;
    private const byte HeaderByte_HasHappened = 2;
    private const byte HeaderByte_Amount = 3;

    public void AddBytesToWriter(DataWriter writer)
    {
        // The id is written whatever its value; the other two fields are left out when not set,
        // and reading then leaves false and 0.
        writer.Put(HeaderByte_WorldEventID);
        writer.Put(id);
        writer.PutFieldIfSet(HeaderByte_HasHappened, hasHappened);
        writer.PutFieldIfSet(HeaderByte_Amount, amount);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static WorldEvent NewFromReader(DataReader reader)
    {
        // Fields start at their defaults, and each known tag replaces one of them in a copy, so
        // the tags may come in any order.
        var worldEvent = new WorldEvent();
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_WorldEventID:
                    worldEvent = worldEvent with { id = reader.GetKnown<WorldEventID>() };
                    break;
                case HeaderByte_HasHappened:
                    worldEvent = worldEvent with { hasHappened = reader.GetBool() };
                    break;
                case HeaderByte_Amount:
                    worldEvent = worldEvent with { amount = reader.GetUShort() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return worldEvent;
    }
}
