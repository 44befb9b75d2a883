namespace Cindervale;

/// <summary>
/// A door, chest, trap or other fixed thing in a room: everything about it that outlives its object in the scene. Kinds that remember more than their
/// place have a class of their own.
/// </summary>
public partial class DungeonRoomObjectStruct(DungeonRoomObjectID id, Vector2 spawnVector) : NetworkedCinderClass
{
    public DungeonRoomObjectID id { get; } = id;

    public Vector2 spawnVector = spawnVector; // in cells
    public NetID parentDungeonRoomNetID;

    /// <summary>Names the object in the scene for others.</summary>
    public TagID tagID;

    /// <summary>Online, the server was asked what becomes of it, now or by an earlier press: his answer does it.</summary>
    public bool IsLeftToTheServer(Creature user)
    {
        if (!Others.Listen)
            return false;
        if (device.objectStructNetIDsWeAreWaitingFor.Add(netID))
            Others.Hear(Network.message_interactWithDungeonRoomObject, new(user.NetID, netID));
        return true;
    }

    /// <summary>
    /// A hero uses it: all that changes in records. It is decided once for everybody. Who plays alone decides himself; online the server does, where there is
    /// no scene, and then it happens on each machine. What can be seen of it is up to <see cref="DungeonRoomObject.OnUsed"/>.
    /// </summary>
    /// <returns>False if nothing comes of it.</returns>
    public virtual bool BeUsedBy(CreatureStruct hero) => false;

    /// <summary>Online, nothing stops half-way because nobody sees it any more: on the server it has long arrived.</summary>
    public virtual void Arrive() { }

    /// <summary>It is decided: here it happens.</summary>
    internal void BeUsedAndShowIt(CreatureStruct? hero)
    {
        if (hero != null && BeUsedBy(hero) && roomObject.Exists())
            roomObject.OnUsed(hero);
    }

    public virtual DungeonRoomObjectStruct_Door? ThisDoorStruct => null;
    public virtual DungeonRoomObjectStruct_TreasureChest? ThisChestStruct => null;
    public virtual PedestalStruct? ThisPedestalStruct => null;
    public virtual WaypointStruct? ThisWaypointStruct => null;

    /// <summary>The room in which it stands, if the run still knows that room.</summary>
    public DungeonRoomStruct? ParentDungeonRoomStruct =>
        parentNetIDDatabase != null && parentNetIDDatabase.dungeonRoomStructs.TryGetValue(parentDungeonRoomNetID, out var room) ? room : null;

    public bool IsKittenStatue => id == DungeonRoomObjectID.KittenStatue;

    /// <summary>Whether both records speak of the same object.</summary>
    public bool IsRoughlySameAs(DungeonRoomObjectStruct other) => netID == other.netID && id == other.id;
}
