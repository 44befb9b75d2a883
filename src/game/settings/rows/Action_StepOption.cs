/*
 * Steps a numeric option down or up with two buttons, and also offers its amounts as the notches
 * of a slider. Both ways write to the option and save at once, and what is shown is read back from
 * the option, so the row has no state to keep in step. The value stands either in the title or
 * right-aligned, never in both.
 */
namespace Cindervale;

/// <summary>An amount with two buttons, less and more.</summary>
public sealed class Action_StepOption(Option_Number option) : Action
{
    public override byte TotalConfirmButtonsToShow => 2;
    public override bool ShowsScreenBounds => option.id is OptionID.ScreenBounds_Horizontal or OptionID.ScreenBounds_Vertical;
    public override float? PartOfSteps => option.PartOfSteps;
    public override UISliderNotchValue[] SliderNotches =>
        [.. option.Offered.Select((number, notch) => new UISliderNotchValue((byte)notch, option.Wording(number)))];
    /// <summary>
    /// Finds the last offered amount that is not above the current one: with 0, 50 and 100 offered
    /// and 70 set, two qualify and the notch is 1. This needs Offered in ascending order. Compared
    /// as uint, a negative amount ranks above all positive ones, so -1 belongs near the end. Max
    /// keeps the notch at 0 when nothing qualifies.
    /// </summary>
    public override int CurrentSliderNotch => Math.Max(0, option.Offered.Count(number => (uint)number <= (uint)option.IntAmount) - 1);
    public override void ChooseSliderNotch(int notch) => option.SetInt(option.Offered[notch], saveToDisk: true);

    public override string Title => option.Title + Language.Current.ColonAndSpace + (UsesRightAlignedText ? "" : Value);
    public override string RightPanelTitle => option.RightPanelTitle;
    public override string Description => option.Description;
    public override StageAct ActOnStage => StageAct.Of(option.id);
    public override string DefaultInfo => option.Wording(option.DefaultIntAmount);

    /// <summary>Volumes are compared with each other, so they stand in a column.</summary>
    public override bool UsesRightAlignedText => option.IsSoundOption;
    public override string RightAlignedText => Value;
    private string Value => option.Wording(option.IntAmount).WrapAsYellow();

    public override string ConfirmText => GetString("COMMON_Decrease");
    public override string ConfirmText_Secondary => GetString("COMMON_Increase");
    public override bool DimConfirmButton => !option.CanStep(-1);
    public override bool DimConfirmButton_Secondary => !option.CanStep(1);
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Minus);
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile_Secondary => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Plus);

    public override void ExecuteAction() => option.Step(-1, saveToDisk: true);
    public override void ExecuteAction_Secondary() => option.Step(1, saveToDisk: true);
}
