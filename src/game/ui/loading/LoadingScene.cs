namespace Cindervale;

/// <summary>
/// The first thing on the screen: four diamonds light up one after the other while the game is built and read behind them. It goes away when the title can
/// begin.
/// </summary>
public sealed class LoadingScene : Component
{
    public enum Phase : byte { InitialPause = 0, Loading = 1, RevealingBigBlackOverlay = 2, AllowSceneActivation = 3 }

    /// <summary>Starts without this screen and without the intro of the title.</summary>
    public const string SkipIntroArgument = "skipintro";

    private const int Diamonds = 4;
    private const float InitialPause = 2.25f, DiamondDelay = 3f, LastDelay = 1.35f, BlackDelay = 0.25f; // seconds
    private const float ReadingTime = 20f; // for the reason why the game cannot start

    private float startedAt;
    private readonly LoadingScreenDiamond[] diamonds = new LoadingScreenDiamond[Diamonds];
    private Callback buildGame = null!;
    private float duration = InitialPause;
    private int diamondsStarted;
    private int framesShown;
    private string? failure;
    private UICanvas canvas = null!;
    private UIGroup bigBlackImage = null!;
    private UIText message = null!;

    /// <summary>Null when there is none, or none any more.</summary>
    public static LoadingScene? Current { get; private set; }

    public Phase phase { get; private set; }

    private float Elapsed => Clock.UnscaledTime - startedAt;
    private bool TimerIsDone => Elapsed >= duration;

    /// <summary>Who starts the game hundreds of times a day need not wait for it.</summary>
    public static bool IsWanted(string[] arguments) =>
        !Array.Exists(arguments, static word => word.ToLowerInvariant() is "-" + SkipIntroArgument or "-play" or "-host" or "-join");

    /// <summary>Shows itself, and builds the game as soon as it can be seen.</summary>
    public static void Begin(Callback buildGame)
    {
        Scene.Order = GameFrameOrder.Order;
        Sounds.CanWait = true;
        Current = new SceneObject(nameof(LoadingScene)).Add(new LoadingScene { buildGame = buildGame });
    }

    public override void OnCreated()
    {
        Pointer.IsVisible = false; // there is nothing to click on
        canvas = Object.Add(new UICanvas { Kind = UICanvasKind.Overlay, SortingLayer = SortingLayers.Cover });
        bool isNarrow = Screen.Size.X / Screen.Size.Y < 1.4f;
        Object.Add(new UIScaler { ReferenceSize = new Vector2(1280f, 720f), Match = isNarrow ? 0.666f : 1f, FillsScreen = true });
        Widgets.Image("night", canvas.Rect, null, Widgets.Night);
        BuildLines();
        var glow = Widgets.Image("fire below", canvas.Rect, "fx/glow", Color.Hex("#c2261e").WithAlpha(0.55f));
        glow.Rect.Place(new Vector2(0.5f, 0f), Vector2.Zero, new Vector2(2200f, 900f));
        glow.Rect.Pivot = new Vector2(0.5f);
        var embers = UIRect.Make("embers", canvas.Rect);
        (embers.AnchorMin, embers.AnchorMax, embers.AnchoredPosition) = (new Vector2(0.5f, 0f), new Vector2(0.5f, 0f), Vector2.Zero);
        embers.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("titleEmbers"), IsUnscaled = true });
        embers.Object.Add<UIParticles>();
        for (int i = 0; i < Diamonds; i++)
            diamonds[i] = LoadingScreenDiamond.Make(canvas.Rect, new Vector2(-105f + 70f * i, -205f));
        message = Widgets.Label("message", canvas.Rect, 20, tint: Widgets.Lilac);
        message.Rect.Stretch(new UIEdges(120f));
        (message.IsRich, message.Object.Active) = (false, false);
        bigBlackImage = Widgets.Image("black", canvas.Rect, null, Widgets.Night).Object.Add(new UIGroup { Alpha = 0f });
        Restart(InitialPause);
    }

    /// <summary>Broad diagonal lines, only just to be seen, as far as the widest screen reaches.</summary>
    private void BuildLines()
    {
        const int ToEitherSide = 14;
        const float Distance = 120f, Width = 44f, Angle = -35f;
        var lines = Widgets.Group("lines", canvas.Rect, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        lines.Object.LocalAngle = Angle;
        for (int i = -ToEitherSide; i <= ToEitherSide; i++)
            Widgets.Image("line", lines, null, Color.Hex("#2c1b3d58")).Rect.Place(new Vector2(0.5f), new Vector2(Distance * i, 0f), new Vector2(Width, 3000f));
    }

    public override void OnDestroyed()
    {
        Pointer.IsVisible = true;
        Sounds.CanWait = false;
        if (Current == this)
            Current = null;
    }

    public override void Frame()
    {
        if (failure != null)
        {
            if (TimerIsDone || !Keys.AllWentDown.IsEmpty)
                Application.Quit(code: 1);
            return;
        }
        if (Screen.HasShownPicture && ++framesShown == 2)
        {
            BuildGame();
            diamonds[0].StartShining();
        }
        Sounds.CanWait &= !GameIsReady;
        if (phase is Phase.InitialPause or Phase.Loading && GameIsReady && SomethingWentDown)
        {
            phase = Phase.RevealingBigBlackOverlay; // nobody has to watch it to the end
            Restart(BlackDelay);
        }

        if (phase == Phase.RevealingBigBlackOverlay)
            bigBlackImage.Alpha = Elapsed / BlackDelay;
        if (TimerIsDone)
            GoOn();
    }

    private void GoOn()
    {
        switch (phase)
        {
            case Phase.RevealingBigBlackOverlay:
                phase = Phase.AllowSceneActivation;
                Current = null;
                Object.Destroy();
                break;
            case Phase.Loading when diamondsStarted == Diamonds:
                phase = Phase.RevealingBigBlackOverlay;
                Restart(BlackDelay);
                break;
            // The first diamonds keep their pace. The last one says that the game is there.
            case Phase.Loading when diamondsStarted == Diamonds - 1 && !GameIsReady:
                break;
            default:
                phase = Phase.Loading;
                diamonds[diamondsStarted++].LightUp();
                if (diamondsStarted < Diamonds)
                    diamonds[diamondsStarted].StartShining();
                Restart(diamondsStarted < Diamonds - 1 ? DiamondDelay : LastDelay);
                break;
        }
    }

    private static bool SomethingWentDown
    {
        get
        {
            bool isPadUsed = false;
            foreach (var pad in Pads.All)
                isPadUsed |= pad.AnyWentDown;
            return isPadUsed || !Keys.AllWentDown.IsEmpty;
        }
    }

    /// <summary>From here on, any key ends this screen.</summary>
    internal static bool GameIsReady => game.Exists() && game.GameState != null && Pictures.Progress >= 1f;

    /// <summary>What throws while everything wakes leaves half a game, in which nothing could be trusted.</summary>
    private void BuildGame()
    {
        Log.Written += NoteException;
        try
        {
            buildGame();
        }
        catch (Exception exception) when (!Scene.LetExceptionsThrough)
        {
            Log.Exception(exception, nameof(LoadingScene));
        }
        finally
        {
            Log.Written -= NoteException;
        }

        if (failure == null)
            return;
        Log.Error("ERROR: LoadingScene: the game cannot start.");
        message.Text = "Cindervale 2 cannot start.\n\n" + failure + "\n\nPlease check that all its files are there.";
        message.Object.Active = true;
        Restart(ReadingTime);
    }

    private void NoteException(LogMessage message)
    {
        if (message.Type == LogType.Exception)
            failure ??= message.Text;
    }

    private void Restart(float seconds)
    {
        duration = seconds;
        startedAt = Clock.UnscaledTime;
    }
}
