namespace Cindervale;

// The fifty attributes. Most are sums; the few that are not follow here.
public sealed partial class AlterantTracker
{
    public const float DefaultMovementSpeed = 1f;
    public const float MaximumMovementSpeed = 1.8f;
    public const float DefaultDamageLimit = 0.25f;
    public const float MinDamageLimit = 0.1f;
    public const uint DefaultLifestealAmount = 1;
    public const uint DefaultLifestealChance = 5;

    private readonly uint[] amounts = new uint[CoreAttribute.HighestID + 1];

    /// <summary>How much the owner has of an attribute that is a sum; 0 for the others, which have properties of their own.</summary>
    public uint this[CoreAttributeID id] => amounts[(int)id];

    /// <summary>A factor; 1 is the usual speed.</summary>
    public float MovementSpeed { get; private set; } = DefaultMovementSpeed;

    /// <summary>The share of the maximum health that one hit may take.</summary>
    public float DamageLimit { get; private set; }

    /// <summary>Seconds that every good effect lasts longer.</summary>
    public float BuffDurationExtension { get; private set; }

    /// <summary>Null if hits do not throw back.</summary>
    public KnockbackProfile? Knockback { get; private set; }

    public MagnetismStrength Magnetism { get; private set; }

    // Lifesteal needs an amount and a chance. Whoever has only one of them gets a little of the other.
    internal bool LifestealAmountIsDefault { get; private set; }
    internal bool LifestealChanceIsDefault { get; private set; }

    /// <summary>The part of the maximum health that a heart gives back.</summary>
    public float HeartHealAsFloat => this[CoreAttributeID.HeartHeal] / 100f;

    /// <summary>Chance decides only where it can.</summary>
    public bool LaunchExtraProjectilesRightNow(SeedFactory seedFactory) => IsLucky(this[CoreAttributeID.MultishotChance], seedFactory);

    internal static bool IsLucky(uint chance, SeedFactory seedFactory) => chance >= 100 || chance != 0 && seedFactory.LuckyRoll((byte)chance);

    private void RecalculateCoreAttributes()
    {
        var ruleset = Ruleset;
        Span<ulong> sums = stackalloc ulong[amounts.Length];
        sums.Clear();
        foreach (var alterant in alterants)
            CoreAttribute.Add(alterant, ruleset, sums);
        foreach (var attribute in CoreAttribute.All)
            amounts[(int)attribute.ID] = attribute.Total(sums[(int)attribute.ID], ruleset, Owner);

        ref uint lifesteal = ref amounts[(int)CoreAttributeID.LifestealAmount], chance = ref amounts[(int)CoreAttributeID.LifestealChance];
        LifestealAmountIsDefault = lifesteal == 0 && chance != 0;
        LifestealChanceIsDefault = chance == 0 && lifesteal != 0;
        if (LifestealAmountIsDefault)
            lifesteal = DefaultLifestealAmount;
        if (LifestealChanceIsDefault)
            chance = DefaultLifestealChance;

        MovementSpeed = CalculateMovementSpeed();
        DamageLimit = CalculateDamageLimit();
        (BuffDurationExtension, Knockback, Magnetism) = (0f, null, MagnetismStrength.Null);
        foreach (var alterant in alterants)
        {
            if (alterant.BuffDurationExtension > 0f)
                BuffDurationExtension += alterant.BuffDurationExtension;
            if (alterant.KnockbackProfile is { } profile && (Knockback == null || profile.rank > Knockback.rank))
                Knockback = profile;
            if (alterant.MagnetismStrength > Magnetism)
                Magnetism = alterant.MagnetismStrength;
        }
    }

    private float CalculateMovementSpeed()
    {
        float speed = DefaultMovementSpeed;
        foreach (var alterant in alterants)
        {
            if (alterant.ForceMaximumMovementSpeed)
                return MaximumMovementSpeed;
            speed += alterant.MovementSpeedAdjustment / 100f;
        }

        return Math.Min(speed, MaximumMovementSpeed);
    }

    /// <summary>The lowest fixed limit holds, and only without one do adjustments count.</summary>
    private float CalculateDamageLimit()
    {
        float limit = DefaultDamageLimit;
        foreach (var alterant in alterants)
        {
            if (alterant.PainLimitOverride > 0f)
                limit = Math.Min(limit, alterant.PainLimitOverride);
        }

        if (limit < DefaultDamageLimit)
            return limit;
        foreach (var alterant in alterants)
        {
            if (alterant.PainLimitPercentageAdjustment == 0)
                continue;
            limit += alterant.PainLimitPercentageAdjustment / 100f;
            if (limit <= MinDamageLimit)
                return MinDamageLimit;
        }

        return limit;
    }
}
