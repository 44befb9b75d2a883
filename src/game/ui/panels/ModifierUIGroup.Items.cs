/*
 * Turns an item into rows of facts, with a price for those who trade. ProcessInventoryItemStruct
 * opens the list with BeginRows, sends simple items one way and equipment another, adds price and
 * flavour, and closes with EndRows. The private methods here add rows to a list that is already
 * open, so they may run only between those two calls. ShowOverRoom borrows DescribeEquipment and
 * ShowKeyboardShortcut in the same manner. The style decides which rows and signs appear.
 */
namespace Cindervale;

// What an item does, and whether it is better than what the hero has.
public sealed partial class ModifierUIGroup
{
    /// <param name="item">Of any kind.</param>
    /// <param name="owner">Whose things it is compared with; null compares with nothing.</param>
    /// <param name="intention">Prices are only told to those who trade.</param>
    /// <param name="isForBuyback">Merchants ask less for what they have bought.</param>
    public void ProcessInventoryItemStruct(InventoryItemStruct item, CreatureStruct? owner, InventoryActionIntention intention, bool isForBuyback)
    {
        // Also sets Price to null, so it stays null unless ShowGoldValue runs below.
        BeginRows();
        if (item is SimpleItemStruct simple)
        {
            DescribeSimpleItem(simple, intention);
        }
        else
        {
            DescribeEquipment(item, owner, intention);
            if (intention == InventoryActionIntention.SelfManaging && style != ModifierUIStyle.Comparison)
                ShowKeyboardShortcut(item);
        }

        if (intention is InventoryActionIntention.Buying or InventoryActionIntention.Selling)
        {
            Line();
            ShowGoldValue(item, owner, intention, isForBuyback);
        }

        // Line only marks a gap as due, and the next Row makes it. Without a flavour the mark is
        // dropped by the next BeginRows, so no gap hangs at the end.
        Line();
        if (style != ModifierUIStyle.Comparison && item.FlavourString is { Length: > 0 } flavour)
            Row(flavour, Database.modifierColorProfile_brownFlavour);
        EndRows();
    }

    private void DescribeSimpleItem(SimpleItemStruct item, InventoryActionIntention intention)
    {
        if (item.Description is { Length: > 0 } description)
            Row(description);
        // Leaves no gap at the top when there was no description, as nothing is due while the list
        // is empty.
        Line();
        foreach (var detail in item.SkillDetails)
            Row(detail.GetNameAndNumbersAsString(currentRank: 1), Database.modifierColorProfile_default, Sign_Dot);
        // For these two the quantity is left out; price and flavour are still up to the caller.
        if (intention is InventoryActionIntention.Null or InventoryActionIntention.ChoosingForLoadout)
            return;
        Line();
        Row(item.GetLongQuantityString(wrapWithSubtitleColor: false, intention), Database.modifierColorProfile_quantity, size: 14);
    }

    private void DescribeEquipment(InventoryItemStruct item, CreatureStruct? owner, InventoryActionIntention intention)
    {
        var row = ShowStrength(item);
        bool isSelling = intention == InventoryActionIntention.Selling;
        // Selling compares with any owner; buying does so only if the item does not lie in the
        // owner's own inventory already. The && binds before the ||, and the brackets keep the
        // null test over both.
        if (owner != null && (isSelling || intention == InventoryActionIntention.Buying && item.parentInventoryNetID != owner.netID))
            Compare(row, item, owner.GetBestEquippedItemStructForComparisonAgainst(item), onlyWorse: isSelling);
        // The strength is the first entry, so this line becomes the second, which is the one that
        // Row draws over the room.
        if (style.IsOverRoom)
            Line();
        if (item is WeaponStruct weapon && Element.Get(weapon.elementID) is { } element)
            Kind(element.NameDamage, element.modifierColorProfile, style.IsOverRoom ? element.icon : Sign_Dot);
        // ShowHead asks the same before it shows the badge, so badge and row appear for the same
        // tiers.
        if (item.RarityTierCombo is { Exists: true, Tier: { HasAnIcon: true } tier })
            Kind(tier.Name, tier.modifierColorProfile);
        Line();
        foreach (var modifier in item.itemModifiers.Values)
            Row(modifier.ShortStringForInventoryItem, Database.modifierColorProfile_default, Sign_Dot);
    }

    /// <summary>The number key that brings this weapon.</summary>
    private void ShowKeyboardShortcut(InventoryItemStruct item)
    {
        // Leaves unless a weapon lies with a player who uses keyboard keys and has a number for
        // it. Written as a negation so that player and key are set for the rows below.
        if (!item.IsWeapon || item.ParentCreatureStruct?.Player is not { inputDevice.usesKeyboardKeys: true, playerStruct: { } player }
            || player.GetKeyboardNumberShortcutForItem(item.netID) is not (not PlayerStruct.NoKey and var key))
        {
            return;
        }

        Line();
        Kind(GetString("Option_KeyboardShortcut") + Language.Current.ColonAndSpace + $"{key}".WrapAsKeyboardShortcutNumber(),
            Database.modifierColorProfile_keyboardShortcut);
    }

    /// <summary>"24 Attack Power", with a large figure.</summary>
    private ModifierUIDiv ShowStrength(InventoryItemStruct item)
    {
        // The tags go around the number alone, so 24 becomes large while the words keep the size
        // of the row.
        string figure = $"<size={style.Figure}>{NumberFormatter.FormatNumber(item.Strength)}</size>";
        string words = item.IsShield
            ? GetString("Formatting_Health_ItemPopUp").Replace("[health]", GetString("COMMON_Health"), StringComparison.Ordinal)
            : GetString("Formatting_AttackPower_ItemPopUp").Replace("[attack_power]", GetString("COMMON_AttackPower"), StringComparison.Ordinal);
        // Handed back so that Compare can put its icon on this very row.
        return Row(words.Replace("[x]", figure, StringComparison.Ordinal), sign: item.IsShield ? Sign_Heart : Sign_Sword, isBold: true);
    }

    /// <param name="row">Tells the strength of the item.</param>
    /// <param name="item">What is looked at.</param>
    /// <param name="own">What the hero has of that kind.</param>
    /// <param name="onlyWorse">Nobody is praised for selling what he should keep.</param>
    private void Compare(ModifierUIDiv row, InventoryItemStruct item, InventoryItemStruct? own, bool onlyWorse)
    {
        if (own == null)
        {
            // Nothing to compare with: a weapon counts as new, a shield gets no icon, and neither
            // does anything on sale.
            if (item.IsWeapon && !onlyWorse)
                row.SetCompareIcon(ComparisonIconType.New, GetString("COMMON_New"));
            return;
        }

        // Widened before the subtraction, so that strengths far apart cannot overflow.
        long difference = (long)item.Strength - own.Strength;
        // 24 against 30 gives -6, which shows Worse with "6" whether one buys or sells. 30 against
        // 24 gives 6, which shows Better to a buyer and nothing to a seller.
        if (difference == 0 || difference > 0 && onlyWorse)
            return;
        row.SetCompareIcon(difference > 0 ? ComparisonIconType.Better : ComparisonIconType.Worse, NumberFormatter.FormatNumber(Math.Abs(difference)));
    }

    private void ShowGoldValue(InventoryItemStruct item, CreatureStruct? owner, InventoryActionIntention intention, bool isForBuyback)
    {
        bool isOneOfSeveral = item is SimpleItemStruct { IsPotion: true, quantity: > 1 };
        // The caller lets only buyers and sellers in, so whatever is not selling is buying.
        // Online, buyers get one label for single things and stacks alike.
        string label = intention == InventoryActionIntention.Selling ? GetString(isOneOfSeveral ? "Merchant_SellOneFor" : "Merchant_SellFor")
            : device.isOnline ? GetString("Merchant_PurchasePrice") + Language.Current.colon
            : GetString(isOneOfSeveral ? "Merchant_PurchaseOneFor" : "Merchant_PurchaseFor");
        // Sellers get no discount, nor does a buyer without an owner.
        byte discount = intention == InventoryActionIntention.Buying ? owner?.MerchantDiscount ?? 0 : (byte)0;
        var colors = Database.modifierColorProfile_goldValue;
        string price = NumberFormatter.FormatNumber(item.GetGoldValue(intention, isForBuyback, discount)).WrapWithColor(colors.extraTextColor);
        // Price is the text of a pooled row, so it belongs to this list only until the next
        // BeginRows.
        Price = Row($"{label}  {price}", colors, Sign_Coin, size: 17, isBold: true).text_name;
    }
}
