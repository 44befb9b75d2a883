namespace Cindervale;

/// <summary>
/// Shows where a foe is about to leap: his burning outline runs ahead and stands there, in his own pose, and fire rises in it until he has come. A shield has to be turned to
/// that. He burns and flashes like everybody who is about to strike; while another strikes first, it is only a thin line. Whoever lives stands before the outline: it is no second foe, and hides none.
/// </summary>
public sealed class LeapWarning : CinderBehaviour
{
    public const float Duration = CreatureTell.LeastBetweenBlows; // time to turn and raise a shield

    private const float ShortestWay = 1.5f; // units; whoever is that close is seen anyway
    private const float ShortestWayOfTheGreat = 2.6f; // likewise, for each time that one of them has grown: it would lie on himself, and he would seem to have two heads
    private const float AirBesideHero = 0.5f; // units: his face and his blade are seen, though he may come closer than that
    private const float WidthOfLine = 0.08f, WidthOfLater = 0.03f, WidthOfFlash = 0.05f; // units; the last is added
    private const float DensityOfFire = 0.4f, DensityOfFlash = 0.4f;
    private const float OnItsWayFor = 0.08f; // seconds: it comes out of him, so one knows whose it is

    private CreatureBody body = null!;
    private PuppetGhost ghost = null!;
    private int lastShown;

    /// <summary>From where he stands.</summary>
    public Vector2 Way { get; private set; }

    /// <summary>For this frame.</summary>
    /// <param name="body">Who will leap.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="target">Whom he will face there.</param>
    /// <param name="secondsLeft">Not more than <see cref="Duration"/>.</param>
    public static void Show(CreatureBody body, Vector2 to, CreatureBody target, float secondsLeft)
    {
        if (body.puppet is not { } puppet)
            return;
        var warning = puppet.Object.Get<LeapWarning>() ?? puppet.Object.Add(Build(body, puppet));
        warning.Enabled = true;
        warning.Draw(to - body.BottomPointPosition, target, secondsLeft);
    }

    private static LeapWarning Build(CreatureBody body, Puppet puppet)
    {
        var there = new SceneObject("Ghost", body.Object);
        there.Add(new SortGroup { LiftedTo = SortingLayers.HeroesBlows, GrowsAbout = body.profile.PointOfGrowth });
        return new()
        {
            body = body,
            ghost = there.Add(new PuppetGhost
            {
                Puppet = puppet,
                SortingLayer = SortingLayers.Creatures,
            }),
        };
    }

    private void Draw(Vector2 way, CreatureBody target, float secondsLeft)
    {
        Way = way;
        lastShown = Clock.FrameNumber;
        var feet = PlaceBeside(target, body.BottomPointPosition + way, out bool isToTheEast);
        bool staysOnHisSide = isToTheEast == body.BottomPointPosition.X >= target.CenterPointPosition.X;
        ghost.Enabled = way.Length() > (body.creature.IsElite && staysOnHisSide ? ShortestWayOfTheGreat * body.motion.TimesGrown : ShortestWay);
        if (!ghost.Enabled)
            return;
        ghost.Way = (feet - body.BottomPointPosition) * Timer.SmoothStep(Math.Clamp((Duration - secondsLeft) / OnItsWayFor, 0f, 1f));
        ghost.Object.Position = body.BottomPointPosition + ghost.Way;
        ghost.Held = body.creature.CurrentWeapon?.look;
        ghost.IsTurned = isToTheEast != body.IsFacingWest;
        Burn(CreatureTellProfile.Red, secondsLeft, body.tell is not { IsSoonest: false }, body.tell?.Flash ?? 0f);
    }

    private void Burn(CreatureTellProfile colors, float secondsLeft, bool isSoonest, float flash)
    {
        ghost.Width = (isSoonest ? WidthOfLine : WidthOfLater) + WidthOfFlash * flash;
        ghost.Risen = flash > 0f ? 1f : isSoonest ? CreatureTell.RisenAt(secondsLeft, Duration) : 0f;
        (ghost.Color, ghost.Core) = flash > 0f ? CreatureTellProfile.now : isSoonest ? colors.FlameAt(ghost.Risen) : (colors.GlowAt(0f), colors.GlowAt(0f));
        ghost.Light = flash > 0f ? CreatureTellProfile.now.Edge.WithAlpha(DensityOfFlash * flash) : colors.glowColor.WithAlpha(DensityOfFire);
    }

    /// <summary>With air between them where there is room, and never on the other side: a shield would be turned there.</summary>
    private Vector2 PlaceBeside(CreatureBody target, Vector2 feet, out bool isToTheEast)
    {
        var middle = target.CenterPointPosition;
        isToTheEast = feet.X >= middle.X;
        float side = isToTheEast ? 1f : -1f, own = body.ColliderBounds.Width * 0.5f;
        float air = AirBesideHero + own + target.ColliderBounds.Width * 0.5f;
        if (Physics.LineCast(middle, middle.PlusX(side * (air + own)), Layer.Block_Bitmask).First is { } rock)
            air = MathF.Abs(rock.Point.X - middle.X) - own;
        return feet with { X = middle.X + side * MathF.Max(air, MathF.Abs(feet.X - middle.X)) };
    }

    /// <summary>He has leapt, was struck, or thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown != Clock.FrameNumber)
            Enabled = ghost.Enabled = false;
    }
}
