namespace Cindervale;

/// <summary>
/// Whoever fell out of a run a moment ago is asked once for each time whether he wants to go back to it: on the title, also after the game has started again.
/// </summary>
public sealed class RejoinGameChecker : CinderBehaviour
{
    private const int LongestAbsence = 720; // seconds

    private string lookedAt = "";

    public override void Frame()
    {
        var options = app.options;
        if (options.currentOnlineGame_sessionID.IntAmount == 0 || device.isOnline || game.GameState != db.gameState_showingTitleScreen
            || game.SystemPlayer is not { HasInputDevice: true })
        {
            return;
        }

        if (ReferenceEquals(lookedAt, options.currentOnlineGame_heartbeat.Text))
            return;
        lookedAt = options.currentOnlineGame_heartbeat.Text;
        if (options.LastOnlineGame is not { DungeonHasBegun: true } last || Clock.UnixSeconds - last.timestamp_lastJoined is < 0 or >= LongestAbsence)
            return;
        Enabled = false;
        new Alert(
            GetString("Network_Reconnect"), GetString("Network_GameMightBeAvailable") + StringConsts.DoubleNewLine + GetString("Network_AttemptToReconnect"),
            new Action_AbandonReconnect(), new Action_AttemptToRejoinInternetGame(last))
        {
            id = AlertID.RejoinGameChecker,
        }.ShowAlert();
    }
}
