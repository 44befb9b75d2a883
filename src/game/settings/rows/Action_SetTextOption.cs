namespace Cindervale;

/// <summary>A setting takes over what was typed for it.</summary>
public sealed class Action_SetTextOption(Option_Text option, CustomString typed) : Action
{
    public override void ExecuteAction() => option.SetText(typed.theString.Trim(), saveToDisk: true);
}
