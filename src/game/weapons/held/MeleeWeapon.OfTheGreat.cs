namespace Cindervale;

// The blow of one of the great is as large as he is: one sees his weapon come over his head, an arc that is half as wide again as that of any hero, and the floor that
// breaks where it ends, whomever it meets. How far it reaches, and how much it hurts, is the same as ever.
public partial class MeleeWeapon
{
    private const string ArcOfTheGreat = "great";
    private const float ArcComesFrom = 125f; // degrees, from behind his head
    private const float RisingArcEnds = 125f; // likewise: one from below begins at the floor, and not in it
    private const float SizeOfGreatBlow = 1.4f; // of what one sees of his weapon
    private const float OverHead = 0.55f; // units that the hand is lifted on its way
    private const float WayBeforeBlow = 0.72f; // of all its way: the rest it does in the picture in which it strikes
    private const float FloorWithin = 2.4f, FloorBefore = 1.5f; // units below and before his middle
    private const float BreaksFloorEvery = 0.25f; // seconds: one blow may show its light twice, and a ball be dragged over an edge
    private const float PitchInFloor = 0.6f;

    /// <summary>The middle of its arc, from his hand: behind him, so that it ends where the blade does.</summary>
    private static readonly Vector2 middleOfGreatArc = new(-1f, 0.3f);

    private float brokeFloorAt = float.NegativeInfinity; // game time

    private bool HasGreatArc => IsOfGreatOne && zavivuBuzzsawModule == null && !IsFlail;

    private float AngleOfArc => HasGreatArc && Blow.rises ? RisingArcEnds : 0f;

    /// <summary>0 to 1, in the last pictures before the blow.</summary>
    private float ComesNow => HasGreatArc && SwingsPrimitively && meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown
        ? Math.Clamp(1f - meleeWeaponTimer.SecondsRemaining / ComesDownIn, 0f, 1f)
        : 0f;

    /// <summary>It is on its way already, and its light with it.</summary>
    private Grasp ComeOverHead(float come)
    {
        float done = WayBeforeBlow * come;
        var grasp = Grasp.Between(Blow.back, Blow.end, done);
        if (Blow.rises)
            return grasp;
        ShowGreatArc(PRIMITIVE_DOWN_POSITION, ArcComesFrom * (1f - done));
        return grasp with { y = grasp.y + OverHead * 4f * done * (1f - done) };
    }

    private void ShowGreatArc(Vector2 hand, float angle)
    {
        swoosh.Shape = ArcOfTheGreat;
        swoosh.Object.SetLocalPlacement(hand + middleOfGreatArc.PlusX(overFriend), aside + angle, Vector2.One);
        (swoosh.Color, swoosh.Core) = (ColorOfBlow, CoreOfBlow);
        swoosh.Show(rises: Blow.rises);
    }

    private void ShowGreatBlow(Vector2 hand)
    {
        ShowGreatArc(hand, AngleOfArc);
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
        game.particles.Play("greatBlowLands", place);
        inFloor.PlaySofter(loudness: 1f, PitchInFloor);
        game.FeelBlast(place);
    }
}
