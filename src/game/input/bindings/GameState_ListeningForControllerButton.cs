namespace Cindervale;

/// <summary>An action waits for its new button on a player's pad. Escape, a finger, or a pad that is gone leave it as it was.</summary>
public sealed class GameState_ListeningForControllerButton() : GameState_Listening(AlertID.ListeningForControllerButton)
{
    private Player? player;
    private ControllerButtonBinding buttonBinding = null!;

    protected override string Title => buttonBinding.ActionName + Language.Current.ColonAndSpace + GetString("Controller_AssignButton");
    protected override string Description => GetString("Controller_AssignButton_Description");

    /// <param name="newPlayer">Whose pad is asked.</param>
    /// <param name="newButtonBinding">What is bound anew.</param>
    public void PrepAndAddToStack(Player newPlayer, ControllerButtonBinding newButtonBinding)
    {
        (player, buttonBinding) = (newPlayer, newButtonBinding);
        AddToStack();
    }

    public override void Frame()
    {
        if (!alertBox.IsShowingFully)
            return;
        if (game.TotalGamepadsInstantiated == 0 || player?.inputDevice is not { } device || KeyCode.Escape.IsDown()
            || game.SystemPlayer is { AnyTouchIsDown: true })
        {
            LeaveAsItWas();
            return;
        }

        foreach (var button in device.buttons)
        {
            if (!button.IsDown || button.IsStartButton) // that one always leads out
                continue;
            Take(buttonBinding.OnPad(device, button.ID));
            return;
        }
    }

    private void Take(InputDeviceButtonID button)
    {
        bool isNew = button != buttonBinding.mainButtonID;
        if (isNew)
            buttonBinding.Take(button);
        Confirm(isNew);
        InputPreventer.PreventInput(); // the button means nothing else
    }
}
