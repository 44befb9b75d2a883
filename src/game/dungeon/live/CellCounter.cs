using System.Runtime.CompilerServices;

namespace Cindervale;

/// <summary>Knows how many cells of an area have been noted, however large it is: four numbers tell it.</summary>
public sealed class CellCounter
{
    private int[] counts = []; // to the left of and below each corner, row by row
    private Vector2 first;
    private int columns, rows; // of corners

    /// <param name="firstCell">The lowest one on the left.</param>
    /// <param name="width">In cells.</param>
    /// <param name="height">In cells.</param>
    public void Begin(Vector2 firstCell, int width, int height)
    {
        (first, columns, rows) = (firstCell, width + 1, height + 1);
        if (counts.Length < columns * rows)
            counts = new int[columns * rows];
        Array.Clear(counts, 0, columns * rows);
    }

    public void Note(Vector2 cell) => counts[(int)(cell.Y - first.Y + 1f) * columns + (int)(cell.X - first.X + 1f)] = 1;

    [MethodImpl(DungeonRoom.FastFromTheStart)]
    public void End()
    {
        for (int y = 1; y < rows; y++)
        {
            int inRow = 0;
            for (int x = 1; x < columns; x++)
            {
                ref int count = ref counts[y * columns + x];
                inRow += count;
                count = counts[(y - 1) * columns + x] + inRow;
            }
        }
    }

    /// <summary>Of the cells whose middles lie in it, edges included.</summary>
    public int CountIn(Box area)
    {
        int left = Clamped(MathF.Ceiling(area.Min.X) - first.X, columns), right = Math.Max(left, Clamped(MathF.Floor(area.Max.X) - first.X + 1f, columns));
        int lower = Clamped(MathF.Ceiling(area.Min.Y) - first.Y, rows), upper = Math.Max(lower, Clamped(MathF.Floor(area.Max.Y) - first.Y + 1f, rows));
        return counts[upper * columns + right] - counts[upper * columns + left] - counts[lower * columns + right] + counts[lower * columns + left];

        static int Clamped(float corner, int corners) => (int)Math.Clamp(corner, 0f, corners - 1f);
    }
}
