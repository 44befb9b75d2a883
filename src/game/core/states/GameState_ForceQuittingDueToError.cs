namespace Cindervale;

/// <summary>Something has gone wrong over and over. The player gets time to read what, then the program ends.</summary>
public sealed class GameState_ForceQuittingDueToError : GameState
{
    private const float SecondsBeforeQuitting = 30f;
    private const int FrameRateMeanwhile = 15;

    private readonly Timer timer = new() { useUnscaledTime = true };

    public GameState_ForceQuittingDueToError() => Enabled = false;

    public override void OnAddedToStack()
    {
        timer.SetNewDuration(SecondsBeforeQuitting);
        App.SetTargetFrameRate(FrameRateMeanwhile, setFixedTimestep: true);
        Enabled = true;
    }

    public override void Frame()
    {
        if (timer.IsDone)
            Application.Quit(code: 1);
    }
}
