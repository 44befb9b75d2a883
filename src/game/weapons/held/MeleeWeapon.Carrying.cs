namespace Cindervale;

// What is seen of a blow. Between two blows the arm sinks, so that faces stay free and every blow is seen to begin; and while the blade has struck at once, the
// eye needs to see it pass. Only the look does that: what strikes is where the state says.
public partial class MeleeWeapon
{
    private const float AboveFloor = 0.3f; // units that the hand is lifted while a blade passes the feet
    private const float StrokeDuration = 0.034f; // one picture on the way
    private const float SwingingOnDuration = 0.08f; // seconds, of what has met nobody
    private const float SinkingDuration = 0.2f;
    private const float GoingOnDuration = 0.1f; // seconds, after the stop, through whoever it has met: no blade ends there
    private const float FurtherThroughBody = 1.5f; // times the way of a blow that has met nobody: about a quarter turn
    private const float PullingOutDuration = 0.14f;
    private const float FlowingDuration = 0.2f; // to where the next blow begins
    private const float FinishingDuration = 0.26f; // likewise after a last blow: one sees where it ended
    private const float FlungUpFor = 0.42f; // by a shield
    private const float BeforeShield = 0.3f, HandGivesWay = 0.35f; // units
    private const float HalfAFigure = 0.75f; // likewise, of a hero with his large head
    private const float DepthInBody = 0.4f; // units
    private const float DepthOfHeavy = -0.3f; // it is so broad that it would hide whoever it strikes
    private const float TornBack = 0.35f; // units, out of him
    private const float LongestLunge = 0.5f; // of the arm: foes keep half a body's distance
    private const float LongestStep = 1f; // of a hero's figure, to whom the blow before has thrown back
    private const float MeetsAnyway = 35f; // degrees beside its way: so wide are bodies and blades
    private const float MostTurned = 72f; // degrees: in shafts one fights whoever stands above or below
    private const float MostTurnedBack = 25f; // against its own way: a blow from below still ends high, and does not look like one from above
    private const float SizeOfHeavyArc = 1.4f;
    private const float HandFollows = 0.3f; // units, up or down
    private const float ThrownBack = 0.55f; // of the way that it came, by stone and shields
    private const float SpringsBack = 1.1f; // likewise, by whoever strikes all the same
    private const float StopAtFirmOnes = 0.05f, SpringingDuration = 0.18f; // seconds, whatever the blade

    private static readonly Grasp carried = new(-0.26f, -0.16f, -104f); // forward, and a little down

    /// <summary>Where the hand is.</summary>
    public SceneObject hold = null!;

    private readonly Timer stuck = new();
    private readonly Timer finishing = new();
    private readonly Timer flungUp = new();
    private float drawnBack; // 0 to 1
    private Grasp seen;
    private Grasp from; // it began to go where it goes now
    private Grasp end; // where it strikes
    private Grasp further; // where it gets then
    private float aim; // degrees, of a foe's blow: to whoever is above or below him, also if it meets nobody
    private float aside; // as it is seen then
    private float? lunge; // units forward, to whom it struck; null if it has met nobody
    private float sinceBlow = SinkingDuration; // seconds
    private float sinking; // 0 has come to rest after the blow, 1 is carried
    private bool flowsOn; // to the next blow, in place of sinking

    /// <summary>The blow that is still seen has met nobody.</summary>
    internal bool HasMissed => lunge == null && sinceBlow < StrokeDuration + SwingingOnDuration + SinkingDuration;

    /// <summary>Neither a body nor a shield.</summary>
    internal bool MeetsNobody => HasMissed && !flungUp.IsRunning;

    private void BeginBlow()
    {
        TakeNextBlow();
        (from, drawnBack) = (seen, 0f);
        stuck.Reset();
        finishing.Reset();
        flungUp.Reset();
    }

    private void EndBlow()
    {
        (sinceBlow, sinking, lunge, end, further) = (0f, 0f, null, TurnedBy(Blow.end, aside), TurnedBy(Blow.through, aside));
        BeginToWeigh();
        GoOnWithRow();
        flowsOn = NeverRests && !IsOfFoe;
    }

    private void Carry(CreatureBody body)
    {
        if (meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown)
        {
            drawnBack = MathF.Min(1f, drawnBack + Clock.FrameDelta / Swing.pullBackTime); // seen in the frame of the press; foes wait then
            if (ComesNow is > 0f and var come)
            {
                Show(body, ComeOverHead(come));
                return;
            }

            if (IsHeavy)
            {
                Show(body, SwingRound(body));
                return;
            }

            var grasp = Grasp.Between(from, Blow.back, drawnBack);
            Show(body, Blow.rises ? grasp with { y = grasp.y + AboveFloor * 4f * drawnBack * (1f - drawnBack) } : grasp);
            return;
        }

        sinceBlow += Clock.FrameDelta;
        if (flowsOn && IsInRow && (lunge != null || sinceBlow >= StrokeDuration))
        {
            Show(body, Grasp.Between(end.Further(lunge ?? 0f), NextBlow.back, MathF.Min(1f, sinceBlow / FlowingDuration)));
            return;
        }

        if (flowsOn && !IsInRow)
            (from, flowsOn) = (seen, false);
        HoldUp();
        float swungOn = (sinceBlow - StrokeDuration) / SwingingOnDuration;
        if (stuck.IsRunning)
            from = end.Further(lunge ?? 0f);
        else if (flungUp.IsRunning)
            from = Grasp.Between(end, further, Math.Clamp((flungUp.SecondsElapsed - stuck.Duration) / SwingingOnDuration, 0f, 1f));
        else if (finishing.IsRunning)
            from = Grasp.Between(end, further, Slowing((finishing.SecondsElapsed - stuck.Duration) / SwingingOnDuration)).Further(lunge ?? 0f);
        else if (lunge == null && swungOn < 0f)
            from = Grasp.Between(Blow.back, end, sinceBlow / StrokeDuration);
        else if (lunge == null && swungOn < 1f)
            from = Grasp.Between(end, further, swungOn);
        else if (LiesOnFloor)
            from = further;
        else
            sinking = MathF.Min(1f, sinking + Clock.FrameDelta / SecondsToSink);
        if (IsHeavy)
            Weigh(body);
        Show(body, Grasp.Between(from, Carried, SunkBy));
    }

    /// <summary>A katana: it doesn't stop in anybody, and from one cut it flows on to where the next one begins.</summary>
    private bool NeverRests => row.stop == 0f;

    /// <summary>
    /// Whatever it does meanwhile, it is seen to stop in whom it struck, to go on through him, and to sink from there. Nobody's next blow waits for that. If he is above
    /// or below, the blow is seen to go there.
    /// </summary>
    private void StickIn(Vector2 wound, float stop, bool isFirm = false, bool isLast = false)
    {
        if (!SwingsPrimitively || CreatureBody is not { } body || transformForMeleeManipulation.Parent is not { } level)
            return;
        var (hand, place) = (body.axeDownPoint.LocalPosition + Blow.end.Place, level.ToLocal(wound));
        float turned = TurnTo(place, hand, Blow);
        if (lunge != null && MathF.Abs(turned) >= MathF.Abs(end.angle - Blow.end.angle))
            return; // it stays in the one who is straight before it
        end = TurnedBy(Blow.end, turned);
        swoosh.Object.LocalAngle = turned;
        if (Blow.weight > 1f && !HasGreatArc)
            swoosh.Swell(SizeOfHeavyArc);
        float way = MathF.Max(0f, place.X + (isFirm ? 0f : IsHeavy ? DepthOfHeavy : DepthInBody) - hand.X - Turn.Direction(90f + end.angle).X * row.length);
        lunge = turned == 0f ? MathF.Min(way, LongestLunge) : 0f;
        if (way > lunge && !isFirm && !NeverRests && !IsOfFoe && !body.SharesOutline) // nobody steps into whoever stands like steel, nor into the figure of one of the great
            body.motion.StepIn(MathF.Min(way - lunge.Value, LongestStep));
        if (isFirm)
        {
            (further, flowsOn, meetsFloor) = (Grasp.Between(end, Blow.back, SpringsBack), false, false);
            GoThrough(stop, SpringingDuration);
            return;
        }

        bool comesBack = Blow.torn != null && !isLast;
        GoThrough((NeverRests ? 0f : stop) * (comesBack ? Blow.stays : 1f), comesBack ? TearingDuration : GoingOnDuration);
        if (comesBack)
        {
            (further, meetsFloor) = (Blow.torn!.Value.Further(-lunge.Value - TornBack), false);
            return;
        }

        var through = Grasp.Between(Blow.end, Blow.through, IsHeavy ? 1f : FurtherThroughBody);
        further = through with { y = through.y + end.y - Blow.end.y, angle = through.angle + turned };
    }

    /// <summary>Blade and light stay on the outside of a shield, however close its owner stands: the hand gives way a little, and the blade gets less far round.</summary>
    private void EndAt(Vector2 shield)
    {
        if (!SwingsPrimitively || CreatureBody is not { } body || transformForMeleeManipulation.Parent is not { } level)
            return;
        float length = row.length * SizeNow, reach = Turn.Direction(90f + end.angle).X * length;
        float before = level.ToLocal(shield).X - BeforeShield, free = before - body.axeDownPoint.LocalPosition.X - end.x;
        EndGreatArcAt(before);
        if (reach <= free)
            return;
        float back = MathF.Min(reach - free, HandGivesWay);
        float fromUpright = MathF.Asin(Math.Clamp((free + back) / length, 0f, 1f)) * 180f / MathF.PI;
        end = end with { x = end.x - back, angle = Blow.rises ? fromUpright - 180f : -fromUpright };
        if (!HasGreatArc)
            swoosh.Object.LocalPosition = swoosh.Object.LocalPosition.PlusX(free - reach);
    }

    /// <summary>Nothing strikes him now, and no blade is seen to pass through him: it ends before his face, without any light.</summary>
    private void EndBefore(CreatureBody spared)
    {
        if (lunge != null)
            return; // it stays in the one whom it has struck
        swoosh.End();
        if (CreatureBody is { } body)
            EndAt(spared.CenterPointPosition.PlusX(MathF.CopySign(HalfAFigure - BeforeShield, body.CenterPointPosition.X - spared.CenterPointPosition.X)));
    }

    /// <summary>From its own way to somebody above or below, in degrees.</summary>
    private static float TurnTo(Vector2 place, Vector2 hand, Blow blow)
    {
        float beside = Turn.Normalised(Turn.AngleOf(place.PlusY(-hand.Y)) - 90f - blow.end.angle);
        return MathF.Abs(beside) < MeetsAnyway ? 0f : Math.Clamp(beside, blow.rises ? -MostTurnedBack : -MostTurned, MostTurned);
    }

    private static Grasp TurnedBy(Grasp grasp, float degrees) => grasp with { y = grasp.y + HandFollows * degrees / MostTurned, angle = grasp.angle + degrees };

    /// <summary>What it strikes is turned with it.</summary>
    private void AimAtVictim()
    {
        aim = aside = 0f;
        if (!SwingsPrimitively || hunterMarkAoeModule != null || hitDetectionCollider is not { Object: var sweep }) // a katana leaps to its victims
            return;
        var plain = row.blows[0]; // whatever his blow looks like, it strikes the same
        if (IsOfFoe && creature!.ai.Victim?.body is { } victim && CreatureBody is { } body && transformForMeleeManipulation.Parent is { } level)
        {
            var (place, hand) = (level.ToLocal(victim.CenterPointPosition), body.axeDownPoint.LocalPosition + plain.end.Place);
            aim = TurnTo(place, hand, plain);
            if (place.X > -MathF.Abs(place.Y - hand.Y)) // not behind him: it would stop over his own head, and its light lie on whom it misses
                aside = aim;
        }

        sweep.LocalAngle = aim;
    }

    /// <summary>From 0 to 1, fast at first.</summary>
    internal static float Slowing(float part) => 1f - MathF.Pow(1f - Math.Clamp(part, 0f, 1f), 2f);

    private protected void GoThrough(float stop, float goingOn)
    {
        stuck.SetNewDuration(stop);
        finishing.SetNewDuration(stop + goingOn);
    }

    private void Show(CreatureBody body, Grasp grasp)
    {
        seen = grasp;
        float own = transformForMeleeManipulation.LocalAngle;
        var way = body.axeDownPoint.LocalPosition + grasp.Place - transformForMeleeManipulation.LocalPosition;
        hold.LocalPosition = Vector2.Transform(way, Matrix3x2.CreateRotation(-own * MathF.PI / 180f));
        (hold.LocalAngle, hold.LocalScale) = (grasp.angle - own, new Vector2(SizeNow));
    }
}
