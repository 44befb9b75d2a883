/*
 * Builds the menu of a smith. Action_ShowBlacksmithMenu opens a first page with two entries, of
 * which the one for forging leads to a second page. That page makes a row for each pairing of a
 * loot weapon with one of its elements, and each row creates a sample item for its icon and the
 * right panel. The entry for upgrades and the sample rows have no confirm button, so they can only
 * be looked at.
 */
namespace Cindervale;

// What a smith offers. He only shows it so far: nothing is forged, and no talk leads here, but a command of the developers does.

public sealed class Category_Blacksmith : Category
{
    public override CategoryID ID => CategoryID.Blacksmith;
    public override string Name => GetString("CreatureBody_BlacksmithVedevare");

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_Blacksmith_ForgeWeapon(), db.categoryItemGroup_blacksmith);
        CreateCategoryItem(new Action_Blacksmith_UpgradeWeapon(), db.categoryItemGroup_blacksmith);
    }
}

/// <summary>Every kind of weapon, in every element that it can have.</summary>
public sealed class Category_Blacksmith_ForgeWeapon : Category
{
    public override CategoryID ID => CategoryID.Blacksmith_ForgeWeapon;
    public override string Name => GetString("Blacksmith_ForgeWeapon");
    public override string Description =>
        GetString("Blacksmith_ForgeWeapon_Description") + StringConsts.DoubleNewLine + GetString("Blacksmith_KittenOnAnvil");
    public override string ConfirmText => GetString("COMMON_View");
    public override Category? ParentCategory => game.FindCategory(CategoryID.Blacksmith);

    protected override int Source => game.currentGameStruct.highestRoomNumberReached; // he would forge what is of use there

    protected override void CreateItems()
    {
        // A weapon with three elements gives three rows, one without elements none. What is not
        // loot is passed over.
        foreach (var row in WeaponRow.All.Where(static row => row.isLoot))
        {
            foreach (var (elementID, _) in row.elements)
                CreateCategoryItem(new Action_Blacksmith_ForgeSpecificWeapon(row.itemID, elementID), db.categoryItemGroup_weapons);
        }
    }
}

/// <summary>
/// The page is looked up as soon as this action is made, so the game must know the forging page
/// before the first page creates its items.
/// </summary>
public sealed class Action_Blacksmith_ForgeWeapon() : Action_ActivateCategory(game.GetCategory(CategoryID.Blacksmith_ForgeWeapon))
{
    public override StageAct ActOnStage => StageAct.SmithCannotWork;
}

public sealed class Action_Blacksmith_UpgradeWeapon : Action
{
    public override string Title => GetString("Blacksmith_UpgradeWeapon");
    public override string Description => GetString("Blacksmith_KittenOnAnvil");
    public override StageAct ActOnStage => StageAct.SmithCannotWork;
    public override byte TotalConfirmButtonsToShow => 0;
}

public sealed class Action_Blacksmith_ForgeSpecificWeapon(InventoryItemID itemID, ElementID elementID) : Action
{
    public override string Title => InventoryItemProfile.Get(itemID)!.GetGenericName(elementID);
    public override byte TotalConfirmButtonsToShow => 0;
    /// <summary>
    /// Made once with the row and kept, so the icon and the right panel show the same item.
    /// </summary>
    public override InventoryItemStruct InventoryItemStruct { get; } = AsPlainAsTheyCome(itemID, elementID);
    public override bool ShowInventoryItemIcon => true;
    public override float MenuItemHeight => 46f;
    public override void PrepRightPanelForMode() =>
        canvasMenu.PrepRightPanel_InventoryItem(InventoryItemStruct, InventoryActionIntention.Null, isForBuyback: false);

    private static InventoryItemStruct AsPlainAsTheyCome(InventoryItemID itemID, ElementID elementID)
    {
        // The "!" relies on an item for each pairing the page lists. The run's ID database and a
        // room number are set by hand afterwards; the number is at least 1, so a highest room of 0
        // gives 1 and one of 12 stays 12.
        var item = CreatureStruct.NewPlainItem(itemID, elementID, seedFactory_names: null)!;
        (item.parentNetIDDatabase, item.droppedFromRoomNumber) =
            (game.currentGameStruct.netIDDatabase, Math.Max((ushort)1, game.currentGameStruct.highestRoomNumberReached));
        return item;
    }
}

public sealed class Action_ShowBlacksmithMenu(Player player) : Action
{
    public override void ExecuteAction() => canvasMenu.ShowPageTo(player, game.FindCategory(CategoryID.Blacksmith)!, db.gameState_usingBlacksmithMenu);
}
