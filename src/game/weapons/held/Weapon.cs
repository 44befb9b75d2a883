namespace Cindervale;

/// <summary>
/// A weapon in somebody's hand. It has no step of its own: its owner's body runs <see cref="OnUpdate"/> in its frame, and that is the whole road of an
/// attack. What an attack does is up to the kind of weapon.
/// </summary>
public abstract partial class Weapon : InventoryItem
{
    private const float WidthOfRim = 0.1f, WidthOfFlash = 0.12f; // units; the last is added
    private const int BeforeHeads = HeroRim.BeforeThreats - 1;
    private static readonly IReadOnlyList<Sprite> nobody = [];

    /// <summary>All that its kind has in common.</summary>
    public WeaponRow row = null!;

    /// <summary>Where projectiles leave it.</summary>
    public SceneObject projectileSpawnPoint = null!;

    private SortGroup overFoes = null!; // all that is in the hand
    private SpriteRim rim = null!;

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
        creature.Exists() && CreatureTemplate.Get(creature.creatureStruct.creatureTemplateID) is { shot: not ProjectileID.Null and var own }
            ? ProjectileProfile.Get(own)
            : profile?.GetElementPair(itemStruct is { itemID: not InventoryItemID.Null }
                ? ElementID
                : profile.DefaultElementID) is { } pair ? ProjectileProfile.Get(pair.projectileID) : null;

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
    /// <summary>He may come closer on this way, until it reaches the target.</summary>
    /// <param name="height">Units that the target stands above its owner.</param>
    public virtual bool ReachesUp(float height) => true;

    /// <summary>What leaves it there comes near the target, as far as rock and its own weight let it.</summary>
    /// <param name="place">The middle of its owner if he stood there.</param>
    /// <param name="target">The middle of somebody.</param>
    public virtual bool Reaches(Vector2 place, Vector2 target) => true;

    public virtual bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) => false;
    public virtual bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) => false;
    public virtual bool IsBusySwinging => false;

    /// <summary>Seconds from the wish to strike to the blow.</summary>
    public virtual float WindUp => 0f;

    /// <summary>Of a blow that has begun; null if none is on its way.</summary>
    public virtual float? SecondsUntilBlow => null;

    /// <summary>What he has drawn back goes its own way now. Until then it is seen where his hand holds it.</summary>
    public virtual bool ComesDown => IsBusySwinging && SwingingIsLongAndIntense;

    /// <summary>It is seen to point where it does, and not to bend with its owner.</summary>
    internal virtual bool KeepsAim => false;

    /// <summary>Degrees by which it has turned itself from how it is carried.</summary>
    public virtual float Turned => 0f;

    /// <summary>The blow is on its way, and a hit can still stop it.</summary>
    public virtual bool CanBeTakenBack => false;

    /// <summary>A hit has stopped it.</summary>
    public virtual void TakeBack() => ResetToDefaultState();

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

    internal void AddThreat()
    {
        overFoes = wrist.Add(new SortGroup { LiftedTo = SortingLayers.Danger, SortingOrder = BeforeHeads, Enabled = false });
        rim = CreatureTellProfile.Red.AddRim(look.Object, look.SortingLayer);
        rim.HasDarkEdge = true;
    }

    /// <summary>It is about to come down on a hero. It never hides him: it is larger than he is, and seen around him.</summary>
    /// <param name="comes">It lies before all foes: false once the blow has passed.</param>
    /// <param name="burns">False from the blow itself on.</param>
    /// <param name="flash">0 to 1: <see cref="CreatureTell.Flash"/>.</param>
    /// <param name="risen">0 to 1: how far the flame around its owner has climbed.</param>
    /// <param name="isBeforeHeroes">One of them would hide its owner.</param>
    public void Threaten(bool comes, bool burns, float flash = 0f, float risen = 1f, bool isBeforeHeroes = false)
    {
        overFoes.LiftedTo = isBeforeHeroes ? SortingLayers.BeforeHeroes : SortingLayers.Danger;
        rim.Width = WidthOfRim + WidthOfFlash * flash;
        (rim.Color, rim.Core) = flash > 0f ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(risen);
        rim.NotOn = comes || CreatureBody is not { } body ? nobody : body.spriteHitFlasher.spriteRenderers; // before the blow it hides nothing of him
        (overFoes.Enabled, rim.Enabled) = ((comes || isBeforeHeroes) && CreatureBody is not { FightsInWayOut: true }, burns); // the dark would hide it there
        look.NotOn = null; // a hero who had it before kept his face free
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
        CreatureBody?.hopper.Hop();
        CreatureBody?.motion.StandFast();
    }

    #region In the hand and out of it

    protected override void _OnBecameEquipped()
    {
        wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One); // whoever had it may have died with it raised
        Threaten(comes: false, burns: false);
        ResetToDefaultState();
        ___OnBecameEquipped();
        if (creature is { BelongsToAPlayer: true })
            DoEquipmentScaling(andRotate: true);
    }

    protected override void _OnBecameUnequipped()
    {
        Threaten(comes: false, burns: false);
        ResetCreatureMarkStuff();
    }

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
