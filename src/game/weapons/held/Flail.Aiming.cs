namespace Cindervale;

// Only the ball strikes, and far out it passes over whoever stands near. So each throw is aimed: a turn begins where the growing chain throws the ball right
// at the nearest opponent, and where the chain that comes back brings it past him once more. And whoever keeps it out there pulls it in where somebody stands
// within its circle. A hero's ball also seeks whom it passes as long as it has met nobody: who steps aside or nearer meanwhile is struck in the next round.
// At arm's length his key is answered by a blow, and not by a round: his arm reaches out with a chain that is still short, and a ball that is somewhere
// behind him is torn back and hurled anew.
public sealed partial class Flail
{
    private const float Behind = 2f; // units that whoever stands at its owner's back seems farther away
    private const float WithinReachOfStick = 0.9f; // units: whoever is so near is met by a ball that comes back from anywhere
    private const float ComesBackAtOnce = 0.55f; // of a turn: begun there, it ends when the chain is just out
    private const float IntoTheAir = 2f; // units ahead, if nobody is near
    private const float IsHeldAgainAfter = 0.2f; // seconds with the key down: longer than a tap
    private const float MeetsAt = 0.1f; // units inside of whoever it meets: a hero's ball is there as soon as it can be
    private const float PulledInBefore = 0.25f; // of a turn
    private const float PullsIn = 24f; // units a second, at most
    private const float ReachesOut = 1.2f; // units that arm and stick add to a chain that is still short
    private const float LeastUntilThere = 0.1f; // seconds: one sees him draw back
    private const float LeastBetweenBlows = 0.4f; // seconds until he can hurl it anew

    private float beginsAt; // of a turn, clockwise from straight up: where each one begins and ends
    private bool isOnItsWay; // to whom it was thrown at: it has met nobody yet, and is not all out
    private bool isLetGo; // since it was thrown
    private float heldFor; // seconds
    private bool isThrownAgain; // once it is back
    private float pulledIn; // units that the ball is nearer than its chain is long; less than 0 while his arm reaches out
    private NetID lastStruck;
    private bool isMeantForSomebody; // since its owner has pressed it has met nobody
    private bool isPressedAnew; // by a hero, while it was out there
    private float lastBlowAt;

    private float PartOfTurn(WeaponStruct_Flail record) => beginsAt + record.timer.PercentageDone;

    /// <summary>Nobody sees where a turn begins: the ball is still at the stick. Tells how many seconds it takes to get there.</summary>
    private float Throw(WeaponStruct_Flail record, CreatureBody body)
    {
        (isOnItsWay, isMeantForSomebody, isLetGo, isThrownAgain, isPressedAnew, lastStruck) = (true, true, false, false, false, default);
        var target = FindTarget()?.body;
        var way = target != null ? WayTo(target, body) : new Vector2(IntoTheAir, 0f);
        float distance = MathF.Min(way.Length(), WeaponStruct_Flail.MaxChainLength);
        float there = (90f - Turn.AngleOf(way)) / 360f;
        float untilThere = target != null && body.BelongsToAPlayer
            ? MathF.Max(LeastUntilThere, WeaponStruct_Flail.SecondsOutTo(distance - NearSide(target) - ReachesOut - record.chainLength))
            : WeaponStruct_Flail.SecondsOutTo(distance);
        float first = FindOther() is { } ahead ? ahead.PartOfTurn(ahead.FlailStruct!) + 0.5f : there - untilThere / RotationRate;
        beginsAt = there - WeaponStruct_Flail.SecondsBackTo(distance) / RotationRate;
        float done = first - beginsAt;
        done -= MathF.Floor(done);
        if (distance < WithinReachOfStick && done > ComesBackAtOnce)
            (beginsAt, done) = (beginsAt + done - ComesBackAtOnce, ComesBackAtOnce);
        record.timer.SetDurationAndPercentageDone(RotationRate, done);
        return untilThere;
    }

    /// <summary>Whoever winds up has lifted it, and brings it down now.</summary>
    private Vector2 WayTo(CreatureBody target, CreatureBody body) =>
        wrist.Parent!.ToLocal(body.flipper.BeforeTurn(target.CenterPointPosition)) - rotator.LocalPosition;

    /// <summary>Units before his middle in which the ball meets him.</summary>
    private float NearSide(CreatureBody target) => target.ColliderBounds.Width * 0.5f + ballCollider.Radius - MeetsAt;

    /// <summary>Only at somebody within reach, and not if the ball is with him as soon by itself.</summary>
    private void HurlAnewIfPressed(WeaponStruct_Flail record)
    {
        if (!isPressedAnew || Clock.Time - lastBlowAt < LeastBetweenBlows || CreatureBody is not { } body)
            return;
        isPressedAnew = false;
        if (!OkayToAttack || FindTarget()?.body is not { } target)
            return;
        var way = WayTo(target, body);
        float until = (90f - Turn.AngleOf(way)) / 360f - PartOfTurn(record);
        if (way.Length() - NearSide(target) > record.chainLength + ReachesOut || (until - MathF.Floor(until)) * RotationRate <= LeastUntilThere)
            return;
        var seenAt = look.Object.Position;
        BeginDrawing(body, Throw(record, body));
        (metAt, met) = (seenAt, 1f);
        struckAtLastFrame = default; // nobody is struck on the way back
        body.attackAgain |= record.state == FlailState.Retracting; // others have heard that it comes back
    }

    /// <summary>A hero who has only raised his shield in between keeps the ball out there, wherever it is by then.</summary>
    private void FeelWhetherItIsHeld(WeaponStruct_Flail record)
    {
        heldFor = extendedThisFrame ? heldFor + Clock.FrameDelta : 0f;
        isLetGo |= !extendedThisFrame;
        if (!isLetGo || heldFor < IsHeldAgainAfter || creature is not { BelongsToAPlayer: true, body: { } body })
            return;
        isLetGo = isThrownAgain = false;
        body.attackAgain |= record.state == FlailState.Retracting; // others have heard that it comes back
    }

    /// <summary>
    /// Only of a hero's, while the chain runs out, as long as he holds it, and after each press until it has met somebody: of two who stand in one direction, each
    /// round meets the other one.
    /// </summary>
    private void PullIn(WeaponStruct_Flail record)
    {
        var (wish, least) = (0f, float.PositiveInfinity);
        bool seeks = isMeantForSomebody || (record.IsFullyExtended ? !isLetGo : record.state == FlailState.Extending);
        if (seeks && creature is { BelongsToAPlayer: true, OpposingFaction: { } opponents } owner)
        {
            float now = PartOfTurn(record);
            foreach (var other in opponents.creaturesOnScreen)
            {
                if (!other.Exists() || !other.body.Exists() || !other.IsAlive || !CanStrike(owner, other) || IsBehindRock(Heart, other))
                    continue;
                var way = rotator.Parent!.ToLocal(other.body.CenterPointPosition) - rotator.LocalPosition;
                float inside = record.chainLength - way.Length(), reach = MathF.Min(ReachesOut, WeaponStruct_Flail.MaxChainLength - record.chainLength);
                float beside = MathF.Abs(MathF.IEEERemainder((90f - Turn.AngleOf(way)) / 360f - now, 1f));
                float order = beside + (other.NetID == lastStruck ? 1f : 0f);
                if (inside <= -reach - NearSide(other.body) || beside >= PulledInBefore || order >= least)
                    continue;
                float near = 1f - beside / PulledInBefore;
                (wish, least) = (MathF.Max(inside, -reach) * near * near * (3f - 2f * near), order);
            }
        }

        float most = PullsIn * Clock.FrameDelta;
        pulledIn = MathF.Min(record.chainLength, pulledIn + Math.Clamp(wish - pulledIn, -most, most));
    }

    private Creature? FindTarget()
    {
        if (creature is not { OpposingFaction: { } opponents } owner || CreatureBody is not { } body)
            return null;
        var (nearest, least) = ((Creature?)null, WeaponStruct_Flail.MaxChainLength + Behind);
        foreach (var other in opponents.creaturesOnScreen)
        {
            if (!other.Exists() || !other.body.Exists() || !other.IsAlive || !CanStrike(owner, other) || IsBehindRock(Heart, other))
                continue;
            var centre = other.body.CenterPointPosition;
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
}
