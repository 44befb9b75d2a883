namespace Cindervale.Tests;

public sealed class ConnectingTests : GameTest
{
    [Test]
    public void EachAttemptTriesUdpFirstWhateverFailedBefore()
    {
        NetworkPort.KeepsStep = true;
        Network.Global.SetPendingServerStruct(RelayServerStruct.FromText("127.0.0.1:9")); // nobody is there
        var client = Device.Global.relayClient;
        for (int attempt = 0; attempt < 2; attempt++)
        {
            var tried = new List<SocketMode>();
            Game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsClient);
            Engine.RunUntil(
                () =>
                {
                    if (client.IsConnectingToServer && !tried.Contains(Device.Global.socketMode))
                        tried.Add(Device.Global.socketMode);
                    return client.connectionState == NetworkClientConnectionState.NotConnected;
                },
                withinSeconds: 40f);
            Assert.That(tried, Is.EqualTo([SocketMode.UDP, SocketMode.TCP]));
        }
    }
}
