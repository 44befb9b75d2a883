namespace Cindervale.Tests;

public sealed class OwnOnlineRunsTests : GameTest
{
    /// <summary>
    /// A server may have moved, or be called otherwise from outside: its run is known by name and number. Two servers may have runs that look alike.
    /// </summary>
    [Test]
    public void EachServerSeesTheKeyOfItsOwnRun()
    {
        var (home, friends) = (RunKey.New(), RunKey.New());
        Remember("AAAAA", "192.168.0.7", home);
        Remember("BBBBB", "keep.example", friends);
        Assert.That(KeyAt("192.168.0.7"), Is.EqualTo(home));
        Assert.That(KeyAt("keep.example"), Is.EqualTo(friends));
        Assert.That(KeyAt("new.example"), Is.EqualTo(friends), "It has moved since yesterday.");
        Assert.That(KeyAt("new.example", "Another Keep"), Is.Not.EqualTo(home).And.Not.EqualTo(friends));
    }

    private static GameHeartbeat Listed(string address, string name) =>
        new() { name = name, netID = 7, address = address, port = RelayServerStruct.StandardPort };

    private static void Remember(string id, string address, byte[] key) =>
        OwnOnlineRuns.Remember(
            new GameStruct { onlineGameID = id, gameName = "The Keep", netID = new NetID(NetIDType.Master, 7) }, Listed(address, "The Keep"), key);

    private static byte[] KeyAt(string address, string name = "The Keep") => OwnOnlineRuns.KeyFor(Listed(address, name), "");
}
