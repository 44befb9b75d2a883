namespace Cindervale;

/// <summary>Somebody's pad went away in the middle of a run. Everything waits until it is back or the players have chosen something else.</summary>
public sealed class GameState_PausingDueToDisconnectedController : GameState
{
    protected override void _OnBecameCurrentState()
    {
        if (alertBox.ContainsAlertWithID(AlertID.ControllerDisconnected))
            return;
        bool isAlone = !game.IsCouchCoop;
        new Alert
        {
            id = AlertID.ControllerDisconnected,
            title = GetString("Controller_ControllerDisconnected"),
            description = isAlone
                ? GetString("Controller_YourControllerHasDisconnected") + StringConsts.DoubleNewLine + GetString("Controller_PleaseReconnectAControllerOrUseTouchscreenOrKeyboard")
                : GetString("Controller_AControllerHasDisconnected") + StringConsts.DoubleNewLine + GetString("Controller_PleaseReconnectOrReturn"),
            actionA = new Action_DismissAlert(GetString(isAlone ? "Menus_Resume" : "GameOver_ReturnToTitle")),
            returnToTitleScreenInsteadOfClosing = !isAlone,
            correspondingGameState = this,
        }.ShowAlert();
    }

    /// <summary>A pad that comes back goes to whoever has lost his. When nobody is without any more, the run goes on.</summary>
    internal void OnGamepadConnected(InputDevice pad)
    {
        if (!IsOnStack)
            return;
        bool isTaken = false;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.HasInputDevice && game.IsCouchCoop) // who plays alone got the keyboard meanwhile
                continue;
            if (isTaken)
                return;
            player.SetInputDevice(pad);
            isTaken = true;
        }
        RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.ControllerDisconnected);
    }
}
