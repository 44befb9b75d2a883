/*
 * Tests what Device decides about its part in an online game: whether it runs the enemies, and
 * what connecting and disconnecting change. The tests set the current client or server by hand and
 * then call the connection callbacks, so no network is needed.
 */
namespace Cindervale.Tests;

public sealed class OnlineRolesTests : GameTest
{
    private sealed class Looker : GameClient
    {
        public override bool IsJustGettingOnlineCoopSavedGames => true;
    }

    [Test]
    public void EnemiesThinkOnOneMachineOnly()
    {
        var device = Device.Global;
        Assert.That(device.HasAIAuthority, "alone");
        // The client has to be set before the callback. Being connected as a mere client takes the
        // authority away.
        device.currentGameClient = new SceneObject("client").Add<GameClient>();
        device.OnConnectedToServer();
        Assert.That(device.HasAIAuthority, Is.False, "somebody else is the captain");
        // The client is still there, so having a server outweighs it.
        device.currentGameServer = new SceneObject("server").Add<GameServer>();
        Assert.That(device.HasAIAuthority, "whoever serves the run");
    }

    [Test]
    public void LookingForSavedRunsLeavesTheGameAsItIs()
    {
        var device = Device.Global;
        // Set beforehand, so that a reset on connecting would show. Looker connects just to see
        // saved runs and must leave it true.
        device.online_hasLoadedARoomDuringThisClientSession = true;
        device.currentGameClient = new SceneObject("client").Add<Looker>();
        device.OnConnectedToServer();
        Assert.That((device.IsOnline, device.online_hasLoadedARoomDuringThisClientSession), Is.EqualTo((true, true)));
        device.desiredOnlineGameID = "a run";
        // Disconnecting also clears the desired game.
        device.OnDisconnectedFromServer();
        Assert.That((device.IsOnline, device.desiredOnlineGameID), Is.EqualTo((false, "")));
    }
}
