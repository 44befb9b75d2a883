namespace Cindervale;

/// <summary>Fades to black, waits a moment, and puts everything back to how it was when the program had started.</summary>
public sealed class GameState_ReturningToTitleScreen : GameState
{
    public enum State : byte { FadingOut = 0, WaitingBeforeShowingTitle = 1 }

    private const float BlackDuration = 0.38f; // seconds

    /// <summary>A black cover over everything. Others borrow it.</summary>
    public UIGroup? canvasGroup;

    /// <summary>Tells there why the party had to leave.</summary>
    public Alert? alertOnArrival;

    private readonly Timer timer = new() { useUnscaledTime = true };
    private State state;

    public GameState_ReturningToTitleScreen() => Enabled = false;

    public override void OnAddedToStack()
    {
        Log.Info("Returning to title screen...");
        state = State.FadingOut;
        timer.SetNewDuration(game.dungeonRoomTransitioner.timerDuration);
        game.musicPlayer.FadeOut(game.dungeonRoomTransitioner.timerDuration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (state == State.FadingOut)
            ShowCover(timer.PercentageDoneSmoothStep);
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
        if (alertOnArrival is not { } alert)
            return;
        alertOnArrival = null;
        alertBox.ShowAlert(alert);
    }

    /// <summary>From 0, invisible, to 1, black.</summary>
    public void ShowCover(float alpha)
    {
        if (!canvasGroup.Exists())
            return;
        canvasGroup.Object.Active = true;
        canvasGroup.Alpha = alpha;
    }

    public void HardReset()
    {
        Enabled = false;
        if (canvasGroup.Exists())
            canvasGroup.Object.Active = false;
    }
}
