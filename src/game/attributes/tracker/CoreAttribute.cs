namespace Cindervale;

/// <summary>
/// One number of a creature or trap as the game and its players know it: critical chance, luck, resistance to fire. Each is a row; how much somebody
/// has of it is kept by the <see cref="AlterantTracker"/>.
/// </summary>
public sealed partial class CoreAttribute : CinderClass
{
    public const int HighestID = (int)CoreAttributeID.RacialTrait;

    public CoreAttributeID ID { get; }
    public CoreAttributeProfile Profile { get; }

    /// <summary>How the strength of an attack is explained.</summary>
    internal string LogReason { get; }

    private readonly Func<AlterantTracker, string> shown;

    private CoreAttribute(CoreAttributeID id, string color, Func<AlterantTracker, string> shown)
    {
        (ID, LogReason, this.shown) = (id, $"CoreAttribute {id}", shown);
        Profile = new CoreAttributeProfile(id, Color.Hex(color));
    }

    // Only sums have these. One of the first two says what an alterant gives.
    private Func<Alterant, uint>? Gives { get; init; }
    private Func<Alterant, Ruleset, uint>? GivesByRules { get; init; }
    private uint Start { get; init; }
    private uint Cap { get; init; } = uint.MaxValue;
    private Func<Ruleset, uint>? CapByRules { get; init; }

    /// <summary>Who has all that there can be, whatever the alterants give.</summary>
    private Func<CreatureStruct, bool>? IsFullFor { get; init; }

    /// <summary>What the alterants give together, up to the cap. Without one, what readers can hold is the cap.</summary>
    internal uint Sum(AlterantTracker tracker)
    {
        if (Gives == null && GivesByRules == null)
            return 0;
        if (IsFullFor != null && tracker.alterantUser.ThisCreatureStruct is { } creature && IsFullFor(creature))
            return Cap;

        ulong sum = Start;
        uint cap = Cap;
        if (Gives != null)
        {
            foreach (var alterant in tracker.alterants)
                sum += Gives(alterant);
        }

        if (tracker.Ruleset is { } ruleset)
        {
            cap = CapByRules?.Invoke(ruleset) ?? cap;
            if (GivesByRules != null)
            {
                foreach (var alterant in tracker.alterants)
                    sum += GivesByRules(alterant, ruleset);
            }
        }

        return (uint)Math.Min(sum, cap);
    }

    /// <summary>What is added to attacks with that weapon; Null for weapons without an attribute.</summary>
    public static CoreAttributeID OfWeapon(InventoryItemID itemID) => itemID switch
    {
        InventoryItemID.Weapon_Axe => CoreAttributeID.ExtraAxeDamage,
        InventoryItemID.Weapon_Bow => CoreAttributeID.ExtraBowDamage,
        InventoryItemID.Weapon_ElementalBall => CoreAttributeID.ExtraElementalBallDamage,
        InventoryItemID.Weapon_Flail => CoreAttributeID.ExtraFlailDamage,
        InventoryItemID.Weapon_Katana => CoreAttributeID.ExtraKatanaDamage,
        InventoryItemID.Weapon_LightningOrb => CoreAttributeID.ExtraLightningOrbDamage,
        InventoryItemID.Weapon_StunBomb => CoreAttributeID.ExtraStunBombDamage,
        InventoryItemID.Weapon_Scythe => CoreAttributeID.ExtraScytheDamage,
        InventoryItemID.Weapon_Grenade => CoreAttributeID.ExtraGrenadeDamage,
        InventoryItemID.Weapon_ElementalStaff => CoreAttributeID.ExtraElementalStaffDamage,
        InventoryItemID.Weapon_Boomerang => CoreAttributeID.ExtraBoomerangDamage,
        _ => CoreAttributeID.Null,
    };

    /// <inheritdoc cref="OfWeapon"/>
    public static CoreAttributeID OfReach(InventoryItemID itemID) =>
        itemID.IsMeleeWeapon() ? CoreAttributeID.ExtraMeleeDamage : itemID.IsRangedWeapon() ? CoreAttributeID.ExtraRangedDamage : CoreAttributeID.Null;

    /// <summary>What is added to attacks of that element; Null for elements without an attribute.</summary>
    public static CoreAttributeID OfElement(ElementID elementID) => elementID switch
    {
        ElementID.Arcane => CoreAttributeID.ExtraArcaneDamage,
        ElementID.Fire => CoreAttributeID.ExtraFireDamage,
        ElementID.Lightning => CoreAttributeID.ExtraLightningDamage,
        ElementID.Physical => CoreAttributeID.ExtraPhysicalDamage,
        ElementID.Poison => CoreAttributeID.ExtraPoisonDamage,
        _ => CoreAttributeID.Null,
    };
}
