namespace Cindervale;

// The blow of one of the great is as large as he is: one sees his weapon come, over his head or as his wind-up has told (GreatBlow.cs), an arc that is half as wide again as that
// of any hero, and what becomes of the floor where it ends, whomever it meets. It reaches as far as one sees, and hurts as much as ever.
public partial class MeleeWeapon
{
    private const float ArcComesFrom = 125f; // degrees, from behind his head
    private const float SizeOfGreatBlow = 1.4f; // of what one sees of his weapon
    private const float SizeOfGreatArc = 1.25f; // times that of his body: no other light is as large
    private const float ArcLingersFor = 0.035f; // seconds longer than others
    private const float OverHead = 0.55f; // units that the hand is lifted on its way
    private const float WayBeforeBlow = 0.72f; // of all its way: the rest it does in the picture in which it strikes
    private const float FloorWithin = 2.4f, FloorBefore = 1.5f; // units below and before his middle
    private const float BreaksFloorEvery = 0.25f; // seconds: one blow may show its light twice, and a ball be dragged over an edge
    private const float PitchInFloor = 0.6f;
    private const float PloughsEvery = 0.05f; // seconds

    /// <summary>The middle of its arc, from his hand: behind him, so that it ends where the blade does.</summary>
    private static readonly Vector2 middleOfGreatArc = new(-1f, 0.3f);

    private float brokeFloorAt = float.NegativeInfinity, ploughedAt = float.NegativeInfinity; // game time

    private bool HasGreatArc => IsOfGreatOne && zavivuBuzzsawModule == null && !IsFlail;

    /// <summary>As his wind-up has told.</summary>
    private protected override GreatBlow? GreatBlow => HasGreatArc ? CreatureBody?.GreatBlow : null;

    /// <summary>One of assets/effects/motions.md; null if he winds up as all others do.</summary>
    internal string? WindUpOfTheGreat => GreatBlow is { } blow ? row.windUpsOfTheGreat[blow.windUp] : null;

    internal GreatBlow? ComesFromBelow => GreatBlow is { isFromBelow: true } blow ? blow : null;

    /// <summary>0 to 1, in the last pictures before the blow.</summary>
    private float ComesNow => HasGreatArc && SwingsPrimitively && meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown
        ? Math.Clamp(1f - meleeWeaponTimer.SecondsRemaining / ComesDownIn, 0f, 1f)
        : 0f;

    /// <summary>It is on its way already, and its light with it.</summary>
    private Grasp ComeOverHead(float come)
    {
        float done = WayBeforeBlow * come;
        var grasp = Grasp.Between(Blow.back, Blow.end, done);
        if (GreatBlow is { IsOverHead: true })
        {
            if (!VictimIsBehind) // whom its light would cross
                ShowGreatArc(PRIMITIVE_DOWN_POSITION, ArcComesFrom * (1f - done));
        }
        else if (!Blow.rises)
        {
            return grasp;
        }

        return grasp with { y = grasp.y + OverHead * 4f * done * (1f - done) }; // or over the floor
    }

    private bool VictimIsBehind => creature?.ai.Victim?.body is { } victim && victim.Exists() && CreatureBody?.IsFacingX(victim.Object.Position.X) == false;

    private void ShowGreatArc(Vector2 hand, float angle = 0f)
    {
        if (GreatBlow is not { } blow)
            return;
        float size = CreatureBody is { motion: { HasRockOverHead: false, TimesGrown: var grown } } ? SizeOfGreatArc * MathF.Max(1f, grown) : 1f;
        (swoosh.Shape, swoosh.Lingers) = (blow.arc, ArcLingersFor);
        var middle = (blow.IsOverHead ? hand + middleOfGreatArc : hand).PlusX(overFriend - ReachOf(blow) * (size - 1f)); // it ends where it would
        swoosh.Object.SetLocalPlacement(middle, aside + angle, new Vector2(size));
        (swoosh.Color, swoosh.Core) = (ColorOfBlow, CoreOfBlow);
        swoosh.Show(rises: blow.isMirrored);
    }

    /// <summary>It is not as long as his blade, and touches the shield that stops him all the same, without passing it.</summary>
    private void EndGreatArcAt(float edge)
    {
        if (GreatBlow is not { } blow)
            return;
        var place = swoosh.Object.LocalPosition;
        swoosh.Object.LocalPosition = place with { X = MathF.Min(place.X, edge - ReachOf(blow) * swoosh.Object.LocalScale.X) };
    }

    /// <summary>Units from the middle of its arc.</summary>
    private static float ReachOf(GreatBlow blow) => ReachOfArc - (blow.IsOverHead ? middleOfGreatArc.X : 0f);

    /// <summary>The blade that he drags behind him before it comes up.</summary>
    private protected void PloughFloor()
    {
        if (Clock.Time - ploughedAt < PloughsEvery || GreatBlow != GreatBlow.rise || ComesDown || CreatureBody is not { IsGrounded: true, tell.Threatens: true } body)
            return;
        ploughedAt = Clock.Time;
        game.particles.Play("bladePloughs", wrist.ToWorld(new Vector2(0f, row.length)) with { Y = body.ColliderBottomWorldPosition.Y }, mirrored: body.IsFacingWest);
    }

    private void ShowGreatBlow(Vector2 hand)
    {
        ShowGreatArc(hand);
        if (CreatureBody is not { CenterPointPosition: var middle } body)
            return;
        var before = middle.PlusX(body.IsFacingWest ? -FloorBefore : FloorBefore);
        if (Physics.LineCast(middle, before, Layer.Block_Bitmask).Any)
            before = middle;
        if (Physics.LineCast(before, before.PlusY(-FloorWithin), Layer.Block_Bitmask).First is { } floor)
            BreakFloor(floor.Point);
    }

    private protected void BreakFloor(Vector2 place)
    {
        if (Clock.Time - brokeFloorAt < BreaksFloorEvery)
            return;
        brokeFloorAt = Clock.Time;
        game.particles.Play(GreatBlow?.floor ?? "greatBlowLands", place);
        inFloor.PlaySofter(loudness: 1f, PitchInFloor);
        game.FeelBlast(place);
    }
}
