using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

// Templates of everything that can stand in a room. They are made when a room needs them for the first time: many are rare, and all have pictures.
public partial class Database
{
    private static readonly Vector2 floor = new(0f, -1f); // of the cell

    private readonly OrderedMap<DungeonRoomObjectID, DungeonRoomObject> dict_dungeonRoomObjects = new();
    private SceneObject roomObjectTemplates = null!;

    private void Rebuild_DungeonRoomObjects()
    {
        roomObjectTemplates = new SceneObject("DungeonRoomObjects", HasObject ? Object : null, active: false);
        dict_dungeonRoomObjects.Clear();
    }

    /// <summary>Null for the ID Null.</summary>
    public DungeonRoomObject? GetDungeonRoomObject(DungeonRoomObjectID id)
    {
        if (dict_dungeonRoomObjects.TryGetValue(id, out var template))
            return template;
        if (!Enum.IsDefined(id) || id == Null)
            return null;
        template = MakeDungeonRoomObject(id, new SceneObject(id.ToString(), roomObjectTemplates, active: false));
        template.id = id;
        dict_dungeonRoomObjects.Add(id, template);
        return template;
    }

    private static DungeonRoomObject MakeDungeonRoomObject(DungeonRoomObjectID id, SceneObject thing)
    {
        switch (id)
        {
            case CorridorWest or CorridorEast:
                return DungeonRoomObject_Corridor.Build(thing, isEast: id == CorridorEast);
            case Door:
                return DungeonRoomObject_Door.Build(thing);
            case SpawnPoint:
                return thing.Add(new DungeonRoomObject_SpawnPoint());
            case WallTorch:
                return thing.Add(new DungeonRoomObject_WallTorch());
            case DungeonRoomObjectID.DemonStatue:
                return Cindervale.DemonStatue.Build(thing);
            case Waypoint:
                return DungeonRoomObject_Waypoint.Build(thing);
            case DungeonRoomObjectID.WeaponRack:
                return Cindervale.WeaponRack.Build(thing);
            case DungeonRoomObjectID.MagicMirror:
                return Cindervale.MagicMirror.Build(thing);
            case DungeonRoomObjectID.Terminal:
                return Cindervale.Terminal.Build(thing);
            case DungeonRoomObjectID.KittenStatue:
                return Cindervale.KittenStatue.Build(thing);
            case DungeonRoomObjectID.Pedestal:
                return Cindervale.Pedestal.Build(thing);
            case DungeonRoomObjectID.BackerSignScrawl:
                return Cindervale.BackerSignScrawl.Build(thing);
            case DungeonRoomObjectID.RozeraduBossCutsceneTrigger:
                return Cindervale.RozeraduBossCutsceneTrigger.Build(thing);
            case Trigger_HomeRoomKittenSnatching_RozeraduEntrance:
                return thing.Add(new DungeonRoomObject_GenericTrigger { sequenceID = ScriptedSequenceID.HomeRoomKittenSnatching });
            case HomeRoomChain_Single:
                return thing.Add(new DungeonRoomObject_Chain());
            case ChainLinkBridge:
                return DungeonRoomObject_Bridge.Build(thing);
            case TreasureChest:
                return DungeonRoomObject_TreasureChest.Build(thing);
            case >= LockedAreaEffectContainer_Corruption and <= LockedAreaEffectContainer_Temperament:
                return LockedAreaEffectContainer.Build(thing, id);
            case var _ when TrapStruct.IsTrap(id):
                return Trap.Build(id, thing);
            default:
                Furnish(id, thing);
                return thing.Add(new DungeonRoomObject());
        }
    }

    /// <summary>What only has to be seen.</summary>
    private static void Furnish(DungeonRoomObjectID id, SceneObject thing)
    {
        switch (id)
        {
            case HomeRoomMysteryCorridorParticles:
                DungeonRoomObject_Corridor.AddDarkness(new SceneObject("Darkness", thing) { LocalPosition = new Vector2(4f, 0f) }, direction: -1f);
                new SceneObject("End", thing) { Layer = Layer.Block, LocalPosition = new Vector2(0.7f, 0f) }.Add(new BoxCollider { Size = new Vector2(3.4f, 2f) }); // it leads nowhere: nobody gets lost in the dark
                break;
            default:
                if (fixtures.TryGetValue(id, out var fixture))
                    thing.AddPicture(fixture.Picture, fixture.At, SortingLayers.RoomBack);
                break;
        }
    }

    private static readonly Dictionary<DungeonRoomObjectID, (string Picture, Vector2 At)> fixtures = new()
    {
        [KittenShelf] = ("prop/kitten_shelf", floor),
        [HydraBanner] = ("prop/banner_hydra", default),
    };
}
