/*
 * Switches the menu to the page it was given and borrows that page's title, description and
 * confirm text, with the base Action's as fallback. ExecuteAction ignores a missing page or one
 * that isn't okay to activate. Otherwise it shows the page or, for a TV remote that can't serve
 * it, an alert naming the missing device. IsOutOfReach makes that choice and also picks the
 * confirm sound.
 */
namespace Cindervale;

/// <summary>Leads to another page of the menu.</summary>
public class Action_ActivateCategory(Category? categoryToActivate) : Action
{
    public override Category? CategoryToActivate => categoryToActivate;
    public override string Title => categoryToActivate?.MenuItemName ?? base.Title;
    public override string RightPanelTitle => categoryToActivate?.RightPanelTitle ?? base.RightPanelTitle;
    public override string Description => categoryToActivate?.Description ?? base.Description;
    public override string ConfirmText => categoryToActivate?.ConfirmText ?? base.ConfirmText;
    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile => categoryToActivate?.TouchscreenGlyphProfile;
    public override SoundEffectProfile? CustomConfirmSoundProfile => IsOutOfReach ? AlertBox.disconnectedSound : null;

    /// <summary>
    /// Compares by enum order: an ID declared between these two counts as a keyboard page. Without
    /// a page it is false.
    /// </summary>
    public bool CategoryRequiresKeyboard => categoryToActivate?.ID is >= CategoryID.Keyboard_WeaponShortcuts and <= CategoryID.KeyboardProfile_ViewEdit;
    public bool CategoryRequiresGamepad => categoryToActivate?.ID == CategoryID.ControllerProfile_ViewEdit;

    /// <summary>A television's remote can't press what these pages ask for.</summary>
    private bool IsOutOfReach => (CategoryRequiresKeyboard || CategoryRequiresGamepad) && canvasMenu.CurrentInputDeviceIsTvRemote;

    public override void ExecuteAction()
    {
        if (categoryToActivate is not { IsOkayToActivate: true })
            return;
        if (!IsOutOfReach)
            canvasMenu.SetCategoryAndUpdateAppearance(categoryToActivate, forceRebuildMenuItems: false);
        else if (CategoryRequiresKeyboard)
            AlertBox.ShowAlert_KeyboardRequired_ConnectKeyboard();
        else
            AlertBox.ShowAlert_GamepadRequired_ConnectGamepad();
    }
}
