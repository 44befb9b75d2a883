/*
 * Shows a DevCommand as a menu action: with a null IsEnabled it has no checkbox, otherwise its
 * state is asked anew at each query, so that tick, panel title and confirm text follow the
 * command.
 */
namespace Cindervale;

/// <summary>A command as a row of the menu.</summary>
public sealed class Action_ExecuteDevCommand(DevCommand devCommand) : Action
{
    private bool IsSwitchedOn => devCommand.IsEnabled?.Invoke() == true;

    public override bool ShowCheckbox => devCommand.IsEnabled != null;
    public override bool IsChecked => IsSwitchedOn;
    public override string Title => devCommand.Name;
    public override string Description => "";
    public override string RightPanelTitle => ShowCheckbox ? Option.GetRightPanelTitleWithEnabledOrDisabled(Title, IsSwitchedOn) : Title;
    public override string ConfirmText => GetString(IsSwitchedOn ? "COMMON_Disable" : "COMMON_Enable");
    public override void ExecuteAction() => devCommand.ExecuteCommand();
}
