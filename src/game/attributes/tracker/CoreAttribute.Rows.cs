namespace Cindervale;

public sealed partial class CoreAttribute
{
    private const uint Percent100 = 100;

    /// <summary>In the order in which players see them.</summary>
    public static readonly CoreAttribute[] All =
    [
        Own(CoreAttributeID.BaseDamage,              "#7bc558", static t => Value(t.baseAttackPower, isUsual: t.baseAttackPower == 1)),
        Own(CoreAttributeID.MaxHealth,               "#f0374a", ShowMaxHealth),
        Own(CoreAttributeID.MovementSpeed,           "#7ff0cf", ShowMovementSpeed),
        Sum(CoreAttributeID.CritChance,              "#ff9b2f", static a => a.CritChance,                PercentFrom(5), start: 5,  cap: byte.MaxValue),
        Sum(CoreAttributeID.HeartFind,               "#f0374a", static a => a.HeartFind,                 PercentFrom(25), start: 25, cap: Percent100),
        new(CoreAttributeID.HeartHeal,               "#7ff0cf", ShowHeartHeal) { Gives = static a => a.HeartHealPercentage, Start = 10, Cap = 25 },
        Sum(CoreAttributeID.Luck,                    "#7ccf3a", static a => a.Luck,                      PercentFrom(5), start: 5,  cap: Percent100),
        Own(CoreAttributeID.RacialTrait,             "#f07a28", static t => GetString($"CreatureBody_{BodyOf(t)}").WrapAsFakeGoldColorForCoreAttribute()),
        Sum(CoreAttributeID.ExtraCritDamage,         "#ff7a2e", static a => a.ExtraCritDamage,           Plain),
        Own(CoreAttributeID.Knockback,               "#ffd27a", static t => NameOrNone(t.Knockback?.NameForItemModifier)),
        new(CoreAttributeID.ChanceToStunOnHit,       "#e14bff", ShowStunChance) { Gives = static a => a.StunOnHitChance, Cap = Percent100 },
        new(CoreAttributeID.ShockOnHitChance,        "#ffe14a", static t => Percent(t[CoreAttributeID.ShockOnHitChance]))
        {
            Gives = static a => a.ShockOnHitChance,
            Cap = Percent100,
            IsFullFor = static creature => creature.CurrentWeaponStruct is { elementID: ElementID.Lightning },
        },
        new(CoreAttributeID.LifestealChance,         "#cf3338", ShowLifestealChance) { Gives = static a => a.LifestealChance, Cap = Percent100 },
        new(CoreAttributeID.LifestealAmount,         "#cf3338", ShowLifestealAmount) { Gives = static a => a.LifestealAmount, Cap = ushort.MaxValue },
        new(CoreAttributeID.MultishotChance,         "#1f9c8c", static t => Percent(t[CoreAttributeID.MultishotChance]))
        {
            GivesByRules = static (a, ruleset) => a.MultishotChance(ruleset),
            Cap = Percent100,
        },
        Sum(CoreAttributeID.HealthOnKill,            "#f0374a", static a => a.HealthOnKill,              Plain),
        Own(CoreAttributeID.HealthRegen,             "#3fe0c0", static t => t.healthRegenPerTick == 0 ? Plain(0) : Value(t.healthRegenPerTick)),
        Sum(CoreAttributeID.DeathstrikeChance,       "#cbb8ff", static a => a.DeathstrikeChance,         Percent,            cap: Percent100),
        new(CoreAttributeID.GoldFind,                "#ffc145", static t => Plus(t[CoreAttributeID.GoldFind]))
        {
            GivesByRules = static (a, ruleset) => a.ExtraGoldFind(ruleset),
            CapByRules = static ruleset => ruleset.CoreAttribute_GoldFind_MaxAmount is var most and > 0 ? (uint)most : ushort.MaxValue,
        },
        Own(CoreAttributeID.Magnetism,               "#7ff0cf", static t => NameOrNone(t.Magnetism == MagnetismStrength.Null ? null : t.Magnetism.MagnetismName())),
        Sum(CoreAttributeID.ChestFind,               "#b0623a", static a => a.ChestFind,                 Plus,               cap: ushort.MaxValue),
        new(CoreAttributeID.MerchantDiscount,        "#ffc145", static t => Percent(t[CoreAttributeID.MerchantDiscount]))
        {
            Gives = static a => a.MerchantDiscount,
            CapByRules = static ruleset => ruleset.CoreAttribute_MerchantDiscount_MaxAmount,
        },
        Own(CoreAttributeID.BuffDurationExtension,   "#ff9b2f", ShowBuffDuration),
        Sum(CoreAttributeID.AllResist,               "#4aa8e8", static a => a.AllResist,                 Plain,              cap: ushort.MaxValue),
        Sum(CoreAttributeID.ElementalResist,         "#ff9b2f", static a => a.ElementalResist,           Plain,              cap: ushort.MaxValue),
        Sum(CoreAttributeID.PhysicalResist,          "#9fb0c4", static a => a.PhysicalResist,            Plain,              cap: ushort.MaxValue),
        Sum(CoreAttributeID.ArcaneResist,            "#e14bff", static a => a.ArcaneResist,              Plain,              cap: ushort.MaxValue),
        Sum(CoreAttributeID.FireResist,              "#ff7a2e", static a => a.FireResist,                Plain,              cap: ushort.MaxValue),
        Sum(CoreAttributeID.LightningResist,         "#ffe14a", static a => a.LightningResist,           Plain,              cap: ushort.MaxValue),
        Sum(CoreAttributeID.PoisonResist,            "#7ccf3a", static a => a.PoisonResist,              Plain,              cap: ushort.MaxValue),
        Own(CoreAttributeID.DamageLimit,             "#9fb0c4", static t => Coloured(Digits(t.IncomingDamageLimit), HasUsualDamageLimit(t))),
        Sum(CoreAttributeID.ExtraMeleeDamage,        "#ff8a4e", static a => a.ExtraMeleeDamage,          Plus),
        Sum(CoreAttributeID.ExtraRangedDamage,       "#ff8a4e", static a => a.ExtraRangedDamage,         Plus),
        Sum(CoreAttributeID.ExtraAxeDamage,          "#ffc145", static a => a.ExtraAxeDamage,            Plus),
        Sum(CoreAttributeID.ExtraFlailDamage,        "#ffc145", static a => a.ExtraFlailDamage,          Plus),
        Sum(CoreAttributeID.ExtraKatanaDamage,       "#ffc145", static a => a.ExtraKatanaDamage,         Plus),
        Sum(CoreAttributeID.ExtraScytheDamage,       "#ffc145", static a => a.ExtraScytheDamage,         Plus),
        Sum(CoreAttributeID.ExtraBowDamage,          "#ffc145", static a => a.ExtraBowDamage,            Plus),
        Sum(CoreAttributeID.ExtraBoomerangDamage,    "#ffc145", static a => a.ExtraBoomerangDamage,      Plus),
        Sum(CoreAttributeID.ExtraElementalBallDamage, "#ffc145", static a => a.ExtraElementalBallDamage, Plus),
        Sum(CoreAttributeID.ExtraElementalStaffDamage, "#ffc145", static a => a.ExtraElementalStaffDamage, Plus),
        Sum(CoreAttributeID.ExtraGrenadeDamage,      "#ffc145", static a => a.ExtraGrenadeDamage,        Plus),
        Sum(CoreAttributeID.ExtraLightningOrbDamage, "#ffc145", static a => a.ExtraLightningOrbDamage,   Plus),
        Sum(CoreAttributeID.ExtraStunBombDamage,     "#ffc145", static a => a.ExtraStunBombDamage,       Plus),
        Sum(CoreAttributeID.ExtraDamageAgainstElites, "#9a6ab8", static a => a.ExtraDamageAgainstElites, Plus),
        Sum(CoreAttributeID.ExtraPhysicalDamage,     "#cfd8e2", static a => a.ExtraPhysicalDamage,       Plus),
        Sum(CoreAttributeID.ExtraArcaneDamage,       "#e14bff", static a => a.ExtraArcaneDamage,         Plus),
        Sum(CoreAttributeID.ExtraFireDamage,         "#ff7a2e", static a => a.ExtraFireDamage,           Plus),
        Sum(CoreAttributeID.ExtraLightningDamage,    "#ffe14a", static a => a.ExtraLightningDamage,      Plus),
        Sum(CoreAttributeID.ExtraPoisonDamage,       "#7ccf3a", static a => a.ExtraPoisonDamage,         Plus),
    ];

    private static readonly CoreAttribute[] byID = [.. All.OrderBy(static attribute => attribute.ID)];

    public static CoreAttribute Get(CoreAttributeID id) => byID[(int)id - 1];

    /// <summary>One that the tracker works out by itself.</summary>
    private static CoreAttribute Own(CoreAttributeID id, string color, Func<AlterantTracker, string> shown) => new(id, color, shown);

    private static CoreAttribute Sum(
        CoreAttributeID id, string color, Func<Alterant, uint> gives, Func<uint, string> shown, uint start = 0, uint cap = uint.MaxValue) =>
        new(id, color, tracker => shown(tracker[id])) { Gives = gives, Start = start, Cap = cap };
}
