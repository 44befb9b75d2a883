namespace Cindervale;

/// <summary>Names a room by its record, or a room that nobody has made yet by its kind and number.</summary>
public readonly record struct DungeonRoomBlob(NetID dungeonRoomNetID, DungeonRoomID roomProfileID, short roomNumber, NetID connectedCorridorNetID)
{
    private const byte HeaderByte_RoomNetID = 1;
    private const byte HeaderByte_RoomProfileID = 2;
    private const byte HeaderByte_RoomNumber = 3;
    private const byte HeaderByte_ConnectedCorridorNetID = 4;

    public bool ConnectedRoomStructHasBeenCreated => dungeonRoomNetID.HasValue;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_RoomNetID, dungeonRoomNetID);
        if (!dungeonRoomNetID.HasValue)
        {
            writer.Put(HeaderByte_RoomProfileID);
            writer.Put(roomProfileID);
            writer.Put(HeaderByte_RoomNumber);
            writer.Put(roomNumber);
        }

        writer.PutFieldIfSet(HeaderByte_ConnectedCorridorNetID, connectedCorridorNetID);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static DungeonRoomBlob NewFromReader(DataReader reader)
    {
        var blob = new DungeonRoomBlob(NetID.zero, DungeonRoomID.Null, -1, NetID.zero);
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_RoomNetID:
                    blob = blob with { dungeonRoomNetID = reader.GetNetID() };
                    break;
                case HeaderByte_RoomProfileID:
                    blob = blob with { roomProfileID = reader.GetKnown<DungeonRoomID>() };
                    break;
                case HeaderByte_RoomNumber:
                    blob = blob with { roomNumber = reader.GetShort() };
                    break;
                case HeaderByte_ConnectedCorridorNetID:
                    blob = blob with { connectedCorridorNetID = reader.GetNetID() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return blob;
    }
}
