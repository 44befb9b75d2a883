/*
 * Hands out devices in turns, as a small state machine. BeginFlow takes the devices from all human
 * players and listens for the first; Frame then waits for a claim, shows it for a moment, and goes
 * on to the next player or to Finish, which carries out the intention. ProcessInputForPlayer can
 * break this off through Cancel. What is taken is not listed anywhere: a device is free when no
 * human player holds it. The game state is put on the stack in BeginFlow and leaves it in
 * OnDisabled, however the prompt closes.
 */
namespace Cindervale;

/// <summary>
/// Several players on one couch take their devices one after the other: a pad by holding both bumpers, the keyboard with the space bar. Then they begin, go on
/// with a saved run, or play on. How it looks stands in <c>InputDeviceAssigner.Looks.cs</c>.
/// </summary>
public sealed partial class InputDeviceAssigner : CinderBehaviour, ITakesInput
{
    private const float ConfirmDuration = 0.95f; // seconds
    private const float FadeDuration = 0.25f;

    private static readonly SoundEffectProfile confirmSound = new("checkmark"), cancelSound = new("menu_back");

    /// <summary>
    /// Both timers ignore the game's time scale, so the prompt also works while a run is paused.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly Timer canvasGroupTimer = new() { useUnscaledTime = true };
    private InputDeviceAssignerState state;
    private InputDeviceAssignerIntention intention;
    private Action? actionToExecute;
    private int totalPlayers, currentPlayerIndex;

    /// <summary>Who they were or will be; null for those who begin anew.</summary>
    private LastUsedPlayerInfo[] playerInfos = [];

    public bool IsActive => Object.Active;

    /// <param name="players">How many need a device.</param>
    /// <param name="newIntention">What happens when all have one.</param>
    /// <param name="action">For <see cref="InputDeviceAssignerIntention.ExecuteAction"/>.</param>
    public void BeginFlow(int players, InputDeviceAssignerIntention newIntention, Action? action)
    {
        (totalPlayers, intention, actionToExecute) = (players, newIntention, action);
        // Only a run that goes on or is loaded has known players; otherwise this is null and the
        // seats stay plain.
        var run = newIntention == InputDeviceAssignerIntention.ReassignDevicesMidRomp ? game.currentGameStruct
            : action is { IsForNewGame: false } ? action.GameStruct
            : null;
        // The order of these values decides which seat shows which creature and name.
        playerInfos = run == null ? []
            : [.. run.netIDDatabase.playerStructs.Values.Select(
                static player => new LastUsedPlayerInfo(player.CreatureStruct?.creatureBodyID ?? default, default, player.name))];
        foreach (var player in game.humanPlayers)
        {
            // Remembered before it is taken away, as Cancel needs it. Without emptying all players
            // first, their devices would not count as free.
            player.origInputDevice = player.inputDevice;
            player.SetInputDevice(null);
        }

        db.gameState_usingInputDeviceAssigner.AddToStack();
        canvasGroupTimer.SetNewDuration(FadeDuration);
        Object.Active = true;
        // Needs totalPlayers and playerInfos from above, and makes the seats that ListenForPlayer
        // lights up.
        Arrange();
        ListenForPlayer(0);
        InputPreventer.PreventInput();
    }

    /// <summary>
    /// Neither gives devices back nor carries out the intention.
    /// </summary>
    public void HardReset() => Object.Active = false;

    public override void OnDisabled() => db?.gameState_usingInputDeviceAssigner.RemoveFromStack();

    private void ListenForPlayer(int index)
    {
        currentPlayerIndex = index;
        state = InputDeviceAssignerState.ListeningForInput;
        ShowCurrentPlayer();
    }

    public override void Frame()
    {
        canvasGroup.Alpha = canvasGroupTimer.PercentageDoneSmoothStep;
        ShowBumpers();
        if (state == InputDeviceAssignerState.ShowingConfirmAnimation)
        {
            // No claim is looked for meanwhile, so the next player cannot take anything before his
            // turn.
            if (!timer.IsDone)
                return;
            // With two players, index 0 leads to 1, as 1 < 2; after index 1 the check 2 < 2 fails
            // and the flow finishes.
            if (currentPlayerIndex + 1 < totalPlayers)
                ListenForPlayer(currentPlayerIndex + 1);
            else
                Finish();
        }
        else if (FindClaimedDevice() is { } claimed)
        {
            game.humanPlayers[currentPlayerIndex].SetInputDevice(claimed);
            ShowAssignment(claimed);
            confirmSound.PlaySoundEffect();
            state = InputDeviceAssignerState.ShowingConfirmAnimation;
            timer.SetNewDuration(ConfirmDuration);
        }
    }

    /// <summary>
    /// Pads come before the keyboard, and among several held at once the first in the list wins.
    /// Devices without bumpers need no check of their own, since GetButton gives them one that is
    /// never held.
    /// </summary>
    private static InputDevice? FindClaimedDevice()
    {
        foreach (var one in game.inputDevices)
        {
            if (one.Object.ActiveInTree && IsFree(one) && one.GetButton(InputDeviceButtonID.LeftBumper).IsHeld
                && one.GetButton(InputDeviceButtonID.RightBumper).IsHeld)
            {
                return one;
            }
        }

        return KeyboardCanBeTaken && Keys.WentDown(KeyCode.Space) ? game.inputDevice_keyboard : null;
    }

    /// <summary>
    /// Also decides whether the hint about the space bar is shown, so hint and claim always agree.
    /// </summary>
    private static bool KeyboardCanBeTaken => platform.AllowsKeyboardsInCouchCoop && IsFree(game.inputDevice_keyboard);

    private static bool IsFree(InputDevice device) => !game.humanPlayers.Exists(player => player.inputDevice == device);

    private void Finish()
    {
        // Must be read before the next line takes the state off the stack.
        bool wasPaused = db.gameState_pausingDueToDisconnectedController.IsOnStack;
        db.gameState_pausingDueToDisconnectedController.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.ControllerDisconnected);
        // Comes before the intention, so that an alert, a loaded run or a new game starts with the
        // prompt gone.
        Close();
        switch (intention)
        {
            // Looks at the stack again, because Close gives back lost pads and the pause may be
            // there once more. After a pause no alert is shown.
            case InputDeviceAssignerIntention.ReassignDevicesMidRomp when !wasPaused && !db.gameState_pausingDueToDisconnectedController.IsOnStack:
                new Alert(GetString("COMMON_Done"), GetString("InputDeviceAssigner_InputDevicesHaveBeenReassigned"), Alert.GetAction_DismissAlert())
                {
                    checkmarkPosition = CheckmarkPosition.Visible_Default,
                }.ShowAlert();
                break;
            case InputDeviceAssignerIntention.ExecuteAction:
                actionToExecute?.ExecuteAction();
                break;
            case InputDeviceAssignerIntention.EnterGameSetup:
                game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, totalPlayers, Ruleset.Default.ID);
                break;
        }
    }

    #region Input

    /// <summary>Whoever steers the menus may break it off.</summary>
    public bool TakesInputFrom(Player player) => player.IsSystemPlayer && IsActive && game.GameState == db.gameState_usingInputDeviceAssigner;

    public void ProcessInputForPlayer(Player player)
    {
        // Going back counts only while listening; during the 0.95 seconds of confirmation it is
        // ignored.
        if (state != InputDeviceAssignerState.ListeningForInput || !player.menusGoBack.isUp && !button_cancel.IsClicked())
            return;
        Cancel();
        InputPreventer.PreventInput();
        cancelSound.PlaySoundEffect();
    }

    /// <summary>In a run, everybody has what he had.</summary>
    public void Cancel()
    {
        // Must happen before Close, which deals with lost pads once the players hold their devices
        // again.
        if (intention == InputDeviceAssignerIntention.ReassignDevicesMidRomp)
        {
            foreach (var human in game.humanPlayers)
            {
                human.SetInputDevice(human.origInputDevice.Exists() ? human.origInputDevice : null); // a pad may have been pulled out meanwhile
                human.origInputDevice = null;
            }
        }

        Close();
    }

    private void Close()
    {
        Object.Active = false;
        if (intention == InputDeviceAssignerIntention.ReassignDevicesMidRomp)
            game.GiveBackPadsThatWereLostMeanwhile();
    }

    #endregion
}

public enum InputDeviceAssignerState : byte
{
    /// <summary>
    /// Holds until the first flow begins; Frame would treat it like listening.
    /// </summary>
    Null = 0,
    ListeningForInput = 1,
    ShowingConfirmAnimation = 2,
}
