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
        (ID, LogReason, this.shown) = (id, "CoreAttribute " + id, shown);
        Profile = new CoreAttributeProfile(id, Color.Hex(color));
    }

    /// <summary>For a sum.</summary>
    private CoreAttribute(CoreAttributeID id, string color, Func<uint, string> shown) : this(id, color, tracker => shown(tracker[id])) { }

    // Of sums.
    private uint Start { get; init; }
    private uint Cap { get; init; } = uint.MaxValue;
    private Func<Ruleset, uint>? CapByRules { get; init; }

    /// <summary>Who has all that there can be, whatever the alterants give.</summary>
    private Func<CreatureStruct, bool>? IsFullFor { get; init; }

    /// <summary>What is added to attacks with that weapon; Null for weapons without an attribute.</summary>
    public static CoreAttributeID OfWeapon(InventoryItemID itemID) => WeaponRow.Get(itemID)?.extraDamage ?? CoreAttributeID.Null;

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
