namespace Cindervale;

/// <summary>Fades to black, waits a moment, and puts everything back to how it was when the program had started.</summary>
public sealed class GameState_ReturningToTitleScreen : GameState
{
    public enum State : byte { FadingOut, WaitingBeforeShowingTitle }

    private const float FadeDuration = 0.5f; // seconds
    private const float BlackDuration = 0.38f; // seconds

    /// <summary>A black cover over everything.</summary>
    public UIGroup? canvasGroup;

    private readonly Timer timer = new() { useUnscaledTime = true };
    private State state;

    public GameState_ReturningToTitleScreen() => Enabled = false;

    public override void OnAddedToStack()
    {
        Log.Info("Returning to title screen...");
        state = State.FadingOut;
        timer.SetNewDuration(FadeDuration);
        Enabled = true;
        if (canvasGroup.Exists())
            canvasGroup.Object.Active = true;
        Frame();
    }

    public override void Frame()
    {
        if (state == State.FadingOut && canvasGroup.Exists())
            canvasGroup.Alpha = timer.PercentageDoneSmoothStep;
        if (!timer.IsDone)
            return;
        if (state == State.FadingOut)
        {
            state = State.WaitingBeforeShowingTitle;
            timer.SetNewDuration(BlackDuration);
            return;
        }
        Enabled = false;
        game.HardResetBackToTitleScreen();
    }

    public void HardReset()
    {
        if (canvasGroup.Exists())
            canvasGroup.Object.Active = false;
    }
}
