namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Asks for a name, a password, a seed.</summary>
    public InputPrompt inputPrompt = null!;

    /// <summary>For texts that are longer than the screen.</summary>
    public ScrollableAlertBox scrollableAlertBox = null!;

    /// <summary>Where players on one couch take their devices.</summary>
    public InputDeviceAssigner inputDeviceAssigner = null!;

    /// <summary>For players whose pad does strange things.</summary>
    public ControllerDebugger controllerDebugger = null!;

    /// <summary>Where players write to the makers of the game.</summary>
    public FeedbackWindow feedbackWindow = null!;

    /// <summary>The end of the log, on the screen.</summary>
    public DevConsole devConsole = null!;

    /// <summary>For those who type without a keyboard.</summary>
    public ScreenKeyboard screenKeyboard = null!;

    /// <summary>What people say above their heads.</summary>
    public SpeechBubbleCanvas speechBubbleCanvas = null!;

    /// <summary>What people say in scenes.</summary>
    public DialogueBox dialogueBox = null!;

    /// <summary>Everything that lies over the game: boxes, menus, the title.</summary>
    internal void BuildInterface()
    {
        // Frames and signs appear at any moment, the title right away: nobody should see them arrive one by one.
        Pictures.Load(
            Pictures.Names.Where(static name => name.StartsWith("title/", StringComparison.Ordinal) || name.StartsWith("ui/", StringComparison.Ordinal))
                .Where(static name => name != HUD_Singleplayer.LowHealth)
                .Append("fx/glow").Append("fx/screen_edge"));
        var container = new SceneObject("Interface");
        canvas_screenBounds = Part<Canvas_ScreenBounds>(container);
        floatingTextFactory = Part<FloatingTextFactory>(container);
        creatureNameCanvas = Part<CreatureNameCanvas>(container);
        offscreenIndicatorCanvas = Part<OffscreenIndicatorCanvas>(container);
        alertBox = Part<AlertBox>(container);
        canvasMenu = Part<CanvasMenu>(container);
        notificationSystem = Part<NotificationSystem>(container);
        achievementBannerCanvas = Part<AchievementBannerCanvas>(container);
        titleScreen = Part<TitleScreen>(container, active: false);
        dungeonRoomTransitioner = Part<DungeonRoomTransitioner>(container);
        miniPauseMenu = Part<MiniPauseMenu>(container, active: false);
        uiObstructorTracker = Part<UIObstructorTracker>(container);
        BuildRunInterface(container);
        speechBubbleCanvas = Part<SpeechBubbleCanvas>(container);
        dialogueBox = Part<DialogueBox>(container);
        scrollableAlertBox = Part<ScrollableAlertBox>(container);
        SetInputTaker(InputOrder.ScrollableAlertBox, scrollableAlertBox);
        inputDeviceAssigner = Part<InputDeviceAssigner>(container, active: false);
        SetInputTaker(InputOrder.InputDeviceAssigner, inputDeviceAssigner);
        controllerDebugger = Part<ControllerDebugger>(container, active: false);
        feedbackWindow = Part<FeedbackWindow>(container, active: false);
        SetInputTaker(InputOrder.FeedbackWindow, feedbackWindow);
        devConsole = Part<DevConsole>(container);
        SetInputTaker(InputOrder.DevConsole, devConsole);
        screenKeyboard = Part<ScreenKeyboard>(container, active: false);
        inputPrompt = InputPrompt.MakeForEverybody(container);
        SetInputTaker(InputOrder.InputPrompt, inputPrompt);
        cheatLinesCanvas = Part<CheatLinesCanvas>(container, active: false);
        devBar = Part<DevBar>(container, active: false);
        SetInputTaker(InputOrder.DevBar, devBar);
        db.gameState_returningToTitleScreen.canvasGroup = BlackCover(container);
    }

    private static T Part<T>(SceneObject container, bool active = true) where T : Component, new() =>
        new SceneObject(typeof(T).Name, container, active).Add<T>();

    private static UIGroup BlackCover(SceneObject container)
    {
        var cover = UIRect.Make("Cover", container, active: false);
        cover.Object.Add(new UICanvas { Kind = UICanvasKind.Overlay, SortingLayer = SortingLayers.Cover });
        UIRect.Make("Black", cover).Stretch().Object.Add(new UIImage { Tint = Color.Black });
        return cover.Object.Add(new UIGroup { Alpha = 0f });
    }
}
