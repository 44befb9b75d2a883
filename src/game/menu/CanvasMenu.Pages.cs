#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// What pages, rows and filters ask of the menu.
public sealed partial class CanvasMenu
{
    public CanvasMenuFilter? currentMenuFilter;
    public readonly List<CanvasMenuFilter> currentMenuFilters = [];
    public readonly List<Tab> currentTabs = [];
    public bool hasBeenToggledThisFrame;

    public Category? currentCategory;
    public readonly Action_CanvasMenu_SelectCurrentTab action_selectCurrentTab = new();

    /// <summary>Whose stock the page shows; null away from merchants.</summary>
    public CreatureStruct? merchantWhoseStockIsShown;

    public Category? CurrentCategory => currentCategory;

    /// <summary>The one that takes the keys: what pops up before what lies below.</summary>
    public Category? _Category => currentCategory;
    public bool LeftPanelIsVisible => menuPanel_left.CanvasIsEnabled;
    public bool CurrentInputDeviceIsTvRemote => CurrentPlayer is { InputDeviceIsTvRemote: true };

    public void SlideUp(bool showBlackOverlay, Player player, GameState gameStateToAddToStack, bool playSound) => Unfinished.Note("the menu");
    public void SetCategoryAndUpdateAppearance(Category newCategory, bool forceRebuildMenuItems) => Unfinished.Note("the menu");
    public void NeedsToUpdateAppearance(bool updateTextOnly) { }
    public void NeedsToForceRebuildCurrentCategory() { }
    public void SelectCurrentTab() { }
    public void DimPanelOverlays(bool dim) { }
    public void HideContextMenu(bool playSoundEffect) { }
    public CanvasMenuFilter? CreateMenuFilter(FilterGroup filterGroup, Category forCategory) => null;
}
