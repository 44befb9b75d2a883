using ID = Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>
/// One kind of thing that can stand in a room is one row: how its template is made, and the class of its record if it remembers more than its place. Everything else
/// is up to these two classes.
/// </summary>
public sealed class RoomObjectKind(ID id, Func<SceneObject, DungeonRoomObject> build, Func<ID, DungeonRoomObjectStruct>? newRecord = null)
{
    private static readonly Vector2 floor = new(0f, -1f); // of the cell

    public ID id { get; } = id;

    /// <summary>Adds to an object all that belongs to the thing.</summary>
    internal Func<SceneObject, DungeonRoomObject> Build { get; } = build;

    /// <summary>Still empty.</summary>
    internal DungeonRoomObjectStruct NewRecord() => newRecord?.Invoke(id) ?? new DungeonRoomObjectStruct(id, default);

    public static readonly RoomObjectKind[] All =
    [
        new(ID.CorridorWest, static thing => DungeonRoomObject_Corridor.Build(thing, isEast: false), static id => new CorridorStruct(id, default)),
        new(ID.CorridorEast, static thing => DungeonRoomObject_Corridor.Build(thing, isEast: true), static id => new CorridorStruct(id, default)),
        new(ID.Door, DungeonRoomObject_Door.Build, static _ => new DungeonRoomObjectStruct_Door(default)),
        new(ID.SpawnPoint, static thing => thing.Add(new DungeonRoomObject_SpawnPoint())),
        new(ID.TreasureChest, DungeonRoomObject_TreasureChest.Build, static _ => new DungeonRoomObjectStruct_TreasureChest(default, default)),
        new(ID.Waypoint, DungeonRoomObject_Waypoint.Build, static id => new WaypointStruct(id, default, default)),
        new(ID.Pedestal, Pedestal.Build, static _ => new PedestalStruct(default, default, default, false)),
        new(ID.DemonStatue, DemonStatue.Build),
        new(ID.KittenStatue, KittenStatue.Build),
        new(ID.WeaponRack, WeaponRack.Build),
        new(ID.MagicMirror, MagicMirror.Build),
        new(ID.Terminal, Terminal.Build, static id => new TerminalStruct(id, default)),
        new(ID.BackerSignScrawl, BackerSignScrawl.Build),

        new(ID.WallTorch, static thing => thing.Add(new DungeonRoomObject_WallTorch())),
        new(ID.HomeRoomChain_Single, static thing => thing.Add(new DungeonRoomObject_Chain())),
        new(ID.ChainLinkBridge, DungeonRoomObject_Bridge.Build),
        new(ID.KittenShelf, static thing => Fixture(thing, "prop/kitten_shelf", floor)),
        new(ID.HydraBanner, static thing => Fixture(thing, "prop/banner_hydra", default)),
        new(ID.HydraBossWaterContainer, static thing => thing.Add(new DungeonRoomObject())),
        new(ID.HomeRoomMysteryCorridorParticles, static thing =>
        {
            DungeonRoomObject_Corridor.AddDarkness(new SceneObject("Darkness", thing) { LocalPosition = new Vector2(4f, 0f) }, direction: -1f);
            new SceneObject("End", thing) { Layer = Layer.Block, LocalPosition = new Vector2(0.7f, 0f) }.Add(new BoxCollider { Size = new Vector2(3.4f, 2f) }); // it leads nowhere: nobody gets lost in the dark
            return thing.Add(new DungeonRoomObject());
        }),

        new(ID.RozeraduBossCutsceneTrigger, RozeraduBossCutsceneTrigger.Build),
        new(
            ID.Trigger_HomeRoomKittenSnatching_RozeraduEntrance,
            static thing => thing.Add(new DungeonRoomObject_GenericTrigger { sequenceID = ScriptedSequenceID.HomeRoomKittenSnatching }),
            static id => new DungeonRoomObjectStruct_GenericTrigger(id, default, true)),

        .. Several(TrapStruct.IsTrap, Trap.Build, static id => new TrapStruct(id, default)),
        .. Several(static id => id is >= ID.LockedAreaEffectContainer_Corruption and <= ID.LockedAreaEffectContainer_Temperament, static (id, thing) => LockedAreaEffectContainer.Build(thing, id)),
    ];

    private static readonly OrderedMap<ID, RoomObjectKind> byID = All.ToOrderedMap(static kind => kind.id);

    public static RoomObjectKind? Get(ID id) => byID.GetValueOrDefault(id);

    private static IEnumerable<RoomObjectKind> Several(Predicate<ID> which, Func<ID, SceneObject, DungeonRoomObject> build, Func<ID, DungeonRoomObjectStruct>? newRecord = null) =>
        Enum.GetValues<ID>().Where(id => which(id)).Select(id => new RoomObjectKind(id, thing => build(id, thing), newRecord));

    /// <summary>What only has to be seen.</summary>
    private static DungeonRoomObject Fixture(SceneObject thing, string picture, Vector2 at)
    {
        thing.AddPicture(picture, at, SortingLayers.RoomBack);
        return thing.Add(new DungeonRoomObject());
    }
}
