/*
 * Runs the shop: its pages for buying, selling and buyback, the actions behind their rows, and the
 * sale of all junk at once. Action_ShowMerchantMenu stores the merchant in game.merchantOfMenu and
 * opens the buying page; the pages read him from there. CreateItems picks whose goods to list,
 * sorts them and makes a buying or selling action for each. These actions work out their state
 * from the item's owner or quantity whenever asked, so a row can tell that its item is gone
 * without being made anew. Offline a single trade happens at once; online it starts a transaction.
 */
namespace Cindervale;

/// <summary>One side of a shop: what the merchant has, what he would take, or what he took.</summary>
public sealed class Category_Merchant_Items(CategoryID id, TabID tab, string name, FilterGroupType type) : Category_SortedItems(SortByScope.Merchant, type)
{
    public static Category[] CreateAll() =>
    [
        new Category_Merchant_Items(
            CategoryID.Merchant_BuyFromMerchant, TabID.Merchant_BuyFromMerchant, "Merchant_Buy", FilterGroupType.Merchant_BuyFromMerchant),
        new Category_Merchant_Items(
            CategoryID.Merchant_SellToMerchant, TabID.Merchant_SellToMerchant, "Merchant_Sell", FilterGroupType.Merchant_SellToMerchant),
        new Category_Merchant_Items(
            CategoryID.Merchant_BuybackFromMerchant, TabID.Merchant_Buyback, "Merchant_Buyback", FilterGroupType.Merchant_BuybackFromMerchant),
    ];

    public override CategoryID ID => id;
    public override TabID ParentTabID => tab;
    public override TabGroup ParentTabGroup => db.tabGroup_merchant;
    public override string Name => GetString(name);
    public override string BackString => GetString("COMMON_Leave");
    public override string EmptyCategoryMessage => IsForBuyback ? GetString("Merchant_NoItemsAreCurrentlyAvailableForBuyback") : base.EmptyCategoryMessage;

    private bool IsForBuyback => id == CategoryID.Merchant_BuybackFromMerchant;
    private bool IsForSelling => id == CategoryID.Merchant_SellToMerchant;

    /// <summary>
    /// Covers all three pages at once: the merchant's goods for buying and buyback, the hero's for
    /// selling, the order, and the version by which the online stock is remembered. A missing
    /// merchant or hero only adds nulls to the hash.
    /// </summary>
    protected override int Source => HashCode.Combine(
        game.merchantOfMenu?.netID, game.merchantOfMenu?.inventoryStruct.Version, canvasMenu.CurrentPlayer?.InventoryStruct?.Version, SortBy,
        game.OnlineStockVersion);

    protected override void CreateItems()
    {
        if (game.merchantOfMenu is not { } merchant || canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        // Buying and buyback both read the merchant's inventory; the item's own IsForBuyback parts
        // them further down.
        var owner = IsForSelling ? hero : merchant;
        IEnumerable<InventoryItemStruct> items = owner.inventoryStruct.GetAllInventoryItemStructs(owner.parentNetIDDatabase).OfType<InventoryItemStruct>();
        // Only the merchant's goods are remembered. What the hero sells comes straight from his
        // inventory.
        if (device.isOnline && !IsForSelling)
            items = RememberStock(items);
        // Has to come before the calls of List, which reads this same variable and would otherwise
        // see the unsorted goods.
        items = InventoryItemSorter.Sorted(items, SortBy);
        // The three calls fix the order of the groups. An item that is none of these kinds gets no
        // row.
        List(static item => item.IsWeapon, db.categoryItemGroup_weapons);
        List(static item => item.IsShield, db.categoryItemGroup_shields);
        List(static item => item.IsPotion, db.categoryItemGroup_potions);

        void List(Predicate<InventoryItemStruct> isOfThatKind, CategoryItemGroup group)
        {
            foreach (var item in items)
            {
                if (!isOfThatKind(item))
                    continue;
                // Selling takes each item of the kind. Otherwise the item must belong to this
                // page: a sword put up for buyback is absent from the buying page, and on the
                // buyback page it shows only to its former owner or, being a weapon, to anybody in
                // a game of more than one player.
                if (IsForSelling)
                    CreateCategoryItem(new Action_SellInventoryItem(item, merchant, hero), group);
                else if (item.IsForBuyback == IsForBuyback && (!IsForBuyback || MayBuyBack(item, hero)))
                    CreateCategoryItem(new Action_BuyInventoryItem(item, merchant, hero, IsForBuyback), group);
            }
        }
    }

    /// <summary>Friends may have each other's weapons.</summary>
    private static bool MayBuyBack(InventoryItemStruct item, CreatureStruct hero) =>
        item.previousOwnerCreatureNetIDForBuyback == hero.netID || item.IsWeapon && game.currentGameStruct.TotalPlayers > 1;

    #region Online

    /// <summary>
    /// Lives as long as the page, so it outlasts single calls of CreateItems. Buying and buyback
    /// are separate pages, and each keeps a list of its own.
    /// </summary>
    private readonly List<InventoryItemStruct> stock = [];
    private int stockVersion;

    /// <summary>Several buy at once, so what somebody else has taken stays to be seen until the party moves on.</summary>
    private List<InventoryItemStruct> RememberStock(IEnumerable<InventoryItemStruct> items)
    {
        // Must come before the adding below, or goods of the former version would stay among the
        // new ones. While the version is the same, sold things are kept.
        if (stockVersion != game.OnlineStockVersion)
            stock.Clear();
        stockVersion = game.OnlineStockVersion;
        // Adds only what is not remembered yet: with A and B in the list and B and C at the
        // merchant, it becomes A, B, C, and A stays although it is gone. ToList finishes the
        // comparison before the list grows.
        stock.AddRange(items.Except(stock).ToList());
        // An emptied stack makes way when another stack with a matching vessel still has something
        // in it, so the same potion is not shown as sold out and on sale together. Without such a
        // stack it stays, as sold out.
        stock.RemoveAll(item => item is SimpleItemStruct { quantity: 0 } potion
            && stock.Exists(other => other is SimpleItemStruct { quantity: > 0 } another && another.vesselStruct!.Matches(potion.vesselStruct)));
        return stock;
    }

    #endregion
}

public sealed class Action_BuyInventoryItem(InventoryItemStruct item, CreatureStruct merchant, CreatureStruct hero, bool isForBuyback)
    : Action_ViewInventoryItem(item, InventoryActionIntention.Buying, isForBuyback)
{
    private static readonly Color purchasedColor = Color.Hex("#9be15a"), soldOutColor = Color.Hex("#a58fc0");

    private readonly bool isForBuyback = isForBuyback;

    /// <summary>
    /// Potions are left out because their rows go by the quantity of a stack and not by whose
    /// inventory the item lies in.
    /// </summary>
    private bool IsMine => !InventoryItemStruct.IsPotion && InventoryItemStruct.parentInventoryNetID == hero.netID;
    /// <summary>
    /// A stack is gone at quantity 0, anything else once it has left the merchant's inventory. A
    /// sword the hero bought is both gone and his, so it reads as purchased; one that a friend
    /// bought is only gone, so it reads as sold out.
    /// </summary>
    private bool IsGone => SimpleItemStruct is { } stack ? stack.quantity == 0 : InventoryItemStruct.parentInventoryNetID != merchant.netID;
    private bool CanPay => hero.PlayerCanPurchase(InventoryItemStruct, isForBuyback, out _);

    public override bool ShowAsSoldOut => IsGone && !IsMine;
    public override bool DimConfirmButton => IsGone;
    public override bool ShowInputActionOnButton => !IsGone;
    protected override string State =>
        IsMine ? Word("Merchant_Purchased", purchasedColor) : ShowAsSoldOut ? Word("Merchant_SoldOut", soldOutColor) : base.State;
    /// <summary>
    /// The order of the tests matters: what is his is gone as well, so IsMine must come first. A
    /// stack of 3 offers to buy one, while the last piece has the plain wording.
    /// </summary>
    public override string ConfirmText => GetString(IsMine ? "Merchant_Purchased"
        : IsGone ? "Merchant_SoldOut"
        : isForBuyback ? "Merchant_Buyback"
        : SimpleItemStruct is { quantity: > 1 } ? "Merchant_PurchaseOne" : "Merchant_Purchase");

    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile =>
        isForBuyback ? Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Buyback) : base.ConfirmButtonTouchscreenGlyphProfile;
    /// <summary>
    /// The sound set below is that of a failed purchase, so it may play only when the hero cannot
    /// pay.
    /// </summary>
    public override bool PlayConfirmSound => !CanPay;
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.purchaseErrorSoundProfile;
    public override bool UpdateCanvasMenuAppearanceAfterExecuting => CanPay; // else the reason would be gone at once

    /// <summary>
    /// Payment is checked before anything else, online too. A transaction gets only network IDs,
    /// while the offline purchase gets the item itself and a price that takes the hero's discount
    /// into account.
    /// </summary>
    public override void ExecuteAction()
    {
        if (!CanPay)
        {
            canvasMenu.ShowPopUpMessage(GetString("Merchant_InsufficientGold"));
        }
        else if (device.isOnline)
        {
            db.gameState_purchasingItemFromMerchantOnline.BeginTransaction(hero.netID, InventoryItemStruct.netID);
        }
        else
        {
            hero.PurchaseAndAcquireItemIfPossible(InventoryItemStruct,
                InventoryItemStruct.GetGoldValue(InventoryActionIntention.Buying, isForBuyback, hero.MerchantDiscount), out _, out _, out _);
            canvasMenu.CurrentCategory?.LeaveRowsWhereTheyAre(); // else a hasty second press would buy the next thing
        }
    }
}

public sealed class Action_SellInventoryItem(InventoryItemStruct item, CreatureStruct merchant, CreatureStruct hero)
    : Action_ViewInventoryItem(item, InventoryActionIntention.Selling)
{
    private static readonly Color soldColor = Color.Hex("#a58fc0");

    /// <summary>
    /// Goes by the owner alone: once the item lies in any inventory but the hero's, the row counts
    /// as sold.
    /// </summary>
    private bool IsSold => InventoryItemStruct.parentInventoryNetID != hero.netID;

    public override bool ShowAsSoldOut => IsSold;
    /// <summary>
    /// A sold item keeps one button to carry the word for it, dimmed and without an input prompt.
    /// </summary>
    public override byte TotalConfirmButtonsToShow => IsSold ? (byte)1 : base.TotalConfirmButtonsToShow;
    public override bool ShowInputActionOnButton => !IsSold;
    protected override string State => IsSold ? Word("Merchant_ItemSold", soldColor) : base.State;
    public override string ConfirmText => GetString(
        IsSold ? "Merchant_ItemSold" : SimpleItemStruct is { quantity: > 1 } ? "Merchant_SellOne" : "Merchant_Sell");
    public override bool DimConfirmButton => IsSold || !InventoryItemStruct.CanBeSoldByPlayer;
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.sound_itemSoldToMerchant;
    public override bool ShowRefreshButton => true;
    /// <summary>
    /// Made once with the row. It knows the merchant and the hero but not the item, so it does the
    /// same from each row.
    /// </summary>
    public override Action RefreshButtonAction { get; } = new Action_SellAllJunkToMerchant(merchant, hero);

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
        // On true the method stops, so nothing is sold or announced here. Only false leads to the
        // sale below.
        if (Others.Decide(Network.message_sellAllJunk, new(hero.netID, merchant.netID)))
            return;
        var (sold, gold) = SellAllJunk(hero, merchant);
        if (sold.Count > 0)
            TellOfSale(hero, sold.Count, gold);
    }

    /// <summary>Much gold takes a while to count.</summary>
    public static void TellOfSale(CreatureStruct seller, int count, uint gold)
    {
        InventoryItemStruct.TellOfSale(
            "Inventory_JunkSold", $"{GetString("Inventory_ItemsSold")}{Language.Current.ColonAndSpace}{count}\n", gold,
            FloatConsts.NotificationDuration_SoldAllJunk);
        // The announcement above is made for whichever seller is passed in, but the count is set
        // only if he is the hero of this menu.
        if (seller == canvasMenu.CurrentPlayer?.CreatureStruct)
            canvasMenu.thingsSoldAtOnce = count;
    }

    /// <summary>The last weapon and the last shield stay, whatever he thinks of them.</summary>
    public static (List<NetID> Sold, uint Gold) SellAllJunk(CreatureStruct hero, CreatureStruct merchant)
    {
        // Returns the IDs of what was really sold along with the gold, so that callers can tell an
        // empty sale from a real one.
        var (sold, gold) = (new List<NetID>(), 0u);
        foreach (var item in hero.inventoryStruct.GetAllInventoryItemStructs(hero.parentNetIDDatabase))
        {
            // An item must be marked as junk and equippable before a sale is even tried, since
            // "||" stops at the first true side. One that SellToMerchant refuses adds neither an
            // ID nor gold.
            if (item is not { IsMarkedAsJunk: true, IsEquippable: true } || !item.SellToMerchant(merchant, SellingMethod.Bulk, out uint gained))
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
        // Without a buying page nothing happens at all, and merchantOfMenu keeps its former value.
        if (game.FindCategory(CategoryID.Merchant_BuyFromMerchant) is not { } page)
            return;
        // Must be set before the page is shown, because Source and CreateItems take the merchant
        // from here. With null the page would stay empty, and with an earlier merchant it would
        // list his goods.
        game.merchantOfMenu = merchant;
        canvasMenu.ShowPageTo(player, page, db.gameState_usingMerchantMenu);
    }
}
