namespace Cindervale;

// Pages that grow old when something happens to what they list. They make their rows anew when they are next seen.
public sealed partial class Game
{
    private static readonly CategoryID[] merchantPages =
        [CategoryID.Merchant, CategoryID.Merchant_BuyFromMerchant, CategoryID.Merchant_SellToMerchant, CategoryID.Merchant_BuybackFromMerchant];

    /// <param name="force">Also what a server has told of its merchant's stock.</param>
    public void DirtyMerchantCategories(bool force)
    {
        MakeDirty(CategoryID.Merchant);
        if (force || device.IsOffline)
            MakeDirty(CategoryID.Merchant_BuyFromMerchant);
        else
            RefreshMerchantBuyTab(cacheCountChanged: false);
        MakeDirty(CategoryID.Merchant_SellToMerchant);
        MakeDirty(CategoryID.Merchant_BuybackFromMerchant);
    }

    /// <summary>Something has changed hands. The page that is shown follows by itself, so that the player keeps his place in it.</summary>
    public void DirtyOtherMerchantCategories()
    {
        foreach (var pageID in merchantPages)
        {
            if (!canvasMenu.IsActive || canvasMenu.CurrentCategory?.ID != pageID)
                MakeDirty(pageID);
        }
    }

    /// <summary>The server has confirmed a sale.</summary>
    public void RefreshMerchantBuyTab(bool cacheCountChanged)
    {
        if (!device.isOnline || !canvasMenu.IsActive || canvasMenu.CurrentCategory is not { ID: CategoryID.Merchant_BuyFromMerchant } page)
            return;
        if (cacheCountChanged)
            canvasMenu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
        else
            canvasMenu.NeedsToUpdateAppearance(updateTextOnly: true);
    }

    /// <summary>A hero has put his weapons in another order.</summary>
    public void OnPlayerLoadoutSlotDataChanged()
    {
        MakeDirty(CategoryID.Inventory_Loadout);
        MakeDirty(CategoryID.Inventory_Loadout_Weapons);
    }

    private void MakeDirty(CategoryID pageID)
    {
        if (FindCategory(pageID) is { } page)
            page.isDirty = true;
    }
}
