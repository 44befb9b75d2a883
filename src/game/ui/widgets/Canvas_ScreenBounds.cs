namespace Cindervale;

/// <summary>
/// Which part of the screen is used, as the player set it: all canvases stay inside. While he changes it, a frame shows the edges.
/// </summary>
public sealed class Canvas_ScreenBounds : CinderBehaviour
{
    private const float FadeDuration = 0.275f; // seconds

    private UICanvas canvas = null!;
    private UIRect panel = null!;
    private CanvasGroupLerper panel_canvasGroupLerper = null!;
    private bool isWanted;

    /// <summary>The used part, in pixels.</summary>
    public static Box Seen => ExtensionMethods.UsableScreen(factorInScreenBoundOptions: true);

    /// <summary>
    /// The middle of something that wide, moved so far that both its ends are on the screen: on a couch, a hero may stand at the edge of the picture.
    /// </summary>
    public static float KeepBetweenSides(float middle, float width)
    {
        const float Margin = 12f; // units of the interface, as all here
        var seen = Seen;
        float unit = app.options.uiScale.DownscalePercentage, half = MathF.Min(width * 0.5f + Margin, seen.Size.X * unit * 0.5f);
        return Math.Clamp(middle, seen.Min.X * unit + half, seen.Max.X * unit - half);
    }

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Notifications, order: 2, active: false, fillsScreen: true);
        panel = Widgets.Image("frame", canvas.Rect, "ui/focus", Widgets.Ember).Rect;
        panel_canvasGroupLerper = CanvasGroupLerper.Make(panel.Object.Add(new UIGroup { Alpha = 0f }), isUnscaled: true);
        panel_canvasGroupLerper.alphaB = 0f; // the first time it fades in, too
        Enabled = false;
    }

    public void OnBoundsChanged()
    {
        var used = new Vector2(app.options.screenBounds_horizontal.IntAmount, app.options.screenBounds_vertical.IntAmount) / 100f;
        (panel.AnchorMin, panel.AnchorMax) = (Vector2.One - used, used);
        UIScaler.SeenPart = 2f * used - Vector2.One; // the same on both sides
        game.OnScreenResolutionChanged();
    }

    public void Show(bool isShown)
    {
        if (isWanted == isShown)
            return;
        isWanted = isShown;
        canvas.Object.Active = Enabled = true;
        Frame();
    }

    /// <summary>A fade that has begun ends before the next one; what the player wants last is what stays.</summary>
    public override void Frame()
    {
        if (panel_canvasGroupLerper.Enabled)
            return;
        float alpha = panel_canvasGroupLerper.canvasGroup.Alpha, wanted = isWanted ? 1f : 0f;
        if (panel_canvasGroupLerper.alphaB == wanted && alpha == wanted)
        {
            Enabled = false;
            canvas.Object.Active = isWanted;
            return;
        }
        panel_canvasGroupLerper.FadeIn(1f - wanted, wanted, FadeDuration);
    }
}
