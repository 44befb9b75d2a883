/*
 * Builds the names, colours, subtitles and descriptions shown for a stack, asking the vessel first
 * if there is one. Runes, materials and tokens have no vessel, so they fall through to the item's
 * profile, the base class or an empty text.
 */
namespace Cindervale;

// What players read about potions, runes and materials.
public sealed partial class SimpleItemStruct
{
    /// <summary>
    /// Shared by the items without numbers, so that asking for details makes no new array each
    /// time.
    /// </summary>
    private static readonly SkillDetail[] noDetails = [];
    private static readonly Color materialColor = Color.Hex("#d8cbb0"), runeColor = Color.Hex("#ff8a4e"), tokenColor = Color.Hex("#ffc145");

    /// <summary>
    /// The vessel names a potion; others take the profile's name without an element, and the bare
    /// itemID if there is no profile.
    /// </summary>
    public override string Name => vesselStruct?.Name ?? InventoryItemProfile?.GetGenericName(ElementID.Null) ?? $"{itemID}";
    /// <summary>
    /// The first match counts, and materials are simply what is left over.
    /// </summary>
    public override Color ItemNameColor => IsPotion ? base.ItemNameColor : IsRune ? runeColor : IsAccountBased ? tokenColor : materialColor;

    /// <summary>Materials do nothing yet.</summary>
    public override string Description => vesselStruct?.RightPanelDescription ?? (IsRune ? base.Description : "");

    public string QuantityStringForSubtitle => $"×{Language.Current.singleSpace}{quantity}".WrapWithColor(Database.modifierColorProfile_quantity.mainTextColor);

    /// <summary>"IN STOCK: 3" for buyers, "Quantity: 3" for owners.</summary>
    public string GetLongQuantityString(bool wrapWithSubtitleColor, InventoryActionIntention intention)
    {
        string label = intention == InventoryActionIntention.Buying ? GetString("COMMON_StockAvailable").InCapitals() : GetString("COMMON_Quantity");
        string text = label + Language.Current.ColonAndSpace + quantity;
        return wrapWithSubtitleColor ? text.WrapWithColor(Database.menuItemSubtitleColor) : text;
    }

    public override string FancySubtitle => IsPotion ? LevelAndRarity("Potion") : IsRune ? GetString("Rune_Rune") : "";

    public override string FlavourString
    {
        get
        {
            if (vesselStruct is not { } vessel)
                return BaseFlavourString;
            string flavour = vessel.VesselExtension?.Flavour ?? vessel.RegularHealthPotionFlavour;
            // The space comes only after a flavour, so an empty one leaves no gap before the
            // general potion text.
            return flavour + (flavour.Length > 0 ? Language.Current.singleSpace : "") + GetString("Potion_PotionFlavour");
        }
    }

    /// <summary>The numbers of a rune.</summary>
    public SkillDetail[] SkillDetails => itemID switch
    {
        InventoryItemID.Rune_GiantToe => [new("COMMON_Radius", ["5"]), new("COMMON_StunDuration", ["1"])],
        InventoryItemID.Rune_BerserkerSkull => [new("COMMON_MaximumDamageIncrease", ["+100%"])],
        InventoryItemID.Rune_FlashOfLight => [new("COMMON_Radius", ["5"]), new("COMMON_DamageDealt", ["10%"])],
        _ => noDetails,
    };
}
