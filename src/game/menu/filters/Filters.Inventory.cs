/*
 * Supplies the choices for the inventory and merchant bars: grid size, layout of the weapon wheel
 * and sort order. FilterGroup stores a new choice, calls its OnFilterChanged and only then
 * rebuilds the page, so preferences written here are in place before the rows are made. Grid and
 * layout choices write to the current player's preferences. Sort choices do so only on the loadout
 * page; elsewhere they merely answer what to sort by.
 */
namespace Cindervale;

/// <summary>The size of the grid of weapons.</summary>
public sealed class Filter_Int(int number, Filter_Int_Purpose purpose) : Filter
{
    public override int Number => number;
    public override string Name => NumberFormatter.FormatNumber(number);

    public override void OnFilterChanged()
    {
        // Without a player there is nowhere to store the number, though the group has already
        // taken the choice.
        if (canvasMenu.CurrentPlayer?.playerStruct is not { } player)
            return;
        if (purpose == Filter_Int_Purpose.Layout_Grid_Columns)
            player.weaponSelectorPrefs.SetGridTotalColumns(number, player.weaponSelectorData, tellServerIfNeeded: true);
        else
            player.weaponSelectorPrefs.SetGridTotalRows(number, player.weaponSelectorData, tellServerIfNeeded: true);
        canvasMenu.SetCurrentMenuFilter(null); // the way goes on from the chosen slot
    }
}

public sealed class Filter_Inventory_Loadout_Layout(WeaponSelectorLayoutID layoutID) : Filter
{
    public override WeaponSelectorLayoutID WeaponSelectorLayoutID => layoutID;
    public override string Name => GetString($"WeaponSelector_{layoutID}");

    public override void OnFilterChanged()
    {
        if (canvasMenu.CurrentPlayer?.playerStruct is not { } player)
            return;
        // The layout is stored before the wheel's data is filled for the player.
        player.weaponSelectorPrefs.SetLayoutID(layoutID, tellServerIfNeeded: true);
        player.weaponSelectorData.FillIfEmpty(player);
    }
}

public sealed class Filter_Inventory_SortBy(InventorySortBy sortBy, SortByScope scope) : Filter
{
    public override InventorySortBy InventorySortBy => sortBy;

    /// <summary>
    /// The same key reads differently by scope: AttackPower is called strength for potions and at a
    /// merchant, and WeaponType becomes the item type there.
    /// </summary>
    public override string Name => sortBy switch
    {
        InventorySortBy.AttackPower => GetString(scope is SortByScope.PersonalPotions or SortByScope.Merchant ? "COMMON_Strength" : "COMMON_AttackPower"),
        InventorySortBy.Health => GetString("COMMON_Health"),
        InventorySortBy.WeaponType => GetString(scope == SortByScope.Merchant ? "Inventory_ItemType" : "Inventory_WeaponType"),
        InventorySortBy.Element => GetString("Element_Element"),
        InventorySortBy.ModifierCount => GetString("Inventory_ModifierCount"),
        InventorySortBy.GoldValue => GetString("Inventory_GoldValue"),
        InventorySortBy.Quantity => GetString("COMMON_Quantity"),
        _ => "<Filter_Inventory_SortBy.Name>",
    };

    public override void OnFilterChanged()
    {
        // Pages other than the loadout sort their own rows and must not change how the wheel
        // arranges itself.
        if (canvasMenu.CurrentCategory?.ID != CategoryID.Inventory_Loadout)
            return;
        canvasMenu.CurrentPlayer?.playerStruct?.weaponSelectorPrefs.SetDynamic_InventorySortBy(sortBy, tellServerIfNeeded: true);
        canvasMenu.SetCurrentMenuFilter(null);
        // With no bar current any more, the choice moves on to the first slot, if the page has its
        // slots yet.
        if (canvasMenu.CurrentCategory is Category_Inventory_Loadout { container: { } slots })
            slots.SelectSlot(0, playSoundEffect: true);
    }

    /// <summary>What things of that kind can be sorted by, in the order of the bar.</summary>
    public static Filter[] CreateFilterArray(SortByScope scope)
    {
        // The first key is the one a new FilterGroup begins with, so shields start sorted by
        // health. Merchant has no case of its own and takes the last list.
        InventorySortBy[] order = scope switch
        {
            SortByScope.PersonalWeapons =>
                [InventorySortBy.AttackPower, InventorySortBy.WeaponType, InventorySortBy.Element, InventorySortBy.GoldValue, InventorySortBy.ModifierCount],
            SortByScope.PersonalShields => [InventorySortBy.Health, InventorySortBy.GoldValue, InventorySortBy.ModifierCount],
            SortByScope.PersonalPotions => [InventorySortBy.AttackPower, InventorySortBy.GoldValue, InventorySortBy.Quantity],
            _ => [InventorySortBy.AttackPower, InventorySortBy.WeaponType, InventorySortBy.GoldValue, InventorySortBy.ModifierCount],
        };
        return Array.ConvertAll<InventorySortBy, Filter>(order, sortBy => new Filter_Inventory_SortBy(sortBy, scope));
    }
}

/// <summary>
/// Filter_Int asks only for the columns; any other value sets the rows.
/// </summary>
public enum Filter_Int_Purpose : byte
{
    Layout_Grid_Rows = 0,
    Layout_Grid_Columns = 1,
}
