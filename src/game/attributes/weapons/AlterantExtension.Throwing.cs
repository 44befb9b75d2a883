/*
 * Throws grenades, stun bombs and boomerangs from the hand of a living wielder. Each class creates
 * its projectile first and reads the start point from the new object, then picks an aim and works
 * out the motion from those two points. Grenade and stun bomb turn the distance into a flight
 * time, which then sets both velocity and timer; the boomerang hands start and aim to a
 * BoomerangTrack. Without a target the grenade and the boomerang go a fixed way ahead, while the
 * stun bomb is not thrown.
 */
namespace Cindervale;

// What is lobbed at a target, or a few steps ahead if there is none.

public sealed class AlterantExtension_Grenade(Weapon? weapon) : AlterantExtension(weapon)
{
    /// <summary>
    /// The two axes are drawn separately, so a throw can miss by up to about 1.41 units along the
    /// diagonal.
    /// </summary>
    private const float AccuracyRange = 1f; // units by which a throw may miss, along each axis
    private const float AngularVelocityRange = 800f; // degrees a second
    private const float ThrowAhead = 6f; // units

    // Seconds.
    private const float ShortestFlight = 0.65f;
    private const float LongestFlight = 1.25f;
    /// <summary>
    /// Taken off after the clamp, so a deep throw may last as little as 0.35 seconds, below
    /// ShortestFlight.
    /// </summary>
    private const float GainOfFalling = 0.3f;

    private const float Deep = 1.5f; // units

    public override void OnCastOrSwing(Creature? targetCreature, SeedFactory seedFactory)
    {
        if (weapon is not { creature: { } wielder } || !wielder.Exists())
            return;
        wielder.launchedProjectileThisFrame = true;
        var template = weapon.ProjectileTemplate;
        if (Projectile.CreateProjectile(weapon, template, seedFactory) is not { } grenade)
            return;
        var from = grenade.spawnPosition = grenade.Object.Position;
        // The aim if no target is found: 6 units to the east, or to the west if the wielder faces
        // that way, at the height of the start.
        var to = from + new Vector2(ThrowAhead * AheadOf(wielder), 0f);
        if (TargetOf(weapon, wielder, index: 0) is { } target)
        {
            grenade.targetCreature = target;
            to = target.body!.CenterPointPosition;
        }

        // The scatter comes before the flight time is worked out, so that time and velocity both
        // belong to the point really aimed at.
        to.X += seedFactory.GetRandomFloat(-AccuracyRange, AccuracyRange);
        to.Y += seedFactory.GetRandomFloat(-AccuracyRange, AccuracyRange);
        float time = FlightTime(from, to, template!.durationPerDistanceBlock);
        grenade.Velocity = Game.GetDesiredVelocity(from, to, time);
        grenade.Spin = seedFactory.GetRandomFloat(-AngularVelocityRange, AngularVelocityRange);
        // The same time went into the velocity, so the timer runs out when the grenade is due at
        // its aim. Change one and the other must follow.
        grenade.timer.SetNewDuration(time);
        if (weapon.ShouldLaunchExtraProjectilesRightNow &&
            Projectile.CreateProjectile(weapon, template, seedFactory, from, grenade.Object.LocalAngle + MultishotAngle) is { } extra)
        {
            extra.Spin = seedFactory.GetRandomFloat(-AngularVelocityRange, AngularVelocityRange);
        }
    }

    /// <summary>Seconds.</summary>
    public static float FlightTime(Vector2 from, Vector2 to, float durationPerDistanceBlock)
    {
        // With 0.1 seconds a unit, 10 units take 1 second, or 0.7 if the aim lies at least 1.5
        // lower. 2 units would take 0.2 and are raised to 0.65; 20 would take 2 and are cut to
        // 1.25.
        float time = Math.Clamp(Vector2.Distance(from, to) * durationPerDistanceBlock, ShortestFlight, LongestFlight);
        return from.Y - to.Y >= Deep ? time - GainOfFalling : time;
    }
}

public sealed class AlterantExtension_StunBomb(Weapon? weapon) : AlterantExtension(weapon)
{
    // Seconds.
    private const float ExtraTime = 0.5f;
    private const float ShortestFlight = 1f;

    private const float SlowFactor = 1.5f;
    private const float SecondBombFactor = 1.25f;

    public override void OnCastOrSwing(Creature? targetCreature, SeedFactory seedFactory)
    {
        if (weapon == null)
            return;
        // The two launches are independent: index 0 asks for the nearest creature, index 1 for the
        // secondary one, and either bomb is left out if its own target is missing.
        Launch(0, seedFactory);
        if (weapon.ShouldLaunchExtraProjectilesRightNow)
            Launch(1, seedFactory);
    }

    private void Launch(int index, SeedFactory seedFactory)
    {
        // The target is looked up before the bomb is created, so no bomb appears that has nowhere
        // to go.
        if (weapon is not { creature: { } wielder } || !wielder.Exists() || TargetOf(weapon, wielder, index) is not { } target)
            return;
        var template = db.projectile_stunBomb;
        if (Projectile.CreateProjectile(weapon, template, seedFactory) is not { } bomb)
            return;
        var from = bomb.spawnPosition = bomb.Object.Position;
        bomb.targetCreature = target;
        var to = target.body!.CenterPointPosition;
        float time = FlightTime(from, to, template.durationPerDistanceBlock, bomb.ProjectileStruct?.speed ?? ProjectileSpeed.Default, index);
        bomb.timer.SetNewDuration(time);
        bomb.Velocity = Game.GetDesiredVelocity(from, to, time);
        // Must be the height for which the velocity was worked out, hence the same aim point.
        bomb.stunBomb_targetYPosition = to.Y;
        wielder.launchedProjectileThisFrame = true;
    }

    /// <summary>Seconds. The second bomb comes down after the first.</summary>
    public static float FlightTime(Vector2 from, Vector2 to, float durationPerDistanceBlock, ProjectileSpeed speed, int index)
    {
        // 10 units at 0.1 seconds each give 1.5 seconds with the extra time. A slow bomb takes
        // 2.25, and a slow second one 2.8125, since the factors multiply.
        float time = Vector2.Distance(from, to) * durationPerDistanceBlock + ExtraTime;
        if (speed == ProjectileSpeed.Slow)
            time *= SlowFactor;
        if (index == 1)
            time *= SecondBombFactor;
        // The lower limit comes last, after the factors: 4 units at 0.1 give 0.9, which becomes 1
        // for the first bomb, while the second reaches 1.125 by itself.
        return MathF.Max(time, ShortestFlight);
    }
}

public sealed class AlterantExtension_Boomerang(Weapon? weapon) : AlterantExtension(weapon)
{
    private const float ThrowAhead = 6f; // units
    private const int Sparks = 7;

    public override void OnCastOrSwing(Creature? targetCreature, SeedFactory seedFactory)
    {
        if (weapon == null)
            return;
        // Has to run before the waiting flag is read below, so that a boomerang restored here can
        // be thrown in this same call.
        weapon.RestoreBoomerangIfNeeded();
        // While the flag is set the weapon throws nothing, which keeps one boomerang per weapon in
        // the air.
        if (weapon.WeaponStruct is not { waitingForBoomerangToReturn: false } item || weapon.creature is not { } wielder || !wielder.Exists())
            return;
        wielder.launchedProjectileThisFrame = true;
        if (Projectile.CreateProjectile(weapon, BoomerangProjectileTemplate(item.elementID), seedFactory) is not { ProjectileStruct: { } record } boomerang)
            return;
        // No second boomerang is launched here; the projectile only carries the mark.
        boomerang.boomerang_multishot = weapon.ShouldLaunchExtraProjectilesRightNow;
        record.parentWeaponNetID = item.netID;
        var from = boomerang.spawnPosition = boomerang.Object.Position;
        // Weapon and projectile now know each other by net ID: the record holds the item's, the
        // item holds the record's. This waits until the projectile exists, or the weapon would
        // wait for nothing.
        item.SetWaitingForBoomerangToReturn_True(record.netID);
        game.particles[item.elementID == ElementID.Poison ? "boomerangReceiveParticlesGreen" : "boomerangReceiveParticlesBlue"].Emit(Sparks, from);
        record.boomerang_spawnPosition = from;
        record.boomerang_projectileState = BoomerangProjectileState.GoingToTarget;

        // Without a target, point stays null and the track gets only this fixed aim.
        var aim = from + new Vector2(ThrowAhead * AheadOf(wielder), 0f);
        SceneObject? point = null;
        if (weapon.previousNearestCreature is { body: { } body } target && body.Exists())
        {
            boomerang.targetCreature = target;
            record.boomerang_targetCreatureNetID = target.NetID;
            point = body.GetCenterPoint(snapToCenterBounds: true);
            aim = body.CenterPointPosition;
        }

        // Comes last, since it is given the start, the aim and a boomerang whose fields are
        // already filled in.
        BoomerangTrack.CreateBoomerangTrack(from, point, aim, boomerang);
    }

    /// <summary>
    /// Poison has a projectile of its own; whatever else the element is, the plain one is used.
    /// </summary>
    private static ProjectileProfile? BoomerangProjectileTemplate(ElementID elementID) =>
        db.GetProjectile(elementID == ElementID.Poison ? ProjectileID.Boomerang_Poison : ProjectileID.Boomerang);
}
