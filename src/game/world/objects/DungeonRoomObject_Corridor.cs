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
        SizePusher(dungeonRoom);
    }

    /// <summary>Soft discs of night, larger and larger, so that neither the end of the way nor the rock around it is seen.</summary>
    public static void AddDarkness(SceneObject to, float direction)
    {
        foreach (var (away, radius) in (ReadOnlySpan<(float, float)>)[(2f, 1.8f), (2f, 1.8f), (2f, 1.8f), (3.6f, 2.4f), (3.6f, 2.4f), (5f, 3.6f), (5f, 3.6f), (6.2f, 4.6f), (8f, 6.5f), (10f, 9f), (12f, 11f), (12f, 11f)])
        {
            var dark = to.AddPicture("fx/glow", new Vector2(direction * away, 0f), SortingLayers.Darkness);
            dark.Object.LocalScale = new Vector2(radius * 2f / dark.Picture!.WorldSize.X);
            dark.Tint = Color.Hex("#0c0814");
        }
    }

    public override Vector2 WorldPositionForPlayerSpawning => Object.ToWorld(new Vector2(0f, -1f));
}
