namespace Cindervale;

/// <summary>An action waits for its new button on a player's pad. Escape, a finger, or a pad that is gone leave it as it was.</summary>
public sealed class GameState_ListeningForControllerButton : GameState
{
    private Player? player;
    private ControllerButtonBinding buttonBinding = null!;

    public GameState_ListeningForControllerButton() => Enabled = false;

    /// <param name="newPlayer">Whose pad is asked.</param>
    /// <param name="newButtonBinding">What is bound anew.</param>
    public void PrepAndAddToStack(Player newPlayer, ControllerButtonBinding newButtonBinding)
    {
        (player, buttonBinding) = (newPlayer, newButtonBinding);
        AddToStack();
    }

    protected override void _OnBecameCurrentState()
    {
        if (alertBox.ContainsAlertWithID(AlertID.ListeningForControllerButton))
            return;
        Enabled = true;
        new Alert
        {
            id = AlertID.ListeningForControllerButton,
            title = buttonBinding.ActionName + Language.Current.ColonAndSpace + GetString("Controller_AssignButton"),
            description = GetString("Controller_AssignButton_Description"),
        }.ShowAlert();
    }

    public override void Frame()
    {
        if (!alertBox.IsShowingFully)
            return;
        if (game.TotalGamepadsInstantiated == 0 || player?.inputDevice is not { } device || KeyCode.Escape.IsDown()
            || game.SystemPlayer is { AnyTouchIsDown: true })
        {
            AlertBox.cancelSoundProfile.PlaySoundEffect();
            CloseAlertBox();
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
        if (button != buttonBinding.mainButtonID)
        {
            buttonBinding.Take(button);
            app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);
        }
        canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
        AlertBox.confirmSoundProfile.PlaySoundEffect();
        CloseAlertBox();
    }

    private void CloseAlertBox()
    {
        Enabled = false;
        RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.ListeningForControllerButton);
        InputPreventer.PreventInput(); // the button means nothing else
    }

    public override void OnRemovedFromStack() => Enabled = false;
}
