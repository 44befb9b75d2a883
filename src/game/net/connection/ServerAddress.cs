using System.Net;
using System.Net.Sockets;
using System.Threading;
using Answer = System.Threading.Tasks.Task<System.Net.IPAddress?>;

namespace Cindervale;

/// <summary>A name may stand for an address of each kind, and most routers at home let callers in at one of them only.</summary>
internal static class ServerAddress
{
    private const int Patience = 2000; // milliseconds

    /// <summary>Waits for them: not for the thread of the game.</summary>
    /// <param name="addresses">At least one.</param>
    /// <param name="port">Of the server's TCP door; 0 if it has none.</param>
    public static IPAddress FirstThatAnswers(IPAddress[] addresses, int port)
    {
        if (addresses.Length == 1 || port == 0)
            return addresses[0];
        using var end = new CancellationTokenSource(Patience);
        List<Answer> answers = [.. addresses.Select(address => Knock(address, port, end.Token))];
        IPAddress? first = null;
        while (first == null && answers.Count > 0)
        {
            int next = Work.WaitAny([.. answers]);
            first = answers[next].Result;
            answers.RemoveAt(next);
        }

        end.Cancel();
        Work.WaitAll([.. answers]);
        return first ?? addresses[0]; // it may answer over UDP only
    }

    private static async Answer Knock(IPAddress address, int port, CancellationToken cancel)
    {
        try
        {
            using var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
            await socket.ConnectAsync(address, port, cancel).ConfigureAwait(false);
            return address;
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException)
        {
            return null;
        }
    }
}
