namespace Cindervale;

/// <summary>The controller of the game: holds what the game is doing, the run that is being played, the players, and the things that exist once.</summary>
public sealed partial class Game : CinderBehaviour
{
    public static Game Global { get; internal set; } = null!;

    public AlertBox alertBox = null!;
    public CanvasMenu canvasMenu = null!;

    /// <summary>Null until somebody opens it.</summary>
    public DungeonRoomEditor? dungeonRoomEditor;

    public DungeonRoomTransitioner dungeonRoomTransitioner = null!;
    public NotificationSystem notificationSystem = null!;
    public AchievementBannerCanvas achievementBannerCanvas = null!;
    public TitleScreen titleScreen = null!;
    public MiniPauseMenu miniPauseMenu = null!;
    public UIObstructorTracker uiObstructorTracker = null!;
    public Canvas_ScreenBounds canvas_screenBounds = null!;

    /// <summary>The run that is being played or set up; an empty one on the title screen.</summary>
    public GameStruct currentGameStruct = new();

    /// <summary>For choices that need not repeat with the run's seed: looks, sounds, some blows.</summary>
    public readonly SeedFactory seedFactory_generic = new();

    public bool gameHasBeenSavedThisSession;

    public override void OnDestroyed()
    {
        if (Global == this)
            Global = null!;
    }
}
