namespace Cindervale;

// Every state of the game, and what it allows. Who owns a further state adds its field and its row in a file of its own.
public partial class Database
{
    private SceneObject? gameStateContainer;

    public GameState_ShowingTitleScreen gameState_showingTitleScreen = null!;
    public GameState_RompingThroughDungeon gameState_rompingThroughDungeon = null!;
    public GameState_ReturningToTitleScreen gameState_returningToTitleScreen = null!;
    public GameState_ViewingAlertBox gameState_viewingAlertBox = null!;
    public GameState_UsingMainMenu gameState_usingMainMenu = null!;
    public GameState_UsingMiniPauseMenu gameState_usingMiniPauseMenu = null!;
    public GameState_ForceQuittingDueToError gameState_forceQuittingDueToError = null!;
    public GameState gameState_quickLoading = null!;
    public GameState gameState_creatingDungeonRoom = null!;
    public GameState gameState_gameOverScreen = null!;
    public GameState gameState_viewingHighScoreCanvas = null!;

    /// <summary>Called before anything else wakes: others push states while they do.</summary>
    internal void MakeGameStates()
    {
        gameState_showingTitleScreen = Make(new GameState_ShowingTitleScreen { letPlayerOpenMainMenu = true });
        gameState_rompingThroughDungeon = Make(new GameState_RompingThroughDungeon { letPlayerOpenMainMenu = true, allowPlayerCreatureInput = true, playerCanOpenCreatureInventory = true });
        gameState_returningToTitleScreen = Make(new GameState_ReturningToTitleScreen { playerIsInvulnerable = true });
        gameState_viewingAlertBox = Make(new GameState_ViewingAlertBox());
        gameState_usingMainMenu = Make(new GameState_UsingMainMenu { allowMenuNavigation = true, pauseGameIfPlayingOffline = true });
        gameState_usingMiniPauseMenu = Make(new GameState_UsingMiniPauseMenu { letPlayerOpenMainMenu = true, pauseGameIfPlayingOffline = true });
        gameState_forceQuittingDueToError = Make(new GameState_ForceQuittingDueToError { pauseGameIfPlayingOffline = true, playerIsInvulnerable = true });
        gameState_quickLoading = Make(new GameState(), nameof(gameState_quickLoading));
        gameState_creatingDungeonRoom = Make(new GameState { playerIsInvulnerable = true }, nameof(gameState_creatingDungeonRoom));
        gameState_gameOverScreen = Make(new GameState(), nameof(gameState_gameOverScreen));
        gameState_viewingHighScoreCanvas = Make(new GameState(), nameof(gameState_viewingHighScoreCanvas));
    }

    private T Make<T>(T state, string? name = null) where T : GameState =>
        new SceneObject(name ?? typeof(T).Name, gameStateContainer ??= new SceneObject("GameStates")).Add(state);
}
