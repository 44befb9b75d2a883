namespace Cindervale;

// What a heavy blade weighs in the hands of a hero: it grows as it comes down, stays in whoever it meets until he tears it out, and ends on the floor if nobody
// stops it. Only the look does that, and the next key ends it.
public partial class MeleeWeapon
{
    private const float SizeInBlow = 1.3f; // of what one sees of it
    private const float DigsIn = 0.14f; // of its way on, as long as it is stuck
    private const float LiesFor = 0.12f; // seconds on the floor
    private const float FallingDuration = 0.2f; // likewise
    private const float EndOfSwing = StrokeDuration + SwingingOnDuration; // likewise, after a blow that has met nobody
    private const float BendsHimFor = 0.45f; // likewise, at most
    private const float MeetsFloorAfter = 0.03f; // seconds, since it went on through somebody
    private const float PlaceOfEdge = 0.85f; // from the hand to the tip
    private const float TearingDuration = 0.06f; // seconds
    private const float FallsFor = 0.55f, Bounce = 0.16f; // shares of the way down
    private const float PitchOfHeaviest = 0.78f, LoudnessOfLight = 0.7f;
    private const float FloorAnswers = 0.14f; // units by which it throws the picture

    private const float BehindHimFor = 0.67f; // of the time until it strikes: two pictures
    private const float WayUntilThen = 0.76f; // of its way from there: the rest it does in the picture in which it strikes
    private const float LeapLiftsHand = 0.6f; // units, by the end of that way

    private static readonly SoundEffectProfile inFloor = new("axe_in_floor");
    private static readonly Grasp heldUp = new(-0.34f, 0.62f, 42f); // it goes further back at the key: that is seen at once
    private static readonly Grasp dragged = new(-0.26f, -0.18f, -122f); // its head is never far from the floor

    private bool isHeldUp; // from the blow before to the heaviest one: so long one sees it come
    private bool meetsFloor; // it has not been there yet
    private bool isInSomebody; // who will let it go
    private bool hasSlain;
    private bool bendsHim; // it has met nobody

    /// <summary>Light blades, and those of foes, who have to be read, weigh nothing.</summary>
    private bool IsHeavy => Blow.bites != null;

    private float SecondsToSink => !IsHeavy ? lunge == null ? SinkingDuration : PullingOutDuration : FallingDuration;

    private float SizeNow => HasGreatArc ? float.Lerp(1f, SizeOfGreatBlow, meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown ? ComesNow : 1f - sinking)
        : !IsHeavy ? 1f
        : isHeldUp ? SizeInBlow
        : float.Lerp(1f, SizeInBlow, meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown ? drawnBack : 1f - sinking);

    private Grasp Carried => isHeldUp ? heldUp : IsHeavy ? dragged : carried;

    /// <summary>What is heavy falls, and comes off the floor once.</summary>
    private float SunkBy => !IsHeavy || isHeldUp ? sinking * sinking * (3f - 2f * sinking)
        : sinking < FallsFor ? sinking * sinking / (FallsFor * FallsFor) : 1f - Bounce * MathF.Sin(MathF.PI * (sinking - FallsFor) / (1f - FallsFor));

    /// <summary>In the picture of the key it is behind him, and in the next ones on its way round, with its light after it: one sees all of the blow, and it strikes no later.</summary>
    private Grasp SwingRound(CreatureBody body)
    {
        float done = WayUntilThen * Math.Clamp((drawnBack - BehindHimFor) / (1f - BehindHimFor), 0f, 1f);
        if (done == 0f)
            return Blow.back;
        var grasp = Grasp.Between(Blow.back, Blow.end, done);
        if (Blow.weight > 1f) // both feet have left the floor
            grasp = grasp with { y = grasp.y + LeapLiftsHand * done * done };
        var hand = body.CenterPointPosition;
        if (Physics.LineCast(hand, hand.PlusX(body.IsFacingWest ? -WeaponLength : WeaponLength), Layer.Block_Bitmask).Any)
            return grasp; // its light would be in the rock
        (swoosh.Object.LocalPosition, swoosh.Object.LocalAngle) = (PRIMITIVE_DOWN_POSITION + grasp.Place, grasp.angle - Blow.end.angle);
        (swoosh.Color, swoosh.Core) = (ColorOfBlow, CoreOfBlow);
        swoosh.Grow(done, Blow.rises);
        return grasp;
    }

    /// <summary>Before the heaviest blow of a row it stays behind his head, as long as the row lasts.</summary>
    private void HoldUp()
    {
        bool holdsUp = IsHeavy && IsInRow && NextBlow.weight > 1f && !hasSlain && creature is { ShieldIsRaised: false };
        if (isHeldUp && !holdsUp)
            (from, sinking) = (seen, 0f);
        isHeldUp = holdsUp;
    }

    private void BeginToWeigh() => (meetsFloor, isInSomebody, hasSlain, bendsHim) = (Blow.meetsFloor, false, false, false);

    /// <summary>His shoulders go on, and the blade doesn't.</summary>
    private void BiteInto(CreatureBody body, float stop)
    {
        if (Blow.bites is not { } bites || hasSlain || isInSomebody)
            return;
        isInSomebody = true;
        if (Blow.weight > 1f)
            inFloor.PlaySofter(loudness: 1f, PitchOfHeaviest);
        body.motion.Play(bites, pace: MathF.Max(row.stop, Blow.stop) / stop);
    }

    /// <summary>Nobody stops it, and it takes him along.</summary>
    private void FallOn(CreatureBody body)
    {
        if (Blow.misses is not { } misses)
            return;
        bendsHim = true;
        body.motion.Play(misses);
    }

    /// <summary>Or over his back, for a moment.</summary>
    private bool LiesOnFloor => bendsHim && lunge == null && sinceBlow < EndOfSwing + LiesFor;

    /// <summary>Then it doesn't bend him any more: he stands behind his shield.</summary>
    public override void OnShieldBecameRaised()
    {
        base.OnShieldBecameRaised();
        if (IsHeavy && sinceBlow < BendsHimFor)
            CreatureBody?.motion.Play("takesCover");
    }

    /// <summary>It digs in, comes loose, and lands.</summary>
    private void Weigh(CreatureBody body)
    {
        if (stuck.IsRunning)
        {
            from = Grasp.Between(from, TurnedBy(Blow.through, end.angle - Blow.end.angle).Further(lunge ?? 0f), DigsIn * stuck.PercentageDone);
            return;
        }

        if (isInSomebody)
        {
            isInSomebody = false;
            game.particles.Play("axeIsTornOut", Edge, mirrored: body.IsFacingWest, color: Game.ColorOfMark(ElementID, creature));
        }

        if (LiesOnFloor && sinceBlow >= EndOfSwing && body.waddler is { ShouldMoveLegs: true })
        {
            bendsHim = false;
            body.motion.Play("walksOn");
        }

        meetsFloor &= !flungUp.IsRunning; // by a shield
        if (!meetsFloor || (lunge == null ? sinceBlow < EndOfSwing : finishing.SecondsElapsed < stuck.Duration + MeetsFloorAfter))
            return;
        meetsFloor = false;
        if (!body.IsGrounded)
            return;
        bool isHeaviest = Blow.weight > 1f;
        game.particles.Play(isHeaviest && lunge == null ? "axeSplitsFloor" : "axeMeetsFloor", Edge with { Y = body.ColliderBottomWorldPosition.Y });
        inFloor.PlaySofter(isHeaviest ? 1f : LoudnessOfLight, isHeaviest ? PitchOfHeaviest : 1f);
        if (!isHeaviest)
            return;
        game.EmitDustClouds(body.Object.Position, body); // he has come down with it
        game.FeelBlow(creature, new Vector2(0f, -FloorAnswers));
    }

    private Vector2 Edge => hold.ToWorld(new Vector2(0f, row.length * PlaceOfEdge));
}
