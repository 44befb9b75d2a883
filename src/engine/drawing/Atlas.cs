namespace Cindervale.Engine;

/// <summary>Packs rectangles into large textures, each one as low as it fits: the skyline of a page only ever rises.</summary>
internal sealed class Atlas(int pageSize, int levels)
{
    // The first picture waits for them: without a graphics card, it takes a third of a second to wipe a large page.
    private const int FirstPages = 2, FirstSize = 2048;

    private readonly List<Page> pages = [];

    private sealed class Page(Texture texture, int size)
    {
        public readonly Texture Texture = texture;
        public readonly int Size = size;
        public readonly List<Roof> Skyline = [new(0, 0, size)];
        public bool IsClosed;

        public bool IsEmpty => Skyline is [{ Y: 0 }];

        public void Fill(int height)
        {
            Skyline.Clear();
            Skyline.Add(new Roof(0, height, Size));
        }
    }

    /// <summary>No struct: lists of those are compiled anew for each kind, and the first letter on the screen waits for it.</summary>
    private sealed class Roof(int x, int y, int width)
    {
        public readonly int X = x, Y = y, Width = width;
    }

    public int PageCount => pages.Count;

    public IEnumerable<Texture> Textures => pages.Select(static page => page.Texture);

    public bool HasRoomFor(int width, int height) => width <= pageSize && height <= pageSize;

    /// <summary>Closes all pages: whatever comes lies on others. Those that were closed the last time are empty again, and are told.</summary>
    public HashSet<Texture> TurnPages()
    {
        var emptied = new HashSet<Texture>();
        foreach (var page in pages)
        {
            if (page.IsEmpty)
                continue;
            if (page.IsClosed)
                emptied.Add(page.Texture);
            page.Fill(page.IsClosed ? 0 : page.Size);
            page.IsClosed = !page.IsClosed;
        }

        return emptied;
    }

    public (Texture Page, int X, int Y) Place(int width, int height)
    {
        if (!HasRoomFor(width, height))
            throw new ArgumentException($"{width} x {height} pixels are too many for one page.");
        foreach (var page in pages)
        {
            if (TryPlace(page, width, height, out int x, out int y))
                return (page.Texture, x, y);
        }

        int size = pages.Count < FirstPages && Math.Max(width, height) <= FirstSize ? Math.Min(pageSize, FirstSize) : pageSize;
        var fresh = new Page(new Texture(size, size, levels), size);
        pages.Add(fresh);
        TryPlace(fresh, width, height, out _, out _);
        return (fresh.Texture, 0, 0);
    }

    private bool TryPlace(Page page, int width, int height, out int bestX, out int bestY)
    {
        var skyline = page.Skyline;
        int best = -1;
        (bestX, bestY) = (0, int.MaxValue);
        for (int i = 0; i < skyline.Count; i++)
        {
            int y = TopUnder(page, i, width);
            if (y >= 0 && y + height <= page.Size && y < bestY)
                (best, bestX, bestY) = (i, skyline[i].X, y);
        }

        if (best < 0)
            return false;

        skyline.Insert(best, new Roof(bestX, bestY + height, width));
        int end = bestX + width;
        while (best + 1 < skyline.Count && skyline[best + 1].X < end)
        {
            var covered = skyline[best + 1];
            int rest = covered.X + covered.Width - end;
            if (rest > 0)
            {
                skyline[best + 1] = new Roof(end, covered.Y, rest);
                break;
            }
            skyline.RemoveAt(best + 1);
        }

        return true;
    }

    /// <summary>The highest roof below a rectangle that begins with one of them, or -1 if it would stick out.</summary>
    private static int TopUnder(Page page, int first, int width)
    {
        var skyline = page.Skyline;
        if (skyline[first].X + width > page.Size)
            return -1;
        int top = 0;
        for (int i = first, left = width; left > 0; left -= skyline[i++].Width)
            top = Math.Max(top, skyline[i].Y);
        return top;
    }
}
