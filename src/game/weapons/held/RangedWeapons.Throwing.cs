/*
 * Throws grenades, stun bombs and boomerangs. Each Launch creates the projectile first, takes the
 * place where it appeared as its spawn position and works out the way to the target from there.
 * Grenades and stun bombs get a flight time from the distance, and that one time sets both
 * velocity and timer. A boomerang gets a track instead, and its item's record stays marked as
 * waiting until RestoreBoomerangIfNeeded finds that the projectile is gone or something else
 * clears the mark. Grenades and boomerangs can go without a target, stun bombs cannot.
 */
namespace Cindervale;

// What is lobbed at a target, or a few steps ahead if there is none.

public sealed class GrenadeWeapon : RangedWeapon
{
    private const float AccuracyRange = 1f; // units by which a throw may miss, along each axis
    private const float AngularVelocityRange = 800f; // degrees a second

    // Seconds.
    private const float ShortestFlight = 0.65f;
    private const float LongestFlight = 1.25f;
    private const float GainOfFalling = 0.3f;

    private const float Deep = 1.5f; // units

    /// <summary>
    /// A fresh press may attack at once; a held button has to wait until the grenade shown in the
    /// hand has grown to full size.
    /// </summary>
    public override bool CanHopAndAttack =>
        CreatureBody is { } body && WeaponStruct != null && (!body.requests.attackIsDown_forHoldToAttackOption || FakeProjectileIsFullSize);

    protected override bool Launch(SeedFactory chance)
    {
        if (creature is not { } wielder || ProjectileTemplate is not { } template || Projectile.CreateProjectile(this, template, chance) is not { } grenade)
            return false;
        var from = grenade.spawnPosition = grenade.Object.Position;
        // This aim stands only if there is no target; otherwise the target's centre replaces it.
        var to = Ahead(wielder, from);
        if (TargetOf(wielder, index: 0) is { } target)
        {
            grenade.targetCreature = target;
            to = target.body!.CenterPointPosition;
        }

        // Each axis misses on its own, so the worst throw is aimed about 1.41 units off. The shift
        // has to come before the flight time, so that time and velocity belong to the same point.
        to.X += chance.GetRandomFloat(-AccuracyRange, AccuracyRange);
        to.Y += chance.GetRandomFloat(-AccuracyRange, AccuracyRange);
        float time = FlightTime(from, to, template.durationPerDistanceBlock);
        grenade.Velocity = Game.GetDesiredVelocity(from, to, time);
        grenade.Spin = chance.GetRandomFloat(-AngularVelocityRange, AngularVelocityRange);
        grenade.timer.SetNewDuration(time);
        if (ShouldLaunchExtraProjectilesRightNow && LaunchBeside(grenade, MultishotAngle, chance) is { } extra)
            extra.Spin = chance.GetRandomFloat(-AngularVelocityRange, AngularVelocityRange);
        return true;
    }

    /// <summary>Seconds.</summary>
    public static float FlightTime(Vector2 from, Vector2 to, float durationPerDistanceBlock)
    {
        // At 0.1 seconds a unit, 4 units would take 0.4 and are raised to 0.65, 10 units take 1,
        // and 20 units are cut from 2 to 1.25.
        float time = Math.Clamp(Vector2.Distance(from, to) * durationPerDistanceBlock, ShortestFlight, LongestFlight);
        // Taken off after the clamp, so a deep throw may last less than ShortestFlight, down to
        // 0.35 seconds. A drop of exactly 1.5 units counts as deep.
        return from.Y - to.Y >= Deep ? time - GainOfFalling : time;
    }
}

public sealed class StunBombWeapon : RangedWeapon
{
    // Seconds.
    private const float ExtraTime = 0.5f;
    private const float ShortestFlight = 1f;

    private const float SlowFactor = 1.5f;
    private const float SecondBombFactor = 1.25f;

    public override int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 2;
    public override bool CanHopAndAttack => CanHopAndAttack_WithMark();

    protected override bool Launch(SeedFactory chance)
    {
        bool launched = Throw(0, chance);
        // The second throw is tried even when the first has failed, and one bomb in the air is
        // enough for true.
        return ShouldLaunchExtraProjectilesRightNow && Throw(1, chance) || launched;
    }

    private bool Throw(int index, SeedFactory chance)
    {
        var template = ProjectileProfile.Get(ProjectileID.StunBomb)!;
        // The target is looked for before the bomb is created, so that no bomb is left over when
        // there is nobody to throw at.
        if (creature is not { } wielder || TargetOf(wielder, index) is not { } target || Projectile.CreateProjectile(this, template, chance) is not { } bomb)
            return false;
        var from = bomb.spawnPosition = bomb.Object.Position;
        bomb.targetCreature = target;
        var to = target.body!.CenterPointPosition;
        float time = FlightTime(from, to, template.durationPerDistanceBlock, bomb.ProjectileStruct?.speed ?? ProjectileSpeed.Default, index);
        bomb.timer.SetNewDuration(time);
        bomb.Velocity = Game.GetDesiredVelocity(from, to, time);
        bomb.stunBomb_targetYPosition = to.Y;
        return true;
    }

    /// <summary>Seconds. The second bomb comes down after the first.</summary>
    public static float FlightTime(Vector2 from, Vector2 to, float durationPerDistanceBlock, ProjectileSpeed speed, int index)
    {
        // The factors multiply, and they stretch the extra time as well: 5 units at 0.1 seconds a
        // unit give 1 second, 1.5 for a slow bomb, and 1.875 for a slow second one.
        float time = Vector2.Distance(from, to) * durationPerDistanceBlock + ExtraTime;
        if (speed == ProjectileSpeed.Slow)
            time *= SlowFactor;
        if (index == 1)
            time *= SecondBombFactor;
        // Applied last, so it holds for either bomb; there is no upper limit.
        return MathF.Max(time, ShortestFlight);
    }
}

/// <summary>The hand is empty until the boomerang is back.</summary>
public sealed class BoomerangWeapon : RangedWeapon
{
    private const int Sparks = 7;

    public override SceneObject Grip => wrist.Parent!;

    /// <summary>
    /// Only a held button waits for the return and the cooldown. A fresh press passes here, and
    /// Launch itself refuses while the boomerang is away.
    /// </summary>
    public override bool CanHopAndAttack => CreatureBody is { } body &&
        (!body.requests.attackIsDown_forHoldToAttackOption
            || WeaponStruct is { waitingForBoomerangToReturn: false, timer_holdToAttackOption_cooldown.IsDone: true });

    protected override bool Launch(SeedFactory chance)
    {
        // Has to come before the check below: a mark left over from a projectile that no longer
        // exists would otherwise block the throw.
        RestoreBoomerangIfNeeded();
        if (WeaponStruct is not { waitingForBoomerangToReturn: false } item || creature is not { } wielder ||
            Projectile.CreateProjectile(this, ProjectileTemplate, chance) is not Projectile_Boomerang { ProjectileStruct: { } record } boomerang)
        {
            return false;
        }

        boomerang.boomerang_multishot = ShouldLaunchExtraProjectilesRightNow;
        // Projectile and item learn each other's netID: the projectile gets its parent here, and
        // the item is given the projectile's ID as it is marked as waiting.
        record.parentWeaponNetID = item.netID;
        var from = boomerang.spawnPosition = boomerang.Object.Position;
        item.SetWaitingForBoomerangToReturn_True(record.netID);
        game.particles[item.elementID == ElementID.Poison ? "boomerangReceiveParticlesGreen" : "boomerangReceiveParticlesBlue"].Emit(Sparks, from);
        record.boomerang_spawnPosition = from;
        record.boomerang_projectileState = BoomerangProjectileState.GoingToTarget;

        // Without a target the track gets this fixed aim and a null point. With one it gets the
        // body's centre point as an object, besides the position that centre has now.
        var aim = Ahead(wielder, from);
        SceneObject? point = null;
        if (previousNearestCreature is { body: { } body } target && body.Exists())
        {
            boomerang.targetCreature = target;
            record.boomerang_targetCreatureNetID = target.NetID;
            point = body.GetCenterPoint(snapToCenterBounds: true);
            aim = body.CenterPointPosition;
        }

        BoomerangTrack.CreateBoomerangTrack(from, point, aim, boomerang);
        return true;
    }

    protected override void _OnAttacked() => ScaleFakeProjectileToZero();
    protected override void ___OnBecameEquipped() => RestoreBoomerangIfNeeded();

    public override void RestoreBoomerangIfNeeded()
    {
        if (WeaponStruct is { waitingForBoomerangToReturn: true } record)
        {
            /// <summary>
            /// The boomerang counts as away only while its ID still leads to a projectile in the
            /// database. With no ID, or one that leads nowhere, the mark is cleared below and the
            /// hand is filled again.
            /// </summary>
            if (record.waitingForBoomerangToReturn_projectileNetID is { HasValue: true } netID
                && game.currentGameStruct.netIDDatabase.GetProjectileStruct(netID) != null)
            {
                ScaleFakeProjectileToZero();
                return;
            }

            record.SetWaitingForBoomerangToReturn_False();
        }

        RestoreFakeProjectileScale();
    }
}
