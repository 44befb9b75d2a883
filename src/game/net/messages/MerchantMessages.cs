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
        if (db.gameState_purchasingItemFromMerchantOnline.itemNetID == it.B)
            db.gameState_purchasingItemFromMerchantOnline.RemoveFromStack();
        if (buyer == null || desired == null)
            return;

        var received = it.D || it.C.netID == it.B ? desired : it.C;
        if (received != desired)
            run.netIDDatabase.AdoptStruct(received);
        uint price = received.GetGoldValue(InventoryActionIntention.Buying, received.IsForBuyback, buyer.MerchantDiscount);
        if (desired is SimpleItemStruct { IsPotion: true } stack && desired.ParentCreatureStruct is { IsMerchant: true } brewer)
            CreatureStruct.Merchant_DecreasePotionQuantityAndRemoveFromDatabaseIfNeeded(brewer, stack);
        else if (received.ParentCreatureStruct is { IsMerchant: true } merchant)
            merchant.inventoryStruct.RemoveItemNetID(received.netID, merchant, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: false, out _);
        buyer._PurchaseAndAcquireFinalItem(received, price);
    }
}

public sealed class NetworkMessage_SellItemToMerchant : NetworkMessage<NetworkStruct_NetID_NetID_NetID, NetworkStruct_SellToMerchantSuccess>;

public sealed class NetworkMessage_MerchantTransactionFailed : NetworkMessage<NetworkStruct_Null, NetworkStruct_Byte_NetID>
{
    protected override void Apply(NetworkStruct_Byte_NetID it, GameStruct run)
    {
        HandleMerchantError((MerchantTransactionError)it.A, it.B);
        GameState_DealingWithMerchantOnline.TellOfFailure(GetString("Feedback_PleaseCheckDebugLogForDetails"));
        device.RemoveOnlineBlockingMerchantGameStates();
        game.DirtyMerchantCategories();
    }
}

public sealed class NetworkMessage_SellAllJunk : NetworkMessage<NetworkStruct_NetID_NetID, NetworkStruct_OnPlayerSoldAllJunk>;
