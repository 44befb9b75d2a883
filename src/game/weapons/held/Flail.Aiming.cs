namespace Cindervale;

// Only the ball strikes, and far out it passes over whoever stands near. So each throw is aimed: a turn begins where the growing chain throws the ball right
// at the nearest opponent, and where the chain that comes back brings it past him once more.
public sealed partial class Flail
{
    private const float Behind = 2f; // units that whoever stands at its owner's back seems farther away
    private const float WithinReachOfStick = 0.9f; // units: whoever is so near is met by a ball that comes back from anywhere
    private const float ComesBackAtOnce = 0.55f; // of a turn: begun there, it ends when the chain is just out
    private const float IntoTheAir = 2f; // units ahead, if nobody is near

    private float beginsAt; // of a turn, clockwise from straight up: where each one begins and ends
    private bool isOnItsWay; // to whom it was thrown at: it has met nobody yet, and is not all out
    private bool isLetGo; // since it was thrown
    private bool isThrownAgain; // once it is back

    private float PartOfTurn(WeaponStruct_Flail record) => beginsAt + record.timer.PercentageDone;

    /// <summary>Nobody sees where a turn begins: the ball is still at the stick.</summary>
    private void Throw(WeaponStruct_Flail record)
    {
        (isOnItsWay, isLetGo, isThrownAgain) = (true, false, false);
        var hand = wrist.Parent!; // whoever winds up has lifted it, and brings it down now
        var way = FindTarget() is { } target ? hand.ToLocal(target.body!.CenterPointPosition) - rotator.LocalPosition : new Vector2(IntoTheAir, 0f);
        float distance = MathF.Min(way.Length(), WeaponStruct_Flail.MaxChainLength);
        float there = (90f - Turn.AngleOf(way)) / 360f;
        float first = FindOther() is { } ahead ? ahead.PartOfTurn(ahead.FlailStruct!) + 0.5f : there - WeaponStruct_Flail.SecondsOutTo(distance) / RotationRate;
        beginsAt = there - WeaponStruct_Flail.SecondsBackTo(distance) / RotationRate;
        float done = first - beginsAt;
        done -= MathF.Floor(done);
        if (distance < WithinReachOfStick && done > ComesBackAtOnce)
            (beginsAt, done) = (beginsAt + done - ComesBackAtOnce, ComesBackAtOnce);
        record.timer.SetDurationAndPercentageDone(RotationRate, done);
    }

    private Creature? FindTarget()
    {
        if (creature is not { OpposingFaction: { } opponents } owner || CreatureBody is not { } body)
            return null;
        var (nearest, least) = ((Creature?)null, WeaponStruct_Flail.MaxChainLength + Behind);
        foreach (var other in opponents.creaturesOnScreen)
        {
            if (!other.Exists() || !other.body.Exists() || !other.IsAlive || !CanStrike(owner, other))
                continue;
            var centre = other.body.CenterPointPosition;
            float distance = Vector2.Distance(centre, body.CenterPointPosition) + (body.IsFacingX(centre.X) ? 0f : Behind);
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
            if (other != creature && other.Exists() && other.CurrentWeapon is Flail { IsBusySwinging: true } flail && IsInReach(other))
                return flail;
        }

        return null;

        bool IsInReach(Creature other) =>
            other.body.Exists() && Vector2.Distance(other.body.CenterPointPosition, CreatureBody!.CenterPointPosition) < 2f * WeaponStruct_Flail.MaxChainLength;
    }
}
