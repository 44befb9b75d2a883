/*
 * Checks what the game does when a server or a friend does not answer as hoped: a relay where
 * nobody listens, web servers that are silent or know only the older port, and player data with an
 * unknown field. The tests replace the network's answers or the global state, start the game's own
 * connecting code and run the engine until it has given up or finished.
 */
using System.Net.Http;

namespace Cindervale.Tests;

public sealed class ConnectingTests : GameTest
{
    [Test]
    public void EachAttemptTriesUdpFirstWhateverFailedBefore()
    {
        NetworkPort.KeepsStep = true;
        Network.Global.SetPendingServerStruct(RelayServerStruct.FromText("127.0.0.1:9")); // nobody is there
        var client = Device.Global.relayClient;
        // The second round starts after TCP was tried last, and must begin with UDP all the same.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            var tried = new List<SocketMode>();
            Game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsClient);
            Engine.RunUntil(
                () =>
                {
                    // Looked at on each check of the condition; a mode is noted once, in the order
                    // in which it first appears.
                    if (client.IsConnectingToServer && !tried.Contains(Device.Global.socketMode))
                        tried.Add(Device.Global.socketMode);
                    return client.connectionState == NetworkClientConnectionState.NotConnected;
                },
                withinSeconds: 40f);
            Assert.That(tried, Is.EqualTo([SocketMode.UDP, SocketMode.TCP]));
        }
    }

    [Test]
    public void OlderServersAreFoundAtTheirPortButNobodyWaitsTwiceForWhoIsSilent()
    {
        List<string> asked = [];
        Engine.Network.Answer = (address, _) =>
        {
            asked.Add(address.Authority);
            return address.Host == "silent.example" ? throw new OperationCanceledException()
                : address.Port == KnownServers.OlderWebPort ? "[]"
                : throw new HttpRequestException("404 Not Found");
        };
        App.Global.options.onlineServers.SetText("older.example silent.example", saveToDisk: false);
        var looking = Database.gameState_retrievingRelayServers;
        looking.AddToStack();
        Engine.RunUntil(() => !looking.IsOnStack);
        // Both are asked at 5888 first. The refusal of older.example leads to a second question at
        // 5880, the timeout of silent.example does not.
        Assert.That(asked, Is.EqualTo(["older.example:5888", "silent.example:5888", "older.example:5880"]));
    }

    [Test]
    public void NobodyPlaysOnWithAFriendWhomHisGameCannotRead([Values] bool isOnline)
    {
        ExpectError("No case for headerByte 8\ndebug_calledFrom: a friend\nhasReadPreviousHeaderByte: true\npreviousHeaderByte: 4");
        // Set only around the reading: the error is logged both times, but the alert is expected
        // only online.
        Device.Global.isOnline = isOnline;
        var friend = new PlayerStruct(new DataReader((byte[])[4, 2, /* nobody knows that field */ 8, 7, 1, 255]), "a friend");
        Device.Global.isOnline = false;
        Assert.That((friend.connectionStatus, friend.playerColorID), Is.EqualTo((ConnectionStatus.Online, PlayerColorID.Singleplayer_Blue)));
        Assert.That(Game.alertBox.currentAlert != null, Is.EqualTo(isOnline));
    }
}
