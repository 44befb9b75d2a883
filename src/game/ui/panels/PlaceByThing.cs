namespace Cindervale;

/// <summary>
/// Where a panel stands that tells about a thing in the room: above its prompt; or, where it would hide a foe or a trap, more to one side, or below the floor.
/// </summary>
public sealed class PlaceByThing : CinderClass
{
    // Canvas units.
    private const float TopMargin = 26f, BelowFloor = 14f, BottomMargin = 14f, HeightOfDisplay = 112f;
    private const float ReachesBack = 60f; // beyond the thing, when it stands more to one side
    private const float SmallestScale = 0.6f;

    // Square units of the room, like what it hides of traps.
    private const float PriceOfSide = 0.2f, PriceOfBelow = 0.4f, PriceOfMoving = 1f, PriceOfFoe = 1.5f;

    private const float UsualHeight = 2.75f, DeepestFloor = 5f; // units, from the prompt down to the floor

    private static readonly Spot[] spots = [new(0f, false), new(-1f, false), new(1f, false), new(0f, true), new(-1f, true), new(1f, true)];

    private Spot spot;
    private Vector2 lastThing, prompt, size;
    private float floor, largest, room;

    private readonly record struct Spot(float Side, bool IsBelow);

    /// <summary>The middle of its lower edge, in canvas units.</summary>
    public Vector2 At { get; private set; }

    public float Scale { get; private set; }

    /// <summary>It hangs under the floor.</summary>
    public bool IsBelow => spot.IsBelow;

    /// <param name="thing">The point of its prompt, in the room.</param>
    /// <param name="above">Canvas units that belong to the prompt.</param>
    /// <param name="newSize">Of the panel, before it is scaled.</param>
    /// <param name="hud">Of whoever reads it.</param>
    /// <param name="isNew">Otherwise it only leaves its place for one that is much better. Whoever has leapt before a thing finds its panel where it was.</param>
    public void Find(Vector2 thing, float above, Vector2 newSize, HUD_Singleplayer hud, bool isNew)
    {
        isNew &= thing != lastThing;
        lastThing = thing;
        var seen = Canvas_ScreenBounds.Seen;
        float unit = app.options.uiScale.DownscalePercentage;
        (size, largest) = (newSize, hud.ScaleForScreen);
        prompt = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(thing, 0f, above);
        floor = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(thing with { Y = FloorBelow(thing, hud) }).Y - BelowFloor;
        room = seen.Max.Y * unit - TopMargin - prompt.Y;
        if (prompt.X - size.X * 0.5f * largest < hud.EndOfHealth * largest)
            room -= (HeightOfDisplay - TopMargin) * largest;

        var best = isNew ? spots[0] : spot;
        float least = PriceOf(best) - (isNew ? 0f : PriceOfMoving);
        foreach (var other in spots)
        {
            if (PriceOf(other) is var price && price < least)
                (best, least) = (other, price);
        }

        spot = best;
        (At, Scale) = Measure(spot);
    }

    private static float FloorBelow(Vector2 thing, HUD hud)
    {
        var from = hud.Player?.creature is { body: { } body } hero && hero.Exists() ? thing with { Y = body.CenterPointPosition.Y } : thing;
        return Physics.LineCast(from, from.PlusY(-DeepestFloor), Layer.Block_Bitmask).First?.Point.Y ?? thing.Y - UsualHeight;
    }

    /// <summary>As large as there is room up or down to the edge of the screen.</summary>
    private (Vector2 At, float Scale) Measure(Spot wished)
    {
        float below = floor - Canvas_ScreenBounds.Seen.Min.Y * app.options.uiScale.DownscalePercentage - BottomMargin;
        float scale = Math.Clamp((wished.IsBelow ? below : room) / size.Y, SmallestScale, largest);
        float aside = wished.Side * MathF.Max(0f, size.X * scale * 0.5f - ReachesBack);
        return (new Vector2(GameCamera.KeepBetweenSides(prompt.X + aside, size.X * scale), wished.IsBelow ? floor - size.Y * scale : prompt.Y), scale);
    }

    /// <summary>How much it would hide of what hurts, and how much of it nobody could read.</summary>
    private float PriceOf(Spot wished)
    {
        var (at, scale) = Measure(wished);
        float unit = app.options.uiScale.UpscalePercentage;
        var half = new Vector2(size.X * scale * 0.5f, 0f);
        var pixels = new Box((at - half) * unit, (at + half).PlusY(size.Y * scale) * unit);
        if (wished.IsBelow && IsTaken(pixels))
            return float.MaxValue;
        var hidden = new Box(Camera.Main!.ToWorld(pixels.Min), Camera.Main.ToWorld(pixels.Max));
        float cutOff = wished.IsBelow ? 0f : MathF.Max(0f, 1f - room / (size.Y * scale)) * hidden.Width * hidden.Height;
        return (wished.Side != 0f ? PriceOfSide : 0f) + (wished.IsBelow ? PriceOfBelow : 0f) + cutOff + game.dungeonRoom.ReachOfTrapsIn(hidden)
            + HudGround.TotalFoesIn(hidden) * PriceOfFoe;
    }

    /// <summary>By the edge of the screen, or by a display.</summary>
    private static bool IsTaken(in Box pixels)
    {
        if (pixels.Min.Y < Canvas_ScreenBounds.Seen.Min.Y)
            return true;
        foreach (var display in game.uiObstructorTracker.pixelSimpleRects)
        {
            if (pixels.Overlaps(new Box(display.bottomLeft, display.topRight)))
                return true;
        }

        return false;
    }
}
