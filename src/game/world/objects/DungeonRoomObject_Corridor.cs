namespace Cindervale;

/// <summary>The mouth of the way into another room. Behind it, the way goes on for some cells in the dark.</summary>
public sealed partial class DungeonRoomObject_Corridor : DungeonRoomObject
{
    private const int CellsBehindMouth = 3;

    private readonly Vector2[] cellsBehind = new Vector2[CellsBehindMouth];

    private float Direction => id == DungeonRoomObjectID.CorridorEast ? 1f : -1f;

    public override bool MustBeGrounded => true;
    public override bool MustHaveBlockOnEastSide => id == DungeonRoomObjectID.CorridorEast;
    public override bool MustHaveBlockOnWestSide => id == DungeonRoomObjectID.CorridorWest;
    public override string GetName(NameScope scope) => GetString($"DungeonRoomObject_{id}");

    public override ReadOnlySpan<Vector2> ExtraWallVectors
    {
        get
        {
            for (int i = 0; i < CellsBehindMouth; i++)
                cellsBehind[i] = spawnVector.PlusX(Direction * (i + 1));
            return cellsBehind;
        }
    }

    /// <summary>Before everything, so that whoever leaves is swallowed.</summary>
    public override void OnInstantiated(DungeonRoom dungeonRoom)
    {
        AddDarkness(Object, Direction);
        SwallowEnd(Object, Direction);
        SizePusher(dungeonRoom);
    }

    /// <summary>
    /// Soft ovals of night that lie in the way alone: its end is not seen, but the rock around it is. Only a shade of them falls on the rock, too.
    /// </summary>
    public static void AddDarkness(SceneObject to, float direction)
    {
        Add(away: 6.5f, halfLength: 6.5f, halfHeight: 5f, alpha: 0.55f).OnlyOutsideMasks = false;
        foreach (var (away, halfLength, times) in (ReadOnlySpan<(float, float, int)>)[(3.4f, 2.6f, 2), (5.4f, 3.2f, 5), (7f, 2.8f, 5)])
        {
            for (int i = 0; i < times; i++)
                Add(away, halfLength, halfHeight: 2.8f);
        }

        // Blades hang down before the edge of the floor.
        for (int i = 0; i < 4; i++)
            Add(away: 6.6f, halfLength: 4.8f, halfHeight: 0.7f, height: -1.1f).OnlyOutsideMasks = false;

        Sprite Add(float away, float halfLength, float halfHeight, float alpha = 1f, float height = 0f)
        {
            var dark = to.AddPicture("fx/glow", new Vector2(direction * away, height), SortingLayers.Darkness);
            dark.Object.LocalScale = new Vector2(halfLength, halfHeight) * 2f / dark.Picture!.WorldSize.X;
            dark.Tint = Widgets.Night.WithAlpha(alpha);
            dark.OnlyOutsideMasks = true;
            return dark;
        }
    }

    /// <summary>Whoever waits there for his friends stands half in the rock: it has to be as dark as the way.</summary>
    public static void SwallowEnd(SceneObject to, float direction) => to.Add(new ShadeField
    {
        SortingLayer = SortingLayers.Darkness,
        Color = Widgets.Night,
        Area = Box.Around(new Vector2(direction * 7.5f, 0f), new Vector2(7f)),
        DensityAt = direction > 0f ? static corner => Night(corner.X - 0.5f, corner.Y - 0.5f) : static corner => Night(0.5f - corner.X, corner.Y - 0.5f),
    });

    private static float Night(float away, float height) =>
        Ease((away - 4.4f) / 1.6f) * Ease((10.6f - away) / 2.6f) * Ease((3.2f - MathF.Abs(height)) / 2f);

    private static float Ease(float part) => Math.Clamp(part, 0f, 1f) is var t ? t * t * (3f - 2f * t) : 0f;

    public override Vector2 WorldPositionForPlayerSpawning => Object.ToWorld(new Vector2(0f, -1f));
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind corridorWest = new(DungeonRoomObjectID.CorridorWest,
        static thing => DungeonRoomObject_Corridor.Build(thing, isEast: false), static (id, cell) => new CorridorStruct(id, cell));
    public static readonly RoomObjectKind corridorEast = new(DungeonRoomObjectID.CorridorEast,
        static thing => DungeonRoomObject_Corridor.Build(thing, isEast: true), static (id, cell) => new CorridorStruct(id, cell));

    /// <summary>It leads nowhere: nobody gets lost in the dark.</summary>
    public static readonly RoomObjectKind mysteryCorridor = new(DungeonRoomObjectID.HomeRoomMysteryCorridorParticles, static thing =>
    {
        DungeonRoomObject_Corridor.AddDarkness(new SceneObject("Darkness", thing) { LocalPosition = new Vector2(4f, 0f) }, direction: -1f);
        new SceneObject("End", thing) { Layer = Layer.Block, LocalPosition = new Vector2(0.7f, 0f) }.Add(new BoxCollider { Size = new Vector2(3.4f, 2f) });
        return thing.Add(new MysteryCorridor());
    });

    private sealed class MysteryCorridor : DungeonRoomObject
    {
        public override void OnInstantiated(DungeonRoom dungeonRoom) =>
            DungeonRoomObject_Corridor.SwallowEnd(new SceneObject("End of the way", Object) { LocalPosition = new Vector2(6f, 0f) }, direction: -1f);
    }
}
