/*
 * Launches what is cast rather than thrown: balls of fire and bolts of lightning, with the weapon
 * staying in the hand. A held weapon enters through Launch, a trap through the public static Shoot
 * or Strike, and both end in the same private helper, with either the weapon or the trap null.
 * Lightning looks for its first target, strikes it, and only then decides whether a second one is
 * to be struck. True from Launch means that the cast took place, not that anything was hit.
 */
namespace Cindervale;

// Magic: it comes out of the hand and stays there.

public sealed class FireballWeapon : RangedWeapon
{
    private const float HighestTarget = 1f; // units above the hand
    private const int LaunchParticles = 20;

    protected override bool LeavesHand => false;
    public override bool CanHopAndAttack => CanHopAndAttack_WithCooldown();

    protected override bool Launch(SeedFactory chance)
    {
        // Extra balls are asked for only once a first one exists, since they are launched beside
        // it. The result is true even if no ball came into being.
        if (Shoot(this, null, ProjectileTemplate, chance) is { } ball && ShouldLaunchExtraProjectilesRightNow)
            LaunchBeside(ball, MultishotAngle, chance);
        return true;
    }

    /// <summary>A ball of fire from a trap.</summary>
    public static Projectile? Shoot(Trap trap, SeedFactory chance) => Shoot(null, trap, ProjectileProfile.Get(ProjectileID.Fireball_Fire)!, chance);

    private static Projectile? Shoot(Weapon? weapon, Trap? trap, ProjectileProfile? template, SeedFactory chance)
    {
        var ball = Projectile.CreateProjectile(weapon, trap, template, chance);
        ball?.EmitLaunchParticles(LaunchParticles);
        return ball;
    }

    /// <summary>
    /// Only height counts, and only upwards: with the spawn point at Y = 2 a target at Y = 3 passes
    /// and one at Y = 3.1 does not, while one far below passes too. Without a body the answer is
    /// false.
    /// </summary>
    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        CreatureBody is { } body && lastKnownTargetPosition.Y - body.fireballSpawnPoint.Position.Y <= HighestTarget;
}

/// <summary>Strikes the nearest foe, and with luck a second one.</summary>
public sealed class LightningOrb : RangedWeapon
{
    private const int Seeds = 256;

    protected override bool LeavesHand => false;
    public override bool IsLightningOrb => true;
    public override int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 2;
    public override bool CanHopAndAttack => CanHopAndAttack_WithMark();
    public override void OnWeaponUpdate() => PutFakeProjectileOnAppropriatePoint();

    /// <summary>The cast is heard, whether or not there is anybody to strike.</summary>
    protected override bool Launch(SeedFactory chance)
    {
        // The one case that counts as no cast: without a wielder or his tracker there is neither a
        // place to cast from nor a size for the bolt.
        if (creature is not { creatureStruct.AlterantTracker: { } tracker } caster)
            return false;
        var from = caster.ProjectileSpawnPosition;
        if (FindTarget(caster, from, index: 0, exclude: null) is not { } first || !first.body.Exists())
            return true;
        var firstBolt = Strike(this, null, from, first, tracker, chance);
        // Luck is rolled only for a caster controlled here. For a remote one the roll is skipped,
        // and whether there is a second aim target decides.
        if (!IsRemote(caster) && !tracker.LaunchExtraProjectilesRightNow(chance))
            return true;
        if (FindTarget(caster, from, index: 1, exclude: first) is not { } second || !second.body.Exists() || Creature2IsBehindCreature1(from, first, second))
            return true;
        var secondBolt = Strike(this, null, from, second, tracker, chance);
        // Set only when both bolts exist, so that neither goes on to the creature the other was
        // meant for.
        firstBolt.creatureToExclude = second;
        secondBolt.creatureToExclude = first;
        return true;
    }

    /// <summary>A bolt from a trap.</summary>
    public static void Strike(Trap trap, Creature target, SeedFactory chance)
    {
        if (trap.trapStruct is { } record && target.body.Exists())
            Strike(null, trap, trap.projectileSpawnPoint?.Position ?? trap.Object.Position, target, record.AlterantTracker, chance);
    }

    private static LightningBoltGroup Strike(Weapon? weapon, Trap? trap, Vector2 from, Creature target, AlterantTracker tracker, SeedFactory chance)
    {
        // A trap passes no weapon, so nobody is put into the casting state and the group gets null
        // for it.
        var state = weapon?.creature is { } caster ? CreatureState.AffectCreature(db.creatureState_castLightning, caster, duration: -1f) : null;
        int seed = chance.GetRandomInt(0, Seeds);
        return LightningBoltGroup.CreateLightningBoltGroup(
            state, weapon, from, target.body!.eyePoint, seed, trap, null, tracker.projectileSize, DamageSource.Generic);
    }

    /// <summary>
    /// Offline nobody is remote, whoever controls him.
    /// </summary>
    private static bool IsRemote(Creature caster) => device.isOnline && !caster.IsControlledByDevice;

    /// <summary>
    /// The second target is told from the first in two ways: a remote caster's aim targets are read
    /// by index and exclude is not used, while for a local one the nearest creature is sought again
    /// with the first excluded. There the index only switches the UI check off for the second.
    /// </summary>
    private static Creature? FindTarget(Creature caster, Vector2 from, int index, Creature? exclude) => IsRemote(caster)
        ? caster.GetAimTarget_Creature(index, targetMustBeInFront: true, requiresLineOfSight: true)
        : Get.NearestCreature(
            caster, from, caster.OpposingFaction, mustBeInFront: true, requiresLineOfSight: true, exclude, excludeKittens: true, CreatureList.Auto,
            checkUiObstruction: index == 0);

    /// <summary>The stroke would pass through the first one.</summary>
    public static bool Creature2IsBehindCreature1(Vector2 from, Creature? first, Creature? second)
    {
        if (!first.Exists() || !second.Exists() || second.body is not { } body)
            return false;
        foreach (var hit in Physics.LineCast(from, body.CenterPointPosition, Layer.Creature_Bitmask))
        {
            if (hit.Collider.Creature == first)
                return true;
        }

        return false;
    }
}
