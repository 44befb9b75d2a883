namespace Cindervale;

/// <summary>Whoever fell out of a run a moment ago is asked once, when the game has started again, whether he wants to go back to it.</summary>
public sealed class RejoinGameChecker : CinderBehaviour
{
    private const int LongestAbsence = 720; // seconds

    public override void Frame()
    {
        if (game.SystemPlayer is not { HasInputDevice: true } || device.isOnline || game.GameState != db.gameState_showingTitleScreen)
            return;
        Enabled = false;
        if (app.options.LastOnlineGame is not { DungeonHasBegun: true } last || app.options.currentOnlineGame_sessionID.IntAmount == 0 ||
            Clock.UnixSeconds - last.timestamp_lastJoined is < 0 or >= LongestAbsence)
        {
            return;
        }

        new Alert(
            GetString("Network_Reconnect"), GetString("Network_GameMightBeAvailable") + StringConsts.DoubleNewLine + GetString("Network_AttemptToReconnect"),
            new Action_AbandonReconnect(), new Action_AttemptToRejoinInternetGame(last))
        {
            id = AlertID.RejoinGameChecker,
        }.ShowAlert();
    }
}
