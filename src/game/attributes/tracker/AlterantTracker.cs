namespace Cindervale;

/// <summary>
/// Knows everything that changes the numbers of one creature or trap, and works out those numbers: health, attack power and the fifty
/// <see cref="CoreAttribute"/>s. It owns nothing that it knows: blessings, items and rules of the room belong to others.
/// </summary>
/// <remarks>Whoever changes something queues a rebuild. Until the end of the frame, the old numbers hold.</remarks>
public sealed partial class AlterantTracker(IAlterantUser alterantUser) : CinderClass
{
    public readonly IAlterantUser alterantUser = alterantUser;

    /// <summary>As gathered by the last rebuild.</summary>
    public readonly List<Alterant> alterants = [];

    public uint maxHealth { get; private set; }
    public uint baseAttackPower { get; private set; }
    public uint extraAttackPower { get; private set; }
    public uint healthRegenPerTick { get; private set; }
    public ProjectileSizeID projectileSize { get; private set; } = ProjectileSizeID.Regular;
    public ProjectileSpeed projectileSpeed { get; private set; }

    /// <summary>Something multiplies the base attack power; shown beside it.</summary>
    public bool hasDoubleDamage { get; private set; }

    public bool hasStunImmunity { get; private set; }
    public bool hasPoisonImmunity { get; private set; }
    public bool hasBouncyProjectiles { get; private set; }
    public bool hasInvincibility { get; private set; }

    /// <summary>The attack power depends on how hurt the creature is.</summary>
    public bool shouldRecalculateWhenUserReceivesDamage { get; private set; }

    public uint CombinedAttackPower => baseAttackPower + extraAttackPower;

    public Ruleset? Ruleset => alterantUser.Ruleset;

    private CreatureStruct? Owner => alterantUser.ThisCreatureStruct;
}
