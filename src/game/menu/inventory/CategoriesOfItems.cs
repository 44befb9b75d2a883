/*
 * Lists what a hero carries or has learned as rows of the inventory menu. Each CreateItems takes
 * the current hero, makes no rows without one, wraps each thing in an action and puts it under a
 * group. Weapons, shields and potions share one class, whose private constructor takes in the
 * differences and whose CreateAll makes the three pages; runes, other items and skills have
 * classes of their own. Source is worked out from the versions and quantities that the rows depend
 * on.
 */
namespace Cindervale;

/// <summary>Everything of one kind that a hero carries: weapons, shields or potions.</summary>
public sealed class Category_Inventory_Items : Category_SortedItems
{
    private readonly string stringID_name;
    private readonly CategoryItemGroup group;
    /// <summary>
    /// Gets the page's items from an inventory, already in the order asked for, so CreateItems does
    /// no sorting or filtering itself.
    /// </summary>
    private readonly Func<InventoryStruct, NetIDDatabase?, InventorySortBy, IEnumerable<InventoryItemStruct>> itemsOf;

    private Category_Inventory_Items(CategoryID id, TabID tab, string name, CategoryItemGroup group, SortByScope scope, FilterGroupType type,
        Func<InventoryStruct, NetIDDatabase?, InventorySortBy, IEnumerable<InventoryItemStruct>> itemsOf)
        : base(scope, type) => (ID, ParentTabID, stringID_name, this.group, this.itemsOf) = (id, tab, name, group, itemsOf);

    /// <summary>
    /// Reads the item groups from db when it is called, so db must be loaded by then. Weapons and
    /// shields are fetched with junk included, so what the player has marked as junk keeps its row
    /// here.
    /// </summary>
    public static Category[] CreateAll() =>
    [
        new Category_Inventory_Items(CategoryID.Inventory_Weapons, TabID.Inventory_Weapons, "Inventory_Weapons", db.categoryItemGroup_weapons,
            SortByScope.PersonalWeapons, FilterGroupType.Inventory_Weapons,
            static (inventory, database, sortBy) => inventory.GetWeaponStructs_Sorted(database, sortBy, includeJunk: true)),
        new Category_Inventory_Items(CategoryID.Inventory_Shields, TabID.Inventory_Shields, "Inventory_Shields", db.categoryItemGroup_shields,
            SortByScope.PersonalShields, FilterGroupType.Inventory_Shields,
            static (inventory, database, sortBy) => inventory.GetShieldStructs_Sorted(database, sortBy, includeJunk: true)),
        new Category_Inventory_Items(CategoryID.Inventory_Potions, TabID.Inventory_Potions, "COMMON_Potions", db.categoryItemGroup_potions,
            SortByScope.PersonalPotions, FilterGroupType.Inventory_Potions,
            static (inventory, database, sortBy) => inventory.GetPotionStructs_Sorted(database, sortBy)),
    ];

    public override CategoryID ID { get; }
    public override TabID ParentTabID { get; }
    public override string Name => GetString(stringID_name);
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override string EmptyCategoryMessage =>
        ID == CategoryID.Inventory_Potions ? GetString("Inventory_NoPotions_Description") : base.EmptyCategoryMessage;

    /// <summary>
    /// The order counts as well as the inventory: choosing another one moves the rows although
    /// nothing was gained or lost, so the version alone would miss it.
    /// </summary>
    protected override int Source => canvasMenu.CurrentPlayer?.InventoryStruct is { } inventory ? HashCode.Combine(inventory.Version, SortBy) : 0;

    protected override void CreateItems()
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        foreach (var item in itemsOf(hero.inventoryStruct, hero.parentNetIDDatabase, SortBy))
            CreateCategoryItem(new Action_ManageInventoryItem(item, hero), group);
    }
}

/// <summary>Charms work by themselves, so there is nothing to do with them but to read.</summary>
public sealed class Category_Inventory_Runes : Category
{
    public override CategoryID ID => CategoryID.Inventory_Runes;
    public override TabID ParentTabID => TabID.Inventory_Runes;
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override string Name => GetString("Rune_Runes");
    /// <summary>
    /// Fetches the runes anew whenever it is asked. No hero and no runes both hide the tab.
    /// </summary>
    public override bool ShowsItsTab => canvasMenu.CurrentPlayer?.CreatureStruct is { } hero && Carried(hero).Count > 0;
    public override bool LogWarningIfCategoryIsEmpty => false;
    public override string EmptyCategoryMessage => GetString("Rune_YouHaveNotAcquiredAnyRunesYet");

    protected override int Source => canvasMenu.CurrentPlayer?.InventoryStruct?.Version ?? 0;

    protected override void CreateItems()
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        foreach (var rune in Carried(hero))
            CreateCategoryItem(new Action_ManageInventoryItem(rune, hero), db.categoryItemGroup_runes);
    }

    private static List<SimpleItemStruct> Carried(CreatureStruct hero) => hero.inventoryStruct.GetRuneStructs(hero.parentNetIDDatabase);
}

/// <summary>Materials, and what belongs to the account. Lists all kinds, so that players learn what there is to find.</summary>
public sealed class Category_Inventory_OtherItems : Category
{
    public override CategoryID ID => CategoryID.Inventory_OtherItems;
    public override TabID ParentTabID => TabID.Inventory_OtherItems;
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override string Name => GetString("Inventory_OtherItems");

    /// <summary>Whoever has none of them does not miss them.</summary>
    public override bool ShowsItsTab =>
        game.account.skullTokens.quantity > 0
        || canvasMenu.CurrentPlayer?.CreatureStruct is { } hero
            && Array.Exists(Database.simpleItemIDs, itemID => IsListed(itemID) && Find(hero, itemID) != null);

    /// <summary>
    /// Serves both the tab and the rows, so that the tab does not appear for something the page
    /// leaves out. Runes have a page of their own, and the skull token gets its row separately in
    /// CreateItems, so letting it through here would list it twice.
    /// </summary>
    private static bool IsListed(InventoryItemID itemID) => !itemID.IsRune() && itemID is not (InventoryItemID.Vessel or InventoryItemID.SimpleItem_SkullToken);
    /// <summary>
    /// Null means that the hero has none of the kind. The tab counts that as missing, while
    /// CreateItems shows a template in its place.
    /// </summary>
    private static SimpleItemStruct? Find(CreatureStruct hero, InventoryItemID itemID) =>
        hero.inventoryStruct.GetSimpleItemStructWithItemID(itemID, hero.parentNetIDDatabase);

    /// <summary>
    /// Skull tokens belong to the account, so the version of the hero's inventory says nothing of
    /// them and their quantity is mixed in. A missing inventory passes null, which HashCode.Combine
    /// accepts.
    /// </summary>
    protected override int Source => HashCode.Combine(canvasMenu.CurrentPlayer?.InventoryStruct?.Version, game.account.skullTokens.quantity);

    protected override void CreateItems()
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        // Comes first and is made even at a quantity of 0, unlike the tab, which needs more than 0
        // tokens or some other listed item.
        CreateCategoryItem(new Action_ManageInventoryItem(game.account.skullTokens, hero), db.categoryItemGroup_items);
        foreach (var itemID in Database.simpleItemIDs)
        {
            if (!IsListed(itemID))
                continue;
            // Each listed kind gets one row: with three kinds of which the hero has one, the page
            // shows the tokens, one item of his and two templates. The "!" relies on a template
            // for each listed ID that he lacks.
            CreateCategoryItem(
                new Action_ManageInventoryItem(Find(hero, itemID) ?? db.GetSimpleItemStructTemplateByID(itemID)!, hero), db.categoryItemGroup_items);
        }
    }
}

/// <summary>What the hero has learned, and what he could learn.</summary>
public sealed class Category_Inventory_Skills : Category
{
    public override CategoryID ID => CategoryID.Inventory_Skills;
    public override TabID ParentTabID => TabID.Inventory_Skills;
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override string Name => GetString("Skill_Skills");
    /// <summary>
    /// One learned skill is enough to show the tab; the page then lists the unlearned ones too.
    /// </summary>
    public override bool ShowsItsTab => canvasMenu.CurrentPlayer?.CreatureStruct is { skills.Count: > 0 };

    protected override int Source => canvasMenu.CurrentPlayer?.CreatureStruct?.SkillsVersion ?? 0;

    protected override void CreateItems()
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return;
        foreach (var skill in hero.skills.Values)
            CreateCategoryItem(new Action_ViewSkill(skill), db.categoryItemGroup_learned);
        // Learned skills come first, then a fresh Skill for each profile whose ID the hero lacks.
        // These are made for the rows only and do not enter hero.skills. If he knows 2 of 5
        // profiles, 2 rows are followed by 3.
        foreach (var profile in SkillProfile.All)
        {
            if (!hero.skills.ContainsKey(profile.skillID))
                CreateCategoryItem(new Action_ViewSkill(new Skill(profile.skillID)), db.categoryItemGroup_notYetLearned);
        }
    }
}

/// <summary>
/// A row for reading: it has no confirm button and no ExecuteAction of its own, and hands its skill
/// to the right panel. It serves learned and unlearned skills alike; only the group tells them
/// apart.
/// </summary>
public sealed class Action_ViewSkill(Skill skill) : Action
{
    public override Skill Skill => skill;
    public override string Title => skill.Name;
    public override byte TotalConfirmButtonsToShow => 0;
    public override bool ShowSkillSprite => true;
    public override Picture SkillSprite => skill.Profile.icon;
    public override float MenuItemHeight => 48f;
    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_Skill(skill);
}
