/*
 * Passes attacks, updates and resets on to a StaffModule, which runs the stroke and calls back
 * into the weapon to launch. Begin puts the wielder into a borrowed creature state and picks a
 * target, AngleOnWayDown points the staff at it, OnIsDown sends the wave, and HasRested gives the
 * state back when the timer is done. A stroke that is broken off has to go through ResetAllStates,
 * which gives the state back too.
 */
namespace Cindervale;

/// <summary>Raised and brought down; at the end of the stroke it sends a wave to whom it points at.</summary>
public sealed class ElementalStaff : RangedWeapon
{
    private const int LaunchParticles = 10;

    public StaffModule staffModule = null!;

    protected override bool LeavesHand => false;
    public override bool IsElementalStaff => true;
    public override bool IsBusySwinging => staffModule.IsBusySwinging;
    /// <summary>
    /// A creature state may forbid items in general and still allow the staff; without a creature
    /// or a state the answer is no.
    /// </summary>
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { } state && (state.canUseItem || state.canStillUseStaff);

    /// <summary>Repeats of a held button wait for the cooldown; whoever really presses does not.</summary>
    public override bool CanHopAndAttack
    {
        get
        {
            // The && binds first: a missing body or cooldown refuses outright, while a running
            // cooldown refuses only a button that is held and not freshly pressed.
            if (CreatureBody is not { } body || HoldToAttackCooldown is not { } cooldown ||
                body is { requests: { attackIsDown_forHoldToAttackOption: true, attackIsDown_LEGIT: false } } && !cooldown.IsDone)
            {
                return false;
            }

            // Reading this property has an effect: while attack is down, a granted request starts
            // the cooldown anew, so don't query it just to look.
            if (body.requests.attackIsDown)
                cooldown.SetNewDuration(row.heldDelay);
            return true;
        }
    }

    public override void ResetToDefaultState()
    {
        staffModule.ResetPositionAndRotation();
        staffModule.ResetAllStates();
    }

    public override void OnParentCreatureBecameStunned() => ResetToDefaultState();
    public override void OnDisabled() => staffModule.ResetAllStates();

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState) =>
        attacked = sendNetworkActionState = staffModule.OnCreatureAttackIsDown();
    public override void OnWeaponUpdate() => staffModule.OnWeaponUpdate();

    /// <summary>
    /// Uses the weapon's own seedFactory, which Begin has brought up to date earlier in the stroke.
    /// </summary>
    internal void LaunchNow() => Launch(seedFactory);

    protected override bool Launch(SeedFactory chance)
    {
        if (Projectile.CreateProjectile(this, ProjectileTemplate, chance) is not { } wave)
            return false;
        wave.EmitLaunchParticles(LaunchParticles);
        if (ShouldLaunchExtraProjectilesRightNow)
        {
            LaunchBeside(wave, MultishotAngle, chance);
            LaunchBeside(wave, -MultishotAngle, chance);
        }

        return true;
    }
}

/// <summary>The stroke of a staff.</summary>
public sealed class StaffModule(ElementalStaff weapon, SceneObject pose, Stroke stroke) : StrokeModule(weapon, pose, stroke)
{
    private Creature? nearestCreature; // at whom it points at the end

    private CreatureState? instantiatedCreatureState;
    private Creature? wielderOfState;

    protected override (SceneObject, SceneObject, SceneObject) PointsOf(CreatureBody body) => (body.staff_idlePoint, body.staff_upPoint, body.staff_downPoint);

    protected override bool Begin(Creature wielder, CreatureBody body)
    {
        if (!weapon.CanHopAndAttack)
            return false;
        // The fields hold one state at a time, so an earlier one goes back before its reference is
        // overwritten.
        ReturnCreatureState();
        instantiatedCreatureState = CreatureState.AffectCreature(db.creatureState_usingStaff, wielder, duration: 1f);
        wielderOfState = wielder;
        // Without a state there is no stroke; leaving here keeps the motion, the target and the
        // hop from happening.
        if (instantiatedCreatureState == null)
            return false;
        body.motion.Play("conjures");
        nearestCreature = FindTarget(wielder, body, mustBeSeen: true);
        weapon.MakeCreatureHop();
        weapon.UpdateSeedFactoryIfNeeded();
        return true;
    }

    protected override float AngleOnWayDown(float done)
    {
        // The target is picked at the beginning and may be gone by now; then the staff comes down
        // at its usual angle.
        if (nearestCreature is not { body: { } target } || !target.Exists())
            return base.AngleOnWayDown(done);
        var way = target.CenterPointPosition - weapon.containerToRotateForAutoAim.Position;
        // A target at (-3, -2) from the staff is treated as (3, -2), and gets the same local angle
        // as one equally far to the east.
        return Turn.AngleOf(way with { X = MathF.Abs(way.X) }); // the body is mirrored, whichever way it looks
    }

    protected override void OnIsDown(Creature wielder)
    {
        weapon.LaunchNow();
        // Counts the delay again from the launch, so a held button waits the full heldDelay after
        // the wave has left, not after the stroke began.
        weapon.WeaponStruct?.timer_holdToAttackOption_cooldown.SetNewDuration(weapon.row.heldDelay);
        wielder.creatureStruct.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, weapon);
    }

    protected override bool HasRested(Creature wielder, CreatureBody body)
    {
        if (!timer.IsDone)
            return false;
        ReturnCreatureState();
        return true;
    }

    public override void ResetPositionAndRotation()
    {
        base.ResetPositionAndRotation();
        nearestCreature = null;
    }

    public override void ResetAllStates()
    {
        base.ResetAllStates();
        ReturnCreatureState();
    }

    /// <summary>It may have gone back by itself, and serve somebody else by now.</summary>
    private void ReturnCreatureState()
    {
        // If the state has meanwhile been handed to another creature, affected differs from
        // wielderOfState and it is left alone. The references are dropped in either case, which
        // makes a second call harmless.
        if (instantiatedCreatureState is { creature: { } affected } && affected == wielderOfState)
            instantiatedCreatureState.ReturnCreatureStateToPool();
        (instantiatedCreatureState, wielderOfState) = (null, null);
    }
}
