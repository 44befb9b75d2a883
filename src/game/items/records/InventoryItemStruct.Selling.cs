namespace Cindervale;

// Selling to merchants. Online the server does it first, and then everybody who hears of it.
public abstract partial class InventoryItemStruct
{
    /// <inheritdoc cref="SellToMerchant(CreatureStruct, SellingMethod, out uint, SimpleItemStruct?)"/>
    public bool SellToMerchant(CreatureStruct merchant, SellingMethod sellingMethod, out uint goldGained) =>
        SellToMerchant(merchant, sellingMethod, out goldGained, null);

    /// <summary>Its owner gets gold for it; of a stack he sells one. False if he may not: then nothing has changed.</summary>
    /// <param name="merchant">Who buys it.</param>
    /// <param name="sellingMethod">The player reads of each single thing.</param>
    /// <param name="goldGained">By its owner.</param>
    /// <param name="one">What leaves the stack, if somebody has numbered it already.</param>
    public bool SellToMerchant(CreatureStruct merchant, SellingMethod sellingMethod, out uint goldGained, SimpleItemStruct? one)
    {
        goldGained = 0;
        if (ParentCreatureStruct is not { } seller || !CanBeSoldByPlayer)
            return false;
        goldGained = GetGoldValue(InventoryActionIntention.Selling, isForBuyback: false, discount: 0);
        seller.IncreaseGold(goldGained);
        if (this is SimpleItemStruct { quantity: > 1, vesselStruct: { } vessel } stack)
        {
            stack.quantity--;
            seller.inventoryStruct.OnChanged();
            if (one != null)
                parentNetIDDatabase!.AdoptStruct(one);
            else
                parentNetIDDatabase!.InsertNewStruct(one = new SimpleItemStruct(vessel), NetIDType.Master);
            one.TransferToMerchant(merchant);
        }
        else
        {
            seller.inventoryStruct.RemoveItemNetID(netID, seller, equipAdjacentItemIfNeeded: true, removeFromNetIDDatabase: false, out _);
            if (this is SimpleItemStruct last)
                last.quantity = 0; // the merchant counts it anew
            TransferToMerchant(merchant);
            if (!IsPotion && GameStruct is not { IsOnlineCoop: true }) // there it is on sale for everybody
                previousOwnerCreatureNetIDForBuyback = seller.netID;
        }

        if (sellingMethod == SellingMethod.Single && seller.Player.Exists())
        {
            TellOfSale("Merchant_ItemSold", $"{Name}\n• ", goldGained);
            if (seller == canvasMenu.CurrentPlayer?.CreatureStruct)
            {
                canvasMenu.CurrentCategory?.LeaveRowsWhereTheyAre(); // else a hasty second press would sell the next thing
                canvasMenu.NeedsToUpdateAppearance(updateTextOnly: true);
            }
        }
        return true;
    }

    /// <param name="stringID_title">The text above.</param>
    /// <param name="what">Was sold, up to the place where the gold is named.</param>
    /// <param name="gold">For it.</param>
    /// <param name="seconds">For as long as that.</param>
    public static void TellOfSale(string stringID_title, string what, uint gold, float seconds = FloatConsts.NotificationDuration_Normal) =>
        NotificationSystem.CreateNotification(
            game.notificationSystem.icon_gold, GetString(stringID_title),
            $"{what}{GetString("Inventory_GoldEarned")}{Language.Current.ColonAndSpace}{NumberFormatter.FormatNumber(gold)}",
            NotificationSystem.colorProfile_gold, seconds);

    private void TransferToMerchant(CreatureStruct merchant)
    {
        parentInventoryNetID = NetID.zero;
        merchant.AcquireOrEquipInventoryItemStruct(this, equip: false, transferringFromOtherCreature: !IsPotion);
    }
}
