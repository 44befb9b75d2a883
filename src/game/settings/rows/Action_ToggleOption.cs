/*
 * Shows a switch option as a checkbox. The button's text, glyph and sound are chosen by the
 * current state and stand for the change a press would bring. Confirming toggles the option and
 * saves it.
 */
namespace Cindervale;

/// <summary>A box to be ticked.</summary>
public sealed class Action_ToggleOption(Option_Switch option) : Action
{
    public override bool ShowCheckbox => true;
    public override bool IsChecked => option.IsEnabled;
    public override string Title => option.Title;
    public override string RightPanelTitle => option.RightPanelTitle;
    public override string Description => option.Description;
    public override StageAct ActOnStage => StageAct.Of(option.id);
    public override string DefaultInfo => GetString(option.DefaultEnabledState ? "COMMON_Enabled" : "COMMON_Disabled");
    public override string ConfirmText => GetString(option.IsEnabled ? "COMMON_Disable" : "COMMON_Enable");

    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile =>
        Database.GlyphOf(option.IsEnabled ? InputDeviceGlyphID.Touchscreen_Close : InputDeviceGlyphID.Touchscreen_Confirm);

    /// <summary>
    /// The ?? belongs to the last branch only. An enabled option gets the decreasing sound; a
    /// disabled one gets its own sample, or the increasing sound if it has no sample or the sample
    /// returns null.
    /// </summary>
    public override SoundEffectProfile? CustomConfirmSoundProfile =>
        option.IsEnabled ? canvasMenu.decreaseSoundProfile : option.Sample?.Invoke() ?? canvasMenu.increaseSoundProfile;

    public override void ExecuteAction() => option.ToggleOption(saveToDisk: true);
}
