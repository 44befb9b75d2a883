/*
 * Holds the alert that concerns the player now: ShowAlert replaces and logs it, HardReset forgets
 * it.
 */
namespace Cindervale;

/// <summary>The one dialog that tells or asks the player something important.</summary>
public sealed partial class AlertBox : CinderBehaviour
{
    public Alert? currentAlert;

    /// <summary>
    /// False without an alert, as the pattern does not match null.
    /// </summary>
    public bool ShouldPauseGameIfPlayingOffline => currentAlert is { pauseGameIfPlayingOffline: true };

    public void ClearAlertsWithID(AlertID id) => Unfinished.Note($"alerts that are taken back ({id})");

    public void HardReset() => currentAlert = null;

    public void ShowAlert(Alert alert)
    {
        currentAlert = alert;
        Log.Info($"Alert: {alert.title}: {alert.description}");
        Unfinished.Note("alerts on the screen");
    }
}
