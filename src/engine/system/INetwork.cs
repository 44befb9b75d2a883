using System.Diagnostics;
using System.Net;
using System.Net.Http;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Cindervale.Engine;

/// <summary>The way to web servers, or what a test puts in its place.</summary>
internal interface INetwork
{
    /// <summary>There is a network at all; whether it leads anywhere shows when somebody answers.</summary>
    bool IsThere { get; }

    /// <summary>The text of the answer. Throws an <see cref="HttpRequestException"/> with the server's reason if it is no success.</summary>
    Task<string> Ask(Uri address, IReadOnlyDictionary<string, string>? form, CancellationToken cancel);

    /// <summary>Milliseconds there and back.</summary>
    Task<int> Ping(IPAddress address, int port, CancellationToken cancel);
}

/// <summary>No test reaches a real server by accident. What these functions answer is there in the next frame.</summary>
internal sealed class HeadlessNetwork : INetwork
{
    public Func<Uri, IReadOnlyDictionary<string, string>?, string> Answer { get; set; } =
        static (address, _) => throw new HttpRequestException($"404 Not Found: {address.Host} does not exist in tests");

    public bool IsThere { get; set; } = true;
    public int PingMilliseconds { get; set; } = 20;

    public Task<string> Ask(Uri address, IReadOnlyDictionary<string, string>? form, CancellationToken cancel) => Task.FromResult(Answer(address, form));

    public Task<int> Ping(IPAddress address, int port, CancellationToken cancel) => Task.FromResult(PingMilliseconds);
}

internal sealed class DesktopNetwork : INetwork, IDisposable
{
    private const int AskAgain = 3000; // milliseconds

    private const int LongestAnswer = 8 << 20; // bytes; anybody may have a server, and could go on until there is no memory left

    private readonly HttpClient client = new()
    {
        Timeout = Timeout.InfiniteTimeSpan, // every request has its own limit
        MaxResponseContentBufferSize = LongestAnswer,
    };
    private long asked = -AskAgain;
    private bool isThere;

    public bool IsThere
    {
        get
        {
            if (Environment.TickCount64 - asked >= AskAgain) // the menu asks in every frame, and the system answers slowly
                (asked, isThere) = (Environment.TickCount64, NetworkInterface.GetIsNetworkAvailable());
            return isThere;
        }
    }

    public async Task<string> Ask(Uri address, IReadOnlyDictionary<string, string>? form, CancellationToken cancel)
    {
        using var request = new HttpRequestMessage(form == null ? HttpMethod.Get : HttpMethod.Post, address);
        request.Content = form == null ? null : new FormUrlEncodedContent(form);
        using var answer = await client.SendAsync(request, cancel).ConfigureAwait(false);
        string text = await answer.Content.ReadAsStringAsync(cancel).ConfigureAwait(false);
        if (answer.IsSuccessStatusCode)
            return text;
        // Servers word the reason as they like, or not at all; ours is always the usual one, such as "404 Not Found".
        using var usual = new HttpResponseMessage(answer.StatusCode);
        throw new HttpRequestException($"{(int)answer.StatusCode} {usual.ReasonPhrase}");
    }

    public async Task<int> Ping(IPAddress address, int port, CancellationToken cancel)
    {
        try
        {
            using var ping = new Ping();
            var reply = await ping.SendPingAsync(address, Web.PingLimit, cancellationToken: cancel).ConfigureAwait(false);
            if (reply.Status == IPStatus.Success)
                return (int)reply.RoundtripTime;
        }
        catch (Exception failure) when (failure is PingException or PlatformNotSupportedException)
        {
            // Not every system lets a game do that; every system lets it knock at a door.
        }

        using var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        long start = Stopwatch.GetTimestamp();
        try
        {
            await socket.ConnectAsync(address, port, cancel).ConfigureAwait(false);
        }
        catch (SocketException refused) when (refused.SocketErrorCode == SocketError.ConnectionRefused)
        {
            // "No" is an answer, too, and takes just as long.
        }
        return (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public void Dispose() => client.Dispose();
}
