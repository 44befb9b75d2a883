namespace Cindervale;

/// <summary>
/// The base of everything that changes the numbers of a creature or a trap. It never pushes a value anywhere: it answers questions, and answers
/// to most of them that it changes nothing. Most kinds are a row that sets its few answers; a kind whose answer depends on something overrides it.
/// </summary>
/// <remarks>An <see cref="AlterantTracker"/> asks everything again at each rebuild, so nothing here needs to be remembered.</remarks>
public partial class Alterant : CinderClass
{
    // Health.
    public virtual uint MaxHealthIncrease { get; init; }
    public virtual uint HealthRegenPerTick { get; init; }
    public virtual bool GenericHealthRegen { get; init; } // a share of the maximum
    public virtual bool EnemyHealthRegen { get; init; } // likewise, by the share of enemies
    public virtual uint HealthOnKill { get; init; }
    public virtual byte HeartHealPercentage { get; init; }
    public virtual ushort LifestealAmount { get; init; }
    public virtual byte LifestealChance { get; init; }
    public virtual bool TankyMonsters { get; init; }
    public virtual bool SquishyMonsters { get; init; }

    // What is taken off incoming hits.
    public virtual ushort AllResist { get; init; }
    public virtual ushort ElementalResist { get; init; }
    public virtual ushort PhysicalResist { get; init; }
    public virtual ushort ArcaneResist { get; init; }
    public virtual ushort FireResist { get; init; }
    public virtual ushort LightningResist { get; init; }
    public virtual ushort PoisonResist { get; init; }
    public virtual sbyte PainLimitPercentageAdjustment { get; init; }
    public virtual float PainLimitOverride { get; init; } // share of the maximum health that one hit may take; 0 for none
    public virtual bool StunImmunity { get; init; }
    public virtual bool PoisonImmunity { get; init; }
    public virtual bool GrantsInvincibility { get; init; }

    // Attack power.
    public virtual uint BaseDamage { get; init; }
    public virtual float BaseDamageMultiplier { get; init; } // 0 for none
    public virtual uint ExtraDamage { get; init; }

    /// <summary><see cref="ExtraDamage"/> depends on how hurt the creature is.</summary>
    public virtual bool CanAlterAttackPowerWhenUserReceivesDamage { get; init; }

    // Attack power with one kind of weapon in hand.
    public virtual uint ExtraAxeDamage { get; init; }
    public virtual uint ExtraBoomerangDamage { get; init; }
    public virtual uint ExtraBowDamage { get; init; }
    public virtual uint ExtraElementalBallDamage { get; init; }
    public virtual uint ExtraElementalStaffDamage { get; init; }
    public virtual uint ExtraFlailDamage { get; init; }
    public virtual uint ExtraGrenadeDamage { get; init; }
    public virtual uint ExtraKatanaDamage { get; init; }
    public virtual uint ExtraLightningOrbDamage { get; init; }
    public virtual uint ExtraScytheDamage { get; init; }
    public virtual uint ExtraStunBombDamage { get; init; }
    public virtual uint ExtraMeleeDamage { get; init; }
    public virtual uint ExtraRangedDamage { get; init; }
    public virtual uint ExtraArcaneDamage { get; init; }
    public virtual uint ExtraFireDamage { get; init; }
    public virtual uint ExtraLightningDamage { get; init; }
    public virtual uint ExtraPhysicalDamage { get; init; }
    public virtual uint ExtraPoisonDamage { get; init; }

    // What hits do besides. Chances are in percent.
    public virtual byte CritChance { get; init; }
    public virtual uint ExtraCritDamage { get; init; }
    public virtual uint ExtraDamageAgainstElites { get; init; }
    public virtual byte DeathstrikeChance { get; init; }
    public virtual byte StunOnHitChance { get; init; }
    public virtual byte ShockOnHitChance { get; init; }
    public virtual KnockbackProfile? KnockbackProfile { get; init; }

    // Shots.
    public virtual ProjectileSizeID ProjectileSize { get; init; }
    public virtual ProjectileSpeed ProjectileSpeed { get; init; }
    public virtual bool MakesProjectilesBouncy { get; init; }

    /// <summary>See <see cref="MultishotChance"/>.</summary>
    public Func<Ruleset, byte>? MultishotChanceBy { get; init; }

    // Movement.
    public virtual sbyte MovementSpeedAdjustment { get; init; } // percent
    public virtual bool ForceMaximumMovementSpeed { get; init; }

    // Luck and money.
    public virtual byte Luck { get; init; }
    public virtual byte ChestFind { get; init; }
    public virtual byte HeartFind { get; init; }
    public virtual MagnetismStrength MagnetismStrength { get; init; }
    public virtual byte MerchantDiscount { get; init; } // percent
    public virtual uint GoldValue { get; init; } // of the item that has this modifier

    /// <summary>See <see cref="ExtraGoldFind"/>.</summary>
    public Func<Ruleset, byte>? ExtraGoldFindBy { get; init; }

    public virtual float BuffDurationExtension { get; init; } // seconds

    public virtual byte MultishotChance(Ruleset ruleset) => MultishotChanceBy?.Invoke(ruleset) ?? 0;
    public virtual byte ExtraGoldFind(Ruleset ruleset) => ExtraGoldFindBy?.Invoke(ruleset) ?? 0;

    /// <summary>Its line in the panel of an item.</summary>
    public virtual string ShortStringForInventoryItem => $"<Alterant.{this}.ShortStringForInventoryItem>";

    /// <summary>Names it in logs and debug reports.</summary>
    public override string ToString() => GetType().Name;
}
