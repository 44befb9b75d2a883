namespace Cindervale;

// One knows a room again by what is painted on the walls of its halls: huge, faint, and behind everything.
public sealed partial class DungeonRoom
{
    private const float SizeOfMurals = 1.7f;
    private const float BetweenMurals = 14f; // cells: a view shows one
    private const float OpenPartOfMural = 0.85f; // rock hides the rest

    private readonly List<Vector2> placesOfMurals = [];
    private RoomPieces murals = null!;
    private Vector2 reachOfMurals; // from their middle, in cells

    /// <summary>In halls that are large enough and have no window: at first where nothing hides it.</summary>
    private void PaintMurals()
    {
        placesOfMurals.Clear();
        murals.Begin();
        if (journey.Mural is { } mural)
        {
            var picture = Scenery.GetMural(mural);
            reachOfMurals = picture.WorldSize / Scale * (SizeOfMurals * 0.5f);
            foreach (float part in (ReadOnlySpan<float>)[1f, OpenPartOfMural])
            {
                foreach (var cell in shuffled)
                {
                    if (IsFarFromAll(placesOfMurals, cell, BetweenMurals) && IsFreeOfWindows(cell) && IsOpenAround(cell, part))
                        PaintMural(picture, cell);
                }
            }
        }

        murals.End();
    }

    private void PaintMural(Picture picture, Vector2 cell)
    {
        placesOfMurals.Add(cell);
        var mural = murals.Place(picture, cell * Scale);
        mural.Object.LocalScale = new Vector2(SizeOfMurals);
        mural.Tint = scenery.Paint * PaleLightAt(cell);
    }

    /// <summary>Nothing hangs there, or both would be hard to see.</summary>
    private bool IsPainted(Vector2 cell)
    {
        foreach (var middle in placesOfMurals)
        {
            var away = Vector2.Abs(cell - middle);
            if (away.X < reachOfMurals.X && away.Y < reachOfMurals.Y)
                return true;
        }

        return false;
    }

    private bool IsFreeOfWindows(Vector2 cell)
    {
        const float HalfOfWindow = 1.5f; // cells

        foreach (var sill in windows)
        {
            var away = Vector2.Abs(sill.PlusY(HalfOfWindow - 0.5f) - cell);
            if (away.X < reachOfMurals.X + HalfOfWindow && away.Y < reachOfMurals.Y + HalfOfWindow)
                return false;
        }

        return true;
    }

    private bool IsOpenAround(Vector2 middle, float part)
    {
        var (columns, rows) = ((int)reachOfMurals.X, (int)reachOfMurals.Y);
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
