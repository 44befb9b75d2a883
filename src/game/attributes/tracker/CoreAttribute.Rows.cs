/*
 * Defines each attribute as one row: its ID, its colour, how its value becomes text and, for sums,
 * where it starts and ends. Rows given a function of a number show the tracker's total for their
 * ID, while rows given a function of the tracker read what they need themselves. Start and the
 * caps are used by Total, the text functions only when the attribute is shown. The number in
 * PercentFrom repeats Start, so that a hero without bonuses sees gold: CritChance starts at 5 and
 * 5% is gold, 15% light blue. Change both together.
 */
namespace Cindervale;

public sealed partial class CoreAttribute
{
    /// <summary>In the order in which players see them.</summary>
    public static readonly CoreAttribute[] All =
    [
        new(CoreAttributeID.BaseDamage,                "#7bc558", static t => Value(t.baseAttackPower, isUsual: t.baseAttackPower == 1)),
        new(CoreAttributeID.MaxHealth,                 "#f0374a", ShowMaxHealth),
        new(CoreAttributeID.MovementSpeed,             "#7ff0cf", ShowMovementSpeed),
        new(CoreAttributeID.CritChance,                "#ff9b2f", PercentFrom(5))  { Start = 5, Cap = byte.MaxValue },
        new(CoreAttributeID.HeartFind,                 "#f0374a", PercentFrom(25)) { Start = 25, Cap = 100 },
        new(CoreAttributeID.HeartHeal,                 "#7ff0cf", ShowHeartHeal)   { Start = 10, Cap = 25 },
        new(CoreAttributeID.Luck,                      "#7ccf3a", PercentFrom(5))  { Start = 5, Cap = 100 },
        new(CoreAttributeID.RacialTrait,               "#f07a28", static t => GetString($"CreatureBody_{BodyOf(t)}").WrapAsFakeGoldColorForCoreAttribute()),
        new(CoreAttributeID.ExtraCritDamage,           "#ff7a2e", Plain),
        new(CoreAttributeID.Knockback,                 "#ffd27a", static t => NameOrNone(t.Knockback?.NameForItemModifier)),
        new(CoreAttributeID.ChanceToStunOnHit,         "#e14bff", ShowStunChance)  { Cap = 100 },
        new(CoreAttributeID.ShockOnHitChance,          "#ffe14a", Percent)
            { Cap = 100, IsFullFor = static creature => creature.CurrentWeaponStruct is { elementID: ElementID.Lightning } },
        new(CoreAttributeID.LifestealChance,           "#cf3338", ShowLifestealChance) { Cap = 100 },
        new(CoreAttributeID.LifestealAmount,           "#cf3338", ShowLifestealAmount) { Cap = ushort.MaxValue },
        new(CoreAttributeID.MultishotChance,           "#1f9c8c", Percent)         { Cap = 100 },
        new(CoreAttributeID.HealthOnKill,              "#f0374a", Plain),
        new(CoreAttributeID.HealthRegen,               "#3fe0c0", static t => t.healthRegenPerTick == 0 ? Plain(0) : Value(t.healthRegenPerTick)),
        new(CoreAttributeID.DeathstrikeChance,         "#cbb8ff", Percent)         { Cap = 100 },
        new(CoreAttributeID.GoldFind,                  "#ffc145", Plus)
            { CapByRules = static ruleset => ruleset.CoreAttribute_GoldFind_MaxAmount is var most and > 0 ? (uint)most : ushort.MaxValue },
        new(CoreAttributeID.Magnetism,                 "#7ff0cf",
            static t => NameOrNone(t.Magnetism == MagnetismStrength.Null ? null : t.Magnetism.MagnetismName())),
        new(CoreAttributeID.ChestFind,                 "#b0623a", Plus)            { Cap = ushort.MaxValue },
        new(CoreAttributeID.MerchantDiscount,          "#ffc145", Percent)
            { CapByRules = static ruleset => ruleset.CoreAttribute_MerchantDiscount_MaxAmount },
        new(CoreAttributeID.BuffDurationExtension,     "#ff9b2f", ShowBuffDuration),
        new(CoreAttributeID.AllResist,                 "#4aa8e8", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.ElementalResist,           "#ff9b2f", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.PhysicalResist,            "#9fb0c4", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.ArcaneResist,              "#e14bff", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.FireResist,                "#ff7a2e", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.LightningResist,           "#ffe14a", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.PoisonResist,              "#7ccf3a", Plain)           { Cap = ushort.MaxValue },
        new(CoreAttributeID.DamageLimit,               "#9fb0c4", static t => Coloured(Digits(t.IncomingDamageLimit), HasUsualDamageLimit(t))),
        new(CoreAttributeID.ExtraMeleeDamage,          "#ff8a4e", Plus),
        new(CoreAttributeID.ExtraRangedDamage,         "#ff8a4e", Plus),
        new(CoreAttributeID.ExtraAxeDamage,            "#ffc145", Plus),
        new(CoreAttributeID.ExtraFlailDamage,          "#ffc145", Plus),
        new(CoreAttributeID.ExtraKatanaDamage,         "#ffc145", Plus),
        new(CoreAttributeID.ExtraScytheDamage,         "#ffc145", Plus),
        new(CoreAttributeID.ExtraBowDamage,            "#ffc145", Plus),
        new(CoreAttributeID.ExtraBoomerangDamage,      "#ffc145", Plus),
        new(CoreAttributeID.ExtraElementalBallDamage,  "#ffc145", Plus),
        new(CoreAttributeID.ExtraElementalStaffDamage, "#ffc145", Plus),
        new(CoreAttributeID.ExtraGrenadeDamage,        "#ffc145", Plus),
        new(CoreAttributeID.ExtraLightningOrbDamage,   "#ffc145", Plus),
        new(CoreAttributeID.ExtraStunBombDamage,       "#ffc145", Plus),
        new(CoreAttributeID.ExtraDamageAgainstElites,  "#9a6ab8", Plus),
        new(CoreAttributeID.ExtraPhysicalDamage,       "#cfd8e2", Plus),
        new(CoreAttributeID.ExtraArcaneDamage,         "#e14bff", Plus),
        new(CoreAttributeID.ExtraFireDamage,           "#ff7a2e", Plus),
        new(CoreAttributeID.ExtraLightningDamage,      "#ffe14a", Plus),
        new(CoreAttributeID.ExtraPoisonDamage,         "#7ccf3a", Plus),
    ];

    /// <summary>
    /// Sorted by ID because the rows above stand in display order, in which RacialTrait, the
    /// highest ID, comes eighth. It has to stay below All: static fields are initialised in the
    /// order of the text, and above it All would still be null and OrderBy would throw. Moving a
    /// row within All does not disturb this lookup, but it can move the attribute under another
    /// heading, since the profiles of BaseDamage, ExtraCritDamage, AllResist, ExtraMeleeDamage and
    /// ExtraPhysicalDamage each begin a group.
    /// </summary>
    private static readonly CoreAttribute[] byID = [.. All.OrderBy(static attribute => (int)attribute.ID)];

    /// <summary>
    /// Works by position, not by search: ID 1 is at index 0 and ID 50 at index 49. That holds only
    /// while the IDs run from 1 without gaps or duplicates and each has its row; a missing row
    /// would make every later ID answer its neighbour. There is no row for CoreAttributeID.Null,
    /// which OfWeapon, OfReach and OfElement can return, so check for it before asking here. An
    /// index outside of the fifty rows throws.
    /// </summary>
    public static CoreAttribute Get(CoreAttributeID id) => byID[(int)id - 1];
}
