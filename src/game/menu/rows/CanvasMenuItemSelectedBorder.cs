/*
 * Draws the frame around the chosen menu row and the cursor image beside it. SetState_Normal shows
 * both at rest; ZoomIn starts from there and brings the frame in from largeSizeDelta, while
 * FadeOut lets it vanish. Both of these set a state and restart the timer through Begin, and Frame
 * draws from that timer until the state falls back to Normal, where just the cursor still moves.
 * The cursor swings on a timer of its own.
 */
namespace Cindervale;

/// <summary>The blade around the chosen row, and the mark that swings in its point.</summary>
public sealed class CanvasMenuItemSelectedBorder : CinderBehaviour
{
    private enum State : byte { Normal = 0, ZoomingIn = 1, FadingOut = 2 }

    private const float AnimationDuration = 0.1f; // seconds
    private const float GlowAlpha = 0.3f;
    private static readonly Color highlightColor = Widgets.Cream, normalColor = Color.White, nullColor = Color.White.WithAlpha(0f);
    internal static readonly Color GlowColor = Color.Hex("#ff9b2f").WithAlpha(GlowAlpha);

    public UIImage image = null!;
    public UIImage glow = null!;
    public UIImage cursorImage = null!;
    public Scaler cursorScaler = null!;
    public Vector2 normalSizeDelta, largeSizeDelta;
    public Vector2 cursorImageNormalAnchoredPosition, cursorImageSmallLeftAnchoredPosition, cursorImageFarLeftAnchoredPosition;
    public float cursorBounceDuration = 0.5f; // seconds, one way

    /// <summary>Told when the blade comes and goes: the words of its row light up with it.</summary>
    public CanvasMenuItem row = null!;

    public readonly Timer timer = new() { useUnscaledTime = true };
    public readonly Timer cursorBounceTimer = new() { useUnscaledTime = true };
    [Own] private State state;
    [Own] private bool cursorGoingEast;

    private static bool MenusAreLively => app.options.menuAnimations.IsEnabled;

    public void SetState_Normal()
    {
        cursorImage.Object.Active = true;
        // Must come before the state is overwritten and the object is activated, since it asks how
        // things stood until now. A blade already at rest keeps its swing, so repeated calls don't
        // make the cursor jump.
        if (!Object.Active || state != State.Normal || !cursorBounceTimer.IsRunning)
            RestartCursorBouncing();
        state = State.Normal;
        Show(normalSizeDelta, normalColor, cursorImage.Rect.AnchoredPosition, cursorAlpha: 1f);
        SetActiveIfNeeded();
        Enabled = true;
        row.ShowAsSelected(true);
    }

    public void SetState_Hidden()
    {
        SetInactiveIfNeeded();
        row.ShowAsSelected(false);
    }

    public void ZoomIn()
    {
        SetState_Normal();
        Begin(State.ZoomingIn);
        // Draws the first step at once; otherwise the resting size set by SetState_Normal could be
        // seen before the zoom begins.
        Frame();
    }

    public void FadeOut()
    {
        cursorImage.Object.Active = false;
        Begin(State.FadingOut);
        row.ShowAsSelected(false);
    }

    public void ShowCursor(bool show)
    {
        cursorImage.Object.Active = show;
        RestartCursorBouncing();
    }

    public void RestartCursorBouncing()
    {
        cursorBounceTimer.SetNewDuration(cursorBounceDuration);
        cursorGoingEast = false;
        // The option holds back just the scaling; the swing goes on without it.
        if (MenusAreLively)
            cursorScaler.BeginScaling();
        UpdateCursor();
    }

    public override void Frame()
    {
        if (state == State.Normal)
        {
            UpdateCursor();
            return;
        }

        // Without menu animations t is 1, so a single call draws the end and finishes: for ZoomIn
        // within the call itself, for FadeOut at the next Frame.
        float t = MenusAreLively ? timer.PercentageDoneSmoothStep : 1f;
        if (state == State.ZoomingIn)
        {
            Show(Vector2.Lerp(largeSizeDelta, normalSizeDelta, t), Color.Blend(highlightColor, normalColor, t),
                Vector2.Lerp(cursorImageFarLeftAnchoredPosition, cursorImageNormalAnchoredPosition, t), cursorAlpha: t);
        }
        else
        {
            image.Tint = Color.Blend(normalColor, nullColor, t);
            // The glow keeps its share of the blade's opacity: with the blade at 0.5 it has 0.3 *
            // 0.5 = 0.15.
            glow.Tint = GlowColor.WithAlpha(GlowAlpha * image.Tint.A);
        }
        if (!timer.IsDone && MenusAreLively)
            return;
        if (state == State.FadingOut)
        {
            Enabled = false;
            SetInactiveIfNeeded();
        }
        state = State.Normal;
    }

    public void UpdateCursor()
    {
        // One leg takes cursorBounceDuration, so there and back is 1 second at the default 0.5. A
        // leg ends where the next begins, so turning round causes no jump.
        float t = cursorBounceTimer.PercentageDoneSmoothStep;
        cursorImage.Rect.AnchoredPosition = cursorGoingEast
            ? Vector2.Lerp(cursorImageSmallLeftAnchoredPosition, cursorImageNormalAnchoredPosition, t)
            : Vector2.Lerp(cursorImageNormalAnchoredPosition, cursorImageSmallLeftAnchoredPosition, t);
        if (!cursorBounceTimer.IsDone)
            return;
        cursorBounceTimer.SetNewDuration(cursorBounceDuration);
        cursorGoingEast = !cursorGoingEast;
    }

    private void Begin(State newState)
    {
        state = newState;
        timer.SetNewDuration(AnimationDuration);
        Enabled = true;
    }

    private void Show(Vector2 sizeDelta, Color color, Vector2 cursorPosition, float cursorAlpha)
    {
        image.Rect.SizeDelta = sizeDelta;
        image.Tint = color;
        glow.Tint = GlowColor;
        cursorImage.Rect.AnchoredPosition = cursorPosition;
        cursorImage.Tint = Color.White.WithAlpha(cursorAlpha);
    }
}
