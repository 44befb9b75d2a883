/*
 * Defines the bonuses an item can carry as a table of kinds, each with its way to roll an amount,
 * build a modifier from it, store it and describe it. Resist, Share and Flag shorten rows that
 * follow a pattern. A modifier comes from Kind.New, which joins it to its kind and amount, whether
 * the amount was rolled or read from a record. The static fields depend on each other in text
 * order: wearers, kinds, kindsByID and All, then byID. Get returns a shared entry of All, while
 * KindOf serves the reading of records.
 */
namespace Cindervale;

public sealed partial class ItemModifier
{
    /// <summary>
    /// The item may be null. Then anything and noWeapons say yes, as does the rule for knockback,
    /// while shields, weapons, rangedWeapons and the rule for bouncy projectiles say no.
    /// </summary>
    private delegate bool Wearer(InventoryItemStruct? item, Ruleset ruleset);

    /// <summary>
    /// Follows the amount, not the property it fills: LifestealAmount is a ushort on the modifier
    /// but one byte in records. Records do not say which width they used, so changing that of a row
    /// changes how its existing records are read. None means that no amount is written.
    /// </summary>
    private enum Width { None, Byte, SByte, UShort, UInt }

    /// <summary>What one kind of bonus is.</summary>
    /// <param name="Width">Of the amount in records.</param>
    /// <param name="Make">From the amount.</param>
    /// <param name="Roll">The amount of a new one.</param>
    /// <param name="Fits">The items on which it may be rolled.</param>
    /// <param name="Text">Its line in the panel of an item.</param>
    private sealed record Kind(
        ItemModifierID ID, Width Width, Func<long, ItemModifier> Make, Func<Dice, long> Roll, Wearer Fits, Func<ItemModifier, string> Text)
    {
        /// <summary>Some amounts are numbers of something, and there are only so many.</summary>
        public long Highest { get; init; } = long.MaxValue;

        /// <summary>
        /// Other code should come through here and not call Make itself, since Make leaves kind and
        /// Amount unset and the writing of records needs both.
        /// </summary>
        public ItemModifier New(long amount)
        {
            // Most rows cast the amount to a smaller type, while Amount keeps it whole. The two
            // agree only as long as the amount fits the row's Width, so a new Roll has to stay
            // within it.
            var modifier = Make(amount);
            (modifier.kind, modifier.Amount) = (this, amount);
            return modifier;
        }
    }

    // Who may have it.
    private static readonly Wearer anything = static (_, _) => true;
    /// <summary>
    /// Resist gives this to its rows, so the resistances are rolled on shields only.
    /// </summary>
    private static readonly Wearer shields = static (item, _) => item is { IsShield: true };
    /// <summary>
    /// For the two lifesteal rows; a missing item does not pass.
    /// </summary>
    private static readonly Wearer weapons = static (item, _) => item is { IsWeapon: true };
    /// <summary>
    /// Not simply the opposite of "is a weapon" for real items: a missing item passes here as well.
    /// Extra health and the two immunities use it.
    /// </summary>
    private static readonly Wearer noWeapons = static (item, _) => item is not { IsWeapon: true };
    /// <summary>
    /// The null check comes first because itemID is read from the item. Projectile size and both
    /// multishot rows use this.
    /// </summary>
    private static readonly Wearer rangedWeapons = static (item, _) => item != null && item.itemID.IsRangedWeapon();

    // Rows that differ in their numbers only. P in what follows is the power level of the item.
    private static Kind Resist(ItemModifierID id, Func<long, ItemModifier> make, Func<Ruleset, int> spread, int included = 1) => new(
        id, Width.UShort, make, dice => dice.Draw(1, dice.P + spread(dice.Ruleset) + included), shields, Plus("Modifier_X" + id));

    /// <summary>
    /// The multipliers come as a function, so they are taken from the ruleset of the dice at each
    /// roll and not fixed when the table is built. The amount is stored as a uint and any item may
    /// have it.
    /// </summary>
    private static Kind Share(ItemModifierID id, Func<long, ItemModifier> make, Func<Ruleset, Vector2> multipliers, string stringID) => new(
        id, Width.UInt, make, dice => dice.Share(multipliers(dice.Ruleset)), anything, Plus(stringID));

    /// <summary>
    /// Draw gets the length as its upper bound, one past the last index, so that bound itself is
    /// not drawn. Resist adds 1 for the same reason: with P 10 and a spread of 5 it passes 16, and
    /// 15 can come up. AllResist and ArcaneResist pass included: 0 and so end at 14.
    /// </summary>
    private static readonly ProjectileSizeID[] sizesToRoll = [ProjectileSizeID.Tiny, ProjectileSizeID.Small, ProjectileSizeID.Large, ProjectileSizeID.Huge];

    /// <summary>
    /// Rows read the wearers above while the array is built, so a wearer moved below would be
    /// stored as null. Each Make must bear 0, since All calls it with 0; Knockback turns that into
    /// no profile. Where a cap stands matters: crit chance is capped after the roll, so with a cap
    /// of 10 a roll of 14 becomes 10, while luck caps the range before rolling. For extra health, a
    /// comboID of 10 and P 3 give 0.3, which rounds to 0 and is lifted to 1 on top of the minimum.
    /// </summary>
    private static readonly Kind[] kinds =
    [
        new(ItemModifierID.ExtraCritChance, Width.Byte, static a => new() { CritChance = (byte)a },
            static d => Math.Min(d.Ruleset.ItemModifier_ExtraCritChance_MaxAmountCap, d.UpTo(d.P + d.Ruleset.ItemModifier_ExtraCritChance_MaxAmountSpread)),
            anything, PlusPercent("Modifier_CritChance")),
        Share(ItemModifierID.ExtraCritDamage, static a => new() { ExtraCritDamage = (uint)a },
            static ruleset => ruleset.ItemModifier_ExtraCritDamage_MinMaxMultipliers, "Modifier_ExtraCritDamage"),
        new(ItemModifierID.ExtraDeathstrikeChance, Width.Byte, static a => new() { DeathstrikeChance = (byte)a },
            static d => d.UpTo(Math.Min(d.Ruleset.ItemModifier_ExtraDeathstrikeChance_MaxAmountCap, d.P)),
            anything, PlusPercent("Modifier_DeathstrikeChance")),
        new(ItemModifierID.ExtraGoldFind, Width.Byte, static a => new() { ExtraGoldFindBy = _ => (byte)a },
            static d => d.UpTo(Math.Min(d.Ruleset.ItemModifier_ExtraGoldFind_MaxAmountCap, d.P)),
            anything, Plus("Modifier_XGoldFind")),
        new(ItemModifierID.Knockback, Width.Byte, static a => new() { KnockbackProfile = a == 0 ? null : KnockbackProfile.Get((KnockbackProfileID)a) },
            static d => d.OneOf(d.Ruleset.ItemModifier_Knockback_ThresholdValues),
            static (item, ruleset) => ruleset.ItemModifier_Knockback_CanBeAddedToMeleeWeapons || item == null || !item.itemID.IsMeleeWeapon(),
            static modifier => modifier.KnockbackProfile?.NameForItemModifier ?? "<KnockbackName>") { Highest = (long)KnockbackProfileID.Super },
        new(ItemModifierID.ExtraMaxHealth, Width.UInt, static a => new() { MaxHealthIncrease = (uint)a },
            static d => d.Ruleset.ItemModifier_ExtraMaxHealth_MinAmountIncrease + Math.Max(1, (long)MathF.Round((int)d.Combo.comboID / 100f * d.P)),
            noWeapons, Plus("Modifier_XMaxHealth")),
        new(ItemModifierID.ExtraLuck, Width.Byte, static a => new() { Luck = (byte)a },
            static d => d.UpTo(Math.Min(d.Ruleset.ItemModifier_ExtraLuck_MaxAmountCap, d.P + d.Ruleset.ItemModifier_ExtraLuck_MaxAmountSpread)),
            anything, PlusPercent("Modifier_Luck")),
        new(ItemModifierID.ExtraMovementSpeed, Width.SByte, static a => new() { MovementSpeedAdjustment = (sbyte)a },
            static d => d.UpTo(Math.Min(
                d.Ruleset.ItemModifier_ExtraMovementSpeed_MaxAmountCap, d.P + d.Ruleset.ItemModifier_ExtraMovementSpeed_MaxAmountSpread)),
            anything, PlusPercent("Modifier_MovementSpeed")),
        new(ItemModifierID.ModifyProjectileSize, Width.Byte, static a => new() { ProjectileSize = (ProjectileSizeID)a },
            static d => (long)sizesToRoll[d.Draw(0, sizesToRoll.Length)],
            rangedWeapons, static modifier => GetString($"Modifier_ProjectileSize_{modifier.ProjectileSize}")) { Highest = (long)ProjectileSizeID.Huge },
        Resist(ItemModifierID.AllResist, static a => new() { AllResist = (ushort)a },
            static ruleset => ruleset.ItemModifier_AllResist_TopSpread, included: 0),
        Resist(ItemModifierID.PhysicalResist, static a => new() { PhysicalResist = (ushort)a },
            static ruleset => ruleset.ItemModifier_PhysicalResist_TopSpread),
        Resist(ItemModifierID.FireResist, static a => new() { FireResist = (ushort)a },
            static ruleset => ruleset.ItemModifier_FireResist_TopSpread),
        Resist(ItemModifierID.LightningResist, static a => new() { LightningResist = (ushort)a },
            static ruleset => ruleset.ItemModifier_LightningResist_TopSpread),
        Resist(ItemModifierID.PoisonResist, static a => new() { PoisonResist = (ushort)a },
            static ruleset => ruleset.ItemModifier_PoisonResist_TopSpread),
        Resist(ItemModifierID.ArcaneResist, static a => new() { ArcaneResist = (ushort)a },
            static ruleset => ruleset.ItemModifier_ArcaneResist_TopSpread, included: 0),
        Flag(ItemModifierID.StunImmunity, static _ => new() { StunImmunity = true }, noWeapons, "Modifier_StunImmunity"),
        Flag(ItemModifierID.PoisonImmunity, static _ => new() { PoisonImmunity = true }, noWeapons, "Modifier_PoisonImmunity"),
        Flag(ItemModifierID.Multishot_VANILLA_0_2, static _ => new() { MultishotChanceBy = static _ => 100 }, rangedWeapons, "Blessing_Multishot_Name"),
        new(ItemModifierID.Multishot_NEW_0_3, Width.Byte, static a => new() { MultishotChanceBy = _ => (byte)a }, static d => d.Multishot(),
            rangedWeapons, PlusPercent("Modifier_XMultishotChance")),
        new(ItemModifierID.LifestealChance, Width.Byte, static a => new() { LifestealChance = (byte)a },
            static d => Math.Max(
                d.Ruleset.ItemModifier_LifestealChance_MinAmount, d.UpTo(Math.Min(d.Ruleset.ItemModifier_LifestealChance_MaxAmount, d.P))),
            weapons, PlusPercent("Modifier_XLifestealChance")),
        new(ItemModifierID.LifestealAmount, Width.Byte, static a => new() { LifestealAmount = (ushort)a },
            static d => d.UpTo(Math.Min(d.Ruleset.ItemModifier_LifestealAmount_MaxAmount, d.P)), weapons, Plus("Modifier_XLifesteal")),
        new(ItemModifierID.Magnetism, Width.Byte, static a => new() { MagnetismStrength = (MagnetismStrength)a },
            static d => d.OneOf(d.Ruleset.ItemModifier_Magnetism_ThresholdValues), anything,
            static modifier => modifier.MagnetismStrength.MagnetismNameForItemModifier()) { Highest = (long)MagnetismStrength.Super },
        Share(ItemModifierID.HealthOnKill, static a => new() { HealthOnKill = (uint)a },
            static ruleset => ruleset.ItemModifier_HealthOnKill_MinMaxMultipliers, "Modifier_XHealthOnKill"),
        new(ItemModifierID.ChestFind, Width.Byte, static a => new() { ChestFind = (byte)a },
            static d => d.OneOf(d.Ruleset.ItemModifier_ChestFind_ThresholdValues), shields, Plus("Modifier_XChestFind")),
        new(ItemModifierID.HeartFind, Width.Byte, static a => new() { HeartFind = (byte)a },
            static d => d.Draw(1, Math.Min(d.Ruleset.ItemModifier_HeartFind_MaxAmountCap, d.P)), anything, PlusPercent("Modifier_XHeartFind")),
        new(ItemModifierID.HeartHealing, Width.Byte, static a => new() { HeartHealPercentage = (byte)a },
            static d => d.UpTo(Math.Min(d.Ruleset.ItemModifier_HeartHealing_MaxAmountCap, d.P)), anything, PlusPercent("Modifier_XHeartHealing")),
        Flag(ItemModifierID.BouncyProjectiles, static _ => new() { MakesProjectilesBouncy = true },
            static (item, _) => item is { itemID: InventoryItemID.Weapon_ElementalBall or InventoryItemID.Weapon_Grenade }, "Modifier_Bouncy"),

        // Never rolled: only developers give these.
        new(ItemModifierID.ExtraDamage, Width.None, static _ => new(), static _ => 0, anything, static modifier => $"<{modifier}>"),
        new(ItemModifierID.ExtraDodgeChance, Width.Byte, static a => new(), static d => d.UpTo(15),
            anything, PlusPercent("Modifier_DodgeChance")),
        Share(ItemModifierID.ExtraHealthRegenPerTick, static a => new() { HealthRegenPerTick = (uint)a },
            static ruleset => ruleset.ItemModifier_ExtraHealthRegenPerTick_MinMaxMultipliers, "Modifier_HealthRegen"),
    ];

    /// <summary>
    /// Having the modifier is the whole bonus, so there is no amount to roll or store and Make
    /// ignores the 0 it gets. Even the entry in All therefore carries the bonus.
    /// </summary>
    private static Kind Flag(ItemModifierID id, Func<long, ItemModifier> make, Wearer fits, string stringID) =>
        new(id, Width.None, make, static _ => 0, fits, _ => GetString(stringID));

    /// <summary>
    /// Must stay below kinds, from which it is filled.
    /// </summary>
    private static readonly OrderedMap<ItemModifierID, Kind> kindsByID = kinds.ToOrderedMap(static kind => kind.ID);

    /// <summary>One of each kind without any value, from which others are made.</summary>
    public static readonly ItemModifier[] All = Array.ConvertAll(kinds, static kind => kind.New(0));

    /// <summary>
    /// Must stay below All, or it would be built from null.
    /// </summary>
    private static readonly OrderedMap<ItemModifierID, ItemModifier> byID = All.ToOrderedMap(static modifier => modifier.ItemModifierID);

    /// <summary>
    /// Gives the shared entry with amount 0, or null for an ID without a row; KindOf throws
    /// instead.
    /// </summary>
    public static ItemModifier? Get(ItemModifierID id) => byID.GetValueOrDefault(id);

    /// <summary>
    /// Reading cannot go on with an unknown ID, because only the kind tells how wide the amount is.
    /// </summary>
    private static Kind KindOf(ItemModifierID id) =>
        kindsByID.TryGetValue(id, out var kind) ? kind : throw new DamagedDataException($"No item can have {id}.");
}
