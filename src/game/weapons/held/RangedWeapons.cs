/*
 * Gives each ranged weapon its AlterantExtension in _Awake and decides through CanHopAndAttack
 * whether it may attack now, above all while the button is only held. Fireball, lightning and stun
 * bomb leave that to shared helpers with a number of their own; grenade, boomerang and staff check
 * their own state. The boomerang also keeps what is seen in the hand in step with its record, and
 * the staff reports each attack to its wielder's tracker. Bare hands launch nothing and only tell
 * an AI when it is near enough.
 */
namespace Cindervale;

// What differs between those who throw and cast: what they launch, and how fast a held button repeats.

public sealed class FireballWeapon : RangedWeapon
{
    private const float HighestTarget = 1f; // units above the hand

    protected override void _Awake() => alterantExtension = new AlterantExtension_Fireball(this);
    protected override bool SaysWhenItLaunched => false;
    public override bool CanHopAndAttack => CanHopAndAttack_WithCooldown(0.225f);

    /// <summary>
    /// There is no limit sideways or downwards: from a spawn point at Y = 5, a target at Y = 6 is
    /// still low enough and one at Y = 6.5 is too high.
    /// </summary>
    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        CreatureBody is { } body && lastKnownTargetPosition.Y - body.fireballSpawnPoint.Position.Y <= HighestTarget;
}

public sealed class LightningOrb : RangedWeapon
{
    protected override void _Awake() => alterantExtension = new AlterantExtension_Lightning(this);
    protected override bool SaysWhenItLaunched => false;
    public override bool IsLightningOrb => true;
    public override int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 2;
    public override bool CanHopAndAttack => CanHopAndAttack_WithMark(0.325f);
    public override void OnWeaponUpdate() => PutFakeProjectileOnAppropriatePoint();
}

public sealed class StunBombWeapon : RangedWeapon
{
    protected override void _Awake() => alterantExtension = new AlterantExtension_StunBomb(this);
    public override int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 2;
    public override bool CanHopAndAttack => CanHopAndAttack_WithMark(0.395f);
}

public sealed class GrenadeWeapon : RangedWeapon
{
    protected override void _Awake() => alterantExtension = new AlterantExtension_Grenade(this);
    /// <summary>
    /// The size of the grenade in the hand serves as the cooldown of a held button; a fresh press
    /// does not wait for it.
    /// </summary>
    public override bool CanHopAndAttack =>
        CreatureBody is { } body && WeaponStruct != null && (!body.attackIsDown_forHoldToAttackOption || FakeProjectileIsFullSize);
}

/// <summary>The hand is empty until the boomerang is back.</summary>
public sealed class BoomerangWeapon : RangedWeapon
{
    protected override void _Awake() => alterantExtension = new AlterantExtension_Boomerang(this);

    /// <summary>
    /// While the button is held, both must be true: the boomerang is back and the cooldown has run
    /// out.
    /// </summary>
    public override bool CanHopAndAttack => CreatureBody is { } body &&
        (!body.attackIsDown_forHoldToAttackOption || WeaponStruct is { waitingForBoomerangToReturn: false, timer_holdToAttackOption_cooldown.IsDone: true });

    protected override void _OnAttacked() => ScaleFakeProjectileToZero();
    protected override void ___OnBecameEquipped() => RestoreBoomerangIfNeeded();

    /// <summary>
    /// Brings the hand into line with the record, and can be called at any time: it hides the
    /// boomerang while its projectile exists and shows it otherwise.
    /// </summary>
    public override void RestoreBoomerangIfNeeded()
    {
        if (WeaponStruct is { waitingForBoomerangToReturn: true } record)
        {
            if (record.waitingForBoomerangToReturn_projectileNetID is { HasValue: true } netID && game.currentGameStruct.netIDDatabase.GetProjectileStruct(netID) != null)
            {
                ScaleFakeProjectileToZero();
                return;
            }

            /// <summary>
            /// Reached when the awaited projectile has no ID or is no longer in the database;
            /// without this the weapon would wait for ever.
            /// </summary>
            record.SetWaitingForBoomerangToReturn_False();
        }

        RestoreFakeProjectileScale();
    }
}

/// <summary>Sends waves of fire along the floor.</summary>
public sealed class ElementalStaff : RangedWeapon
{
    protected override void _Awake() => alterantExtension = new AlterantExtension_Firewave(this);
    protected override bool SaysWhenItLaunched => false;
    public override bool IsElementalStaff => true;
    protected override SceneObject? SpawnPoint => CreatureBody?.staff_idlePoint;
    /// <summary>
    /// The staff also works in states that forbid other items but set canStillUseStaff. Without a
    /// creature or a state it cannot be used.
    /// </summary>
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { } state && (state.canUseItem || state.canStillUseStaff);
    public override bool Staff_CanHopAndAttack => CanHopAndAttack;

    /// <summary>
    /// Reading this has an effect: while the attack is down, each read that gives true starts the
    /// cooldown anew, and Staff_CanHopAndAttack does so too. Read it only to decide on an attack,
    /// since a second read during a held attack finds the cooldown running and gives false.
    /// </summary>
    public override bool CanHopAndAttack
    {
        get
        {
            // Only a button that is held without a real press has to wait. A press gives true and
            // starts 0.21 seconds; held on, it gives false after 0.1, and true again once the time
            // is up.
            if (CreatureBody is not { } body || HoldToAttackCooldown is not { } cooldown ||
                body is { attackIsDown_forHoldToAttackOption: true, attackIsDown_LEGIT: false } && !cooldown.IsDone)
            {
                return false;
            }

            if (body.attackIsDown)
                cooldown.SetNewDuration(0.21f);
            return true;
        }
    }

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        Unfinished.Note("the stroke of a staff");
        // The base has to run first, as it settles whether there was an attack; the tracker hears
        // only of one that took place.
        base.OnAttackIsDown(out attacked, out sendNetworkActionState);
        if (attacked && creature?.creatureStruct is { } record)
            record.AlterantTracker.OnFinishedCastingOrSwinging(null, seedFactory, this);
    }
}

/// <summary>Bare hands. Whoever has nothing else only comes close.</summary>
public sealed class EmptyWeapon : Weapon
{
    private const float Reach = 1.5f;

    /// <summary>
    /// Measured from the middle of the body in every direction, and exactly 1.5 units is still near
    /// enough. Without a body the answer is false.
    /// </summary>
    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        CreatureBody is { } body && Vector2.Distance(body.CenterPointPosition, lastKnownTargetPosition) <= Reach;
}
