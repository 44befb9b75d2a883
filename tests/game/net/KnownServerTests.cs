/*
 * Checks two steps on the way to a server: the web address made from what a player typed, and the
 * choice among several IP addresses by trying which one accepts a connection.
 */
using System.Net;
using System.Net.Sockets;

namespace Cindervale.Tests;

public sealed class KnownServerTests
{
    [TestCase("192.168.0.7", "http://192.168.0.7:5888")]
    [TestCase("keep.example.org:6000", "http://keep.example.org:6000")]
    [TestCase("fe80::7", "http://[fe80::7]:5888")]
    [TestCase("http://keep.example.org/", "http://keep.example.org:5888")]
    [TestCase("http://keep.example.org:80/", "http://keep.example.org:80")]
    [TestCase("https://keep.example.org", "https://keep.example.org")]
    [TestCase("https://keep.example.org:443/", "https://keep.example.org:443")]
    public void IsAskedWhereFriendsSayThatItIs(string typed, string asked) => Assert.That(KnownServers.WebAddressOf(typed), Is.EqualTo(asked));

    [Test]
    public void IsFoundAtTheOneOfItsAddressesThatIsOpen()
    {
        using var door = new TcpListener(IPAddress.Loopback, 0);
        door.Start();
        var closed = IPAddress.Parse("127.0.0.2");
        int port = ((IPEndPoint)door.LocalEndpoint).Port;
        Assert.That(ServerAddress.FirstThatAnswers([closed, IPAddress.Loopback], port), Is.EqualTo(IPAddress.Loopback));
        door.Stop();
        // If none answers, the first of the list is returned.
        Assert.That(ServerAddress.FirstThatAnswers([closed, IPAddress.Loopback], port), Is.EqualTo(closed));
    }
}
