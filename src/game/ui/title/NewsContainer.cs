/*
 * Downloads a short text for the current language and fades it in on the title once the buttons
 * are there. OnLanguageChanged starts the request and enables the component; Frame then moves
 * state on by at most one step a frame, with TakeNews judging the reply. The component disables
 * itself when the news is shown, when there is none, or when the request fails, and stays so until
 * the language changes again.
 */
namespace Cindervale;

/// <summary>A note from the makers, fetched from their website once for each language.</summary>
public sealed class NewsContainer : CinderBehaviour
{
    /// <summary>
    /// The good path is Downloading, DownloadedOkay, DelayBeforeShowing, Showing. Null stands both
    /// for nothing asked and for no news.
    /// </summary>
    public enum State : byte { Null = 0, Downloading = 1, Error = 2, DownloadedOkay = 3, DelayBeforeShowing = 4, Showing = 5 }

    private const int LongestNews = 4000; // letters; what comes from outside has an end
    private const float FadeDuration = 0.55f; // seconds

    private UIRect contentContainer = null!;
    private UIText text = null!;
    private CanvasGroupLerper canvasGroupLerper = null!;
    private AnchoredPositionLerper anchoredPositionLerper = null!;
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly WebRequester webRequester = new(nameof(NewsContainer));

    public State state { get; private set; }

    public static NewsContainer Make(UIRect parent)
    {
        var box = UIRect.Make("news", parent, active: false).Place(new Vector2(0f, 0f), new Vector2(0f, 44f), new Vector2(400f, 10f));
        box.Object.Add(new UIImage { Picture = Pictures.Get("ui/panel_dark"), Tint = Color.White.WithAlpha(0.85f) });
        box.Object.Add(new UILayoutVertical { Padding = new UIEdges(24f, 20f), ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        box.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        var fader = CanvasGroupLerper.Make(box.Object.Add<UIGroup>(), isUnscaled: true);
        var mover = box.Object.Add(new AnchoredPositionLerper { rectTransform = box, xA = -60f, Enabled = false });
        mover.timer.useUnscaledTime = true;
        // The component goes on the parent and not on the box, because it switches the box on and
        // off itself.
        return parent.Object.Add(new NewsContainer
        {
            contentContainer = box,
            text = Widgets.Label("text", box, 18, UIAlign.UpperLeft, Widgets.Lilac),
            canvasGroupLerper = fader,
            anchoredPositionLerper = mover,
            Enabled = false,
        });
    }

    /// <summary>Back on the title: they have been read.</summary>
    public void HardReset()
    {
        // Only news already on show is dropped. A download or delay under way keeps its state and
        // can still end in Showing later.
        if (state == State.Showing)
            state = State.Null;
        contentContainer.Object.Active = false;
    }

    public void OnLanguageChanged()
    {
        // State goes back to Null before the test below, so where nothing can be downloaded the
        // news in the former language still disappears.
        state = State.Null;
        contentContainer.Object.Active = false;
        if (!platform.CanDownloadNews || !GameWebService.CanBeAsked)
            return;
        state = State.Downloading;
        // The request for the former language is given up first, so that its answer is not taken
        // for the new one.
        webRequester.Cancel();
        webRequester.GET(GameWebService.AddressOf("LatestNews.txt"), new Dictionary<string, string> { ["language"] = Language.Current.phpCode });
        Enabled = true;
    }

    public override void Frame()
    {
        switch (state)
        {
            case State.Downloading when webRequester.IsDone:
                TakeNews();
                break;
            // A fast reply waits here until the buttons are shown, and then another 0.7 seconds.
            case State.DownloadedOkay when game.titleScreen.IsShowingButtons:
                state = State.DelayBeforeShowing;
                timer.SetNewDuration(0.7f);
                break;
            case State.DelayBeforeShowing when timer.IsDone:
                state = State.Showing;
                Enabled = false;
                contentContainer.Object.Active = true;
                canvasGroupLerper.FadeIn(0f, 1f, FadeDuration);
                anchoredPositionLerper.BeginLerping(FadeDuration);
                break;
        }
    }

    private void TakeNews()
    {
        // Trimmed before the tests, so a reply of nothing but blanks or line ends counts as no
        // news.
        string news = webRequester.Response.Trim();
        if (webRequester.HasError)
            Fail("webRequest.error: " + webRequester.Error);
        else if (news.Contains("<html", StringComparison.OrdinalIgnoreCase))
            Fail("news string contains an HTML tag");
        else if (news is "" or ".") // the website says so when there are none
            (state, Enabled) = (State.Null, false);
        else
            (state, text.Text) = (State.DownloadedOkay, news.Length > LongestNews ? news[..LongestNews] : news);
    }

    /// <summary>
    /// Error is not left by Frame, so there is no second try until OnLanguageChanged asks again.
    /// </summary>
    private void Fail(string reason)
    {
        Log.Warn("WARNING: NewsContainer.Update: " + reason);
        (state, Enabled) = (State.Error, false);
    }
}
