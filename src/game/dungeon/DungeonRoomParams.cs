/*
 * Carries one room's plan as an immutable value and turns it into bytes and back. A field travels
 * as a header byte followed by its value, and a stop byte closes the record, so fields are found
 * by tag and not by position. AddBytesToWriter and NewFromReader must agree on the tag and the
 * width of each value. A field that is absent from the bytes comes back as its default.
 */
namespace Cindervale;

/// <summary>What a run has planned for a room before anyone has made it.</summary>
/// <param name="roomNumber">0 is the home room.</param>
/// <param name="roomProfileID">Who will make the room.</param>
/// <param name="totalEnemies">Main enemies.</param>
/// <param name="isSafeRoom">Nobody fights here.</param>
/// <param name="dungeonRoomSegmentID">A set piece inside the room, or Null.</param>
/// <param name="roomSequenceID">The area to which the room belongs, or Null.</param>
public readonly record struct DungeonRoomParams(
    ushort roomNumber,
    DungeonRoomID roomProfileID,
    byte totalEnemies,
    bool isSafeRoom,
    DungeonRoomSegmentID dungeonRoomSegmentID,
    DungeonRoomSequenceID roomSequenceID)
{
    /// <summary>
    /// These numbers belong to the stored format. A new field needs one that neither these nor
    /// HeaderByte_Stop use, and 4 stays taken, since older records can still hold it.
    /// </summary>
    private const byte HeaderByte_RoomNumber = 1;
    private const byte HeaderByte_RoomProfileID = 2;
    private const byte HeaderByte_TotalEnemies = 3;
    private const byte HeaderByte_ItemIDToAward = 4; // no longer written
    private const byte HeaderByte_IsSafeRoom = 5;
    private const byte HeaderByte_DungeonRoomSegmentID = 6;
    private const byte HeaderByte_RoomSequence = 7;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_RoomNumber, roomNumber);
        // Goes out without a test, unlike the other fields, so the maker is named even when it is
        // the default.
        writer.Put(HeaderByte_RoomProfileID);
        writer.Put(roomProfileID);
        writer.PutFieldIfSet(HeaderByte_TotalEnemies, totalEnemies);
        writer.PutFieldIfSet(HeaderByte_IsSafeRoom, isSafeRoom);
        writer.PutFieldIfSet(HeaderByte_DungeonRoomSegmentID, dungeonRoomSegmentID);
        writer.PutFieldIfSet(HeaderByte_RoomSequence, roomSequenceID);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static DungeonRoomParams NewFromReader(DataReader reader)
    {
        var room = default(DungeonRoomParams);
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_RoomNumber:
                    room = room with { roomNumber = reader.GetUShort() };
                    break;
                case HeaderByte_RoomProfileID:
                    room = room with { roomProfileID = reader.GetKnown<DungeonRoomID>() };
                    break;
                case HeaderByte_TotalEnemies:
                    room = room with { totalEnemies = reader.GetByte() };
                    break;
                case HeaderByte_ItemIDToAward:
                    // The two bytes are read and dropped, so that the next GetTag finds a header
                    // byte and not the middle of an old value.
                    reader.GetUShort();
                    break;
                case HeaderByte_IsSafeRoom:
                    room = room with { isSafeRoom = reader.GetBool() };
                    break;
                case HeaderByte_DungeonRoomSegmentID:
                    room = room with { dungeonRoomSegmentID = reader.GetKnown<DungeonRoomSegmentID>() };
                    break;
                case HeaderByte_RoomSequence:
                    room = room with { roomSequenceID = reader.GetKnown<DungeonRoomSequenceID>() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return room;
    }
}
