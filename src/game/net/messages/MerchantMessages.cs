/*
 * Repeats on this machine the deals that the server has settled: buying, selling one item and
 * selling all junk. Each Apply looks up player, merchant and items, then moves items and gold with
 * the same methods of the records. While a deal is under way, a game state on the stack blocks the
 * player; the answer must take it off again, and a failure message removes these states together.
 */
namespace Cindervale;

// A merchant's stock is the same for everybody, so each deal is the server's.

public sealed class NetworkMessage_PurchaseItemFromMerchant : NetworkMessage<NetworkStruct_NetID_NetID, NetworkStruct_PurchaseFromMerchantSuccess>
{
    protected override void Apply(NetworkStruct_PurchaseFromMerchantSuccess it, GameStruct run)
    {
        var buyer = run.netIDDatabase.GetCreatureStruct(it.A);
        var desired = run.netIDDatabase.GetInventoryItemStruct(it.B);
        if (buyer == null)
            HandleMerchantError(MerchantTransactionError.PlayerCreatureNotFound, it.A);
        if (desired == null)
            HandleMerchantError(MerchantTransactionError.ItemNotFound, it.B);
        // This comes before the return below, so a missing record doesn't leave the buyer waiting.
        // The NetID is compared because the purchases of others arrive here too and must not end
        // this player's wait.
        if (db.gameState_purchasingItemFromMerchantOnline.itemNetID == it.B)
            db.gameState_purchasingItemFromMerchantOnline.RemoveFromStack();
        if (buyer == null || desired == null)
            return;

        // Either the very item from the stock changes hands, or it.C is a new one with its own
        // NetID, which the database must adopt first.
        var received = it.D || it.C.netID == it.B ? desired : it.C;
        if (received != desired)
            run.netIDDatabase.AdoptStruct(received);
        // The price is taken while the item is still in the stock, because the move may change
        // what IsForBuyback answers.
        uint price = received.GetGoldValue(InventoryActionIntention.Buying, received.IsForBuyback, buyer.MerchantDiscount);
        // Of a merchant's potions the stack is made smaller, whichever struct the buyer receives.
        // Another item leaves the inventory but stays in the database, because the buyer takes
        // over the same record.
        if (desired is SimpleItemStruct { IsPotion: true } stack && desired.ParentCreatureStruct is { IsMerchant: true } brewer)
            CreatureStruct.Merchant_DecreasePotionQuantityAndRemoveFromDatabaseIfNeeded(brewer, stack);
        else if (received.ParentCreatureStruct is { IsMerchant: true } merchant)
            merchant.inventoryStruct.RemoveItemNetID(received.netID, merchant, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: false, out _);
        buyer._PurchaseAndAcquireFinalItem(received, price);
    }
}

public sealed class NetworkMessage_SellItemToMerchant : NetworkMessage<NetworkStruct_NetID_NetID_NetID, NetworkStruct_SellToMerchantSuccess>
{
    protected override void Apply(NetworkStruct_SellToMerchantSuccess it, GameStruct run)
    {
        var (item, merchant) = (run.netIDDatabase.GetInventoryItemStruct(it.soldItemNetID), run.netIDDatabase.GetCreatureStruct(it.merchantNetID));
        // The first fault found is the one reported, together with the NetID it is about. If none
        // is found, default stands for Null, and item and merchant are known to be there, hence
        // the ! below.
        var (fault, about) =
            run.netIDDatabase.GetCreatureStruct(it.playerCreatureNetID) == null ? (MerchantTransactionError.PlayerCreatureNotFound, it.playerCreatureNetID)
                : item == null ? (MerchantTransactionError.ItemNotFound, it.soldItemNetID)
                : merchant == null ? (MerchantTransactionError.MerchantNotFound, it.merchantNetID)
                : !item.CanBeSoldByPlayer ? (MerchantTransactionError.ItemCantBeSoldByPlayer, it.soldItemNetID)
                : default;
        if (fault != MerchantTransactionError.Null)
        {
            HandleMerchantError(fault, about);
            return;
        }

        // Only the wait for this very item ends; somebody else's sale leaves it alone.
        if (db.gameState_sellingItemToMerchantOnline.itemNetID == it.soldItemNetID)
            db.gameState_sellingItemToMerchantOnline.RemoveFromStack();
        item!.SellToMerchant(merchant!, SellingMethod.Single, out _, it.newItemStruct_potion as SimpleItemStruct);
    }
}

public sealed class NetworkMessage_MerchantTransactionFailed : NetworkMessage<NetworkStruct_Null, NetworkStruct_Byte_NetID>
{
    protected override void Apply(NetworkStruct_Byte_NetID it, GameStruct run)
    {
        // The message names no player or merchant, only an error and one NetID. So the details go
        // to the log, the player gets a general text, and the blocking states are all cleared.
        HandleMerchantError((MerchantTransactionError)it.A, it.B);
        GameState_DealingWithMerchantOnline.TellOfFailure(GetString("Feedback_PleaseCheckDebugLogForDetails"));
        device.RemoveOnlineBlockingMerchantGameStates();
    }
}

public sealed class NetworkMessage_SellAllJunk : NetworkMessage<NetworkStruct_NetID_NetID, NetworkStruct_OnPlayerSoldAllJunk>
{
    protected override void Apply(NetworkStruct_OnPlayerSoldAllJunk it, GameStruct run)
    {
        var database = run.netIDDatabase;
        if (database.GetCreatureStruct(it.playerCreatureNetID) is not { } seller || database.GetCreatureStruct(it.merchantNetID) is not { } merchant)
        {
            Log.Warn($"WARNING: NetworkMessage_SellAllJunk: seller {it.playerCreatureNetID} or merchant {it.merchantNetID} is missing.");
            return;
        }

        // Kept from before the loop, because selling the items one by one may change the gold on
        // its own.
        uint before = seller.Gold;
        foreach (var netID in it.itemsSold_netIDs)
        {
            // An item that is missing here or belongs to somebody else is skipped, which does not
            // alter the sum below.
            if (database.GetInventoryItemStruct(netID) is { } item && item.parentInventoryNetID == seller.netID)
                item.SellToMerchant(merchant, SellingMethod.Bulk, out _);
        }

        // Overwrites whatever the loop added up: with 100 before and a total of 30 the seller has
        // 130, even if an item was skipped.
        seller.Gold = before.Plus(it.totalGoldGained); // the server has counted it
        if (seller.Player.Exists())
            Action_SellAllJunkToMerchant.TellOfSale(seller, it.totalItemsSold, it.totalGoldGained);
    }
}
