namespace Cindervale;

/// <summary>One side of a shop: what the merchant has, what he would take, or what he took.</summary>
public sealed class Category_Merchant_Items(CategoryID id, TabID tab, string name, FilterGroupType type) : Category
{
    private readonly FilterGroup filterGroup_sortBy = new("Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(SortByScope.Merchant), type);

    public static Category[] CreateAll() =>
    [
        new Category_Merchant_Items(CategoryID.Merchant_BuyFromMerchant, TabID.Merchant_BuyFromMerchant, "Merchant_Buy", FilterGroupType.Merchant_BuyFromMerchant),
        new Category_Merchant_Items(CategoryID.Merchant_SellToMerchant, TabID.Merchant_SellToMerchant, "Merchant_Sell", FilterGroupType.Merchant_SellToMerchant),
        new Category_Merchant_Items(CategoryID.Merchant_BuybackFromMerchant, TabID.Merchant_Buyback, "Merchant_Buyback", FilterGroupType.Merchant_BuybackFromMerchant),
    ];

    public override CategoryID ID => id;
    public override TabID ParentTabID => tab;
    public override TabGroup ParentTabGroup => db.tabGroup_merchant;
    public override string Name => GetString(name);
    public override string BackString => GetString("COMMON_Leave");
    public override bool LogWarningIfCategoryIsEmpty => false;
    public override string EmptyCategoryMessage => IsForBuyback ? GetString("Merchant_NoItemsAreCurrentlyAvailableForBuyback") : base.EmptyCategoryMessage;

    private bool IsForBuyback => id == CategoryID.Merchant_BuybackFromMerchant;
    private bool IsForSelling => id == CategoryID.Merchant_SellToMerchant;

    protected override int Source => HashCode.Combine(
        game.merchantOfMenu?.netID, game.merchantOfMenu?.inventoryStruct.Version, canvasMenu.CurrentPlayer?.InventoryStruct?.Version, filterGroup_sortBy.CurrentFilter);

    public override void CreateAndShowFiltersIfNeeded()
    {
        if (!canvasMenu.PrepForFilterGroups(filterGroup_sortBy))
            canvasMenu.CreateMenuFilter(filterGroup_sortBy, this);
    }

    protected override void CreateItems()
    {
        if (game.merchantOfMenu is not { } merchant || canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        var owner = IsForSelling ? hero : merchant;
        var (inventory, database, sortBy) = (owner.inventoryStruct, owner.parentNetIDDatabase, filterGroup_sortBy.CurrentFilter.InventorySortBy);
        List(inventory.GetWeaponStructs_Sorted(database, sortBy, includeJunk: true), db.categoryItemGroup_weapons);
        List(inventory.GetShieldStructs_Sorted(database, sortBy, includeJunk: true), db.categoryItemGroup_shields);
        List(inventory.GetPotionStructs_Sorted(database, sortBy), db.categoryItemGroup_potions);

        void List(IEnumerable<InventoryItemStruct> items, CategoryItemGroup group)
        {
            foreach (var item in items)
            {
                if (IsForSelling)
                    CreateCategoryItem(new Action_SellInventoryItem(item, merchant, hero), group);
                else if (item.IsForBuyback == IsForBuyback && (!IsForBuyback || MayBuyBack(item, hero)))
                    CreateCategoryItem(new Action_BuyInventoryItem(item, hero, IsForBuyback), group);
            }
        }
    }

    /// <summary>Friends may have each other's weapons.</summary>
    private static bool MayBuyBack(InventoryItemStruct item, CreatureStruct hero) =>
        item.previousOwnerCreatureNetIDForBuyback == hero.netID || item.IsWeapon && game.currentGameStruct.TotalPlayers > 1;
}

public sealed class Action_BuyInventoryItem(InventoryItemStruct item, CreatureStruct hero, bool isForBuyback) : Action_ViewInventoryItem(item, InventoryActionIntention.Buying, isForBuyback)
{
    private readonly bool isForBuyback = isForBuyback;

    private bool CanPay => hero.PlayerCanPurchase(InventoryItemStruct, isForBuyback, out _);

    public override string ConfirmText => GetString(isForBuyback ? "Merchant_Buyback" : InventoryItemStruct is SimpleItemStruct { quantity: > 1 } ? "Merchant_PurchaseOne" : "Merchant_Purchase");
    public override bool PlayConfirmSound => !CanPay;
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.purchaseErrorSoundProfile;
    public override bool KeepsButtonPopUpMessages => true;

    public override void ExecuteAction()
    {
        if (CanPay && device.isOnline)
            db.gameState_purchasingItemFromMerchantOnline.BeginTransaction(hero.netID, InventoryItemStruct.netID);
        else if (CanPay)
            hero.PurchaseAndAcquireItemIfPossible(InventoryItemStruct, InventoryItemStruct.GetGoldValue(InventoryActionIntention.Buying, isForBuyback, hero.MerchantDiscount), out _, out _, out _);
        else
            canvasMenu.ShowPopUpMessage(GetString("Merchant_InsufficientGold"));
    }
}

public sealed class Action_SellInventoryItem(InventoryItemStruct item, CreatureStruct merchant, CreatureStruct hero) : Action_ViewInventoryItem(item, InventoryActionIntention.Selling, isForBuyback: false)
{
    public override string ConfirmText => GetString(InventoryItemStruct is SimpleItemStruct { quantity: > 1 } ? "Merchant_SellOne" : "Merchant_Sell");
    public override bool DimConfirmButton => !InventoryItemStruct.CanBeSoldByPlayer;
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.sound_itemSoldToMerchant;
    public override bool ShowRefreshButton => true;
    public override Action RefreshButtonAction { get; } = new Action_SellAllJunkToMerchant(merchant, hero);
    public override string RefreshButtonText => RefreshButtonAction.ConfirmText;

    public override void ExecuteAction()
    {
        if (device.isOnline)
            db.gameState_sellingItemToMerchantOnline.BeginTransaction(hero.netID, InventoryItemStruct.netID, merchant.netID);
        else
            InventoryItemStruct.SellToMerchant(merchant, SellingMethod.Single, out _);
    }
}

public sealed class Action_SellAllJunkToMerchant(CreatureStruct merchant, CreatureStruct hero) : Action
{
    public override string ConfirmText => GetString("Inventory_SellAllJunk");
    public override bool DimRefreshButton => !hero.inventoryStruct.HasSellableJunk(hero.parentNetIDDatabase);
    public override SoundEffectProfile RefreshButtonSoundEffectProfile => canvasMenu.sound_itemSoldToMerchant;

    public override void ExecuteAction()
    {
        if (Others.Decide(Network.message_sellAllJunk, new(hero.netID, merchant.netID)))
            return;
        var (sold, gold) = SellAllJunk(hero, merchant);
        if (sold.Count > 0)
            TellOfSale(sold.Count, gold);
    }

    public static void TellOfSale(int count, uint gold) =>
        InventoryItemStruct.TellOfSale("Inventory_JunkSold", $"{GetString("Inventory_ItemsSold")}{Language.Current.ColonAndSpace}{count}", gold);

    /// <summary>The last weapon and the last shield stay, whatever he thinks of them.</summary>
    public static (List<NetID> Sold, uint Gold) SellAllJunk(CreatureStruct hero, CreatureStruct merchant)
    {
        var (sold, gold) = (new List<NetID>(), 0u);
        foreach (var item in hero.inventoryStruct.GetAllInventoryItemStructs(hero.parentNetIDDatabase))
        {
            if (item is not { IsMarkedAsJunk: true } || !item.SellToMerchant(merchant, SellingMethod.Bulk, out uint gained))
                continue;
            sold.Add(item.netID);
            gold = gold.Plus(gained);
        }

        return (sold, gold);
    }
}

/// <summary>Ends a talk with a merchant.</summary>
public sealed class Action_ShowMerchantMenu(Player player, CreatureStruct merchant) : Action
{
    public override void ExecuteAction()
    {
        if (game.FindCategory(CategoryID.Merchant_BuyFromMerchant) is not { } page)
            return;
        game.merchantOfMenu = merchant;
        canvasMenu.ShowPageTo(player, page, db.gameState_usingMerchantMenu);
    }
}
