namespace Cindervale;

/// <summary>Where somebody wants to go among the slots; several at once are possible.</summary>
[Flags]
public enum SlotDirection : byte
{
    None = 0,
    Up = 1,
    Down = 2,
    Left = 4,
    Right = 8,
}

/// <summary>Goes through slots that lie in rows. Left and right lead through all of them, like reading.</summary>
public static class SlotSelector_Grid
{
    /// <param name="places">Of all slots, row by row from the top. Slots of one row may stand a little higher or lower.</param>
    /// <param name="columns">How many there are in each row; only the last one may have less.</param>
    /// <param name="currentSlotIndex">-1 if none is chosen.</param>
    /// <param name="directions">The first of up, down, left and right counts.</param>
    /// <param name="isForCanvasMenu">There, the bars of filters lie above the first row.</param>
    /// <param name="returnNull_navigateUp">The way leads out of the slots.</param>
    /// <returns>-1 if nothing changes.</returns>
    public static int GetNewSlotIndex(
        IReadOnlyList<Vector2> places, int columns, int currentSlotIndex, SlotDirection directions, bool isForCanvasMenu, out bool returnNull_navigateUp)
    {
        returnNull_navigateUp = false;
        int total = places.Count;
        if (total == 0 || directions == SlotDirection.None)
            return -1;
        if ((directions & (SlotDirection.Up | SlotDirection.Down)) == 0)
        {
            int step = (directions & SlotDirection.Left) != 0 ? -1 : 1;
            return currentSlotIndex < 0 ? step > 0 ? 0 : total - 1 : (currentSlotIndex + step + total) % total;
        }

        int rows = (total + columns - 1) / columns, row = currentSlotIndex < 0 ? -1 : currentSlotIndex / columns;
        bool goesUp = (directions & SlotDirection.Up) != 0;
        if (goesUp && row == 0 && isForCanvasMenu)
        {
            returnNull_navigateUp = true;
            return -1;
        }

        int target = row < 0 ? goesUp ? rows - 1 : 0 : (row + (goesUp ? -1 : 1) + rows) % rows;
        int first = target * columns, end = Math.Min(total, first + columns);
        return currentSlotIndex < 0 ? first : Nearest(places, first, end, places[currentSlotIndex], looksAtHeight: !isForCanvasMenu);
    }

    /// <summary>Of two that are as far to the side, the left one; on the wheel that only holds from its middle, and otherwise the nearer one is taken.</summary>
    private static int Nearest(IReadOnlyList<Vector2> places, int first, int end, Vector2 from, bool looksAtHeight)
    {
        const float SameDistance = 0.001f;

        int nearest = first;
        for (int i = first + 1; i < end; i++)
        {
            var (one, other) = (Vector2.Abs(places[i] - from), Vector2.Abs(places[nearest] - from));
            if (one.X < other.X - SameDistance || looksAtHeight && from.X != 0f && one.X < other.X + SameDistance && one.Y < other.Y - SameDistance)
                nearest = i;
        }

        return nearest;
    }
}

/// <summary>Goes through eight slots in a ring, of which the first stands at the top and the others follow clockwise.</summary>
public static class SlotSelector_Radial
{
    private const int OutOfRing = -2;

    // Step by step, from each slot. The first direction that is held counts.
    private static readonly (SlotDirection Held, int To)[][] steps =
    [
        [(SlotDirection.Right, 1), (SlotDirection.Left, 7), (SlotDirection.Down, 4), (SlotDirection.Up, OutOfRing)],
        [(SlotDirection.Up | SlotDirection.Left, 0), (SlotDirection.Right | SlotDirection.Down, 2)],
        [(SlotDirection.Up, 1), (SlotDirection.Down, 3), (SlotDirection.Left, 6)],
        [(SlotDirection.Up | SlotDirection.Right, 2), (SlotDirection.Down | SlotDirection.Left, 4)],
        [(SlotDirection.Up, 0), (SlotDirection.Right, 3), (SlotDirection.Left, 5)],
        [(SlotDirection.Up | SlotDirection.Left, 6), (SlotDirection.Right | SlotDirection.Down, 4)],
        [(SlotDirection.Up, 7), (SlotDirection.Right, 2), (SlotDirection.Down, 5)],
        [(SlotDirection.Up | SlotDirection.Right, 0), (SlotDirection.Down | SlotDirection.Left, 6)],
    ];

    /// <param name="currentSlotIndex">Counts only step by step.</param>
    /// <param name="directions">All that are held.</param>
    /// <param name="selectingRadiallyLikeThumbstick">The stick points at the slot.</param>
    /// <param name="returnNull_navigateUp">The way leads out of the ring.</param>
    /// <returns>-1 if nothing changes.</returns>
    public static int GetNewSlotIndex(int currentSlotIndex, SlotDirection directions, bool selectingRadiallyLikeThumbstick, out bool returnNull_navigateUp)
    {
        returnNull_navigateUp = false;
        if (selectingRadiallyLikeThumbstick)
            return PointedAt(directions);
        if (currentSlotIndex < 0 || currentSlotIndex >= steps.Length)
            return -1;
        foreach (var (held, to) in steps[currentSlotIndex])
        {
            if ((directions & held) == 0)
                continue;
            returnNull_navigateUp = to == OutOfRing;
            return Math.Max(-1, to);
        }

        return -1;
    }

    private static int PointedAt(SlotDirection directions)
    {
        bool goesRight = (directions & SlotDirection.Right) != 0, goesLeft = (directions & SlotDirection.Left) != 0;
        if ((directions & SlotDirection.Up) != 0)
            return goesRight ? 1 : goesLeft ? 7 : 0;
        if ((directions & SlotDirection.Down) != 0)
            return goesRight ? 3 : goesLeft ? 5 : 4;
        return goesRight ? 2 : goesLeft ? 6 : -1;
    }
}
