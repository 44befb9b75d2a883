namespace Cindervale;

// One knows a room again by what is painted on the walls of its halls: huge, faint, and behind everything.
public sealed partial class DungeonRoom
{
    private const float SizeOfMurals = 1.7f;
    private const float BetweenMurals = 14f; // cells: a view shows one
    private const float OpenPartOfMural = 0.85f; // rock hides the rest

    private readonly List<Box> paintings = []; // in cells: these, and what else is large and hangs on walls
    private RoomPieces murals = null!;

    /// <summary>In halls that are large enough and have no window: at first where nothing hides it.</summary>
    private void PaintMurals()
    {
        murals.Begin();
        if (journey.Mural is { } mural && !IsUnderSky)
        {
            var picture = Scenery.GetMural(mural);
            var size = picture.WorldSize / Scale * SizeOfMurals;
            foreach (float part in (ReadOnlySpan<float>)[1f, OpenPartOfMural])
            {
                foreach (var cell in shuffled)
                {
                    if (IsFarFromPaintings(cell) && IsFreeOfWindows(Box.Around(cell, size)) && IsOpenAround(cell, size * 0.5f, part))
                        PaintMural(picture, cell, size);
                }
            }
        }

        murals.End();
    }

    private void PaintMural(Picture picture, Vector2 cell, Vector2 size)
    {
        paintings.Add(Box.Around(cell, size));
        var mural = murals.Place(picture, cell * Scale);
        mural.Object.LocalScale = new Vector2(SizeOfMurals);
        mural.Tint = scenery.Paint * PaleLightAt(cell);
    }

    /// <summary>Nothing hangs there, or both would be hard to see.</summary>
    private bool IsPainted(Vector2 cell)
    {
        foreach (var painting in paintings)
        {
            if (painting.Contains(cell))
                return true;
        }

        return false;
    }

    private bool IsFarFromPaintings(Vector2 cell)
    {
        foreach (var painting in paintings)
        {
            if (Vector2.Distance(painting.Centre, cell) < BetweenMurals)
                return false;
        }

        return true;
    }

    private bool IsFreeOfWindows(Box area)
    {
        const float Window = 3f; // cells

        foreach (var sill in windows)
        {
            if (Box.Around(sill.PlusY((Window - 1f) * 0.5f), new Vector2(Window)).Overlaps(area))
                return false;
        }

        return true;
    }

    private bool IsOpenAround(Vector2 middle, Vector2 reach, float part)
    {
        var (columns, rows) = ((int)reach.X, (int)reach.Y);
        int hidden = (int)((1f - part) * (2 * columns + 1) * (2 * rows + 1));
        for (int y = -rows; y <= rows; y++)
        {
            for (int x = -columns; x <= columns; x++)
            {
                if (!IsLit(middle + new Vector2(x, y)) && hidden-- == 0)
                    return false;
            }
        }

        return true;
    }
}
