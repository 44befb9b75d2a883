/*
 * Carries the number that a modifier rolled for one room and turns it into tagged bytes and back.
 * Reading starts from None and takes the tags in whatever order they come until GetTag answers
 * false, so a field that was not written keeps its default.
 */
namespace Cindervale;

/// <summary>What a room modifier rolled for one room, for example how far the room tilts.</summary>
public readonly record struct RoomModifierCustomData(RoomModifierID roomModifierID, float Float)
{
    /// <summary>
    /// Writer and reader share these tags; a changed value would make bytes already written
    /// unreadable.
    /// </summary>
    private const byte HeaderByte_RoomModifierID = 1;
    private const byte HeaderByte_Float = 2;

    public static RoomModifierCustomData None => default;

    /// <summary>
    /// None has the default ID, so this relies on RoomModifierID.Null being the default.
    /// </summary>
    public bool Exists => roomModifierID != RoomModifierID.Null;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_RoomModifierID);
        writer.Put(roomModifierID);
        writer.PutFieldIfSet(HeaderByte_Float, Float);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static RoomModifierCustomData NewFromReader(DataReader reader)
    {
        var data = None;
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_RoomModifierID:
                    data = data with { roomModifierID = reader.Get<RoomModifierID>() };
                    break;
                case HeaderByte_Float:
                    data = data with { Float = reader.GetFloat() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return data;
    }
}
