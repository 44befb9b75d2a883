/*
 * Shows the board of a finished run with its buttons, and turns presses on them into a change of
 * game state or a message to the server. ShowCanvasForBoardID builds the widgets if they are
 * missing, puts the viewing state on the stack and starts the fade; SlideIn moves what was built
 * there, so it has to come later. Frame then drives the fade and, online, the countdown. Offline
 * the buttons lead to the title or to a quick restart. Online one button remains: it asks the
 * server, and the countdown begun by Online_RestartGame_BeginCountdownTimer ends in a forced
 * request.
 */
namespace Cindervale;

/// <summary>
/// After a run: its place among the best, and the way into the next one. Online all go together: whoever asks first starts a countdown for everybody.
/// </summary>
public sealed class HighScoreCanvas : CinderBehaviour, ITakesInput
{
    private const float FadeDuration = 0.175f, CountdownDuration = 10f; // seconds

    private static readonly SoundEffectProfile closeSound = new("menu_back");

    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly Timer online_restartGame_countdownTimer = new() { useUnscaledTime = true };
    /// <summary>
    /// The value of SecondsLeft last written on the button, -1 for no countdown; CountDown compares
    /// against it.
    /// </summary>
    private int secondsShown;
    private UICanvas canvas = null!;
    private UIRect sliding = null!;
    private UIGroup canvasGroup = null!;
    private UIText text_title = null!;
    private HighScoreTable table = null!;
    private Button button_main = null!, button_secondary = null!;

    public HighScoreCanvas() => Enabled = false;

    private void Build()
    {
        const float PanelWidth = 1150f, PanelHeight = 734f;
        // The widgets are kept between showings and merely switched on and off, so a second call
        // has nothing to do.
        if (canvas.Exists())
            return;
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu, order: 2, active: false);
        var scaler = canvas.Object.Get<UIScaler>()!;
        (scaler.ReferenceSize, scaler.Match, scaler.SmallestSize) = (new Vector2(1920f, 1080f), 1f, new Vector2(PanelWidth + 60f, PanelHeight + 90f));
        sliding = UIRect.Make("sliding", canvas.Rect).Stretch();
        canvasGroup = sliding.Object.Add<UIGroup>();
        var panel = Widgets.Image("panel", sliding, "ui/panel").Rect.Place(new Vector2(0.5f), new Vector2(0f, -12f), new Vector2(PanelWidth, PanelHeight));
        table = HighScoreTable.Make(panel);
        table.Rect.AnchoredPosition = new Vector2(0f, -54f);
        var ribbon = Widgets.Image("ribbon", panel, "ui/ribbon").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 46f), new Vector2(680f, 92f));
        text_title = Widgets.Heading("title", ribbon, 40);
        text_title.Rect.Stretch(new UIEdges(0f, 0f, 0f, 14f));
        button_main = Button.Make("to the title", panel, 517f, fontSize: 25, isQuiet: true);
        // The two buttons stand 548 units apart and are 517 wide, which leaves 31 between them.
        button_main.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-274f, 42f), new Vector2(517f, Button.Height));
        button_secondary = Button.Make("again", panel, 517f, fontSize: 25);
        button_secondary.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(274f, 42f), new Vector2(517f, Button.Height));
    }

    /// <param name="boardID">Of the run that has ended.</param>
    /// <param name="player">Whose keys stand on the buttons.</param>
    /// <param name="greenRowIndex">The row of that run.</param>
    public void ShowCanvasForBoardID(HighScoreBoardID boardID, Player? player, int greenRowIndex)
    {
        Build();
        db.gameState_viewingHighScoreCanvas.AddToStack();
        canvas.Object.Active = Enabled = true;
        text_title.WriteToFit(boardID.Title.InCapitals(), 40, 520f);
        table.Show(boardID, greenRowIndex);

        bool isOnline = device.isOnline;
        // A countdown may be running already, since the server's word starts the timer whether or
        // not this canvas is up.
        secondsShown = SecondsLeft;
        button_secondary.Object.Active = !isOnline;
        button_main.SetQuiet(!isOnline);
        // Online the single button moves to the middle. Both cases are set at each showing because
        // the same button is used again.
        button_main.panelRect.AnchoredPosition = button_main.panelRect.AnchoredPosition with { X = isOnline ? 0f : -274f };
        button_main.UpdateButton(
            player, player?.menusGoBack, isOnline ? RestartString : GetString("GameOver_ReturnToTitle"), null, touchscreen_showGlyphs: true);
        if (!isOnline)
            button_secondary.UpdateButton(player, player?.menusGoForward, GetString("GameOver_QuickRestart"), null, touchscreen_showGlyphs: true);
        timer.SetNewDuration(FadeDuration);
        // Sets the alpha at once; until the next frame it would otherwise keep the value of the
        // last showing.
        Frame();
    }

    /// <summary>It rises from below; 1 is its place.</summary>
    public void SlideIn(float part)
    {
        // At part 0 the content lies one whole canvas height below its place; at 0.25 on a canvas
        // 1080 high it is at -810.
        canvas.IsPixelPerfect = part >= 1f;
        sliding.AnchoredPosition = new Vector2(0f, (part - 1f) * canvas.Rect.Height);
    }

    /// <summary>Nobody sees it go.</summary>
    public void HardResetHighScoreCanvas()
    {
        // The timer does not depend on the canvas being visible, so hiding alone would leave the
        // countdown running into the next showing.
        online_restartGame_countdownTimer.Reset();
        db.gameState_viewingHighScoreCanvas.RemoveFromStack();
        Enabled = false;
        if (canvas.Exists())
            canvas.Object.Active = false;
    }

    /// <summary>
    /// Offline it switches itself off once the fade is done. Online it has to go on, because the
    /// countdown is polled here.
    /// </summary>
    public override void Frame()
    {
        canvasGroup.Alpha = timer.PercentageDoneSmoothStep;
        if (device.isOnline)
            CountDown();
        else if (timer.IsDone)
            Enabled = false;
    }

    #region Again, together

    /// <summary>The server says that somebody wants to.</summary>
    public void Online_RestartGame_BeginCountdownTimer()
    {
        // Further requests leave a running countdown alone, so nobody can stretch the ten seconds.
        if (!online_restartGame_countdownTimer.HasDuration)
            online_restartGame_countdownTimer.SetNewDuration(CountdownDuration);
    }

    /// <summary>
    /// -1 means no countdown, 0 that it has run out. Rounding up keeps these apart from time still
    /// left: 9.2 seconds read as 10, and 0.3 as 1.
    /// </summary>
    private int SecondsLeft =>
        online_restartGame_countdownTimer.HasDuration ? Math.Max(0, (int)MathF.Ceiling(online_restartGame_countdownTimer.SecondsRemaining)) : -1;

    private string RestartString
    {
        get
        {
            string text = GetString("DungeonRoom_ReturnToRoomName").Replace("[room_name]", GetString("DungeonRoom_CindervalesKeep"), StringComparison.Ordinal);
            return SecondsLeft < 0 ? text : $"{text} {Language.Current.threeDots} {SecondsLeft}";
        }
    }

    private void CountDown()
    {
        // The label is rewritten when the whole number changes, not on each frame.
        if (SecondsLeft != secondsShown)
        {
            secondsShown = SecondsLeft;
            button_main.SetText(RestartString);
        }

        // The forced request comes from a player who has asked to restart; the others just watch
        // the number fall. With no countdown SecondsLeft is -1, which stops here too.
        if (!device.isWaitingToRestartOnlineGame || SecondsLeft != 0)
            return;
        online_restartGame_countdownTimer.Reset();
        TellServer(forceRestartNow: true);
        // Without Frame there is no further CountDown, so the forced request is not repeated.
        Enabled = false;
    }

    /// <summary>
    /// GoBack sends the plain wish, CountDown the forced one; both carry the number held by
    /// game.youHaveDied.
    /// </summary>
    private static void TellServer(bool forceRestartNow)
    {
        int number = game.youHaveDied.online_youHaveDiedStruct.restartGame_uniqueInt;
        string why = forceRestartNow ? "Countdown has finished. Telling server we want to restart right now." : "Telling server we want to restart...";
        Log.Info($"HighScoreCanvas: {why}\nforceRestartNow: {forceRestartNow}\ngame.youHaveDied.online_restartGame_uniqueInt: {number}");
        Others.Hear(Network.message_restartGame, new(number, forceRestartNow));
    }

    #endregion

    #region Onwards

    public bool TakesInputFrom(Player player) => game.GameState == db.gameState_viewingHighScoreCanvas;

    public void ProcessInputForPlayer(Player player)
    {
        if (InputPreventer.IsOn)
            return;
        // Going back wins if both keys are released in one frame. The second button is hidden
        // online, which also shuts out its key.
        if (player.menusGoBack.isUp || button_main.IsClicked())
            GoBack();
        else if (button_secondary.Object.Active && (player.menusGoForward.isUp || button_secondary.IsClicked()))
            BeginAgain();
    }

    private void GoBack()
    {
        InputPreventer.PreventInput();
        closeSound.PlaySoundEffect();
        if (device.isOnline)
        {
            // The dimming below doubles as a memory that the player has asked, so another press
            // sends nothing more.
            if (!button_main.IsDimmed && !game.dungeonRoomTransitioner.IsActiveOrFading)
            {
                device.isWaitingToRestartOnlineGame = true;
                TellServer(forceRestartNow: false);
            }

            button_main.Dim(true);
            // Online the viewing state stays on the stack while the player waits.
            return;
        }

        db.gameState_viewingHighScoreCanvas.RemoveFromStack();
        db.gameState_returningToTitleScreen.AddToStack();
    }

    /// <summary>
    /// Both checks come before the state changes: if one fails, an alert appears and the board
    /// stays where it was.
    /// </summary>
    private static void BeginAgain()
    {
        InputPreventer.PreventInput();
        if (platform.StorageTypeHasChangedThisSession)
        {
            AlertBox.ShowAlert_UnableToStart_StorageTypeHasChangedThisSession();
        }
        else if (!app.fileSystem.HasRoomToCreateSavedGame)
        {
            AlertBox.ShowAlert_UnableToCreateGame_FileLimitReached();
        }
        else
        {
            db.gameState_viewingHighScoreCanvas.RemoveFromStack();
            db.gameState_quickRestart.AddToStack();
        }
    }

    #endregion
}
