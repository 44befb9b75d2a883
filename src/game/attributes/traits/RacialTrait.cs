/*
 * Gives the bodies of heroes their traits, each an alterant with one bonus set in its row. Of
 * turns a body into a trait ID, and Get finds the trait by that ID. For its description a trait
 * reads the number back from its own bonus through x, so text and effect agree. ExtraKnockback has
 * no x, and its placeholder would simply be removed.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>What a body is good at. Only players profit: enemies in the same body have no trait.</summary>
/// <param name="x">The number in the description.</param>
public sealed class RacialTrait(RacialTraitID id, Func<RacialTrait, Ruleset, int>? x = null) : Alterant
{
    public RacialTraitID ID { get; } = id;

    /// <summary>The first one changes nothing.</summary>
    public static readonly RacialTrait[] All =
    [
        new(RacialTraitID.Null),
        new(RacialTraitID.ExtraSpeed,          static (t, _) => t.MovementSpeedAdjustment) { MovementSpeedAdjustment = 10 },
        new(RacialTraitID.ExtraHealth,         static (t, _) => (int)t.MaxHealthIncrease) { MaxHealthIncrease = 15 },
        new(RacialTraitID.ExtraDamage,         static (t, _) => (int)t.BaseDamage) { BaseDamage = 3 },
        new(RacialTraitID.ExtraGoldFind,       static (t, ruleset) => t.ExtraGoldFind(ruleset))
            { ExtraGoldFindBy = static ruleset => ruleset.ClassTrait_Bandit_GoldFindAmount },
        new(RacialTraitID.ExtraCritChance,     static (t, _) => t.CritChance) { CritChance = 10 },
        new(RacialTraitID.ExtraLuck,           static (t, _) => t.Luck) { Luck = 7 },
        new(RacialTraitID.ExtraKnockback)      { KnockbackProfile = KnockbackProfile.Get(KnockbackProfileID.Strong) },
        new(RacialTraitID.ExtraStunChance,     static (t, _) => t.StunOnHitChance) { StunOnHitChance = 5 },
        new(RacialTraitID.LightningAOE,        static (t, _) => t.ShockOnHitChance) { ShockOnHitChance = 15 },
        new(RacialTraitID.ElementalResistance, static (t, _) => t.ElementalResist) { ElementalResist = 3 },
    ];

    /// <summary>
    /// Sorted so that the index equals the ID: ExtraStunChance stands ninth in All but has to be at
    /// index 2. It must stay below All, which is initialised first.
    /// </summary>
    private static readonly RacialTrait[] byID = [.. All.OrderBy(static trait => (int)trait.ID)];

    /// <summary>IDs without a trait answer the one that changes nothing.</summary>
    public static RacialTrait Get(RacialTraitID id) => (int)id < byID.Length ? byID[(int)id] : byID[0];

    /// <summary>
    /// A Catbeast gets ExtraLuck, whose Luck of 7 on top of the usual 5 makes 12. Bodies not listed
    /// get the trait without effect.
    /// </summary>
    public static RacialTrait Of(CreatureBodyID bodyID) => Get(bodyID switch
    {
        CreatureBodyID.Bandit => RacialTraitID.ExtraGoldFind,
        CreatureBodyID.BushidoGirl => RacialTraitID.ExtraCritChance,
        CreatureBodyID.Catbeast => RacialTraitID.ExtraLuck,
        CreatureBodyID.CrescentWarrior2 => RacialTraitID.ExtraDamage,
        CreatureBodyID.FireMage2 => RacialTraitID.ElementalResistance,
        CreatureBodyID.FlailKnight2 => RacialTraitID.ExtraHealth,
        CreatureBodyID.Ghoul => RacialTraitID.ExtraStunChance,
        CreatureBodyID.GoatLord => RacialTraitID.ExtraKnockback,
        CreatureBodyID.Leaper2 => RacialTraitID.ExtraSpeed,
        CreatureBodyID.Outlander => RacialTraitID.LightningAOE,
        _ => RacialTraitID.Null,
    });

    /// <param name="ruleset">That of the run; some traits are worth more under newer rules.</param>
    public string GetDescription(Ruleset ruleset) => ID == RacialTraitID.Null
        ? "<RacialTrait.Description>"
        : GetString($"RacialTrait_{ID}_Description").Replace("[x]", x?.Invoke(this, ruleset).ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Gives, for example, "RacialTrait_ExtraLuck".
    /// </summary>
    public override string ToString() => $"RacialTrait_{ID}";
}

/// <summary>
/// The numbers are positions in byID, so they have to run from 0 without gaps, each with a row in
/// All. If 11 had no row but 12 did, Get(11) would answer trait 12 and Get(12) the Null trait. The
/// names matter too: GetDescription builds its text key from them, so renaming a member changes
/// which text is looked up.
/// </summary>
public enum RacialTraitID : ushort
{
    /// <summary>
    /// Has to stay 0, because Get falls back to the first place.
    /// </summary>
    Null = 0,
    ExtraSpeed = 1,
    ExtraStunChance = 2,
    ExtraHealth = 3,
    ExtraDamage = 4,
    LightningAOE = 5,
    ExtraGoldFind = 6,
    ExtraLuck = 7,
    ExtraKnockback = 8,
    ElementalResistance = 9,
    ExtraCritChance = 10,
}
