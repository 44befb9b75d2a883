/*
 * Checks that GET returns the address in its readable form but sends it escaped, and that a second
 * GET gets null while the first is still under way.
 */
namespace Cindervale.Tests;

public sealed class WebRequesterTests : EngineTest
{
    [Test]
    public void AddressesAreReadAsWrittenAndSentAsTheWebWantsThem()
    {
        string asked = "";
        // Notes the address that is really sent: the & inside a value must go out as %26, or it
        // would begin another parameter.
        Engine.Network.Answer = (address, _) => asked = address.AbsoluteUri;
        var requester = new WebRequester("test");
        Assert.That(requester.GET("https://example.org/list", new Dictionary<string, string> { ["a"] = "1", ["b"] = "x&y z" }),
            Is.EqualTo("https://example.org/list?a=1&b=x&y z"));
        Assert.That(requester.GET("https://example.org/other"), Is.Null, "one thing at a time");
        Step();
        Assert.That((requester.IsDone, requester.HasError, asked), Is.EqualTo((true, false, "https://example.org/list?a=1&b=x%26y%20z")));
    }
}
