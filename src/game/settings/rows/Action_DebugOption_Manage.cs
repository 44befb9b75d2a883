namespace Cindervale;

/// <summary>A setting that is typed, for developers and translators.</summary>
/// <param name="option">The setting.</param>
/// <param name="typed">Its text while it is typed.</param>
public sealed class Action_DebugOption_Manage(Option_Text option, CustomString typed) : Action
{
    private readonly Action action_editString = new Action_PromptPlayerToEditCustomString(
        typed, option.FullTitleID, "COMMON_Edit", option.FullTitleID, new Action_SetTextOption(option, typed), () => option.Text);

    public override string Title => option.Title;
    public override string Description => option.Text.Length == 0 ? "<None>".WrapAsGrey() : UIText.Plain(typed.DisplayOf(option.Text), typed.MaxLength);
    public override string ConfirmText => GetString("COMMON_Edit") + Language.Current.threeDots;
    public override void ExecuteAction() => action_editString.ExecuteAction();
}
