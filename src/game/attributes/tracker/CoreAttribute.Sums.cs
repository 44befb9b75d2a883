/*
 * Turns what the alterants give into the totals that somebody has. Add is called once for each
 * alterant and piles its numbers onto the shared sums; Total then makes one sum into a final value
 * with the start and cap of its row. The sums have to be zero before the first alterant, as Add
 * never clears them.
 */
namespace Cindervale;

// Which answers of an alterant count for which attribute. Rebuilds are frequent and ask everybody everything, so this is no table.
public sealed partial class CoreAttribute
{
    /// <param name="alterant">Who gives.</param>
    /// <param name="ruleset">Null outside of a run.</param>
    /// <param name="sums">By the ID of the attribute; wide enough never to overflow.</param>
    internal static void Add(Alterant alterant, Ruleset? ruleset, Span<ulong> sums)
    {
        // The ID itself is the index here, without the shift by one that Get makes, so the span
        // needs HighestID + 1 places. BaseDamage, MaxHealth, MovementSpeed, Knockback,
        // HealthRegen, Magnetism, BuffDurationExtension, DamageLimit and RacialTrait are not
        // summed here, and their places stay as they were.
        sums[(int)CoreAttributeID.CritChance] += alterant.CritChance;
        sums[(int)CoreAttributeID.HeartFind] += alterant.HeartFind;
        sums[(int)CoreAttributeID.HeartHeal] += alterant.HeartHealPercentage;
        sums[(int)CoreAttributeID.Luck] += alterant.Luck;
        sums[(int)CoreAttributeID.ExtraCritDamage] += alterant.ExtraCritDamage;
        sums[(int)CoreAttributeID.ChanceToStunOnHit] += alterant.StunOnHitChance;
        sums[(int)CoreAttributeID.LifestealChance] += alterant.LifestealChance;
        sums[(int)CoreAttributeID.LifestealAmount] += alterant.LifestealAmount;
        sums[(int)CoreAttributeID.HealthOnKill] += alterant.HealthOnKill;
        sums[(int)CoreAttributeID.DeathstrikeChance] += alterant.DeathstrikeChance;
        sums[(int)CoreAttributeID.ChestFind] += alterant.ChestFind;
        sums[(int)CoreAttributeID.AllResist] += alterant.AllResist;
        sums[(int)CoreAttributeID.ElementalResist] += alterant.ElementalResist;
        sums[(int)CoreAttributeID.PhysicalResist] += alterant.PhysicalResist;
        sums[(int)CoreAttributeID.ArcaneResist] += alterant.ArcaneResist;
        sums[(int)CoreAttributeID.FireResist] += alterant.FireResist;
        sums[(int)CoreAttributeID.LightningResist] += alterant.LightningResist;
        sums[(int)CoreAttributeID.PoisonResist] += alterant.PoisonResist;
        sums[(int)CoreAttributeID.ExtraMeleeDamage] += alterant.ExtraMeleeDamage;
        sums[(int)CoreAttributeID.ExtraRangedDamage] += alterant.ExtraRangedDamage;
        sums[(int)CoreAttributeID.ExtraAxeDamage] += alterant.ExtraAxeDamage;
        sums[(int)CoreAttributeID.ExtraFlailDamage] += alterant.ExtraFlailDamage;
        sums[(int)CoreAttributeID.ExtraKatanaDamage] += alterant.ExtraKatanaDamage;
        sums[(int)CoreAttributeID.ExtraScytheDamage] += alterant.ExtraScytheDamage;
        sums[(int)CoreAttributeID.ExtraBowDamage] += alterant.ExtraBowDamage;
        sums[(int)CoreAttributeID.ExtraBoomerangDamage] += alterant.ExtraBoomerangDamage;
        sums[(int)CoreAttributeID.ExtraElementalBallDamage] += alterant.ExtraElementalBallDamage;
        sums[(int)CoreAttributeID.ExtraElementalStaffDamage] += alterant.ExtraElementalStaffDamage;
        sums[(int)CoreAttributeID.ExtraGrenadeDamage] += alterant.ExtraGrenadeDamage;
        sums[(int)CoreAttributeID.ExtraLightningOrbDamage] += alterant.ExtraLightningOrbDamage;
        sums[(int)CoreAttributeID.ExtraStunBombDamage] += alterant.ExtraStunBombDamage;
        sums[(int)CoreAttributeID.ExtraDamageAgainstElites] += alterant.ExtraDamageAgainstElites;
        sums[(int)CoreAttributeID.ExtraPhysicalDamage] += alterant.ExtraPhysicalDamage;
        sums[(int)CoreAttributeID.ExtraArcaneDamage] += alterant.ExtraArcaneDamage;
        sums[(int)CoreAttributeID.ExtraFireDamage] += alterant.ExtraFireDamage;
        sums[(int)CoreAttributeID.ExtraLightningDamage] += alterant.ExtraLightningDamage;
        sums[(int)CoreAttributeID.ExtraPoisonDamage] += alterant.ExtraPoisonDamage;
        sums[(int)CoreAttributeID.ShockOnHitChance] += alterant.ShockOnHitChance;
        sums[(int)CoreAttributeID.MerchantDiscount] += alterant.MerchantDiscount;
        // These two depend on the rules, so without a ruleset their sums get nothing.
        if (ruleset != null)
        {
            sums[(int)CoreAttributeID.GoldFind] += alterant.ExtraGoldFind(ruleset);
            sums[(int)CoreAttributeID.MultishotChance] += alterant.MultishotChance(ruleset);
        }
    }

    /// <summary>How much of it somebody has. Without a cap of its own, what readers can hold is the cap.</summary>
    internal uint Total(ulong sum, Ruleset? ruleset, CreatureStruct? creature)
    {
        // Comes before the sum: whoever holds a lightning weapon has a ShockOnHitChance of 100
        // even if no alterant gives any. A trap has no creature and goes by its sum.
        if (IsFullFor != null && creature != null && IsFullFor(creature))
            return Cap;
        // Without a ruleset, GoldFind and MerchantDiscount fall back to the default Cap of
        // uint.MaxValue, as their rows set no other.
        uint cap = CapByRules != null && ruleset != null ? CapByRules(ruleset) : Cap;
        // The cap applies after Start is added: CritChance with a sum of 10 gives 15, and with 300
        // it gives 255 instead of 305. The addition is done in ulong and the cap fits a uint, so
        // the cast loses nothing.
        return (uint)Math.Min(Start + sum, cap);
    }
}
