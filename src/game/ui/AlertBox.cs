namespace Cindervale;

/// <summary>The one dialog that tells or asks the player something important.</summary>
public sealed partial class AlertBox : CinderBehaviour
{
    public bool ShouldPauseGameIfPlayingOffline => false;

    public void ShowAlert(Alert alert)
    {
        Log.Info($"Alert: {alert.title}: {alert.description}");
        Unfinished.Note("alerts on the screen");
    }
}
