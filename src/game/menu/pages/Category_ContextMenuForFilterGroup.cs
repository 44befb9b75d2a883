/*
 * Fills a context menu with the filters of one group; the rows come from SetFilterGroup and not
 * from CreateItems, so it has to be called before the menu has anything to show.
 */
namespace Cindervale;

/// <summary>The choices of a filter bar, popping up below it.</summary>
public sealed class Category_ContextMenuForFilterGroup : Category
{
    private const float UsualWidth = 238f;

    public override CategoryID ID => CategoryID.ContextMenuForFilterGroup;
    public override bool IsForContextMenu => true;
    /// <summary>
    /// A language may bring its own width; 0 or less means the usual one.
    /// </summary>
    public override float ContextMenuWidth => Language.Current.contextMenuWidth_filterGroup is > 0 and var width ? width : UsualWidth;

    /// <summary>What counts now is chosen.</summary>
    public void SetFilterGroup(CanvasMenuFilter newMenuFilter)
    {
        // The same page serves one filter group after another, so the rows of the last one have to
        // go first.
        ClearItems();
        foreach (var filter in newMenuFilter.filterGroup.filters)
        {
            var item = CreateCategoryItem(new Action_SelectFilter(filter));
            if (filter == newMenuFilter.filterGroup.CurrentFilter)
                SetSelectedItem(item);
        }
    }
}
