namespace Cindervale;

/// <summary>Everything of one kind that a hero carries: weapons, shields or potions.</summary>
public sealed class Category_Inventory_Items : Category
{
    private readonly string stringID_name;
    private readonly CategoryItemGroup group;
    private readonly Func<InventoryStruct, NetIDDatabase?, InventorySortBy, IEnumerable<InventoryItemStruct>> itemsOf;
    private readonly FilterGroup filterGroup_sortBy;

    private Category_Inventory_Items(CategoryID id, TabID tab, string name, CategoryItemGroup group, SortByScope scope, FilterGroupType type, Func<InventoryStruct, NetIDDatabase?, InventorySortBy, IEnumerable<InventoryItemStruct>> itemsOf)
    {
        (ID, ParentTabID, stringID_name, this.group, this.itemsOf) = (id, tab, name, group, itemsOf);
        filterGroup_sortBy = new FilterGroup("Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(scope), type);
    }

    public static Category[] CreateAll() =>
    [
        new Category_Inventory_Items(CategoryID.Inventory_Weapons, TabID.Inventory_Weapons, "Inventory_Weapons", db.categoryItemGroup_weapons, SortByScope.PersonalWeapons, FilterGroupType.Inventory_Weapons,
            static (inventory, database, sortBy) => inventory.GetWeaponStructs_Sorted(database, sortBy, includeJunk: true)),
        new Category_Inventory_Items(CategoryID.Inventory_Shields, TabID.Inventory_Shields, "Inventory_Shields", db.categoryItemGroup_shields, SortByScope.PersonalShields, FilterGroupType.Inventory_Shields,
            static (inventory, database, sortBy) => inventory.GetShieldStructs_Sorted(database, sortBy, includeJunk: true)),
        new Category_Inventory_Items(CategoryID.Inventory_Potions, TabID.Inventory_Potions, "COMMON_Potions", db.categoryItemGroup_potions, SortByScope.PersonalPotions, FilterGroupType.Inventory_Potions,
            static (inventory, database, sortBy) => inventory.GetPotionStructs_Sorted(database, sortBy)),
    ];

    public override CategoryID ID { get; }
    public override TabID ParentTabID { get; }
    public override string Name => GetString(stringID_name);
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override bool LogWarningIfCategoryIsEmpty => false;
    public override string EmptyCategoryMessage => ID == CategoryID.Inventory_Potions ? GetString("Inventory_NoPotions_Description") : base.EmptyCategoryMessage;

    protected override int Source => canvasMenu.CurrentPlayer?.InventoryStruct is { } inventory ? HashCode.Combine(inventory.Version, filterGroup_sortBy.CurrentFilter) : 0;

    public override void CreateAndShowFiltersIfNeeded()
    {
        if (!canvasMenu.PrepForFilterGroups(filterGroup_sortBy))
            canvasMenu.CreateMenuFilter(filterGroup_sortBy, this);
    }

    protected override void CreateItems()
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        foreach (var item in itemsOf(hero.inventoryStruct, hero.parentNetIDDatabase, filterGroup_sortBy.CurrentFilter.InventorySortBy))
            CreateCategoryItem(new Action_ManageInventoryItem(item, hero), group);
    }
}

/// <summary>A thing that somebody has, with what can be done with it.</summary>
public abstract class Action_ViewInventoryItem(InventoryItemStruct item, InventoryActionIntention intention, bool isForBuyback) : Action
{
    public override string Title => item.NameWithColorTag;
    public override InventoryItemStruct InventoryItemStruct => item;
    public override InventoryActionIntention InventoryActionIntention => intention;
    public override bool ShowInventoryItemIcon => true;
    public override bool EnableItemTierContainer => true;
    public override bool ShowAttackPowerSwordIcon => item.IsWeapon;
    public override bool ShowHeartIcon => item.IsShield;
    public override bool ShowHealthPotionPlusCrossIcon => item.IsPotion;
    public override float MenuItemHeight => 46f;
    public override bool UsesSubtitle => true;

    public override string Subtitle
    {
        get
        {
            string amount = NumberFormatter.FormatNumber(item is SimpleItemStruct potion ? potion.HealingValue : item.Strength);
            string state = item is SimpleItemStruct stack ? stack.QuantityStringForSubtitle
                : intention == InventoryActionIntention.Buying ? ""
                : item.IsEquipped ? $"[{GetString("COMMON_Equipped")}]".WrapAsYellow()
                : item.IsMarkedAsJunk ? $"[{GetString("Inventory_Junk")}]".WrapWithColor(Database.menuItemSubtitleColor) : "";
            return $"{amount}  {item.GetStarsString(addColorTags: true)}  {state}";
        }
    }

    // His own weapons and shields can be called junk.
    public override byte TotalConfirmButtonsToShow => item.IsPotion || intention == InventoryActionIntention.Buying ? (byte)1 : (byte)2;
    public override string ConfirmText_Secondary => GetString(item.IsMarkedAsJunk ? "Inventory_Unmark" : "Inventory_MarkAsJunk");
    public override bool DimConfirmButton_Secondary => item.IsEquipped;
    public override void ExecuteAction_Secondary() => item.SetItemMark(item.IsMarkedAsJunk ? ItemMark.Null : ItemMark.Junk);
    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_InventoryItem(item, intention, isForBuyback);
}

/// <summary>A thing of the hero: he takes it in hand or drinks it.</summary>
public sealed class Action_ManageInventoryItem(InventoryItemStruct item, CreatureStruct hero) : Action_ViewInventoryItem(item, InventoryActionIntention.SelfManaging, isForBuyback: false)
{
    public override string ConfirmText => GetString(InventoryItemStruct.IsPotion ? "COMMON_Consume" : "COMMON_Equip");
    public override bool DimConfirmButton => InventoryItemStruct is SimpleItemStruct potion ? !potion.CanBeConsumedRightNow(showErrorIfHealingIsNotAllowed: false, out _) : InventoryItemStruct.IsEquipped;

    public override void ExecuteAction()
    {
        if (InventoryItemStruct is SimpleItemStruct potion)
            potion.ConsumeVessel();
        else
            hero.AcquireOrEquipInventoryItemStruct(InventoryItemStruct, equip: true, transferringFromOtherCreature: false);
    }
}
