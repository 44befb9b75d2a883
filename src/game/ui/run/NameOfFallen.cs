namespace Cindervale;

/// <summary>Which of the great has just come down, in letters as large as those of a room, at the upper edge: the victor stands below them. See <see cref="GreatEnd"/>.</summary>
public sealed class NameOfFallen : CinderBehaviour
{
    // Seconds.
    private const float ComesFor = 0.1f, StaysFor = 0.8f, GoesFor = 0.2f;

    private const float BelowEdge = 62f, HalfHeight = 50f, Beside = 20f, BelowDisplay = 108f; // canvas units
    private const float FirstSize = 1.25f; // of its own

    private static readonly Color letters = Color.Hex("#fffbe8");

    private readonly Timer timer = new();
    private UIGroup group = null!;
    private Banner banner = null!;
    private float loudness, firstSize;
    private bool fightGoesOn; // and a title doesn't lie on that

    public NameOfFallen() => Enabled = false;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.WordsOverRoom, active: false);
        group = canvas.Object.Add<UIGroup>();
        banner = new Banner(canvas.Rect, new Vector2(0.5f, 1f), default, fontSize: 46, height: 96f, givesWay: false);
        banner.SetColors(letters, Widgets.Ember.WithAlpha(0.7f));
        Widgets.Image("line", banner.container, "ui/divider").Rect.Place(new Vector2(0.5f), new Vector2(0f, -48f), new Vector2(260f, 24f));
    }

    public void Show(string words)
    {
        banner.Text = words;
        float below = Banner.BelowNews(BelowEdge * Banner.ScaleForScreen, HalfHeight * Banner.ScaleForScreen);
        if (!banner.TryMoveBetween(game.hud_singleplayer.EndOfDisplay + Beside, Banner.WidthOfScreen - Beside, below))
            banner.MoveTo(new Vector2(0.5f, 1f), new Vector2(0f, -below - BelowDisplay));
        float half = banner.HalfWidth * banner.Scale, toEdge = Banner.WidthOfScreen / 2f - banner.Right - Beside / 2f;
        firstSize = Math.Clamp(1f + toEdge / MathF.Max(1f, half), 1f, FirstSize); // all of it can be read at once
        (loudness, fightGoesOn) = (1f, false);
        timer.SetNewDuration(ComesFor + StaysFor + GoesFor);
        group.Object.Active = Enabled = true;
        Frame();
    }

    /// <summary>Where nothing else is written. Null if none is told, or a fight goes on there.</summary>
    public Box? Words => Enabled && loudness > 0f ? banner.PixelBox : null;

    public void Hide() => group.Object.Active = Enabled = false;

    public override void Frame()
    {
        float come = MathF.Min(1f, timer.SecondsElapsed / ComesFor), left = MathF.Min(1f, timer.SecondsRemaining / GoesFor);
        banner.container.Object.LocalScale = new Vector2(float.Lerp(firstSize, 1f, come * come));
        fightGoesOn |= game.fightWatch.SeesDanger || FightWatch.SomethingThreatens();
        loudness = HudGround.StepBack(loudness, fightGoesOn || banner.HidesFighter || banner.CoversNames ? 0f : 1f);
        group.Alpha = MathF.Min(come, left) * loudness;
        if (timer.IsDone)
            Hide();
    }
}
