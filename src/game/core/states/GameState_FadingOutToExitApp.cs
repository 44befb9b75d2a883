/*
 * Darkens the borrowed title screen cover and lowers the master volume together, then logs the
 * action and quits. Becoming the current state starts the fade, and Frame drives it until the
 * timer is done.
 */
namespace Cindervale;

/// <summary>Picture and sound fade, then the program ends.</summary>
public sealed class GameState_FadingOutToExitApp : GameState
{
    private const float Duration = 0.8f; // seconds

    private readonly Timer timer = new() { useUnscaledTime = true };
    private float masterVolumeA;

    public GameState_FadingOutToExitApp() => Enabled = false;

    protected override void _OnBecameCurrentState()
    {
        // This hook can run again when another state leaves the stack. Starting over would take
        // the half-faded volume as the full one: from 0.8, halfway through, it would read 0.4.
        if (Enabled)
            return;
        platform.OnBegunFadingOutToExitApp();
        masterVolumeA = Sounds.MasterVolume;
        timer.SetNewDuration(Duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float faded = timer.PercentageDoneSmoothStep;
        db.gameState_returningToTitleScreen.ShowCover(faded);
        Sounds.MasterVolume = masterVolumeA * (1f - faded);
        if (!timer.IsDone)
            return;
        Enabled = false;
        session.LogAction(SessionActionID.QuittedApp);
        Application.Quit();
    }
}
