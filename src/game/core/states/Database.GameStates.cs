namespace Cindervale;

// Every state of the game, and what it allows. Who owns a further state adds its field and its row; one with behaviour gets a class of its own.
public partial class Database
{
    public GameState_ShowingTitleScreen gameState_showingTitleScreen = null!;
    public GameState_RompingThroughDungeon gameState_rompingThroughDungeon = null!;
    public GameState_ReturningToTitleScreen gameState_returningToTitleScreen = null!;
    public GameState_ViewingAlertBox gameState_viewingAlertBox = null!;
    public GameState_UsingMainMenu gameState_usingMainMenu = null!;
    public GameState_PlayerViewingCreatureInventory gameState_playerViewingCreatureInventory = null!;
    public GameState_UsingGameModePortalMenu gameState_usingGameModePortalMenu = null!;
    public GameState_ForceQuittingDueToError gameState_forceQuittingDueToError = null!;
    public GameState_FadingOutToExitApp gameState_fadingOutToExitApp = null!;
    public GameState_ShowingCutscene gameState_showingCutscene = null!;
    public GameState_UsingInputPrompt gameState_usingInputPrompt = null!;
    public GameState_ListeningForKeyCode gameState_listeningForKeyCode = null!;
    public GameState_ListeningForControllerButton gameState_listeningForControllerButton = null!;
    public GameState gameState_usingControllerDebugger = null!;
    public GameState gameState_quickLoading = null!;
    public GameState gameState_creatingDungeonRoom = null!;
    public GameState gameState_usingGameSetupCanvas = null!;
    public GameState gameState_usingLevelUpCanvas = null!;
    public GameState gameState_promptingToSkipCutscene = null!;
    public GameState gameState_viewingSplashBox = null!;
    public GameState gameState_viewingScrollableAlertBox = null!;

    /// <summary>Called before anything else wakes: others push states while they do.</summary>
    internal void MakeGameStates()
    {
        gameState_showingTitleScreen = GameState.Make(new GameState_ShowingTitleScreen { letPlayerOpenMainMenu = true });
        gameState_rompingThroughDungeon = GameState.Make(new GameState_RompingThroughDungeon { letPlayerOpenMainMenu = true, allowPlayerCreatureInput = true, playerCanOpenCreatureInventory = true });
        gameState_returningToTitleScreen = GameState.Make(new GameState_ReturningToTitleScreen { playerIsInvulnerable = true });
        gameState_viewingAlertBox = GameState.Make(new GameState_ViewingAlertBox());
        gameState_usingMainMenu = GameState.Make(new GameState_UsingMainMenu { allowMenuNavigation = true, pauseGameIfPlayingOffline = true });
        gameState_playerViewingCreatureInventory = GameState.Make(new GameState_PlayerViewingCreatureInventory
        {
            letPlayerOpenMainMenu = true,
            allowMenuNavigation = true,
            pauseGameIfPlayingOffline = true,
            onlyAllowInputFromCanvasMenuPlayer = true,
        });
        gameState_usingGameModePortalMenu = GameState.Make(new GameState_UsingGameModePortalMenu { allowMenuNavigation = true, pauseGameIfPlayingOffline = true });
        gameState_forceQuittingDueToError = GameState.Make(new GameState_ForceQuittingDueToError { pauseGameIfPlayingOffline = true, playerIsInvulnerable = true });
        gameState_fadingOutToExitApp = GameState.Make(new GameState_FadingOutToExitApp { pauseGameIfPlayingOffline = true, playerIsInvulnerable = true });
        gameState_showingCutscene = GameState.Make(new GameState_ShowingCutscene { playerIsInvulnerable = true });
        gameState_singleplayer_respawning = GameState.Make(new GameState_Singleplayer_Respawning { playerIsInvulnerable = true });
        gameState_usingInputPrompt = GameState.Make(new GameState_UsingInputPrompt { prohibitedKeyboardInputActionIDs = InputAction.AllExceptGoingBack });
        gameState_listeningForKeyCode = GameState.Make(new GameState_ListeningForKeyCode { pauseGameIfPlayingOffline = true });
        gameState_listeningForControllerButton = GameState.Make(new GameState_ListeningForControllerButton { pauseGameIfPlayingOffline = true });
        gameState_usingControllerDebugger = GameState.Make(new GameState { pauseGameIfPlayingOffline = true }, nameof(gameState_usingControllerDebugger));
        gameState_quickLoading = GameState.Make(new GameState(), nameof(gameState_quickLoading));
        gameState_creatingDungeonRoom = GameState.Make(new GameState { playerIsInvulnerable = true }, nameof(gameState_creatingDungeonRoom));
        gameState_usingGameSetupCanvas = GameState.Make(new GameState { allowMenuNavigation = true }, nameof(gameState_usingGameSetupCanvas));
        gameState_usingLevelUpCanvas = GameState.Make(new GameState { playerIsInvulnerable = true }, nameof(gameState_usingLevelUpCanvas));
        gameState_promptingToSkipCutscene = GameState.Make(new GameState { pauseGameIfPlayingOffline = true }, nameof(gameState_promptingToSkipCutscene));
        gameState_viewingSplashBox = GameState.Make(new GameState { pauseGameIfPlayingOffline = true }, nameof(gameState_viewingSplashBox));
        gameState_viewingScrollableAlertBox = GameState.Make(new GameState { pauseGameIfPlayingOffline = true }, nameof(gameState_viewingScrollableAlertBox));
        database2.MakeGameStates();
    }
}
