namespace Cindervale;

// Where things can stand. Only while a room is made.
public partial class DungeonRoomStruct
{
    /// <summary>Open cells with ground below them, as long as nobody has taken them.</summary>
    [NotSaved] public readonly List<Vector2> spawnableVectors = [];

    [NotSaved] public Vector2 leftmostSpawnableVector;
    [NotSaved] public Vector2 rightmostSpawnableVector;

    public void RecalculateSpawnableVectors()
    {
        spawnableVectors.Clear();
        foreach (var cell in wallVectors)
        {
            if (!wallVectors.Contains(cell.PlusY(-1f)))
                spawnableVectors.Add(cell);
        }
    }

    /// <summary>Takes the two ends of the room, where its doors will be. Needs at least two cells to stand on.</summary>
    public void SetLeftmostAndRightmostSpawnableVectors(HashSet<int> reservedColumns, HashSet<int> reservedRows)
    {
        reservedColumns.Clear();
        reservedRows.Clear();
        leftmostSpawnableVector = Take(spawnableVectors.MinBy(static cell => cell.X));
        rightmostSpawnableVector = Take(spawnableVectors.MaxBy(static cell => cell.X));

        Vector2 Take(Vector2 cell)
        {
            spawnableVectors.Remove(cell);
            reservedColumns.Add((int)cell.X);
            reservedRows.Add((int)cell.Y);
            return cell;
        }
    }
}
