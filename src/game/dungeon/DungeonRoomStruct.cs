namespace Cindervale;

/// <summary>One room of a run: its shape, its marks and its rules. What stands and lives in it are records of their own that name the room.</summary>
/// <remarks>Cells are whole numbers, y upwards; one cell is 2 units wide and the centre of cell (0, 0) lies at the origin.</remarks>
public partial class DungeonRoomStruct : NetworkedCinderClass
{
    /// <summary>The open cells; everything else is rock. Later seeded steps walk them in the order in which they were opened.</summary>
    public readonly OrderedSet<Vector2> wallVectors = new();

    /// <summary>Who made the room.</summary>
    public DungeonRoomID roomID;

    /// <summary>In the order in which they were added, each at most once.</summary>
    public readonly List<RoomModifierID> roomModifierIDs = [];

    public readonly OrderedMap<RoomModifierID, RoomModifierCustomData> dict_roomModifierCustomDatas = new();

    public readonly List<DecalStruct> decalStructs = [];

    /// <summary>The time that the party spent here; locked in the home room.</summary>
    public Stopwatch stopwatch = new();

    /// <summary>0 is the home room.</summary>
    public ushort roomNumber;

    /// <summary>Null if the room looks as its kind does.</summary>
    public DungeonRoomSkinID randomRoomSkinIDOverride;

    public ushort journal_enemiesSpawned;
    public ushort journal_soulsSpawned;
    public bool isKittenChamber;

    /// <summary>Where players appear; zero if nobody has entered yet.</summary>
    public NetID spawnPointObjectNetID;

    public DungeonRoomStruct(ushort roomNumber)
    {
        this.roomNumber = roomNumber;
        stopwatch.IsLocked = IsHomeRoom;
    }

    public bool IsHomeRoom => roomNumber == 0;

    /// <summary>A cell that is open already stays where it is in the order.</summary>
    public void AddWallVector(Vector2 cell) => wallVectors.Add(cell);

    /// <summary>Whether both records speak of the same room.</summary>
    public bool IsRoughlySameAs(DungeonRoomStruct other) => netID == other.netID && roomID == other.roomID && roomNumber == other.roomNumber;

    public override string ToString() => $"NetID: {netID}. RoomNumber: {roomNumber}";
}
