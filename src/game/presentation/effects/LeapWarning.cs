namespace Cindervale;

/// <summary>
/// Shows where a foe is about to leap: a flat mark on the floor beside his victim, on the side where he will stand, and a thin arc that leads there from him. A shield has to be
/// turned to that. It has the colours of his flame, lies behind whoever lives, and stays until he has come.
/// </summary>
public sealed class LeapWarning : CinderBehaviour
{
    public const float Duration = CreatureTell.LeastBetweenBlows; // time to turn and raise a shield

    // Units.
    private const float ShortestWay = 1.5f; // whoever is that close is seen anyway
    private const float ShortestWayOfTheGreat = 1.9f; // likewise, for each time that one of them has grown, on his own side of the hero: it would lie behind himself
    private const float AirBesideHero = 0.1f;
    private const float LeastWidth = 1.1f;
    private const float FloorWithin = 1.2f; // below the place: a hero who hops doesn't take it along

    private const float HeightOfBlow = 2.4f; // from which one sees it come

    private const float OnItsWayFor = 0.08f; // seconds: it comes out of him, so one knows whose it is
    private const float Speed = 30f; // units a second: a shield that stops him draws it over to that side

    private CreatureBody body = null!;
    private LandingMark mark = null!;
    private int lastShown;

    /// <summary>From where he stands.</summary>
    public Vector2 Way { get; private set; }

    /// <summary>The middle of the mark.</summary>
    public Vector2 Place => mark.Object.Position;

    /// <summary>For this frame.</summary>
    /// <param name="body">Who will leap.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="target">Whom he will face there.</param>
    /// <param name="secondsLeft">Not more than <see cref="Duration"/>.</param>
    public static void Show(CreatureBody body, Vector2 to, CreatureBody target, float secondsLeft) => Of(body)?.Draw(to - body.BottomPointPosition, target, secondsLeft);

    /// <summary>For this frame: he is out of the picture, and falls straight down on that place.</summary>
    /// <param name="body">Who falls.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="height">Units, from which one sees him fall.</param>
    /// <param name="fallen">0 to 1, when he is there.</param>
    public static void ShowFall(CreatureBody body, Vector2 to, float height, float fallen) => Of(body)?.DrawFall(to, height, Math.Clamp(fallen, 0f, 1f));

    /// <summary>For this frame: he brings something down there.</summary>
    /// <param name="body">Whose blow it is.</param>
    /// <param name="place">On the floor.</param>
    /// <param name="width">Units, of all that it will strike.</param>
    /// <param name="secondsLeft">Until then.</param>
    /// <param name="duration">Seconds, of the whole warning.</param>
    public static void ShowBlow(CreatureBody body, Vector2 place, float width, float secondsLeft, float duration) => Of(body)?.DrawBlow(place, width, secondsLeft, duration);

    private static LeapWarning? Of(CreatureBody body)
    {
        if (body.puppet is not { } puppet)
            return null;
        var warning = puppet.Object.Get<LeapWarning>() ?? puppet.Object.Add(Build(body));
        warning.Enabled = true;
        return warning;
    }

    /// <summary>In a group of its own: it neither comes forward nor grows with its owner.</summary>
    private static LeapWarning Build(CreatureBody body)
    {
        var there = body.Object.AddChild("Landing");
        there.Add(new SortGroup { LiftedTo = SortingLayers.BehindFoes, GrowsAbout = Vector2.Zero, Growth = 0f });
        return new() { body = body, mark = there.Add(new LandingMark { SortingLayer = SortingLayers.Wall, Enabled = false }) };
    }

    private void Draw(Vector2 way, CreatureBody target, float secondsLeft)
    {
        Way = way;
        lastShown = Clock.FrameNumber;
        if (!mark.Enabled && IsSeenThere(way, target.CenterPointPosition.X))
            return;
        mark.Width = MathF.Max(LeastWidth, body.ColliderBounds.Width * body.motion.TimesGrown);
        var place = PlaceBeside(target, body.BottomPointPosition + way);
        var floor = Physics.LineCast(place.PlusY(0.5f), place.PlusY(-FloorWithin), Layer.Block_Bitmask).First;
        mark.IsOnFloor = floor != null;
        if (floor is { } found)
            place.Y = found.Point.Y;
        var left = place - Place;
        float step = Speed * Clock.FrameDelta;
        mark.Object.Position = mark.Enabled && left.Length() > step ? Place + Vector2.Normalize(left) * step : place;
        mark.Enabled = true;
        mark.From = body.CenterPointPosition;
        mark.Reached = Timer.SmoothStep(Math.Clamp((Duration - secondsLeft) / OnItsWayFor, 0f, 1f));
        Burn(CreatureTellProfile.Red, secondsLeft, body.tell is not { IsSoonest: false }, body.tell is { Flash: > 0f });
    }

    private void DrawFall(Vector2 to, float height, float fallen)
    {
        lastShown = Clock.FrameNumber;
        mark.Width = MathF.Max(LeastWidth, body.ColliderBounds.Width * body.motion.TimesGrown);
        (mark.Object.Position, mark.From, mark.Reached, mark.Filled) = (to, to.PlusY(height), 1f, fallen);
        (mark.IsOnFloor, mark.Enabled) = (true, true);
        (mark.Color, mark.Core) = CreatureTellProfile.Red.FlameAt(fallen);
    }

    private void DrawBlow(Vector2 place, float width, float secondsLeft, float duration)
    {
        lastShown = Clock.FrameNumber;
        (mark.Width, mark.Object.Position, mark.From, mark.Reached) = (width, place, place.PlusY(HeightOfBlow), 1f);
        (mark.IsOnFloor, mark.Enabled) = (true, true);
        mark.Filled = 1f - secondsLeft / duration;
        (mark.Color, mark.Core) = secondsLeft <= CreatureTell.FlashBefore ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(mark.Filled);
    }

    private bool IsSeenThere(Vector2 way, float middle)
    {
        float from = body.BottomPointPosition.X;
        bool staysOnHisSide = from + way.X >= middle == from >= middle;
        return way.Length() < (body.creature.IsElite && staysOnHisSide ? ShortestWayOfTheGreat * body.motion.TimesGrown : ShortestWay);
    }

    private void Burn(CreatureTellProfile colors, float secondsLeft, bool isSoonest, bool comesNow)
    {
        mark.Filled = comesNow ? 1f : isSoonest ? CreatureTell.RisenAt(secondsLeft, Duration) : 0f;
        (mark.Color, mark.Core) = comesNow ? CreatureTellProfile.now : isSoonest ? colors.FlameAt(mark.Filled) : (colors.GlowOfLater, colors.GlowOfLater);
    }

    /// <summary>Free beside him where there is room, and never on the other side: a shield would be turned there.</summary>
    private Vector2 PlaceBeside(CreatureBody target, Vector2 feet)
    {
        var middle = target.CenterPointPosition;
        float side = feet.X >= middle.X ? 1f : -1f, own = mark.Width * 0.5f;
        float air = AirBesideHero + own + target.ColliderBounds.Width * 0.5f;
        if (Physics.LineCast(middle, middle.PlusX(side * (air + own)), Layer.Block_Bitmask).First is { } rock)
            air = MathF.Abs(rock.Point.X - middle.X) - own;
        return feet with { X = middle.X + side * MathF.Max(air, MathF.Abs(feet.X - middle.X)) };
    }

    /// <summary>He has leapt, was struck, or thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown != Clock.FrameNumber)
            Enabled = mark.Enabled = false;
    }
}
