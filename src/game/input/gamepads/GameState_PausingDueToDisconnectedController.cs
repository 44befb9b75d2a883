namespace Cindervale;

/// <summary>Somebody's pad went away in the middle of a run. Everything waits until it is back or the players have chosen something else.</summary>
public sealed class GameState_PausingDueToDisconnectedController : GameState
{
    private static readonly SoundEffectProfile lostSound = new("controller_lost") { type = SoundEffectType.AlertBox };

    private static IEnumerable<Player> PlayersWithout => game.activeHumanPlayers.Where(static player => !player.HasInputDevice);

    public override void OnAddedToStack() => lostSound.PlaySoundEffect();

    /// <summary>Also when a screen that was opened from here is closed again.</summary>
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
                ? GetString("Controller_YourControllerHasDisconnected") + StringConsts.DoubleNewLine
                    + GetString("Controller_PleaseReconnectAControllerOrUseTouchscreenOrKeyboard")
                : GetString("Controller_AControllerHasDisconnected") + StringConsts.DoubleNewLine + GetString("Controller_PleaseReconnectOrReturn"),
            actionA = isAlone ? new Action_DismissAlert(GetString("Menus_Resume")) : new Action_AskToReturnToTitle(),
            actionB = isAlone ? null : new Action_ReassignDevices(),
            correspondingGameState = isAlone ? this : null,
        }.ShowAlert();
    }

    /// <summary>The other player was in the middle of a fight: what he presses there must not end the run for both.</summary>
    private sealed class Action_AskToReturnToTitle : Action
    {
        public override string ConfirmText => GetString("GameOver_ReturnToTitle");

        public override void ExecuteAction()
        {
            new Action_PromptToReturnToTitle().ExecuteAction();
            alertBox.DismissCurrentAlert();
        }
    }

    /// <summary>The players hand out anew what is left. The pause lasts until all have something.</summary>
    private sealed class Action_ReassignDevices : Action
    {
        private readonly Action_ShowInputDeviceAssigner assigner = new(
            game.TotalHumanPlayers, InputDeviceAssignerIntention.ReassignDevicesMidRomp, finalAction: null);

        public override string ConfirmText => assigner.ConfirmText;

        public override void ExecuteAction()
        {
            assigner.ExecuteAction(); // before the alert goes, or the pause would show it once more
            alertBox.ClearAlertsWithID(AlertID.ControllerDisconnected);
        }
    }

    /// <summary>A pad that comes back goes to whoever has lost his. When nobody is without any more, the run goes on.</summary>
    internal void OnGamepadConnected(InputDevice pad)
    {
        if (game.inputDeviceAssigner.IsActive || !IsOnStack && !GamepadManager.PauseIsDue)
            return;
        var owner = game.IsCouchCoop ? PlayersWithout.FirstOrDefault() : game.GetFirstActiveHumanPlayer(); // who plays alone got the keyboard meanwhile
        owner?.SetInputDevice(pad);
        if (PlayersWithout.Any())
            return;
        GamepadManager.PauseIsDue = false;
        RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.ControllerDisconnected);
    }
}
