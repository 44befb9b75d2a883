/*
 * Holds one shared instance for each state of the game and fills them in MakeGameStates, which
 * StartScene.Build calls right after it has created the Database. Each row creates a state, sets
 * the flags that differ from the defaults of its class, and passes it through GameState.Make into
 * its field. Other code then works with the field itself: it puts the state on the stack or asks
 * IsOnStack. A state therefore needs both its field and its row; with the field alone it stays
 * null and fails at its first use.
 */
namespace Cindervale;

// Every state of the game, and what it allows. Who owns a further state adds its field and its row; one with behaviour gets a class of its own.
public partial class Database
{
    /// <summary>
    /// Startup puts this on the stack in its last phase, inside a finally block, so the title
    /// screen comes up even if applying the language throws.
    /// </summary>
    public GameState_ShowingTitleScreen gameState_showingTitleScreen = null!;
    public GameState_RompingThroughDungeon gameState_rompingThroughDungeon = null!;
    public GameState_ReturningToTitleScreen gameState_returningToTitleScreen = null!;
    public GameState_ViewingAlertBox gameState_viewingAlertBox = null!;
    public GameState_UsingMainMenu gameState_usingMainMenu = null!;
    public GameState_PlayerViewingCreatureInventory gameState_playerViewingCreatureInventory = null!;
    public GameState_UsingGameModePortalMenu gameState_usingGameModePortalMenu = null!;
    /// <summary>
    /// OutputLogger can need this before MakeGameStates has run, when it is still null in spite of
    /// its declaration. That is why the logger reaches it with null checks; code that may run as
    /// early has to do the same.
    /// </summary>
    public GameState_ForceQuittingDueToError gameState_forceQuittingDueToError = null!;
    public GameState_FadingOutToExitApp gameState_fadingOutToExitApp = null!;
    public GameState_ShowingCutscene gameState_showingCutscene = null!;
    public GameState_UsingInputPrompt gameState_usingInputPrompt = null!;
    public GameState_ListeningForKeyCode gameState_listeningForKeyCode = null!;
    public GameState_ListeningForControllerButton gameState_listeningForControllerButton = null!;
    /// <summary>
    /// Startup asks this state in each late step of its SettingLanguage phase and goes on to the
    /// title screen only when FinishesBeforeStartup returns true.
    /// </summary>
    public GameState_DownloadingLanguage gameState_downloadingLanguage = null!;
    public GameState_UsingFeedbackWindow gameState_usingFeedbackWindow = null!;
    public GameState_DeletingPrivateData gameState_deletingPrivateData = null!;
    public GameState_SigningIntoProvider gameState_signingIntoProvider = null!;
    public GameState_CloudSync_SyncingManually gameState_cloudSync_syncingManually = null!;
    /// <summary>
    /// States declared as plain GameState have no behaviour of their own. They share one type, so
    /// code must tell them apart by the instance in the field, not by a type check.
    /// </summary>
    public GameState gameState_usingControllerDebugger = null!;
    public GameState gameState_quickLoading = null!;
    public GameState gameState_creatingDungeonRoom = null!;
    public GameState gameState_usingGameSetupCanvas = null!;
    public GameState gameState_usingLevelUpCanvas = null!;
    public GameState gameState_promptingToSkipCutscene = null!;
    public GameState gameState_viewingSplashBox = null!;
    public GameState gameState_viewingScrollableAlertBox = null!;
    /// <summary>
    /// GameSaver looks at this one: while it is on the stack, a failed save brings up no
    /// notification from there, only the warning in the log and the outcome it returns.
    /// </summary>
    public GameState_UsingMiniPauseMenu gameState_usingMiniPauseMenu = null!;
    public GameState_UsingQuasiModalCanvas gameState_usingQuasiModalCanvas = null!;
    public GameState_QuickRestart gameState_quickRestart = null!;
    public GameState_TransitioningToDungeonRoom gameState_transitioningToDungeonRoom = null!;
    public GameState_PerformingConversation_Restrictive gameState_performingConversation_restrictive = null!;
    public GameState_UsingWaypoint gameState_usingWaypoint = null!;
    public GameState gameState_gameOverScreen = null!;
    public GameState_TransitioningFromGameOverToHighScores gameState_transitioningFromGameOverToHighScores = null!;
    public GameState gameState_viewingHighScoreCanvas = null!;
    public GameState gameState_usingInputDeviceAssigner = null!;
    public GameState gameState_usingBlacksmithMenu = null!;
    public GameState gameState_usingMerchantMenu = null!;
    public GameState gameState_usingContextMenu = null!;
    public GameState gameState_waitingToReceiveReward = null!;
    public GameState_UsingTouchscreenConfigurator gameState_usingTouchscreenConfigurator = null!;

    public GameState gameState_dungeonRoomEditor_creatingRoom = null!;
    public GameState gameState_dungeonRoomEditor_savingToDisk = null!;
    public GameState gameState_dungeonRoomEditor_retrievingDungeonRoomFilenames = null!;

    /// <summary>Called before anything else wakes: others push states while they do.</summary>
    internal void MakeGameStates()
    {
        // A flag that a row leaves out keeps the default of the class, so a row shows only what is
        // special about its state. Run this once: a second run would put fresh instances into the
        // fields, while whoever kept an earlier one would go on asking an object that nobody else
        // uses.
        gameState_showingTitleScreen = GameState.Make(new GameState_ShowingTitleScreen { letPlayerOpenMainMenu = true, outlastsWhatIsOpen = true });
        // The only row in this method that sets allowPlayerCreatureInput and
        // playerCanOpenCreatureInventory. A new state in which players should still steer their
        // creatures has to set the first of them itself.
        gameState_rompingThroughDungeon = GameState.Make(new GameState_RompingThroughDungeon
        {
            letPlayerOpenMainMenu = true,
            allowPlayerCreatureInput = true,
            playerCanOpenCreatureInventory = true,
            outlastsWhatIsOpen = true,
        });
        // The pause is asked for offline play only, so the invulnerability is set beside it and
        // does not depend on it. The rows for force quitting and for fading out use the same three
        // flags.
        gameState_returningToTitleScreen = GameState.Make(
            new GameState_ReturningToTitleScreen { pauseGameIfPlayingOffline = true, playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        // The close callbacks look up their object when they run, not when the row is made. They
        // have to: StartScene creates the Game only after this method has returned. Being static,
        // they can capture nothing, so an object fetched here beforehand could not slip in. In
        // this method, no row has both close and outlastsWhatIsOpen.
        gameState_viewingAlertBox = GameState.Make(new GameState_ViewingAlertBox { close = static () => alertBox.HardReset() });
        gameState_usingMainMenu = GameState.Make(new GameState_UsingMainMenu { allowMenuNavigation = true, pauseGameIfPlayingOffline = true });
        gameState_playerViewingCreatureInventory = GameState.Make(new GameState_PlayerViewingCreatureInventory
        {
            letPlayerOpenMainMenu = true,
            allowMenuNavigation = true,
            pauseGameIfPlayingOffline = true,
            onlyAllowInputFromCanvasMenuPlayer = true,
        });
        gameState_usingGameModePortalMenu = GameState.Make(
            new GameState_UsingGameModePortalMenu { allowMenuNavigation = true, pauseGameIfPlayingOffline = true });
        // OutputLogger pushes this when a message that is not of type Log reaches 150 repeats
        // within its window too. While it is on the stack, further repeats from 150 on are dropped
        // without another line or another attempt to quit.
        gameState_forceQuittingDueToError = GameState.Make(
            new GameState_ForceQuittingDueToError { pauseGameIfPlayingOffline = true, playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        gameState_fadingOutToExitApp = GameState.Make(
            new GameState_FadingOutToExitApp { pauseGameIfPlayingOffline = true, playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        gameState_showingCutscene = GameState.Make(
            new GameState_ShowingCutscene { playerIsInvulnerable = true, close = static () => game.cutscene.EndNow() });
        gameState_singleplayer_respawning = GameState.Make(new GameState_Singleplayer_Respawning { playerIsInvulnerable = true });
        // Unlike the close callbacks, AllExceptGoingBack is read at once, while the row is made.
        // It must therefore be complete before Startup wakes anything.
        gameState_usingInputPrompt = GameState.Make(new GameState_UsingInputPrompt { prohibitedKeyboardInputActionIDs = InputAction.AllExceptGoingBack });
        gameState_listeningForKeyCode = GameState.Make(new GameState_ListeningForKeyCode { pauseGameIfPlayingOffline = true });
        gameState_listeningForControllerButton = GameState.Make(new GameState_ListeningForControllerButton { pauseGameIfPlayingOffline = true });
        gameState_downloadingLanguage = GameState.Make(new GameState_DownloadingLanguage { pauseGameIfPlayingOffline = true });
        gameState_usingFeedbackWindow = GameState.Make(new GameState_UsingFeedbackWindow { pauseGameIfPlayingOffline = true });
        // These three rows set nothing, so whatever these states allow or forbid comes from their
        // own classes. Look there before changing how they behave.
        gameState_deletingPrivateData = GameState.Make(new GameState_DeletingPrivateData());
        gameState_signingIntoProvider = GameState.Make(new GameState_SigningIntoProvider());
        gameState_cloudSync_syncingManually = GameState.Make(new GameState_CloudSync_SyncingManually());
        // Plain states hand their name to Make, as their type would be the same for all of them.
        // With nameof the text follows when the field is renamed; a copied row needs both places
        // changed, or two states carry one name.
        gameState_usingControllerDebugger = GameState.Make(
            new GameState { pauseGameIfPlayingOffline = true, close = static () => game.controllerDebugger.CloseDebugger() },
            nameof(gameState_usingControllerDebugger));
        gameState_quickLoading = GameState.Make(new GameState { outlastsWhatIsOpen = true }, nameof(gameState_quickLoading));
        gameState_creatingDungeonRoom = GameState.Make(
            new GameState { playerIsInvulnerable = true, outlastsWhatIsOpen = true }, nameof(gameState_creatingDungeonRoom)); // ends with the way there
        // Allows menu navigation like the main menu, but does not ask for a pause.
        gameState_usingGameSetupCanvas = GameState.Make(new GameState { allowMenuNavigation = true }, nameof(gameState_usingGameSetupCanvas));
        gameState_usingLevelUpCanvas = GameState.Make(
            new GameState { playerIsInvulnerable = true, close = static () => game.levelUpCanvas.HardReset() }, nameof(gameState_usingLevelUpCanvas));
        gameState_promptingToSkipCutscene = GameState.Make(new GameState { pauseGameIfPlayingOffline = true }, nameof(gameState_promptingToSkipCutscene));
        gameState_viewingSplashBox = GameState.Make(new GameState { pauseGameIfPlayingOffline = true }, nameof(gameState_viewingSplashBox));
        // Closing goes to scrollableAlertBox, although the method it calls speaks of a splash box.
        // The row above, for the splash box state, has no close callback.
        gameState_viewingScrollableAlertBox = GameState.Make(
            new GameState { pauseGameIfPlayingOffline = true, close = static () => game.scrollableAlertBox.CloseSplashBox(immediateHardReset: true) },
            nameof(gameState_viewingScrollableAlertBox));
        // Sets letPlayerOpenMainMenu, so the main menu may be opened from here, which most of the
        // pausing rows do not permit.
        gameState_usingMiniPauseMenu = GameState.Make(new GameState_UsingMiniPauseMenu
        {
            letPlayerOpenMainMenu = true,
            pauseGameIfPlayingOffline = true,
            close = static () => game.miniPauseMenu.HardReset(),
        });
        gameState_usingQuasiModalCanvas = GameState.Make(
            new GameState_UsingQuasiModalCanvas { close = static () => game.quasiModalCanvas.CancelAndClose() });
        gameState_quickRestart = GameState.Make(new GameState_QuickRestart { playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        // Sets no flags, in contrast to gameState_creatingDungeonRoom, which makes the player
        // invulnerable and outlasts what is open. Protection on the way to a room is not to be
        // expected from this row.
        gameState_transitioningToDungeonRoom = GameState.Make(new GameState_TransitioningToDungeonRoom());
        gameState_performingConversation_restrictive = GameState.Make(new GameState_PerformingConversation_Restrictive
        {
            playerIsInvulnerable = true,
            close = static () => game.speechBubbleCanvas.ReturnSpeechBubblesToPool(),
        });
        gameState_usingWaypoint = GameState.Make(new GameState_UsingWaypoint { playerIsInvulnerable = true });
        gameState_gameOverScreen = GameState.Make(
            new GameState { playerIsInvulnerable = true, outlastsWhatIsOpen = true }, nameof(gameState_gameOverScreen));
        gameState_transitioningFromGameOverToHighScores = GameState.Make(
            new GameState_TransitioningFromGameOverToHighScores { playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        gameState_viewingHighScoreCanvas = GameState.Make(
            new GameState { playerIsInvulnerable = true, outlastsWhatIsOpen = true }, nameof(gameState_viewingHighScoreCanvas));
        gameState_usingInputDeviceAssigner = GameState.Make(
            new GameState { close = static () => game.inputDeviceAssigner.Cancel() }, nameof(gameState_usingInputDeviceAssigner));
        // The same flags as for the creature inventory, except letPlayerOpenMainMenu. The
        // merchant's row below is equal to this one but stays a state of its own, so that code can
        // ask which of the two menus is on the stack.
        gameState_usingBlacksmithMenu = GameState.Make(new GameState
        {
            allowMenuNavigation = true,
            pauseGameIfPlayingOffline = true,
            onlyAllowInputFromCanvasMenuPlayer = true,
        }, nameof(gameState_usingBlacksmithMenu));
        gameState_usingMerchantMenu = GameState.Make(new GameState
        {
            allowMenuNavigation = true,
            pauseGameIfPlayingOffline = true,
            onlyAllowInputFromCanvasMenuPlayer = true,
        }, nameof(gameState_usingMerchantMenu));
        // When the menu is closed through this callback, it goes without its sound effect.
        gameState_usingContextMenu = GameState.Make(new GameState
        {
            allowMenuNavigation = true,
            pauseGameIfPlayingOffline = true,
            close = static () => canvasMenu.HideContextMenu(playSoundEffect: false),
        }, nameof(gameState_usingContextMenu));
        gameState_waitingToReceiveReward = GameState.Make(new GameState { playerIsInvulnerable = true }, nameof(gameState_waitingToReceiveReward));
        // The only row in this method that sets closeCanvasMenu. The two editor states after it
        // set nothing and serve only to show that their work is under way.
        gameState_dungeonRoomEditor_creatingRoom = GameState.Make(new GameState { closeCanvasMenu = true }, nameof(gameState_dungeonRoomEditor_creatingRoom));
        gameState_dungeonRoomEditor_savingToDisk = GameState.Make(new GameState(), nameof(gameState_dungeonRoomEditor_savingToDisk));
        gameState_dungeonRoomEditor_retrievingDungeonRoomFilenames = GameState.Make(
            new GameState(), nameof(gameState_dungeonRoomEditor_retrievingDungeonRoomFilenames));
        gameState_usingTouchscreenConfigurator = GameState.Make(new GameState_UsingTouchscreenConfigurator { pauseGameIfPlayingOffline = true });
        // These add further rows within the same call, so that their states, too, exist before
        // anything wakes and pushes one.
        MakeOnlineGameStates();
        MakeStatesThatRetrieveLists();
    }
}
