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

    public override Vector2 WorldPositionForPlayerSpawning => Object.ToWorld(new Vector2(0f, -1f));
}
