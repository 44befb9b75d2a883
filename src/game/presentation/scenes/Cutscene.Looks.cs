/*
 * Builds and draws what a cutscene lays over the screen: two black bars, a count of votes to skip,
 * and a black cover. OnCreated makes them once; after that the state machine in the other half of
 * the class calls the Show methods with a part from 0 to 1. The cover has a canvas of its own, so
 * switching off the canvas of bars and votes doesn't touch it.
 */
namespace Cindervale;

public sealed partial class Cutscene
{
    private const float BarHeight = 90f; // canvas units

    private UICanvas canvas = null!;
    private UIImage blackOverlay = null!;
    private UIRect rectTransform_blackBarTop = null!, rectTransform_blackBarBottom = null!;
    private UIText text_playersWantToSkip = null!;
    private ColorLerper colorLerper_playersWantToSkip = null!;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Cutscene);
        var bars = Widgets.WholeScreen("bars", canvas.Rect);
        rectTransform_blackBarTop = Bar(bars, "top", at: 1f);
        rectTransform_blackBarBottom = Bar(bars, "bottom", at: 0f);
        text_playersWantToSkip = Widgets.Heading("votes", canvas.Rect, 20, UIAlign.UpperRight);
        text_playersWantToSkip.Rect.Stretch(new UIEdges(24f, 24f, 22f, 24f));
        colorLerper_playersWantToSkip = text_playersWantToSkip.Object.Add(new ColorLerper
        {
            profile = ColorLerperProfile.PingPong,
            graphic = text_playersWantToSkip,
            colorStart = Widgets.Cream,
            colorEnd = Widgets.Ember,
            duration = 0.6f,
        });

        var cover = Widgets.Canvas("cover", Object, SortingLayers.Cutscene, order: 2, fillsScreen: true); // above the dialogue
        blackOverlay = Widgets.Image("black", cover.Rect, null, Color.Clear);
        // Comes last because it uses the bars, the overlay and the canvas made above, and leaves
        // them hidden until Begin.
        HardResetCutscene();
    }

    private static UIRect Bar(UIRect bars, string name, float at)
    {
        // Anchor and pivot share one height, so the top bar grows down from its edge and the
        // bottom bar up.
        var bar = Widgets.Image(name, bars, null, Color.Black).Rect;
        (bar.AnchorMin, bar.AnchorMax, bar.Pivot) = (new Vector2(0f, at), new Vector2(1f, at), new Vector2(0.5f, at));
        return bar;
    }

    /// <param name="part">Of their height, of which everybody sees the same.</param>
    private void ShowBlackBars(float part)
    {
        // Added to the bars' height so that 90 units remain in view: with 10 hidden, half of the
        // way in gives 0.5 * (10 + 90) = 50.
        float hidden = Canvas_ScreenBounds.Seen.Min.Y * app.options.uiScale.DownscalePercentage;
        rectTransform_blackBarTop.SizeDelta = rectTransform_blackBarBottom.SizeDelta = new Vector2(0f, part * (hidden + BarHeight));
    }

    private void ShowOverlay(float strength)
    {
        // At 0 the image is switched off altogether, not just drawn clear.
        blackOverlay.Object.Active = strength > 0f;
        blackOverlay.Tint = Color.Black.WithAlpha(strength);
    }

    /// <summary>Online it says how many have seen enough.</summary>
    private void UpdatePlayersWantToSkipText()
    {
        var run = game.currentGameStruct;
        // Offline the count is 0, which hides the text and leaves before it is filled in.
        int votes = device.isOnline ? run.playerNetIDsThatWantToSkipCutscene.Count : 0;
        text_playersWantToSkip.Object.Active = votes > 0;
        if (votes == 0)
            return;
        text_playersWantToSkip.Text = GetString("Network_XYPlayersWantToSkip").Replace("[x]", $"{votes}", StringComparison.Ordinal)
            .Replace("[y]", $"{run.TotalPlayers}", StringComparison.Ordinal);
        colorLerper_playersWantToSkip.BeginLerping();
    }
}
