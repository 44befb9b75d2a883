namespace Cindervale;

// Pages of merchants follow what changes hands while they are shown.
public sealed partial class CanvasMenu
{
    private bool IsShowingPage(CategoryID id) => IsActive && currentCategory?.ID == id;

    /// <summary>Somebody who sells a weapon is not interrupted by the next one that comes to his hand.</summary>
    public bool IsShowingSellPageTo(Player player) => IsShowingPage(CategoryID.Merchant_SellToMerchant) && currentPlayer == player;

    /// <summary>What was bought leaves the list; the last of a stack takes the stack along.</summary>
    public void OnCreaturePurchasedSomething(Creature creature, InventoryItemStruct itemStruct)
    {
        Log.Info($"CanvasMenu.OnCreaturePurchasedSomething: Player {creature.creatureStruct.Name} purchased itemStruct: {itemStruct.Name}. itemStruct.IsPotion: {itemStruct.IsPotion}");
        game.DirtyOtherMerchantCategories();
        if (!IsShowingPage(CategoryID.Merchant_BuyFromMerchant) && !IsShowingPage(CategoryID.Merchant_BuybackFromMerchant))
            return;
        var row = currentCategory!.items.Find(row => row.action.InventoryItemStruct is { } item && (item == itemStruct || item is SimpleItemStruct { IsPotion: true, quantity: 0 }));
        if (row == null)
            return;
        if (device.isOnline)
            NeedsToUpdateAppearance(updateTextOnly: true);
        else
            ShowWithout(row, row.action.InventoryItemStruct!.ShouldBeRemovedFromCanvasMenuAfterBeingPurchasedFromMerchant);
    }

    public void OnCreatureSoldSomething(InventoryItemStruct itemStruct)
    {
        game.DirtyOtherMerchantCategories();
        if (!IsShowingPage(CategoryID.Merchant_SellToMerchant))
            RefreshStockOnline();
        else if (currentCategory!.items.Find(row => row.action.InventoryItemStruct == itemStruct) is { } row)
            ShowWithout(row, itemStruct.ShouldBeRemovedFromCanvasMenuAfterBeingSoldToMerchant);
    }

    public void OnCreatureSoldAllJunk(NetID playerCreatureNetID)
    {
        if (!IsShowingPage(CategoryID.Merchant_SellToMerchant))
        {
            RefreshStockOnline();
        }
        else if (CurrentPlayer?.playerStruct?.CreatureStruct?.netID == playerCreatureNetID)
        {
            currentCategory!.isDirty = true;
            NeedsToForceRebuildCurrentCategory();
        }
    }

    /// <summary>Several things may go in one frame; the page is shown again once.</summary>
    private void ShowWithout(CategoryItem row, bool isGone)
    {
        if (isGone)
        {
            currentCategory!.RemoveSingleCategoryItem(row);
            NeedsToForceRebuildCurrentCategory();
        }
        else
        {
            NeedsToUpdateAppearance(updateTextOnly: currentCategory!.AllowUpdatingTextOnly);
        }
    }

    private void RefreshStockOnline()
    {
        if (device.isOnline && IsShowingPage(CategoryID.Merchant_BuyFromMerchant))
            NeedsToUpdateAppearance(updateTextOnly: true);
    }
}
