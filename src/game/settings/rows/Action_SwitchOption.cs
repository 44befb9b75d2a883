/*
 * Shows an enum option as a row with one button, which moves to the next value of the enum and
 * saves it.
 */
namespace Cindervale;

/// <summary>One of two things; the button changes to the other one.</summary>
public sealed class Action_SwitchOption<T>(Option_Choice<T> option) : Action where T : struct, Enum
{
    public override string Title => option.Title + Language.Current.ColonAndSpace + option.Wording(option.Value).WrapAsYellow();
    public override string RightPanelTitle => option.RightPanelTitle;
    public override string Description => option.Description;
    public override StageAct ActOnStage => StageAct.Of(option.id);
    public override string DefaultInfo => option.Wording(option.DefaultValue);
    public override string ConfirmText => GetString("COMMON_Verb_Switch");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Reload);

    public override void ExecuteAction()
    {
        // GetValues sorts by number, not by place in the declaration. The remainder leads from the
        // last value back to the first: of two, index 1 gives (1 + 1) % 2 = 0. A value the enum
        // does not declare has index -1 and so goes to the first.
        var values = Enum.GetValues<T>();
        option.SetValue(values[(Array.IndexOf(values, option.Value) + 1) % values.Length], saveToDisk: true);
    }
}
