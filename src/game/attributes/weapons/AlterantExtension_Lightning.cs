/*
 * Strikes a first creature with a lightning bolt and, for a caster only, perhaps a second.
 * OnCastOrSwing settles where the bolt starts and whose tracker counts, from the weapon if there
 * is one and else from the trap, then finds targets through FindTarget and hits them through
 * Strike. A caster played on another device is asked for its aim targets instead of searching
 * here. The two bolts are linked at the end, once both exist.
 */
namespace Cindervale;

/// <summary>Strikes the nearest foe, and with luck a second one.</summary>
public sealed class AlterantExtension_Lightning : AlterantExtension
{
    private const int Seeds = 256;

    public AlterantExtension_Lightning(Weapon weapon) : base(weapon) { }
    public AlterantExtension_Lightning(Trap trap) : base(null, trap) { }

    public override void OnCastOrSwing(Creature? targetCreature, SeedFactory seedFactory)
    {
        Creature? caster = null;
        Vector2 from;
        AlterantTracker tracker;
        if (weapon != null)
        {
            // A weapon that nobody holds, or whose holder has no record, does nothing; it does not
            // fall through to the trap branch.
            if (weapon.creature is not { creatureStruct: { } record } wielder)
                return;
            (caster, from, tracker) = (wielder, wielder.ProjectileSpawnPosition, record.AlterantTracker);
        }
        else if (trap is { trapStruct: { } trapStruct })
        {
            (from, tracker) = (trap.projectileSpawnPoint?.Position ?? trap.Object.Position, trapStruct.AlterantTracker);
        }
        else
        {
            return;
        }

        // A target handed in wins if it still exists. Otherwise a caster searches for one, while a
        // trap has no search and stays idle.
        var first = targetCreature.Exists() ? targetCreature : caster == null ? null : FindTarget(caster, from, index: 0, exclude: null);
        if (first == null || !first.body.Exists())
            return;
        var firstBolt = Strike(caster, from, first, tracker, seedFactory);
        // The "is var" part always matches and only names the result. A trap stops after one bolt,
        // a local caster needs the tracker's consent, and a remote one skips that question: its
        // second aim target decides.
        if (caster == null || IsRemote(caster) is var isRemote && !isRemote && !tracker.LaunchExtraProjectilesRightNow(seedFactory))
            return;
        if (FindTarget(caster, from, index: 1, exclude: first) is not { } second || !second.body.Exists() || Creature2IsBehindCreature1(from, first, second))
            return;
        var secondBolt = Strike(caster, from, second, tracker, seedFactory);
        // Each bolt is told to leave out the other's target, which is why this waits for the
        // second one.
        firstBolt.creatureToExclude = second;
        secondBolt.creatureToExclude = first;
    }

    private static bool IsRemote(Creature caster) => device.isOnline && !caster.IsControlledByDevice;

    /// <summary>
    /// The exclusion matters only in the local search; for a remote caster the index alone tells
    /// first from second.
    /// </summary>
    private static Creature? FindTarget(Creature caster, Vector2 from, int index, Creature? exclude) => IsRemote(caster)
        ? caster.GetAimTarget_Creature(index, targetMustBeInFront: true, requiresLineOfSight: true)
        : Get.NearestCreature(
            caster, from, caster.OpposingFaction, mustBeInFront: true, requiresLineOfSight: true, exclude, excludeKittens: true, CreatureList.Auto,
            checkUiObstruction: index == 0);

    private LightningBoltGroup Strike(Creature? caster, Vector2 from, Creature target, AlterantTracker tracker, SeedFactory seedFactory)
    {
        // The casting state is made before the bolt, which takes it as an argument. A trap has no
        // caster, so it passes null.
        var state = caster == null ? null : CreatureState.AffectCreature(db.creatureState_castLightning, caster, duration: -1f);
        int seed = seedFactory.GetRandomInt(0, Seeds);
        return LightningBoltGroup.CreateLightningBoltGroup(
            state, weapon, from, target.body!.eyePoint, seed, trap, null, tracker.projectileSize, DamageSource.Generic);
    }

    /// <summary>The stroke would pass through the first one.</summary>
    public static bool Creature2IsBehindCreature1(Vector2 from, Creature? first, Creature? second)
    {
        // If either creature is gone nothing counts as in the way, so the answer is false.
        if (!first.Exists() || !second.Exists() || second.body is not { } body)
            return false;
        // The line runs from the start to the centre of the second creature. From x = 0 with the
        // first at 3 and the second at 6, on one height, it meets the first and the answer is
        // true.
        foreach (var hit in Physics.LineCast(from, body.CenterPointPosition, Layer.Creature_Bitmask))
        {
            if (hit.Collider.Creature == first)
                return true;
        }

        return false;
    }
}
