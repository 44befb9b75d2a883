namespace Cindervale;

/// <summary>Places in a room are counted in cells of 2 units; cell (0, 0) lies around the origin.</summary>
public static class SpawnVector
{
    private const float Furthest = 1000f; // several times as far as rooms grow

    /// <summary>A place that no room reaches is damage: rock would be built all the way there.</summary>
    public static Vector2 FromReader(DataReader reader)
    {
        var cell = reader.GetVector2();
        return Math.Max(Math.Abs(cell.X), Math.Abs(cell.Y)) <= Furthest ? cell : throw new DamagedDataException($"There is no cell {cell}.");
    }

    /// <summary>The floor of that cell, where creatures stand.</summary>
    public static Vector2 ToWorldPosition(Vector2 cell) => new(2f * cell.X, 2f * (cell.Y - 0.5f));

    /// <summary>The same in a room that leans by so many degrees.</summary>
    public static Vector2 ToWorldPositionWithTiltApplied(Vector2 cell, float angle) => RoomTilt.TiltAboutRoom(ToWorldPosition(cell), angle);

    /// <summary>The centre of that cell, where room objects and decals are.</summary>
    public static Vector2 ToWorldPositionForDecalDoodad(Vector2 cell) => 2f * cell;
}
