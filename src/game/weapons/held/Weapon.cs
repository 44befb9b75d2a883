namespace Cindervale;

/// <summary>
/// A weapon in somebody's hand. It has no step of its own: its owner's body runs <see cref="OnUpdate"/> in its frame, and that is the whole road of an
/// attack. What an attack does is up to the kind of weapon.
/// </summary>
public abstract partial class Weapon : InventoryItem
{
    /// <summary>All that its kind has in common.</summary>
    public WeaponRow row = null!;

    /// <summary>Where projectiles leave it.</summary>
    public SceneObject projectileSpawnPoint = null!;

    /// <summary>Marks all foes around its owner; null for most.</summary>
    public HunterMarkAoeModule? hunterMarkAoeModule;

    /// <summary>Runs from one attack to the next.</summary>
    public readonly Timer timer_canAttackAgain = new();

    /// <summary>The weapon's own chance: every machine draws the same for the same attack.</summary>
    public readonly SeedFactory seedFactory = new();

    [Own] public int newWeaponSeed;

    public WeaponStruct? WeaponStruct => itemStruct?.ThisWeaponStruct;
    public override Weapon ThisWeapon => this;
    public CreatureBody? CreatureBody => creature is { body: { } body } && body.Exists() ? body : null;

    public ElementID ElementID => WeaponStruct?.elementID ?? ElementID.Null;
    public WeaponAIProfile AI => row.ai;

    /// <summary>What it launches; null for most that strike.</summary>
    public ProjectileProfile? ProjectileTemplate =>
        profile?.GetElementPair(itemStruct is { itemID: not InventoryItemID.Null } ? ElementID : profile.DefaultElementID) is { } pair
            ? ProjectileProfile.Get(pair.projectileID)
            : null;

    #region What kinds of weapons answer in their own way

    public virtual bool IsLightningOrb => false;
    public virtual bool IsMeleeWeapon => false;
    public virtual bool IsRangedWeapon => false;
    public virtual bool IsElementalStaff => false;

    /// <summary>Whoever leaps behind his foes can also strike from above them.</summary>
    public virtual bool StandingOnEnemyIsConsideredInRangeForAttacking => false;

    public virtual ScytheModule? ScytheModule => null;
    public virtual ZavivuBuzzsawModule? ZavivuBuzzsawModule => null;

    // What its owner's AI asks.
    public virtual bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) => false;
    public virtual bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) => false;
    public virtual bool IsBusySwinging => false;
    public virtual bool SwingingIsLongAndIntense => true;

    /// <summary>Once, as soon as it is made.</summary>
    protected internal virtual void OnAwake() { }

    public virtual void ResetRotation() { }
    protected virtual bool _CreatureCanUseItem => false;
    public virtual bool ShouldLaunchExtraProjectilesRightNow => false;
    public virtual bool UsesAutoAim => false;
    public virtual int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 1;
    public virtual void AutoAim_LookAtCreature(Creature target) { }

    /// <summary>Attack was pressed.</summary>
    /// <param name="attacked">An attack began or happened at once.</param>
    /// <param name="sendNetworkActionState">Other machines have to know.</param>
    public virtual void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState) => attacked = sendNetworkActionState = false;

    public virtual void OnAttackIsHeld() { }
    public virtual void OnAttacked() { }
    public virtual void OnWeaponUpdate() { }
    public virtual bool MeleeWeaponFinishedSwinging => false;
    public virtual float AttackDelay => row.delay;
    public virtual void OnParentCreatureBecameStunned() { }
    public virtual void OnMeleeWeaponStartedSwinging() { }

    /// <summary>A shield stopped its blow.</summary>
    public virtual void OnHitShield(Vector2 hitPoint, Creature shieldHolder) { }

    protected virtual void ___OnBecameEquipped() { }
    public virtual void RestoreBoomerangIfNeeded() { }
    public virtual void ScaleFakeProjectileToZero() { }

    #endregion

    public bool CreatureCanUseItem => creature is { ShieldIsRaised: false } && _CreatureCanUseItem;
    public bool OkayToAttack => creature.Exists() && IsActive && CreatureCanUseItem;

    /// <summary>Nothing is left to chance.</summary>
    public bool GuaranteedToLaunchExtraProjectilesThisFrame =>
        IsRangedWeapon && creature?.creatureStruct is { } record && record.AlterantTracker[CoreAttributeID.MultishotChance] >= 100;

    public void SetWeaponSeed(int seed)
    {
        newWeaponSeed = seed;
        seedFactory.InitSeedFactory(seed);
    }

    /// <summary>At the start of an attack; for creatures of other machines, their machine sends the seed.</summary>
    public void UpdateSeedFactoryIfNeeded()
    {
        if (creature is { IsControlledByDevice: true })
            SetWeaponSeed(game.seedFactory_generic.GetRandomUShort());
    }

    /// <summary>The body goes along with the blow or the shot.</summary>
    public void MakeCreatureHop()
    {
        if (CreatureBody is not { } body)
            return;
        body.hopper.Hop();
        body.motion.StandFast();
    }

    #region In the hand and out of it

    protected override void _OnBecameEquipped()
    {
        wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One); // whoever had it may have died with it raised
        ResetToDefaultState();
        ___OnBecameEquipped();
        if (creature is { BelongsToAPlayer: true })
            DoEquipmentScaling(andRotate: true);
    }

    protected override void _OnBecameUnequipped() => ResetCreatureMarkStuff();

    public override void OnShieldBecameRaised()
    {
        if (profile is { hideWhenShieldIsRaised: true })
            Object.Active = false;
        ResetCreatureMarkStuff();
    }

    public override void OnShieldBecameLowered() => BecomeVisibleAgain();
    public override void OnCreatureBeganDrinkingPotion() => HideWeapon();
    public override void OnCreatureIsDrinkingPotion() => HideWeapon();
    public override void OnCreatureFinishedDrinkingPotion() => BecomeVisibleAgain();
    public void OnCutsceneStarted() => ResetCreatureMarkStuff();

    public void HideWeapon()
    {
        if (!IsActive)
            return;
        Object.Active = false;
        ResetCreatureMarkStuff();
    }

    public void BecomeVisibleAgain()
    {
        if (creature?.instantiatedMainInventoryItem != this)
            return;
        if (!IsActive)
        {
            Object.Active = true;
            DoEquipmentScaling(andRotate: false);
        }

        if (OkayToAttack)
            DoAutoAimHunterMarkStuff();
    }

    #endregion
}
