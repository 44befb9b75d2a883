namespace Cindervale;

// One of the great doesn't just walk into a fight: as soon as he has seen a hero he leaps, drives what he holds into the floor and roars, below his standard. A ring of light runs out
// over the floor. It harms and spares nobody, and whoever threatens first has come already.
public sealed partial class BodyMotion
{
    private const string ComesIntoFight = "comesIntoFight";

    // Seconds.
    internal const float StandsToEnterFor = 0.55f;
    private const float DrivesWeaponInAfter = 0.2f, IsWatchedFor = 0.8f;
    private const float BetweenEntrances = 0.9f; // before one hero: each is seen
    private const float BeginsToEnterIn = 0.05f, HasEnteredIn = 0.1f;

    private const float LeastOfGuard = 0.4f; // 0 to 1: whoever has just come down doesn't stand there first
    private const float MostReach = 1.8f; // times as long as his arm is drawn

    // Units.
    private const float EntersWithin = 20f; // as far as he sees
    private const float OffFloor = 0.1f; // above it

    private Motion? entrance; // while it is seen
    private float entranceTime; // seconds into it
    private bool hasEntered, wasUp;
    private float enteredAt = float.NegativeInfinity; // game time; of a hero, before whom somebody did

    /// <summary>One still looks at him.</summary>
    internal bool IsSeenToEnter => Clock.Time - enteredAt < IsWatchedFor;

    /// <summary>He stands where he does it.</summary>
    internal bool Enters => entrance != null;

    internal bool IsYetToEnter => !hasEntered && creatureBody is { creature: { IsElite: true, ai.IsSecond: false }, IsBloat: false, profile.IsFlyer: false };

    internal bool MayEnter(CreatureBody hero) => IsYetToEnter && Clock.Time - hero.motion.enteredAt > BetweenEntrances;

    internal void ComeIntoFightAgain() => hasEntered = false;

    private float ShareOfEntrance => entrance == null ? 0f : MathF.Min(1f, MathF.Min(entranceTime / BeginsToEnterIn, (entrance.Length - entranceTime) / HasEnteredIn)) * onGuard;

    /// <summary>How many times longer his arm is: what he holds comes out from before him.</summary>
    private float ReachOnGuard(float length) => towers > 0f && length > 0f ? float.Lerp(1f, Raised("reach", length) / length * (creatureBody.creature.IsElite ? ReachOfTheGreat : 1f) * AboveHisHead, towers * ShareOfGuard)
        : entrance == null || length == 0f ? 1f
        : float.Lerp(1f, Math.Clamp(entrance.At("reach", entranceTime, rest: length) / length, 1f, MostReach), ShareOfEntrance);

    private void Enter(ref Pose pose, bool waits)
    {
        if (entrance == null && waits && onGuard > LeastOfGuard && IsYetToEnter && creatureBody.creature.ai is { IsOutOfBreath: false, Mocks: false } && FindHeroAhead(EntersWithin) is { } hero && MayEnter(hero))
        {
            hero.motion.enteredAt = Clock.Time;
            (entrance, entranceTime) = (Motion.Get(ComesIntoFight), 0f);
        }

        if (entrance == null)
            return;
        entranceTime += Clock.FrameDelta;
        DriveWeaponIn();
        float share = ShareOfEntrance;
        bool isUp = share * entrance.At("y", entranceTime, rest: 0f) > OffFloor;
        if (wasUp && !isUp)
            game.EmitDustClouds(creatureBody.ColliderBottomWorldPosition, creatureBody);
        wasUp = isUp;
        entrance.Apply(ref pose, entranceTime, share);
        if (entranceTime >= entrance.Length)
            EndEntrance();
    }

    private void EndEntrance() => (entrance, wasUp) = (null, false);

    private CreatureBody? FindHeroAhead(float nearest)
    {
        CreatureBody? found = null;
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || hero is not { IsAlive: true, body: { BelongsToAPlayer: true } body } || !body.Exists() || !creatureBody.IsFacingX(body.CenterPointPosition.X)
                || Vector2.Distance(body.CenterPointPosition, creatureBody.CenterPointPosition) is var distance && distance >= nearest)
            {
                continue;
            }

            (found, nearest) = (body, distance);
        }

        return found;
    }

    private void DriveWeaponIn()
    {
        if (hasEntered || entranceTime < DrivesWeaponInAfter)
            return;
        db.greatOneRoarsSound.PlaySofter(SmallRoar, creatureBody.creature.CurrentWeapon?.row.pitchOfRoar ?? 1f);
        ShowEntrance();
    }

    private void ShowEntrance()
    {
        (hasEntered, enteredAt) = (true, Clock.Time);
        var place = creatureBody.ColliderBottomWorldPosition;
        game.particles.Play("greatOneEnters", place);
        ShowRoar();
        game.FeelBlast(place);
    }
}
