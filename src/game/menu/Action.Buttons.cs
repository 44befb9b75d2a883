namespace Cindervale;

// What the buttons below the menu ask, and those of alerts and the title.
public partial class Action
{
    /// <summary>None, one, or two small ones: A runs <see cref="ExecuteAction"/>, B <see cref="ExecuteAction_Secondary"/>.</summary>
    public virtual byte TotalConfirmButtonsToShow => 1;

    public virtual string ConfirmText => "<Action.ConfirmText>";
    public virtual string ConfirmText_Secondary => "<Action.ConfirmText_Secondary>";

    /// <summary>It cannot be done now; the button stays to be seen.</summary>
    public virtual bool DimConfirmButton => false;
    public virtual bool DimConfirmButton_Secondary => false;

    public bool ConfirmButtonACanBePressed => !DimConfirmButton;
    public bool ConfirmButtonBCanBePressed => !DimConfirmButton_Secondary;

    /// <summary>The only button shows its key before its text.</summary>
    public virtual bool ShowInputActionOnButton => true;

    /// <summary>The keys of the two small buttons.</summary>
    public virtual (InputAction A, InputAction B) GetConfirmButtonInputActions(Player player) => (player.menusConfirm_smallA, player.menusConfirm_smallB);

    /// <summary>Two taps on the chosen row do the same as small button A.</summary>
    public virtual bool CanBeDoubleClicked => false;

    #region Signs for fingers

    protected static InputDeviceGlyphProfile DefaultButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Confirm);
    public virtual InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile => DefaultButtonTouchscreenGlyphProfile;
    public virtual InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile_Secondary => ConfirmButtonTouchscreenGlyphProfile;

    #endregion

    #region Sounds

    public virtual bool PlayConfirmSound => true;

    /// <summary>Heard in place of the usual sound.</summary>
    public virtual SoundEffectProfile? CustomConfirmSoundProfile => ShowRadioButton ? canvasMenu.increaseSoundProfile : null;

    /// <summary>Of button B.</summary>
    public virtual SoundEffectProfile? SoundEffectProfile_Secondary => SoundEffectProfile_Secondary_Default;
    protected static SoundEffectProfile? SoundEffectProfile_Secondary_Default => canvasMenu.increaseSoundProfile;

    #endregion

    /// <summary>Its sound and its <see cref="CanvasMenuAppearancePartsToUpdateAfterExecuting"/> are those of button B.</summary>
    public virtual Action? SecondaryAction => null;
    public virtual CanvasMenuParts CanvasMenuAppearancePartsToUpdateAfterExecuting => CanvasMenuParts.All;

    #region The extra button at the top

    public virtual bool ShowRefreshButton => false;
    public virtual RefreshButtonPosition RefreshButtonPosition => RefreshButtonPosition.TopRight;
    public virtual string RefreshButtonText => RefreshButtonAction?.ConfirmText ?? "<Action.RefreshButtonText>";
    public virtual Action? RefreshButtonAction => null;

    // Asked of the action that the button runs.
    public virtual bool DimRefreshButton => false;
    public virtual float RefreshButtonWidth => Language.Current.CanvasMenu_RefreshButtonWidth;
    public virtual SoundEffectProfile? RefreshButtonSoundEffectProfile => null;

    #endregion

    #region As the last step of a prompt for a text

    public virtual string? DescriptionForInputPrompt => null;
    public virtual string? ConfirmTextForInputPrompt => null;

    #endregion
}
