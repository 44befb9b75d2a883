using System.Net;

namespace Cindervale.Engine;

/// <summary>A question to a web server. Ask each frame whether it is done.</summary>
public sealed class WebRequest : Job
{
    /// <summary>What the server answered; empty after an error.</summary>
    public string Text { get; internal set; } = "";

    /// <summary>Null if all went well. "404 Not Found" and the like; begins with "timeout" if nobody answered.</summary>
    public string? Error { get; internal set; }
}

/// <summary>A measurement of the way to another machine.</summary>
public sealed class PingRequest : Job
{
    /// <summary>There and back; -1 if nobody answered.</summary>
    public int Milliseconds { get; internal set; } = -1;
}

/// <summary>Web servers, asked in the background.</summary>
public static class Web
{
    internal static readonly TimeSpan PingLimit = TimeSpan.FromSeconds(5);

    public static WebRequest Get(string address, float limitSeconds = 10f) => Ask(address, null, limitSeconds);

    public static WebRequest Post(string address, IReadOnlyDictionary<string, string> form, float limitSeconds = 10f) => Ask(address, form, limitSeconds);

    private static WebRequest Ask(string address, IReadOnlyDictionary<string, string>? form, float limitSeconds)
    {
        var request = new WebRequest();
        Jobs.Await(request, TimeSpan.FromSeconds(limitSeconds), async cancel =>
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !IsWebPage(uri))
                throw new ArgumentException("This is no address of a web page.");
            request.Text = await Host.Network.Ask(uri, form, cancel).ConfigureAwait(false);
        }, error => request.Error = error);
        return request;
    }

    /// <param name="address">"192.0.2.1", or a name.</param>
    /// <param name="port">Where something listens; only needed where a plain ping is not allowed.</param>
    public static PingRequest Ping(string address, int port)
    {
        var request = new PingRequest();
        Jobs.Await(request, PingLimit, async cancel =>
        {
            // Looking up the name is no part of the way.
            var target = IPAddress.TryParse(address, out var number) ? number : (await Dns.GetHostAddressesAsync(address, cancel).ConfigureAwait(false))[0];
            request.Milliseconds = await Host.Network.Ping(target, port, cancel).ConfigureAwait(false);
        }, static _ => { });
        return request;
    }

    internal static bool IsWebPage(Uri address) => address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps;
}
