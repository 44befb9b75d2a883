namespace Cindervale;

/// <summary>The screen turns white and clears again: behind it somebody has come back to life.</summary>
public sealed class WhiteCanvasOverlay : CinderBehaviour
{
    private enum State : byte { None, Waiting, BecomingVisible, BecomingHidden }

    private const float Duration_BecomingVisible = 0.25f; // seconds
    private const float Duration_BecomingHidden = 0.9f;

    private readonly Timer timer = new();
    private UIImage image = null!;
    private State state;

    public WhiteCanvasOverlay() => Enabled = false;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("white", Object, SortingLayers.Cover, fillsScreen: true);
        image = Widgets.Image("white", canvas.Rect, null, Color.Clear);
        image.Object.Active = false;
    }

    /// <param name="respawnAnimationDuration">The screen is white when so many seconds have passed.</param>
    public void BeginSequence(float respawnAnimationDuration)
    {
        state = State.Waiting;
        image.Tint = Color.Clear; // it may have been put away in the middle
        timer.SetNewDuration(MathF.Max(0f, respawnAnimationDuration - Duration_BecomingVisible));
        Enabled = true;
    }

    public void HardReset()
    {
        state = State.None;
        Enabled = image.Object.Active = false;
    }

    public override void Frame()
    {
        if (state != State.Waiting)
            image.Tint = Color.White.WithAlpha(state == State.BecomingVisible ? timer.PercentageDoneSmoothStep : 1f - timer.PercentageDoneSmoothStep);
        if (!timer.IsDone)
            return;
        if (state == State.BecomingHidden)
        {
            HardReset();
            return;
        }

        state++;
        timer.SetNewDuration(state == State.BecomingVisible ? Duration_BecomingVisible : Duration_BecomingHidden);
        image.Object.Active = true;
    }
}
