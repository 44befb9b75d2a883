namespace Cindervale;

/// <summary>The mouth of the way into another room. Behind it, the way goes on for some cells in the dark.</summary>
public sealed partial class DungeonRoomObject_Corridor : DungeonRoomObject
{
    private const int CellsBehindMouth = 3;

    private readonly Vector2[] cellsBehind = new Vector2[CellsBehindMouth];

    private float Direction => id == DungeonRoomObjectID.CorridorEast ? 1f : -1f;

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
    public override void OnInstantiated(DungeonRoom dungeonRoom) => AddDarkness(Object, new Vector2(Direction * CellsBehindMouth * DungeonRoom.Scale, 0f));

    public static void AddDarkness(SceneObject to, Vector2 at)
    {
        const float Radius = 5.4f;
        const int Times = 3; // the disc is soft, the night is not

        for (int i = 0; i < Times; i++)
        {
            var dark = to.AddPicture("fx/glow", at, SortingLayers.Block, 40);
            dark.Object.LocalScale = new Vector2(Radius * 2f / dark.Picture!.WorldSize.X);
            dark.Tint = Color.Hex("#0c0814");
        }
    }

    public override Vector2 WorldPositionForPlayerSpawning => Object.ToWorld(new Vector2(0f, -1f));
}
