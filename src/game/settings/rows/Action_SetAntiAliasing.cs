/*
 * Shows a numeric option as a checkbox: zero is off and any other amount is on. Confirming writes
 * 0 or Samples and saves at once. An amount of 4 therefore counts as checked, goes to 0 on the
 * first press and comes back as 2 on the second.
 */
namespace Cindervale;

/// <summary>Smooth edges, or not. Who turns them on gets two samples, which is what every machine bears.</summary>
public sealed class Action_SetAntiAliasing(Option_Number option) : Action
{
    private const int Samples = 2;

    public override bool ShowCheckbox => true;
    public override bool IsChecked => option.IntAmount != 0;
    public override string Title => option.Title;
    public override string RightPanelTitle => Option.GetRightPanelTitleWithEnabledOrDisabled(Title, IsChecked);
    public override string Description => option.Description;
    public override string DefaultInfo => GetString(option.DefaultIntAmount != 0 ? "COMMON_Enabled" : "COMMON_Disabled");
    public override string ConfirmText => GetString(IsChecked ? "COMMON_Disable" : "COMMON_Enable");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile =>
        Database.GlyphOf(IsChecked ? InputDeviceGlyphID.Touchscreen_Close : InputDeviceGlyphID.Touchscreen_Confirm);
    public override void ExecuteAction() => option.SetInt(IsChecked ? 0 : Samples, saveToDisk: true);
}
