namespace Cindervale;

/// <summary>Lends out floating words, and finds places for them: beside heroes and each other, if there is room.</summary>
public sealed class FloatingTextFactory : CinderBehaviour
{
    private static readonly Vector2 defaultVelocity = new(2.3f, 4.6f); // units per second: to either side, and up
    private const float SinkingShare = 0.8f; // of the way up
    private const float Gap = 0.12f; // units: "-1" beside "-4" is not "-1-4"
    private const float BeginsAside = 0.7f; // of the way to its side: several blows in one frame are several numbers from the start

    /// <summary>
    /// Shares of the default, one after the other: they lead to places in two rows of three, so that blows that follow each other quickly can all be read.
    /// </summary>
    private static readonly Vector2[] ways = [new(0.1f, 1.2f), new(1.45f, 0.85f), new(-1f, 1.25f), new(0.1f, 0.8f), new(1.05f, 1.2f), new(-1.45f, 0.85f)];

    private readonly FreeList<FloatingText> availableFloatingTexts = new();
    private readonly Queue<FloatingTextProfile> withoutDigits = new(FloatingTextProfile.all.Values);
    private readonly TakenPlaces taken = new();
    private int nextWay;
    private int lookedIn = -1; // frame

    public readonly List<FloatingText> currentFloatingTexts = [];

    /// <summary>Never in a scene that is only watched.</summary>
    public static bool IsWanted => app.options.showFloatingText.IsEnabled && !db.gameState_showingCutscene.IsOnStack;

    /// <summary>For words that follow heroes and camera when both have moved.</summary>
    internal TakenPlaces TakenNow
    {
        get
        {
            if (lookedIn != Clock.FrameNumber)
                taken.Look();
            lookedIn = Clock.FrameNumber;
            return taken;
        }
    }

    /// <summary>Before the HUD camera, which measures in pixels, too: menus lie over the words.</summary>
    public override void OnCreated()
    {
        Object.Layer = Layer.UI;
        Object.Add(new UICanvas { SortingLayer = SortingLayers.World });
    }

    /// <summary>While heroes enter their first room: no fight has time for drawing letters.</summary>
    public override void Frame()
    {
        if (withoutDigits.Count == 0 || !game.PlayerIsRompingThroughDungeon)
            return;
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        floating.MakeDigits(withoutDigits.Dequeue());
        availableFloatingTexts.Return(floating);
    }

    /// <param name="at">In the world.</param>
    /// <param name="profile">Its look.</param>
    /// <param name="text">In the player's language.</param>
    public void CreateFloatingText(Vector2 at, FloatingTextProfile profile, string text)
    {
        if (!IsWanted || !Camera.Main.Exists())
            return;
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        floating.Write(profile, text);
        taken.Look();
        var velocity = FindWay(Camera.Main, floating, profile, ref at);
        currentFloatingTexts.Add(floating);
        floating.Begin(at, velocity);
        lookedIn = -1; // heroes and camera go on moving in this frame
    }

    /// <summary>The next one that leads to a free place, from a place beside all heroes; if there is none, any.</summary>
    private Vector2 FindWay(Camera camera, FloatingText floating, FloatingTextProfile profile, ref Vector2 at)
    {
        var half = floating.HalfSize;
        var start = BoxAround(camera.ToPixel(at), half * floating.Largest);
        var aside = taken.WayOffHeroes(start, profile.sinks);
        start = new Box(start.Min + aside, start.Max + aside);
        at += aside / camera.PixelsPerUnit;
        var velocity = Vector2.Zero;
        for (int tries = 0; tries < ways.Length; tries++)
        {
            velocity = defaultVelocity * ways[nextWay++ % ways.Length] * new Vector2(profile.strengthMultiplier, profile.heightMultiplier);
            if (profile.sinks)
                velocity.Y *= -SinkingShare;
            var way = FloatingText.WayOf(velocity);
            var (begin, goal) = (at.PlusX(way.X * BeginsAside), at + way);
            var (end, reach) = (BoxAround(camera.ToPixel(goal), half), half / camera.PixelsPerUnit);
            if (!IsFree(BoxAround(begin, reach).With(BoxAround(goal, reach))) || taken.CoversAnything(end) || taken.CoversHero(start.With(end)))
                continue;
            at = begin;
            return velocity with { X = velocity.X * (1f - BeginsAside) };
        }

        return velocity;
    }

    private static Box BoxAround(Vector2 middle, Vector2 half) => new(middle - half, middle + half);

    /// <summary>Whether somebody could write there, too.</summary>
    /// <param name="middle">In the world.</param>
    /// <param name="reach">Half of the room that he needs.</param>
    public bool IsFree(Vector2 middle, Vector2 reach) => IsFree(BoxAround(middle, reach));

    private bool IsFree(in Box room)
    {
        foreach (var floating in currentFloatingTexts)
        {
            if (floating.Room.Enlarged(Gap).Overlaps(room))
                return false;
        }

        return true;
    }

    internal void Return(FloatingText floating)
    {
        currentFloatingTexts.Remove(floating);
        floating.Object.Active = false;
        availableFloatingTexts.Return(floating);
    }

    public void ReturnAllFloatingTexts()
    {
        while (currentFloatingTexts.Count > 0)
            Return(currentFloatingTexts[^1]);
    }
}
