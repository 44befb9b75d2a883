namespace Cindervale;

/// <summary>
/// An entry of a page: what it does, and the heading it stands under. Entries are taken from one pool and go back to it; pages keep none of their own.
/// </summary>
public sealed class CategoryItem : CinderClass
{
    private static readonly Action nothing = new();

    public Category? category;
    public Action action = nothing;
    public CategoryItemGroup? itemGroup;

    /// <summary>The row that shows it; null while none does.</summary>
    public CanvasMenuItem? canvasMenuItem;

    /// <summary>A filled radio button is red in place of green.</summary>
    public bool useRedRadioButton;
    private bool showOnCanvasMenu = true;

    public bool IsSelected => category?.SelectedItem == this;

    /// <summary>Hidden ones stay on the page, but neither the eye nor the keys find them.</summary>
    public bool ShowOnCanvasMenu
    {
        get => showOnCanvasMenu;
        set
        {
            showOnCanvasMenu = value;
            if (!value && IsSelected)
            {
                category!.SelectNextItem();
                if (IsSelected)
                    category.SetSelectedItem(null);
            }
            if (category != null && canvasMenu.CurrentCategory == category)
                canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
        }
    }

    /// <summary>Fresh for its next page. Its action stays until then: whoever runs may still ask it.</summary>
    internal void Place(Category newCategory, Action newAction, CategoryItemGroup? newItemGroup)
    {
        (category, action, itemGroup) = (newCategory, newAction, newItemGroup);
        (showOnCanvasMenu, useRedRadioButton) = (true, false);
        newAction.categoryItem = this;
    }

    public void ReturnToPool()
    {
        game.availableCategoryItems.Add(this);
        if (category == null)
        {
            Log.Error("ERROR: category is null");
            return;
        }
        category.items.RemoveAt(category.items.LastIndexOf(this)); // pages are emptied from their end
        (category, itemGroup) = (null, null);
        canvasMenuItem?.ReturnMenuItemToPool();
        canvasMenuItem = null;
    }
}
