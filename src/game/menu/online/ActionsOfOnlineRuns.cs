/*
 * Starts, resumes and joins online runs through a relay server. The actions follow one pattern:
 * choose the pending server, set the password to send, then connect or put a game state on the
 * stack that carries on. Hosts use the server last selected for hosting, while someone who joins
 * uses the heartbeat of the run. Passwords pass through strings held by network, so a prompt can
 * fill one and a follow-up action can read it. Rejoining goes through Action_OnlineCoop_JoinGame
 * too, with a flag set first.
 */
namespace Cindervale;

// Beginning, joining and finding back to online runs. The way out of them is Action_Disconnect.

/// <summary>Begins the run that the page has set up.</summary>
public sealed class Action_OnlineCoop_CreateGame : Action_OnlineSetup
{
    public override string Title => GetString("COMMON_Start");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Play);

    public override void ExecuteAction()
    {
        // A name made of spaces counts as missing. Nothing has been changed yet at this point, so
        // the player can simply try again.
        if (network.customString_gameName.theString.Trim().Length == 0)
        {
            Alert.ShowTexts("Network_GameNameRequired", "Network_GameNameRequired_Description");
            return;
        }

        // Has to come before the check below, which looks at the server that this call has just
        // made pending.
        network.SetPendingServerStruct(network.LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH);
        if (network.PendingServerStruct_RelayServer == null)
        {
            Alert.ShowTexts("Network_ServerInfoOutdated", "Network_PleaseRefreshServerList");
            return;
        }

        // Password and name are stored before the hosting state goes on the stack. The name is
        // also written to disk with the account.
        network.lastPasswordSentToRelayServer = network.customString_createGame_password.theString;
        game.account.lastDungeonNameUsed = network.customString_gameName.theString;
        game.account.CommitAccountToDisk();
        db.gameState_initialisingAsNetworkHost.AddToStack();
    }
}

/// <summary>Shows what the player has saved on the chosen server, and fetches it first.</summary>
public sealed class Action_OnlineCoop_EnterCategoryToSelectSavedGame : Action_OnlineSetup
{
    private static GameState_RetrievingOnlineCoopSavedGames SavedRuns => db.gameState_retrievingOnlineCoopSavedGames;

    public override string Title => GetString("Network_SelectGame") + Language.Current.threeDots;
    /// <summary>
    /// The sound stands for a fetch that is about to begin. It is left out when the list is already
    /// there or a fetch is on the stack.
    /// </summary>
    public override SoundEffectProfile? CustomConfirmSoundProfile => SavedRuns.finished || SavedRuns.IsOnStack ? null : canvasMenu.sound_refreshStart;

    public override void ExecuteAction()
    {
        network.SetPendingServerStruct(network.LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH);
        // A finished list is used again, so coming back to the page does not fetch it a second
        // time.
        if (!SavedRuns.finished)
            SavedRuns.AddToStack();
        // The mode is set before the page is shown, so that the page comes up for online runs.
        game.category_play_load.GameSetupMode = GameSetupMode.NetworkCoop;
        canvasMenu.SetCategoryAndUpdateAppearance(game.category_play_load, forceRebuildMenuItems: false);
    }
}

/// <summary>Goes on with a run that waits on the server.</summary>
public sealed class Action_OnlineCoop_LoadGame(File record, GameStruct run) : Action_SavedRun(record, run)
{
    private readonly string onlineGameID = run.onlineGameID;

    public override bool ShowRefreshButton => false; // it belongs to the others as well
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Play);
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.sound_refreshStart;

    public override void ExecuteAction()
    {
        var password = network.customString_joinGame_password;
        // Clears what was typed for another run. If no prompt follows, this empty text is what
        // gets sent.
        password.SetStringAndTrimIfNeeded("");
        // Made before the password is known. It holds the same CustomString that the prompt fills,
        // and reads it when it is executed.
        var load = new Action_OnlineCoop_GoOnWithSavedRun(onlineGameID, password);
        if (OwnOnlineRuns.Has(onlineGameID))
            load.ExecuteAction();
        else
            game.inputPrompt.ShowPromptForCustomString(password, "Network_Password", load); // from before there were keys: its server can't know him
    }

    #region Who is in it

    /// <summary>
    /// The main button goes on with the run, the second one opens and closes the panel about it.
    /// </summary>
    public override byte TotalConfirmButtonsToShow => 2;
    public override (InputAction A, InputAction B) GetConfirmButtonInputActions(Player player) =>
        (player.menus_npc_confirmMain, player.menus_npc_confirmSecondary);
    public override string ConfirmText_Secondary => GetString("COMMON_Info");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile_Secondary => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Inspect);
    public override SoundEffectProfile? SoundEffectProfile_Secondary => null; // the panel has its own
    /// <summary>
    /// Works as a switch: null is passed while the panel is open, and this row's run while it is
    /// closed.
    /// </summary>
    public override void ExecuteAction_Secondary() =>
        canvasMenu.ShowOnlineCoopSavedGameInfoPanel(canvasMenu.onlineSavedGamePopUp_show ? null : GameStruct, playSoundEffect: true);

    protected override void _OnBecameSelectedAction()
    {
        canvasMenu.SetSmallConfirmButtonSize(0.6f);
        // An open panel follows the selection. Without this it would go on showing the run of the
        // row that was left. No sound, since the player did not ask for the panel again.
        if (canvasMenu.onlineSavedGamePopUp_show)
            canvasMenu.ShowOnlineCoopSavedGameInfoPanel(GameStruct, playSoundEffect: false);
    }

    #endregion
}

/// <summary>
/// Connects as host although the run exists already, and passes its ID to say which one. The
/// password is read at execution, after a prompt may have filled it.
/// </summary>
public sealed class Action_OnlineCoop_GoOnWithSavedRun(string onlineGameID, CustomString password) : Action
{
    public override void ExecuteAction()
    {
        network.SetPendingServerStruct(network.LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH);
        network.lastPasswordSentToRelayServer = password.theString;
        game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsHost, onlineGameID);
    }
}

public sealed class Action_RetrieveInternetGamesList : Action
{
    public override string ConfirmText => GetString("Network_RefreshGames");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Reload);
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.sound_refreshStart;
    public override SoundEffectProfile RefreshButtonSoundEffectProfile => canvasMenu.sound_refreshStart;
    /// <summary>
    /// Dim while a retrieval is on the stack, which tells the player that one is under way.
    /// </summary>
    public override bool DimConfirmButton => db.gameState_retrievingInternetGameList.IsOnStack;
    public override bool DimRefreshButton => DimConfirmButton;
    public override void ExecuteAction() => db.gameState_retrievingInternetGameList.AddToStack();
}

/// <summary>One of the runs that others have begun.</summary>
public sealed class Action_OnlineCoop_JoinGame(GameHeartbeat gameHeartbeat, bool promptForPasswordIfNeeded = true) : Action
{
    /// <summary>He was in it a moment ago, and his hero waits there.</summary>
    private bool GameIsRejoinable =>
        gameHeartbeat.DungeonHasBegun && app.options.currentOnlineGame_sessionID.IntAmount != 0 && gameHeartbeat.Matches(app.options.LastOnlineGame);

    public override GameHeartbeat GameHeartbeat => gameHeartbeat;
    public override string Title => UIText.Plain(gameHeartbeat.name, GameStruct.MaxNameLength);
    public override string ConfirmText => GetString(GameIsRejoinable ? "COMMON_Rejoin" : "COMMON_Join");
    /// <summary>
    /// Three cases: a run that has not begun can be joined; one that has begun and matches the last
    /// run says "Rejoin"; any other that has begun is dim and gets the warning in its description.
    /// </summary>
    public override bool DimConfirmButton => gameHeartbeat.DungeonHasBegun && !GameIsRejoinable;
    public override bool ShowScrollbarIfNeeded => true;
    public override bool UsesRightAlignedText => true;
    public override string RightAlignedText => $"{gameHeartbeat.currentPlayerCount} / {gameHeartbeat.PlayersItMayHave}".WrapAsGrey();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Play);
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.sound_refreshStart;

    public override string Description =>
        gameHeartbeat.DescriptionForPanel + (DimConfirmButton ? GetString("Network_GameIsInProgressAndCantBeJoined").WrapAsOrangeWarning() : "");

    public override void ExecuteAction()
    {
        var password = network.customString_joinGame_password;
        // Asks once. The prompt gets a second action for the same run with the flag off, which
        // then passes this check and reads what was typed. Someone who rejoins is not asked.
        if (gameHeartbeat.hasPassword == 1 && promptForPasswordIfNeeded && !GameIsRejoinable)
        {
            password.SetStringAndTrimIfNeeded("");
            game.inputPrompt.ShowPromptForCustomString(
                password, "Network_Password", new Action_OnlineCoop_JoinGame(gameHeartbeat, promptForPasswordIfNeeded: false));
            return;
        }

        // A run without a password gets an empty one, so text left over from an earlier prompt is
        // not sent along.
        network.lastPasswordSentToRelayServer = gameHeartbeat.hasPassword == 1 ? password.theString : "";
        alertBox.ClearAlertsWithID(AlertID.RejoinGameChecker);
        // The server must be pending before the connection is opened on the next line.
        network.SetPendingServerStruct(gameHeartbeat);
        game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsClient);
    }
}

#region Back into the last run

public sealed class Action_AttemptToRejoinInternetGame(GameHeartbeat heartbeat) : Action
{
    public override string ConfirmText => GetString("Network_Reconnect");

    public override void ExecuteAction()
    {
        game.gameSetup.gameSetupMode = GameSetupMode.NetworkCoop;
        // Set before the join action is executed, because that action connects within the same
        // call.
        network.attemptingToRejoinWithSessionID = true; // it takes the place of a password
        new Action_OnlineCoop_JoinGame(heartbeat, promptForPasswordIfNeeded: false).ExecuteAction();
    }
}

public sealed class Action_AbandonReconnect : Action
{
    public override string ConfirmText => GetString("Menus_Cancel");

    /// <summary>
    /// Declining drops the stored details of the last run as well as the alert that offers it.
    /// </summary>
    public override void ExecuteAction()
    {
        app.options.ClearRejoinGameStuff();
        alertBox.ClearAlertsWithID(AlertID.RejoinGameChecker);
    }
}

#endregion
