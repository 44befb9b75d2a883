using System.Collections.Concurrent;

namespace Cindervale.Engine;

// From text to pixels. Worker threads draw, the main thread packs the results into pages and hands them to the graphics card.
public static partial class Pictures
{
    private const int PageSize = 4096;
    private const int MostOnTheirWay = 64 << 20; // bytes of finished drawings that the graphics card doesn't have yet; more would only cost memory
    private const float FinestScale = 2f; // pixels for each picture unit; beyond, memory grows and nobody sees it

    // One unit is one pixel at 1080 lines for these. Things of the world are seen at half of that and need no more on any screen.
    private static readonly string[] canvasKinds = ["ui/", "icon/", "glyph/", "gamepad/", "letter/", "letter_back/", "portrait/", "tier/", "title/"];

    // What is only seen in some places of the play lies on pages of its own, which later places use again.
    private const int SizeOfPagesForPlaces = 2048;
    private static readonly string[] placeKinds = ["tile/", "prop/", "enemy/"];

    private static readonly ConcurrentQueue<Job> urgent = new();
    private static readonly ConcurrentQueue<Job> waiting = new();
    private static readonly ConcurrentQueue<(Job Job, PictureRaster? Raster, string Fault)> finished = new();
    private static readonly List<Picture> drawn = [];
    private static readonly List<string> broken = [];
    private static Atlas atlas = new(PageSize, PictureRaster.Levels), places = new(SizeOfPagesForPlaces, PictureRaster.Levels);
    private static (Atlas Atlas, Atlas Places)? former; // still shown while everything is drawn again for another window
    private static int asked;
    private static int done;
    private static int onTheirWay; // bytes
    private static int postponed; // drawings that wait until there are fewer
    private static int place; // how many have begun
    private static int window; // drawings that were begun for a window that is gone, or for another size of it, come too late

    private readonly record struct Job(Picture Picture, float Scale, int Window);

    /// <summary>Without a window nobody needs pixels, and none are made.</summary>
    internal static bool AreDrawn { get; set; }

    /// <summary>Pixels for each canvas unit; follows the largest canvas.</summary>
    internal static float CanvasScale { get; private set; } = 1f;

    /// <summary>Goes up when pixels that were there before are somewhere else now. Whoever keeps quads makes them again.</summary>
    internal static int Moves { get; private set; }

    /// <summary>
    /// The play goes on somewhere else, and nobody sees it for a moment. What was drawn for the place before the last one is forgotten; whoever still shows
    /// some of it has it drawn again.
    /// </summary>
    public static void BeginPlace()
    {
        place++;
        foreach (var (colours, picture) in recoloured)
        {
            if (picture.LastPlace < place - 1 && picture.Page == null && BelongsToPlace(picture))
                recoloured.Remove(colours);
        }

        var emptied = places.TurnPages();
        if (emptied.Count == 0)
            return;
        drawn.RemoveAll(picture =>
        {
            if (picture.Page == null || !emptied.Contains(picture.Page))
                return false;
            (picture.Page, picture.IsAsked) = (null, false);
            return true;
        });
        Moves++;
    }

    /// <summary>How much of what was asked for is ready, from 0 to 1.</summary>
    public static float Progress => asked == 0 ? 1f : (float)done / asked;

    /// <summary>Begins to draw pictures before somebody wants to see them. <see cref="Progress"/> tells when they are ready.</summary>
    public static void Load(IEnumerable<string> names)
    {
        foreach (var name in names)
            Load(Get(name));
    }

    /// <summary>For what will take the place of another picture all of a sudden.</summary>
    public static void Load(Picture picture) => Ask(picture, waiting);

    /// <summary>Called when a picture without pixels should be shown: it goes to the front of the queue.</summary>
    internal static void Want(Picture picture) => Ask(picture, urgent);

    private static void Ask(Picture picture, ConcurrentQueue<Job> queue)
    {
        if (picture.IsAsked || picture.File == null || !AreDrawn)
            return;
        picture.IsAsked = true;
        drawn.Add(picture);
        Enqueue(picture, queue);
    }

    private static void Enqueue(Picture picture, ConcurrentQueue<Job> queue)
    {
        asked++;
        queue.Enqueue(new Job(picture, (IsOneOf(canvasKinds, picture) ? CanvasScale : 1f) * picture.Magnification, window));
        BeginNext(); // once for each job; the pool keeps all cores busy, and no more
    }

    private static void BeginNext() => ThreadPool.UnsafeQueueUserWorkItem(static _ => DrawNext(), null);

    /// <summary>A picture outside all pages, so many pixels wide; null if it cannot be drawn. For any thread.</summary>
    internal static PictureRaster? Draw(string name, float width)
    {
        try
        {
            string text = Read(name);
            return PictureRaster.Draw(text, width / PictureText.Read(text).Frame.Width);
        }
        catch (IOException)
        {
            return null;
        }
    }

    private static void DrawNext()
    {
        if (Volatile.Read(ref onTheirWay) > MostOnTheirWay)
        {
            Interlocked.Increment(ref postponed); // until the main thread has taken some, in a later frame at the latest
            return;
        }

        if (!urgent.TryDequeue(out var job) && !waiting.TryDequeue(out job))
            return;
        try
        {
            var text = Read(job.Picture.File!);
            var raster = PictureRaster.Draw(job.Picture.Recolouring?.Apply(text) ?? text, job.Scale);
            Interlocked.Add(ref onTheirWay, raster.Size);
            finished.Enqueue((job, raster, ""));
        }
        catch (Exception exception)
        {
            finished.Enqueue((job, null, exception.Message));
        }
    }

    /// <summary>Hands finished pictures to the graphics card, but stops after some milliseconds so that play stays smooth.</summary>
    internal static void Receive(IPainter painter, double milliseconds)
    {
        long begun = System.Diagnostics.Stopwatch.GetTimestamp();
        for (int again = Interlocked.Exchange(ref postponed, 0); again > 0; again--)
            BeginNext();
        while (finished.TryDequeue(out var result))
        {
            Interlocked.Add(ref onTheirWay, -(result.Raster?.Size ?? 0));
            if (result.Job.Window != window)
            {
                result.Raster?.Return();
                continue;
            }
            done++;
            if (result.Raster is { } raster)
                Place(painter, result.Job.Picture, raster);
            else
                broken.Add($"{result.Job.Picture.Name}: {result.Fault}");
            if (System.Diagnostics.Stopwatch.GetElapsedTime(begun).TotalMilliseconds > milliseconds)
                break;
        }

        if (former is { } old && done == asked)
        {
            foreach (var page in old.Atlas.Textures.Concat(old.Places.Textures))
                page.Free();
            former = null;
        }
    }

    private static void Place(IPainter painter, Picture picture, PictureRaster raster)
    {
        if (picture.Page != null)
            Moves++;
        var (page, x, y) = (places.HasRoomFor(raster.Width, raster.Height) && BelongsToPlace(picture) ? places : atlas).Place(raster.Width, raster.Height);
        for (int level = 0; level < PictureRaster.Levels; level++)
            painter.Write(page, level, x >> level, y >> level, raster.Width >> level, raster.Height >> level, raster.Level(level));
        picture.Page = page;
        picture.UvMin = new Vector2(x + PictureRaster.Rim, y + PictureRaster.Rim) / page.Width;
        picture.UvMax = picture.UvMin + new Vector2(raster.InnerWidth, raster.InnerHeight) / page.Width;
        raster.Return();
    }

    private static bool BelongsToPlace(Picture picture) => IsOneOf(placeKinds, picture);

    private static bool IsOneOf(string[] kinds, Picture picture) => Array.Exists(kinds, kind => picture.Name.StartsWith(kind, StringComparison.Ordinal));

    private static (Atlas Atlas, Atlas Places) EmptyPages() =>
        (new Atlas(PageSize, PictureRaster.Levels), new Atlas(SizeOfPagesForPlaces, PictureRaster.Levels));

    private static void BeginAnew()
    {
        urgent.Clear();
        waiting.Clear();
        asked = done;
        window++;
    }

    /// <summary>The graphics card is gone, and with it all pages; whoever opens another window begins anew.</summary>
    internal static void Forget()
    {
        AreDrawn = false;
        foreach (var picture in drawn)
        {
            picture.Page = null;
            picture.IsAsked = false;
        }

        drawn.Clear();
        (atlas, places) = EmptyPages();
        former = null;
        GlyphAtlas.Forget();
        done = 0;
        BeginAnew();
    }

    /// <summary>Draws everything again if the units of the canvases have become so much larger or smaller that it shows.</summary>
    internal static void FitTo(float pixelsPerUnit)
    {
        float wanted = Math.Clamp(MathF.Ceiling(pixelsPerUnit * 4f - 0.1f) / 4f, 1f, FinestScale);
        if (wanted == CanvasScale || former != null)
            return;
        CanvasScale = wanted;
        if (drawn.Count == 0)
            return;
        BeginAnew(); // nobody needs what was begun in the former size
        former = (atlas, places);
        (atlas, places) = EmptyPages();
        foreach (var picture in drawn)
            Enqueue(picture, waiting);
    }
}
