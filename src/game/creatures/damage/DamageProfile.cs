namespace Cindervale;

/// <summary>A debuff that a hit brings along, or that a potion or offering grants.</summary>
/// <param name="duration">In seconds; -1 stays until it is taken away.</param>
public readonly record struct DamageProfile_Debuff(DebuffID debuffID, float duration, byte customByteA = 0, uint customUIntA = 0)
{
    public bool IsValid => debuffID != DebuffID.Null;

    public static DamageProfile_Debuff Stun => new(DebuffID.Stunned, FloatConsts.DefaultStunDuration);

    /// <summary>Four ticks in four seconds, each with the strength of the whole attack.</summary>
    public static DamageProfile_Debuff CreateDamageProfileForPoison(uint fullAttackPowerAmount) =>
        new(DebuffID.Poisoned, FloatConsts.PoisonDuration, customByteA: FloatConsts.PoisonTotalTicks, fullAttackPowerAmount);
}

/// <summary>One thing that a hit is, besides its damage: a critical one, one that throws its target back, one that poisons.</summary>
public readonly partial record struct DamageProfile
{
    public DamageProfileID ProfileID { get; private init; }

    /// <summary>Null unless this throws the target back.</summary>
    public KnockbackProfileID KnockbackProfileID { get; private init; }

    /// <summary>Not valid unless this brings a debuff.</summary>
    public DamageProfile_Debuff Debuff { get; private init; }

    public bool IsCrit => ProfileID == DamageProfileID.GenericCrit;
    public bool IsDeathstrike => ProfileID == DamageProfileID.Deathstrike;

    /// <summary>The velocity that it gives to its target.</summary>
    public Vector2 Force => ProfileID switch
    {
        DamageProfileID.PinwheelTrap => new(5f, 2f),
        DamageProfileID.KnockbackProfile => KnockbackProfile.Get(KnockbackProfileID).force,
        _ => default,
    };

    public static DamageProfile GenericCrit => new() { ProfileID = DamageProfileID.GenericCrit };
    public static DamageProfile PinwheelTrap => new() { ProfileID = DamageProfileID.PinwheelTrap };
    public static DamageProfile Deathstrike => new() { ProfileID = DamageProfileID.Deathstrike };

    public static DamageProfile Knockback(KnockbackProfileID knockbackProfileID) =>
        new() { ProfileID = DamageProfileID.KnockbackProfile, KnockbackProfileID = knockbackProfileID };

    public static implicit operator DamageProfile(DamageProfile_Debuff debuff) => new() { ProfileID = DamageProfileID.Debuff, Debuff = debuff };
}
