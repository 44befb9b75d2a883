namespace Cindervale;

/// <summary>Whoever wants to load a run that others are playing already joins them instead, as soon as the server has hung up.</summary>
public sealed class OnlineGameLoaderJoiner : CinderBehaviour
{
    private readonly Timer timer = new() { useUnscaledTime = true };
    private string onlineGameID = "";

    public void BeginLoadingAndJoiningOnlineGame(string id)
    {
        onlineGameID = id;
        timer.SetNewDuration(0.5f);
        Enabled = true;
    }

    public override void Frame()
    {
        if (!timer.IsDone || device.relayClient.connectionState != NetworkClientConnectionState.NotConnected)
            return;
        Enabled = false;
        game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsClient, onlineGameID);
    }
}
