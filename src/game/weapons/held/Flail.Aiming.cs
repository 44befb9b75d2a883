namespace Cindervale;

// Only the ball strikes, and far out it would pass over whoever stands near. So it is thrown right at the nearest opponent, and drawn in to whom it passes:
// a hero's to everybody within its circle, a foe's to a hero who was seen to be threatened. Whom that will be, when and where is foreseen in each frame.
public sealed partial class Flail
{
    private const float Step = 1f / 60f; // seconds
    private const float Foreseen = 0.5f; // seconds
    private const float DrawnInWithin = 0.2f; // seconds
    private const float NearMiss = 0.25f; // units
    private const float DrawsIn = 24f; // units a second, at most
    private const float ReachesOut = 1.2f; // units that arm and stick add to a chain that is too short
    private const float Behind = 2f; // units that whoever stands at its owner's back seems farther away
    private const float IntoTheAir = 2f; // units ahead, if nobody is near
    private const float LeastUntilThere = 0.1f; // seconds: one sees him draw back
    private const float LeastBetweenBlows = 0.4f; // seconds until he can hurl it anew
    private const float MuchSooner = 0.05f; // seconds
    private const float HeldBackWithin = 0.26f; // seconds until a foe's ball would be there

    private static readonly (Creature? Whom, float InSeconds) nobody = (null, float.PositiveInfinity);

    private (Creature? Whom, float InSeconds) next = nobody;
    private bool isOnItsWay; // to whom it was thrown at: it has met nobody yet, and is not all out
    private bool isPressedAnew; // by a hero, while it was out there
    private float pulledIn; // units that the ball is nearer than its chain is long; less than 0 while his arm reaches out
    private NetID lastStruck;
    private float lastBlowAt;

    /// <summary>Degrees that its owner has turned head over heels: the ball doesn't.</summary>
    private float Tumbled => CreatureBody?.spinner.Object.LocalAngle ?? 0f;

    /// <summary>To whom it has been thrown at.</summary>
    public bool IsOnItsWay => isOnItsWay;

    private bool IsHeros => creature is { BelongsToAPlayer: true };

    /// <summary>A hero's also strikes the crests and tails that it is seen to touch.</summary>
    private float Reach => ballCollider.WorldRadius + (IsHeros ? StrikesAround : 0f);

    /// <summary>A foe's also meets heroes whom only a friend sees: the machine that leads him has to know.</summary>
    private List<Creature>? Opponents => IsHeros ? creature?.OpposingFaction?.creaturesOnScreen : creature?.OpposingFaction?.CreaturesInFight;

    #region Whom it will meet

    /// <summary>Of two in one direction, a hero's ball meets each in turn.</summary>
    private (Creature? Whom, float InSeconds) Foresee(WeaponStruct_Flail record)
    {
        if (creature is not { } owner || Opponents is not { } opponents)
            return nobody;
        var (first, least) = (nobody, float.PositiveInfinity);
        float within = isOnItsWay ? WeaponStruct_Flail.SecondsOutTo(WeaponStruct_Flail.MaxChainLength) : Foreseen;
        foreach (var other in opponents)
        {
            if (!IsOpponent(owner, other) || !IsHeros && !other.BelongsToAPlayer
                || !IsHeros && other != next.Whom && float.IsInfinity(SecondsUntilItMeets(other, record, within + DrawnInWithin, isDrawnIn: false)))
            {
                continue;
            }

            float seconds = SecondsUntilItMeets(other, record, within, isDrawnIn: true), order = seconds + (IsHeros && other.NetID == lastStruck ? Foreseen : 0f);
            if (order < least)
                (first, least) = ((other, seconds), order);
        }

        return first;
    }

    /// <summary>The ball goes on as it will in the next frames, and both of them stay, or go on as they do now.</summary>
    private float SecondsUntilItMeets(Creature other, WeaponStruct_Flail record, float within, bool isDrawnIn)
    {
        var (bounds, hand, drift) = (other.body!.ColliderBounds, rotator.Position, CreatureBody!.OwnVelocity - other.body.OwnVelocity);
        if (record.state == FlailState.Retracting) // nobody runs after it
            (within, drift) = (MathF.Min(within, WeaponStruct_Flail.SecondsBackFrom(record.chainLength)), Vector2.Zero);
        float? length = isDrawnIn ? Vector2.Distance(hand, bounds.Centre) : null;
        float seconds = SparedFor(other);
        for (var before = PlaceIn(record, seconds - Step, length); seconds <= within; seconds += Step)
        {
            var place = PlaceIn(record, seconds, length);
            if (WillMeet(Vector2.Zero) || WillMeet(drift * seconds))
                return isDrawnIn && IsBehindRock(Heart, other) ? float.PositiveInfinity : seconds;
            before = place;

            bool WillMeet(Vector2 way) => isDrawnIn ? Passes(before + way, place + way, bounds, Reach + NearMiss)
                : Passes(hand + way, place + way, bounds, Reach) && Passes(BeforeStone(before) + way, BeforeStone(place) + way, bounds, Reach);
        }

        return float.PositiveInfinity;
    }

    private static bool Passes(Vector2 from, Vector2 to, in Box body, float reach)
    {
        var way = to - from;
        float part = Vector2.Dot(body.Centre - from, way) / MathF.Max(way.LengthSquared(), 1e-6f);
        return body.IsWithin(reach, from + way * Math.Clamp(part, 0f, 1f));
    }

    private Vector2 PlaceIn(WeaponStruct_Flail record, float seconds, float? drawnTo)
    {
        float length = drawnTo is { } distance ? MathF.Min(distance, LongestIn(record, seconds)) : record.ChainLengthIn(seconds);
        var way = Turn.Direction(90f - Tumbled - 360f * (record.timer.PercentageDone + seconds / RotationRate)) * length;
        return rotator.Parent!.ToWorld(rotator.LocalPosition + way);
    }

    /// <summary>A foe's arm only reaches out to keep what his ball has announced: also for a hero who steps back, or where a blow has moved its owner. That of the great always does.</summary>
    private float LongestIn(WeaponStruct_Flail record, float seconds) =>
        MathF.Min(record.ChainLengthIn(seconds) + (IsHeros || IsOfGreatOne || !isOnItsWay || CreatureBody is { tell.HasFlashed: true } ? ReachesOut : 0f), WeaponStruct_Flail.MaxChainLength);

    /// <summary>Seconds in which the ball passes him by: he has just been struck. A hero also sees stars, or could not yet answer the last blow.</summary>
    private float SparedFor(Creature other)
    {
        float seconds = cooldowns.SecondsLeft(other.NetID);
        if (!other.BelongsToAPlayer)
            return seconds;
        seconds = MathF.Max(seconds, SecondsToWarn);
        if (other.MayStrikeBack && next.Whom != other) // it isn't announced until then
            seconds = MathF.Max(seconds, other.SecondsToStrikeBack + Foreseen);
        return other.IsAffectedByStunDebuff ? float.PositiveInfinity : MathF.Max(other.SecondsToAnswer, seconds);
    }

    private static bool IsOpponent(Creature owner, Creature other) => other.Exists() && other.body.Exists() && other.IsAlive && CanStrike(owner, other);

    #endregion
    #region Throwing

    /// <summary>Nobody sees where it begins: the ball is still at the stick.</summary>
    private void Throw(WeaponStruct_Flail record, CreatureBody body)
    {
        (isOnItsWay, isPressedAnew, lastStruck, meant, lostFor) = (true, false, default, null, 0f);
        wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One); // a foe has only been seen to lift it
        var target = FindTarget();
        next = (target, target == null ? WeaponStruct_Flail.SecondsOutTo(IntoTheAir) : MathF.Max(SecondsUntilThere(target.body!), SecondsToWarn));
        isHeldBack = !IsHeros && target != null && next.InSeconds <= HeldBackWithin;
        // Whoever winds up has lifted it, and brings it down now.
        var way = target == null ? Vector2.UnitX : wrist.Parent!.ToLocal(body.flipper.BeforeTurn(target.body!.CenterPointPosition)) - rotator.LocalPosition;
        float begin = FindOther() is { } ahead ? ahead.FlailStruct!.timer.PercentageDone + 0.5f : (90f - Tumbled - Turn.AngleOf(way)) / 360f - next.InSeconds / RotationRate;
        record.timer.SetDurationAndPercentageDone(RotationRate, begin - MathF.Floor(begin));
        if (!isHeldBack)
            return;
        Revolve(record);
        DrawBack(1f); // where he has lifted it to
        ShowChain(record.chainLength);
    }

    /// <summary>If it is thrown now: until the chain is long enough.</summary>
    private float SecondsUntilThere(CreatureBody target)
    {
        float way = Vector2.Distance(Carried, target.CenterPointPosition) - target.ColliderBounds.Width * 0.5f - Reach - (IsHeros ? ReachesOut : 0f);
        return MathF.Max(LeastUntilThere, WeaponStruct_Flail.SecondsOutTo(MathF.Min(way, WeaponStruct_Flail.MaxChainLength) - (FlailStruct?.chainLength ?? 0f)));
    }

    /// <summary>A ball that is somewhere behind its hero is torn back, and hurled at whoever is near.</summary>
    private void HurlAnewIfPressed(WeaponStruct_Flail record)
    {
        if (!isPressedAnew || Clock.Time - lastBlowAt < LeastBetweenBlows || CreatureBody is not { } body)
            return;
        isPressedAnew = false;
        if (!OkayToAttack || FindTarget()?.body is not { } target || next.InSeconds < SecondsUntilThere(target) + MuchSooner)
            return;
        var seenAt = look.Object.Position;
        Throw(record, body);
        BeginDrawing(body, next.InSeconds);
        (metAt, met) = (seenAt, 1f);
        struckAtLastFrame = default; // nobody is struck on the way back
        if (body.creature.IsControlledByDevice)
            Others.Hear(Network.message_setCreatureAttackState, new(body.CreatureNetID, InputActionState.Down, (ushort)newWeaponSeed));
    }

    private void DrawIn(WeaponStruct_Flail record)
    {
        float wish = next is { Whom.body: { } body, InSeconds: < DrawnInWithin }
            ? record.chainLength - MathF.Min(Vector2.Distance(rotator.Position, body.CenterPointPosition), LongestIn(record, 0f))
            : 0f;
        float most = DrawsIn * Clock.FrameDelta;
        pulledIn = MathF.Min(record.chainLength, pulledIn + Math.Clamp(wish - pulledIn, -most, most));
    }

    private Creature? FindTarget()
    {
        if (creature is not { } owner || Opponents is not { } opponents || CreatureBody is not { } body)
            return null;
        var (nearest, least) = ((Creature?)null, WeaponStruct_Flail.MaxChainLength + Behind);
        foreach (var other in opponents)
        {
            if (!IsOpponent(owner, other) || IsBehindRock(Heart, other))
                continue;
            var centre = other.body!.CenterPointPosition;
            float distance = Vector2.Distance(centre, body.CenterPointPosition) + (body.flipper.WillFaceX(centre.X) ? 0f : Behind);
            if (distance < least)
                (nearest, least) = (other, distance);
        }

        return nearest;
    }

    /// <summary>Of two foes beside each other, one strikes while the other's ball is behind him.</summary>
    private Flail? FindOther()
    {
        if (creature is not { creatureStruct.factionID: FactionID.Dark })
            return null;
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other != creature && other.Exists() && other.CurrentWeapon is Flail { IsBusySwinging: true } flail)
                return flail;
        }

        return null;
    }

    #endregion
}
