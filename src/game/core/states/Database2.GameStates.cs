/*
 * Makes game states and keeps one shared instance of each, which other code pushes onto and
 * removes from the stack in Game. MakeGameStates has to run before any of these fields is used.
 * States with behaviour of their own have their own class, while the rest are plain GameState
 * objects told apart by instance, name and flags. The stack finds a state by its instance, so a
 * second copy would not count as being on it.
 */
namespace Cindervale;

public sealed partial class Database2
{
    /// <summary>
    /// Null until MakeGameStates has run, despite the type; Game.AddGameStateToStack answers a null
    /// state with an error in the log and pushes nothing.
    /// </summary>
    public GameState_UsingMiniPauseMenu gameState_usingMiniPauseMenu = null!;
    public GameState_UsingQuasiModalCanvas gameState_usingQuasiModalCanvas = null!;
    public GameState_QuickRestart gameState_quickRestart = null!;
    public GameState_TransitioningToDungeonRoom gameState_transitioningToDungeonRoom = null!;
    public GameState_PerformingConversation_Restrictive gameState_performingConversation_restrictive = null!;
    public GameState_UsingWaypoint gameState_usingWaypoint = null!;
    public GameState gameState_gameOverScreen = null!;
    public GameState gameState_viewingHighScoreCanvas = null!;
    public GameState gameState_usingInputDeviceAssigner = null!;
    public GameState gameState_usingBlacksmithMenu = null!;
    public GameState gameState_usingMerchantMenu = null!;
    public GameState gameState_usingContextMenu = null!;
    public GameState gameState_waitingToReceiveReward = null!;

    internal void MakeGameStates()
    {
        // Without a name argument, Make names the scene object after the type, here
        // "GameState_UsingMiniPauseMenu".
        gameState_usingMiniPauseMenu = GameState.Make(new GameState_UsingMiniPauseMenu { letPlayerOpenMainMenu = true, pauseGameIfPlayingOffline = true });
        gameState_usingQuasiModalCanvas = GameState.Make(new GameState_UsingQuasiModalCanvas());
        // Invulnerability is looked up through the whole stack, so it still holds when another
        // state lies on top of this one.
        gameState_quickRestart = GameState.Make(new GameState_QuickRestart { playerIsInvulnerable = true });
        gameState_transitioningToDungeonRoom = GameState.Make(new GameState_TransitioningToDungeonRoom());
        gameState_performingConversation_restrictive = GameState.Make(new GameState_PerformingConversation_Restrictive { playerIsInvulnerable = true });
        gameState_usingWaypoint = GameState.Make(new GameState_UsingWaypoint { playerIsInvulnerable = true });
        // Plain states share one type, so each passes its field's name; otherwise all would be
        // called "GameState" in logs and in GameStatesAsString.
        gameState_gameOverScreen = GameState.Make(new GameState(), nameof(gameState_gameOverScreen));
        gameState_viewingHighScoreCanvas = GameState.Make(new GameState(), nameof(gameState_viewingHighScoreCanvas));
        gameState_usingInputDeviceAssigner = GameState.Make(new GameState(), nameof(gameState_usingInputDeviceAssigner));
        // The pause flag takes effect only offline and with the romping state on the stack; see
        // Game.ShouldBePaused.
        gameState_usingBlacksmithMenu = GameState.Make(new GameState { allowMenuNavigation = true, pauseGameIfPlayingOffline = true, onlyAllowInputFromCanvasMenuPlayer = true }, nameof(gameState_usingBlacksmithMenu));
        gameState_usingMerchantMenu = GameState.Make(new GameState { allowMenuNavigation = true, pauseGameIfPlayingOffline = true, onlyAllowInputFromCanvasMenuPlayer = true }, nameof(gameState_usingMerchantMenu));
        gameState_usingContextMenu = GameState.Make(new GameState { allowMenuNavigation = true, pauseGameIfPlayingOffline = true }, nameof(gameState_usingContextMenu));
        gameState_waitingToReceiveReward = GameState.Make(new GameState { playerIsInvulnerable = true }, nameof(gameState_waitingToReceiveReward));
        MakeOnlineGameStates();
    }
}
