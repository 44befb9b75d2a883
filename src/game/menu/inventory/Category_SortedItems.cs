/*
 * Gives an inventory category a filter bar that picks its sort order. A subclass reads the choice
 * through SortBy, which asks the bar's current filter on each call, so no copy can go stale.
 */
namespace Cindervale;

/// <summary>Things below a bar that sorts them.</summary>
public abstract class Category_SortedItems(SortByScope scope, FilterGroupType type) : Category
{
    private readonly FilterGroup filterGroup_sortBy = new("Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(scope), type);

    protected InventorySortBy SortBy => filterGroup_sortBy.CurrentFilter.InventorySortBy;

    public override bool LogWarningIfCategoryIsEmpty => false;
    public override bool ShouldBeDirtiedWhenMenuFilterRemainsTheSame => true; // junk goes to the end

    public override void CreateAndShowFiltersIfNeeded()
    {
        // A false result from PrepForFilterGroups is what leads to the bar being made.
        if (!canvasMenu.PrepForFilterGroups(filterGroup_sortBy))
            canvasMenu.CreateMenuFilter(filterGroup_sortBy, this);
    }
}
