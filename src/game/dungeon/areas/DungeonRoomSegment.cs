using static Cindervale.DungeonRoomSegmentID;

namespace Cindervale;

/// <summary>A set piece that a grown room may hold. No area asks for one yet.</summary>
public partial class DungeonRoomSegment(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride) : CinderClass
{
    public DungeonRoomSegmentID id { get; } = id;

    /// <summary>Null for that of the area.</summary>
    public DungeonRoomSkinID roomSkinOverride { get; } = roomSkinOverride;

    public string LocalisedName => GetString($"Segment_{id}");

    /// <summary>One can go back.</summary>
    public virtual bool CreateWestCorridor => true;

    public bool CreateRandomWaypoint => CreateWestCorridor;

    /// <summary>It changes the shape of the room before anything is placed.</summary>
    public virtual bool Carves => false;

    public virtual void CarveRoomStruct(DungeonRoomStruct roomStruct, SeedFactory seedFactory) { }

    /// <summary>Adds to a room that is otherwise finished.</summary>
    public virtual void ManipulateRoomStructSetup(in SegmentSite site) { }

    public static readonly DungeonRoomSegment[] All =
    [
        new DungeonRoomSegment_Raven(Graveyard_Raven, DungeonRoomSkinID.RavenLair),
        new DungeonRoomSegment_HydraBoss(Sewers_HydraBoss, DungeonRoomSkinID.Sewers),
        new DungeonRoomSegment_HydraBoss_v2(Sewers_HydraBoss_v2, DungeonRoomSkinID.Sewers),
        new DungeonRoomSegment(Graveyard_Entrance, DungeonRoomSkinID.RavenLair),
        new DungeonRoomSegment_SewersEntrance(Sewers_Entrance, DungeonRoomSkinID.Sewers),
        new DungeonRoomSegment_SanctuaryEntrance(Sanctuary_Entrance, DungeonRoomSkinID.Sanctuary),
        new DungeonRoomSegment_SanctuaryEventRoom(Sanctuary_EventRoom, DungeonRoomSkinID.Sanctuary),
    ];

    private static readonly OrderedMap<DungeonRoomSegmentID, DungeonRoomSegment> byID = All.ToOrderedMap(static segment => segment.id);

    /// <summary>Null for the ID Null, and for set pieces that were never built.</summary>
    public static DungeonRoomSegment? Get(DungeonRoomSegmentID id) => byID.GetValueOrDefault(id);
}

/// <summary>A finished room, as a segment finds it.</summary>
/// <param name="blob">All that is in it.</param>
/// <param name="east">The cell of the eastern corridor.</param>
/// <param name="west">The cell next to the western door.</param>
public readonly record struct SegmentSite(
    GameStruct gameStruct, NetworkedRoomStructBlob blob, Vector2 east, Vector2 west, CorridorStruct eastCorridor, DungeonRoomObjectStruct_Door eastDoor)
{
    /// <summary>The corners are counted from <see cref="east"/>, as all places below.</summary>
    public void OpenRow(int y, int fromX, int toX) => blob.OpenRow(east.Y + y, east.X + fromX, east.X + toX);

    public void MoveEasternDoor(int cells)
    {
        eastCorridor.spawnVector = eastCorridor.spawnVector.PlusX(cells);
        eastDoor.spawnVector = eastDoor.spawnVector.PlusX(cells);
    }

    public void Add(DungeonRoomObjectID id, float x, float y) => blob.Add(id, east.X + x, east.Y + y);
    public void AddDoor(float x, float y) => blob.Add(new DungeonRoomObjectStruct_Door(east.Plus(x, y)));
    public void AddYellowKey(float x, float y) => blob.AddKey(GibID.Key_Yellow, east.Plus(x, y));

    public CreatureStruct AddNpc(CreatureTemplateID id, float x, float y, bool faceWest) => blob.AddNpc(id, east.Plus(x, y), faceWest);

    public void AddBoss(CreatureTemplateID id, float x, float y, params ReadOnlySpan<GibID> gibIDsToSpawnOnDeath)
    {
        var boss = AddNpc(id, x, y, faceWest: true);
        boss.factionID = FactionID.Dark;
        boss.isBoss = true;
        boss.level = gameStruct.roomNumberEnemiesLastLeveledUpIn;
        boss.gibIDsToSpawnOnDeath.AddRange(gibIDsToSpawnOnDeath);
    }
}
