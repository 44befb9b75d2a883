namespace Cindervale;

// What is seen of a blow. Between two blows the arm sinks, so that faces stay free and every blow is seen to begin; and while the blade has struck at once, the
// eye needs to see it pass. Only the look does that: what strikes is where the state says.
public partial class MeleeWeapon
{
    private const float RowEndsAfter = 0.6f; // seconds since the last blow
    private const float AboveFloor = 0.3f; // units that the hand is lifted while a blade passes the feet
    private const float StrokeDuration = 0.034f; // one picture on the way
    private const float SwingingOnDuration = 0.08f; // seconds, of what has met nobody
    private const float SinkingDuration = 0.2f;
    private const float StuckAtLeast = 0.1f; // seconds, at the end of the blow, in whoever it meets
    private const float StuckForEachUnit = 0.18f; // and longer; see WeaponRow.impact
    private const float PullingOutDuration = 0.1f;
    private const float DepthInBody = 0.4f; // units
    private const float LongestLunge = 0.5f; // of the arm: foes keep half a body's distance
    private const float MeetsAnyway = 35f; // degrees beside its way: so wide are bodies and blades
    private const float MostTurned = 72f; // degrees: in shafts one fights whoever stands above or below
    private const float HandFollows = 0.3f; // units, up or down
    private const float ThrownBack = 0.55f; // of the way that it came, by stone and shields

    private static readonly Grasp carried = new(-0.26f, -0.16f, -104f); // forward, and a little down

    /// <summary>Where the hand is.</summary>
    public SceneObject hold = null!;

    private readonly Timer untilRowEnds = new();
    private readonly Timer stuck = new();
    private int blowInRow;
    private float drawnBack; // 0 to 1
    private Grasp seen;
    private Grasp from; // it began to go where it goes now
    private Grasp end; // where it strikes
    private Grasp further; // where it gets then
    private float? lunge; // units forward, to whom it struck; null if it has met nobody
    private float sinceBlow = SinkingDuration; // seconds
    private float sinking; // 0 has come to rest after the blow, 1 is carried

    private Blow Blow => row.blows[blowInRow];

    /// <summary>Foes strike the same blow each time: one must know theirs at once.</summary>
    private void BeginBlow()
    {
        blowInRow = untilRowEnds.IsRunning && !IsOfFoe ? (blowInRow + 1) % row.blows.Length : 0;
        (from, drawnBack) = (seen, 0f);
        stuck.Reset();
    }

    private void EndBlow()
    {
        (sinceBlow, sinking, lunge, end, further) = (0f, 0f, null, Blow.end, Blow.through);
        untilRowEnds.SetNewDuration(RowEndsAfter);
    }

    private void Carry(CreatureBody body)
    {
        if (meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown)
        {
            drawnBack = MathF.Min(1f, drawnBack + Clock.FrameDelta / Swing.pullBackTime); // seen in the frame of the press; foes wait then
            var grasp = Grasp.Between(from, Blow.back, drawnBack);
            Show(body, Blow.rises ? grasp with { y = grasp.y + AboveFloor * 4f * drawnBack * (1f - drawnBack) } : grasp);
            return;
        }

        sinceBlow += Clock.FrameDelta;
        float swungOn = (sinceBlow - StrokeDuration) / SwingingOnDuration;
        if (stuck.IsRunning)
            from = end.Further(lunge ?? 0f);
        else if (lunge == null && swungOn < 0f)
            from = Grasp.Between(Blow.back, end, sinceBlow / StrokeDuration);
        else if (lunge == null && swungOn < 1f)
            from = Grasp.Between(end, further, swungOn);
        else
            sinking = MathF.Min(1f, sinking + Clock.FrameDelta / (lunge == null ? SinkingDuration : PullingOutDuration));
        Show(body, Grasp.Between(from, carried, sinking * sinking * (3f - 2f * sinking)));
    }

    /// <summary>
    /// Whatever it does meanwhile, it is seen at the end of its blow, in whom it struck, and sinks from there. Nobody's next blow waits for that. If he is
    /// above or below, the blow is seen to go there.
    /// </summary>
    private void StickIn(Vector2 wound)
    {
        if (!SwingsPrimitively || CreatureBody is not { } body || transformForMeleeManipulation.Parent is not { } level)
            return;
        var (hand, place) = (body.axeDownPoint.LocalPosition + Blow.end.Place, level.ToLocal(wound));
        float beside = Turn.Normalised(Turn.AngleOf(place.PlusY(-hand.Y)) - 90f - Blow.end.angle);
        float turned = MathF.Abs(beside) < MeetsAnyway ? 0f : Math.Clamp(beside, -MostTurned, MostTurned);
        if (lunge != null && MathF.Abs(turned) >= MathF.Abs(end.angle - Blow.end.angle))
            return; // it stays in the one who is straight before it
        end = Blow.end with { y = Blow.end.y + HandFollows * turned / MostTurned, angle = Blow.end.angle + turned };
        swoosh.Object.LocalAngle = turned;
        lunge = Math.Clamp(place.X + DepthInBody - hand.X - Turn.Direction(90f + end.angle).X * row.length, 0f, turned == 0f ? LongestLunge : 0f);
        stuck.SetNewDuration(StuckAtLeast + row.impact * StuckForEachUnit);
    }

    private void Show(CreatureBody body, Grasp grasp)
    {
        seen = grasp;
        float own = transformForMeleeManipulation.LocalAngle;
        var way = body.axeDownPoint.LocalPosition + grasp.Place - transformForMeleeManipulation.LocalPosition;
        hold.LocalPosition = Vector2.Transform(way, Matrix3x2.CreateRotation(-own * MathF.PI / 180f));
        hold.LocalAngle = grasp.angle - own;
    }
}
