namespace Cindervale;

// Doors, chests, traps: each record gets its live object, a copy of the template that the registry holds for its kind.
public sealed partial class DungeonRoom
{
    /// <summary>In the order of their records.</summary>
    [Own] public readonly List<DungeonRoomObject> instantiatedDungeonRoomObjects = [];

    /// <summary>Where players appear. The object itself sets it.</summary>
    [Own] public DungeonRoomObject? spawnPoint;

    [Own] private readonly List<DungeonRoomObject_Door> doors = [];

    /// <summary>Whether that place lies behind a closed door, seen from the room.</summary>
    public bool IsShutOff(Vector2 place)
    {
        foreach (var door in doors)
        {
            if (door.Exists() && door.ShutsOff(place))
                return true;
        }

        return false;
    }

    private void CreateObjects(DungeonRoomStruct room)
    {
        foreach (var record in game.currentGameStruct.netIDDatabase.GetDungeonRoomObjectStructsForRoom(room.netID))
            InstantiateDungeonRoomObjectFromStruct(record);
    }

    /// <returns>Null, and a line in the log, if nobody knows such a thing.</returns>
    public DungeonRoomObject? InstantiateDungeonRoomObjectFromStruct(DungeonRoomObjectStruct record)
    {
        if (db.GetDungeonRoomObject(record.id) is not { } template)
        {
            Log.Warn($"Room {CurrentRoomNumber}: there is no template for {record.id}; its place stays empty.");
            return null;
        }

        var roomObject = template.Copy(shape);
        roomObject.Object.LocalPosition = record.spawnVector * Scale;
        instantiatedDungeonRoomObjects.Add(roomObject);
        if (roomObject is DungeonRoomObject_Door door)
            doors.Add(door);
        if (roomObject is DungeonRoomObject_Corridor corridor)
            corridors.Add(corridor);
        roomObject.room = this;
        roomObject.OnInstantiated(this);
        record.ApplyValuesToDungeonRoomObject(roomObject);
        roomObject.OnInstantiatedAfterReceivingStructValues();
        skin?.Dress(roomObject.Object, skin.Recolouring, scenery.Fire, second: NumberOfLook % 2 != 0);
        roomObject.Object.Active = true;
        return roomObject;
    }

    private void DestroyObjects()
    {
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            if (!roomObject.Exists())
                continue;
            if (roomObject.objectStruct?.roomObject == roomObject)
                roomObject.objectStruct.roomObject = null;
            if (device.isOnline)
                roomObject.objectStruct?.Arrive();
            roomObject.Object.Destroy();
        }

        instantiatedDungeonRoomObjects.Clear();
        doors.Clear();
        corridors.Clear();
        spawnPoint = null;
    }
}
