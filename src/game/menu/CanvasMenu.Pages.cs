#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// What pages, rows and filters ask of the menu.
public sealed partial class CanvasMenu
{
    public SoundEffectProfile? changeSelectionSoundProfile, increaseSoundProfile, decreaseSoundProfile, sound_refreshStart;
    public CanvasMenuFilter? currentMenuFilter;
    public readonly List<CanvasMenuFilter> currentMenuFilters = [];
    public readonly List<Tab> currentTabs = [];
    public bool hasBeenToggledThisFrame;

    public Category? CurrentCategory => null;
    public bool CurrentInputDeviceIsTvRemote => CurrentPlayer is { InputDeviceIsTvRemote: true };

    public void SlideUp(bool showBlackOverlay, Player player, GameState gameStateToAddToStack, bool playSound) => Unfinished.Note("the menu");
    public void SetCategoryAndUpdateAppearance(Category newCategory, bool forceRebuildMenuItems) => Unfinished.Note("the menu");
    public void NeedsToUpdateAppearance(bool updateTextOnly) { }
    public void NeedsToForceRebuildCurrentCategory() { }
    public void UpdateRightPanelAndButtons(bool forceUpdate) { }
    public void UpdateButtons(bool usingContextMenu) { }
    public void SetSmallConfirmButtonSize(float buttonAPercentage) { }
    public void PrepRightPanel_Generic(bool showPlatformIcon) { }
    public void PrepRightPanel_LoadSavedGame() { }
    public void PrepRightPanel_GameMode(GameMode gameMode) { }
    public void OnAboutToShowGameModeSetupPortal() { }
    public void ShowPopUpMessage(string message) { }
    public void SelectCurrentTab() { }
    public void HideContextMenu(bool playSoundEffect) { }
    public CanvasMenuFilter? CreateMenuFilter(FilterGroup filterGroup, Category forCategory) => null;
}
