using static Cindervale.BigRoomNameState;

namespace Cindervale;

/// <summary>
/// Where one is, in large letters, and which rules hold there: first on the black, while the window on the room is still small, then over the room, where nobody
/// is behind them. They stay until foes may begin to strike, but whoever notices a hero ends them, and so do the first blow and whoever comes there: the corner goes on to tell the same.
/// </summary>
public sealed class BigRoomName : CinderBehaviour
{
    // Seconds.
    private const float VisibleDuration = 3f, DurationOfRule = 0.2f;
    private const float LeastDuration = 2.2f; // so long foes leave whoever comes in alone
    private const float LeastBeforeSomebody = 1.1f; // a hero goes on or could open something, or a foe comes: most has been read on the black
    private const int RulesInLine = 2;
    private const float FadeDuration = 0.35f, DurationBeforeBlow = 0.1f; // nobody fights behind half a name

    private const float BelowEdge = 160f, BesideHealth = 62f, HalfHeight = 48f, Beside = 20f; // canvas units
    private const float Lowest = 0.4f, Step = 40f; // part of the screen, and canvas units
    private const float BelowName = 58f, WidthOfRules = 800f; // canvas units

    private static readonly Vector2 aroundRules = new(160f, 16f); // canvas units; the streak behind them fades at both ends
    private static readonly Color colorOfRules = Color.Hex("#8fc8ff"); // as in the corner

    private static readonly SoundEffectProfile soundEffect = new("room_name");

    private readonly Timer timer = new();
    private UICanvas canvas = null!;
    private UIGroup canvasGroup = null!;
    private Banner banner = null!;
    private UIText rules = null!;
    private UIImage streakOfRules = null!;
    private int totalRules;
    private float lowest; // it doesn't jump up again when a hint above it is gone
    private bool isInCorner; // or in the middle
    private float edge = BelowEdge;
    private bool hasPlace;
    private float loudness = 1f;

    public BigRoomName() => Enabled = false;

    public BigRoomNameState State { get; private set; }

    /// <summary>How much of it is seen.</summary>
    public float Alpha => Enabled ? canvasGroup.Alpha : 0f;

    public bool TellsRules => Alpha > 0f && totalRules > 0;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.WordsOverRoom, active: false);
        canvasGroup = canvas.Object.Add<UIGroup>();
        banner = new Banner(canvas.Rect, new Vector2(0.5f, 1f), default, fontSize: 38, height: 76f, givesWay: false);
        banner.SetColors(Widgets.Ember, Widgets.Ink);
        streakOfRules = Widgets.Image("streak of rules", banner.container, "ui/streak", Widgets.Ink.WithAlpha(0.8f));
        var line = Widgets.Image("line", banner.container, "ui/divider");
        line.Rect.Place(new Vector2(0.5f), new Vector2(0f, -43f), new Vector2(220f, 22f));
        rules = Widgets.Label("rules", banner.container, 22, UIAlign.UpperCentre, colorOfRules);
        (rules.Font, rules.Outline) = (UIFont.Bold, new UIOutline(Widgets.Ink, 3f));
    }

    /// <param name="name">Of the room.</param>
    /// <param name="backgroundColor">Behind the name.</param>
    /// <param name="modifiers">What is different in it.</param>
    public void RevealWithRoomName(string name, Color backgroundColor, List<RoomModifierID>? modifiers = null)
    {
        banner.Text = name;
        totalRules = modifiers?.Count ?? 0;
        rules.Text = string.Join(StringConsts.NewLine,
            (modifiers ?? []).Chunk(RulesInLine).Select(static line => string.Join("  ·  ", line.Select(static id => RoomModifier.Get(id)?.Name))));
        rules.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -BelowName), new Vector2(WidthOfRules, 0f));
        rules.Rect.Height = rules.Rect.PreferredSize.Y;
        var size = new Vector2(MathF.Min(WidthOfRules, rules.PreferredWidth), rules.Rect.Height) + aroundRules;
        streakOfRules.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, aroundRules.Y * 0.5f - BelowName), size);
        rules.Enabled = streakOfRules.Enabled = totalRules > 0;
        (lowest, isInCorner, edge, hasPlace, loudness) = (0f, false, BelowEdge, false, 1f);
        banner.streak.Tint = backgroundColor.WithAlpha(0.6f);
        Enter(Visible, VisibleDuration + totalRules * DurationOfRule);
        canvasGroup.Object.Active = Enabled = true;
        soundEffect.PlaySoundEffect();
        Frame();
    }

    private void Place()
    {
        if (isInCorner && !FitsIntoCorner(StepBelowNews()))
            (isInCorner, edge) = (false, BelowEdge);
        if (isInCorner)
            return;
        float below = StepBelowNews();
        if (!banner.TryMoveBetween(Beside, Banner.WidthOfScreen - Beside, below))
            banner.MoveTo(new Vector2(0.5f, 1f), new Vector2(0f, -below));
    }

    /// <summary>Whatever is told at the edge.</summary>
    private float StepBelowNews() => lowest = MathF.Max(lowest, Banner.BelowNews(edge * Banner.ScaleForScreen, HalfHeight * Banner.ScaleForScreen));

    /// <summary>A long name begins left of the middle, but never over the health and what is counted there.</summary>
    private bool FitsIntoCorner(float below)
    {
        float end = Banner.WidthOfScreen - Beside;
        return banner.TryMoveBetween(Banner.WidthOfScreen / 2f, end, below)
            || banner.TryMoveBetween(game.hud_singleplayer.EndOfDisplay + Beside, end, below, wished: end);
    }

    /// <summary>The camera has arrived by now, and little of the room is seen yet. Players know where to look: in the middle, or in the corner. Where there is no free place, the fewest foes are behind it.</summary>
    private void FindPlace()
    {
        hasPlace = true;
        var best = (Price: int.MaxValue, Lowest: 0f, IsInCorner: false, Edge: BelowEdge);
        ConsiderAll();
        if (best.Price > 0 && totalRules > 0)
        {
            // The corner tells the rules as soon as the name is gone.
            totalRules = 0;
            rules.Enabled = streakOfRules.Enabled = false;
            best.Price = int.MaxValue;
            ConsiderAll();
        }

        (lowest, isInCorner, edge) = (best.Lowest, best.IsInCorner, best.Edge);
        Place();

        void ConsiderAll()
        {
            Consider(0f, inCorner: false, BelowEdge);
            Consider(0f, inCorner: true, BesideHealth); // where it is read later: there is often only rock
            float end = game.canvas_room.Rect.Height * Lowest;
            for (float row = BelowEdge * Banner.ScaleForScreen; row <= end; row += Step)
                Consider(row, inCorner: false, BelowEdge);
        }

        void Consider(float row, bool inCorner, float fromEdge)
        {
            if (best.Price == 0)
                return;
            (lowest, isInCorner, edge) = (row, inCorner, fromEdge);
            Place();
            if (PriceOfPlace is var price && price < best.Price)
                best = (price, lowest, isInCorner, edge);
        }
    }

    /// <summary>Traps, doors and displays count as one foe.</summary>
    private int PriceOfPlace =>
        HidesAnything ? 1 + banner.PriceOfPlace + (totalRules > 0 ? HudGround.PriceOf(rules.Rect, GivesWay.LettersOf(rules)) : 0) : 0;

    private bool HidesAnything => banner.HidesAnything || totalRules > 0 && Banner.Hides(rules);

    /// <summary>There is something else to look at.</summary>
    public void BeginFadingOutIfNeeded()
    {
        if (State == Visible)
            Enter(FadingOut, FadeDuration);
    }

    public void HideImmediately()
    {
        State = Null;
        canvasGroup.Object.Active = Enabled = false;
    }

    public override void Frame()
    {
        bool isOnBlack = game.dungeonRoomTransitioner.IsRevealingRoom;
        if (isOnBlack != (canvas.Kind == UICanvasKind.Overlay))
            StandBeforeBlack(isOnBlack);
        if (!hasPlace && timer.SecondsElapsed > 0f)
            FindPlace();
        else
            Place();
        loudness = HudGround.StepBack(loudness, !isOnBlack && HidesSomebody ? GivesWay.BeforeSomebody : 1f);
        canvasGroup.Alpha = !hasPlace ? 0f : State == FadingOut ? (1f - timer.PercentageDoneSmoothStep) * loudness : loudness;
        float seconds = timer.SecondsElapsed;
        if (timer.IsDone && State == FadingOut)
            HideImmediately();
        else if (State == Visible && (!isOnBlack && game.fightWatch.IsOnOrBegins || seconds > LeastBeforeSomebody && FightWatch.SomebodyStrikes))
            Enter(FadingOut, DurationBeforeBlow);
        else if (timer.IsDone || seconds > LeastBeforeSomebody && HidesSomebody || seconds > LeastDuration && SomethingMattersMore)
            BeginFadingOutIfNeeded();
    }

    private void StandBeforeBlack(bool isOnBlack)
    {
        canvas.Kind = isOnBlack ? UICanvasKind.Overlay : UICanvasKind.OnCamera; // as the black is
        (canvas.SortingLayer, canvas.SortingOrder) = isOnBlack ? (SortingLayers.RoomTransitioner, 1) : (SortingLayers.WordsOverRoom, 0);
    }

    private bool HidesSomebody => banner.HidesSomebody || banner.HidesBlade || banner.CoversNames
        || totalRules > 0 && (HudGround.SomebodyIsBehind(rules) || GivesWay.CoversNames(rules));

    private bool SomethingMattersMore => game.fightWatch.IsOn || game.yourHealthIsLow.Bottom > 0f || HudGround.SomebodyFights && HidesAnything;

    private void Enter(BigRoomNameState next, float duration)
    {
        State = next;
        timer.SetNewDuration(duration);
    }
}

public enum BigRoomNameState : byte
{
    Null = 0,
    Visible = 1,
    FadingOut = 2,
}
