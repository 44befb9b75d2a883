namespace Cindervale;

// How an item is called and described.
public abstract partial class InventoryItemStruct
{
    /// <summary>Null for what is no item any more.</summary>
    public InventoryItemProfile? InventoryItemProfile => InventoryItemProfile.Get(itemID);

    /// <summary>Knows its names.</summary>
    public virtual ItemNameElementPair? ElementPair => InventoryItemProfile?.GetElementPair(ElementID.Null);

    public virtual string Name =>
        ElementPair?.GetName(RarityTierCombo, nameIndex) ?? InventoryItemProfile?.GetGenericName(ElementID.Null) ?? "<InventoryItemStruct.Name>";
    public virtual Color ItemNameColor => RarityTierCombo.Exists ? RarityTierCombo.Rarity.color : Color.White;

    /// <summary>What it does, in a line.</summary>
    public virtual string Description => ElementPair?.DefaultDescription ?? "<InventoryItemStruct.GetDescription>";

    public string BaseFlavourString => ElementPair?.GetFlavour(RarityTierCombo.TierID) ?? "<ItemNameElementPair.GetFlavour>";
    public virtual string FlavourString => BaseFlavourString;

    /// <summary>"Level 12 • Rare Skull weapon"</summary>
    public virtual string FancySubtitle => "<InventoryItemStruct.FancySubtitle>";

    /// <summary>The kind as texts call it: "Weapon", "Shield" or "Potion".</summary>
    private protected string LevelAndRarity(string kind)
    {
        var combo = RarityTierCombo;
        if (!combo.Exists)
            return "";
        string subtitle = GetString(combo.Tier.HasAnIcon ? $"Inventory_Subtitle_RarityTier{kind}" : $"Inventory_Subtitle_Rarity{kind}");
        return GetString("COMMON_LevelX").Replace("[number]", NumberFormatter.FormatNumber(ItemLevel.itemLevel)) + Language.Current.spaceBulletSpace +
            subtitle.Replace("[tier]", combo.Tier.Name).Replace("[rarity]", combo.Rarity.Name);
    }

    /// <summary>One for each level of rarity; nothing for what has none.</summary>
    public string GetStarsString(bool addColorTags)
    {
        string stars = UsesRarities && RarityTierCombo.Exists ? RarityTierCombo.Rarity.starsString : "";
        return addColorTags ? $"<color=#f6d600>{stars}</color>" : stars;
    }
}

public partial class WeaponStruct
{
    public override ItemNameElementPair? ElementPair => InventoryItemProfile?.GetElementPair(elementID);
    public override string FancySubtitle => LevelAndRarity("Weapon");
}

public sealed partial class ShieldStruct
{
    public override string FancySubtitle => LevelAndRarity("Shield");

    /// <summary>Followed by a piece of advice.</summary>
    public override string FlavourString
    {
        get
        {
            string flavour = BaseFlavourString;
            return flavour + (flavour.Contains('\n') ? "" : Language.Current.singleSpace) + GetString("Menus_KeepShieldRaisedFlavourTip");
        }
    }
}
