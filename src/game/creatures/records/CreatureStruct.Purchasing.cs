/*
 * Checks, prepares and completes a purchase from a merchant creature.
 * PurchaseAndAcquireItemIfPossible refuses to run online, compares the gold, then lets
 * PrepareAndGetFinalItemStructToPurchase take the goods from the merchant, and last
 * _PurchaseAndAcquireFinalItem hands them to the buyer and takes the price. Preparation already
 * changes the merchant's stock, so the gold has to be compared before it. A finalItem that is not
 * null is the sign that goods were taken and the purchase must be completed.
 */
namespace Cindervale;

// Buying from merchants, offline: online the server keeps the shop.
public partial class CreatureStruct
{
    /// <summary>In percent.</summary>
    public byte MerchantDiscount => (byte)Math.Min(AlterantTracker[CoreAttributeID.MerchantDiscount], 100);

    /// <summary>
    /// False with error Null means that only the gold falls short. With another error the item has
    /// no merchant as its parent, and the gold is not looked at.
    /// </summary>
    public bool PlayerCanPurchase(InventoryItemStruct item, bool isForBuyback, out MerchantTransactionError error)
    {
        error = item.ParentCreatureStruct switch
        {
            null => MerchantTransactionError.ItemCantBePurchasedByPlayer_ItemParentCreatureStructIsNull,
            { IsMerchant: false } => MerchantTransactionError.ItemCantBePurchasedByPlayer_ItemParentCreatureStructIsNotMerchant,
            _ => MerchantTransactionError.Null,
        };
        // Gold equal to the value is enough: 50 gold buys what is valued at 50.
        return error == MerchantTransactionError.Null && Gold >= item.GetGoldValue(InventoryActionIntention.Buying, isForBuyback, MerchantDiscount);
    }

    /// <param name="desiredItem">Of the merchant.</param>
    /// <param name="price">In gold.</param>
    /// <param name="purchasedOkay">Otherwise the player has been told that there is not enough gold.</param>
    /// <param name="finalItem">What the creature has now: the thing itself, or a stack of potions.</param>
    /// <param name="adjustQuantityOnly">It had such potions already.</param>
    public void PurchaseAndAcquireItemIfPossible(
        InventoryItemStruct? desiredItem, uint price, out bool purchasedOkay, out InventoryItemStruct? finalItem, out bool adjustQuantityOnly)
    {
        (purchasedOkay, finalItem, adjustQuantityOnly) = (false, null, false);
        if (device is { isOnline: true })
        {
            Log.Error("ERROR: CreatureStruct.PurchaseAndAcquireItemIfPossible: Not allowed to be called because device is online.");
            return;
        }

        // The price is the caller's and is not worked out again here. If the gold falls short,
        // preparation is skipped, so the merchant keeps his stock and finalItem stays null.
        if (Gold >= price)
            PrepareAndGetFinalItemStructToPurchase(desiredItem, out finalItem, out adjustQuantityOnly);
        purchasedOkay = finalItem != null;
        if (purchasedOkay)
        {
            _PurchaseAndAcquireFinalItem(finalItem, price);
            return;
        }

        if (Player.Exists())
            db.purchaseErrorSoundProfile.PlaySoundEffect();
        game?.chatPanel.CreateRow(new(ChatPanelMessageType.ItemPurchasedOrSold, NetID.zero, GetString("Merchant_InsufficientGold")));
    }

    /// <summary>The merchant gives it away. Null if that cannot be; then nothing has changed.</summary>
    public void PrepareAndGetFinalItemStructToPurchase(InventoryItemStruct? desiredItem, out InventoryItemStruct? finalItem, out bool adjustQuantityOnly)
    {
        (finalItem, adjustQuantityOnly) = (null, false);
        var merchant = desiredItem?.ParentCreatureStruct;
        if (desiredItem == null || merchant is not { IsMerchant: true })
        {
            string fault = desiredItem == null ? "desiredItemStruct is null" : merchant == null ? "merchantStruct is null" : "merchantStruct is not a Merchant";
            Log.Warn($"WARNING: CreatureStruct.GetFinalItemStructToPurchase: {fault}");
            return;
        }

        switch (desiredItem)
        {
            // The very object changes hands, so it leaves the merchant's inventory but stays in
            // the database.
            case WeaponStruct or ShieldStruct:
                merchant.inventoryStruct.RemoveItemNetID(desiredItem.netID, merchant, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: false, out _);
                finalItem = desiredItem;
                break;
            // Potions are sold one at a time out of a stack. A SimpleItemStruct without a vessel
            // does not match and ends in the default case.
            case SimpleItemStruct { vesselStruct: { } vessel } stack:
                if (stack.quantity == 0)
                    return;
                // If the buyer has a stack of the same intensity and extension, that one is handed
                // back and no second struct is made.
                finalItem = inventoryStruct.GetPotionStruct(vessel.intensity, vessel.extensionID, parentNetIDDatabase);
                adjustQuantityOnly = finalItem != null;
                // This has to come before the merchant's stack shrinks, or a refused purchase
                // would still cost him a potion.
                if (finalItem == null && device is { isOnline: true })
                {
                    Log.Error(
                        "ERROR: CreatureStruct.PrepareAndGetFinalItemStructToPurchase: Attempting to create a new potionStruct client-side. Not allowed.");
                    return;
                }

                finalItem ??= NewPotion(vessel);
                Merchant_DecreasePotionQuantityAndRemoveFromDatabaseIfNeeded(merchant, stack);
                break;
            default:
                Log.Warn("WARNING: CreatureStruct.GetFinalItemStructToPurchase: desiredItemStruct is not a weapon, shield, nor potion. Need a case here.");
                break;
        }
    }

    private SimpleItemStruct NewPotion(VesselStruct vessel)
    {
        var potion = new SimpleItemStruct(vessel);
        parentNetIDDatabase!.InsertNewStruct(potion, NetIDType.Master);
        return potion;
    }

    public static void Merchant_DecreasePotionQuantityAndRemoveFromDatabaseIfNeeded(CreatureStruct merchant, SimpleItemStruct stack)
    {
        // A stack of 3 becomes 2 and stays; a stack of 1 becomes 0 and leaves both inventory and
        // database. One already at 0 is not lowered, only removed.
        if (stack.quantity > 0)
            stack.quantity--;
        merchant.inventoryStruct.OnChanged();
        if (stack.quantity == 0)
            merchant.inventoryStruct.RemoveItemNetID(stack.netID, merchant, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out _);
    }

    public void _PurchaseAndAcquireFinalItem(InventoryItemStruct? finalItem, uint price)
    {
        if (finalItem == null)
        {
            Log.Warn("WARNING: CreatureStruct.PurchaseItem: finalItemStruct is null.");
            return;
        }

        // Weapons and shields are equipped at once, potions are not. A potion does not count as
        // transferred, because finalItem is then the buyer's own stack or a new one, not the
        // merchant's.
        AcquireOrEquipInventoryItemStruct(finalItem, equip: finalItem is not SimpleItemStruct, transferringFromOtherCreature: !finalItem.IsPotion);
        finalItem.previousOwnerCreatureNetIDForBuyback = NetID.zero;
        // The gold is not compared here; PurchaseAndAcquireItemIfPossible has done so before it
        // calls.
        Gold = Gold.Minus(price);
        if (Player.Exists() && creature.Exists())
        {
            NotificationSystem.CreateNotification(
                finalItem.NotificationSprite, GetString("Merchant_ItemPurchased"), finalItem.Name, NotificationSystem.colorProfile_green);
        }
    }
}
