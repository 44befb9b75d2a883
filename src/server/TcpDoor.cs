using System.Net;
using System.Net.Sockets;
using System.Threading;
using Work = System.Threading.Tasks.Task;

namespace Cindervale.Server;

/// <summary>
/// All who come over TCP, whatever they want: games whose network closes UDP, and questions of the web kind. The first two bytes tell them apart, so one port
/// is enough. A stranger costs little until he has said them, and nothing soon after if he doesn't.
/// </summary>
internal sealed class TcpDoor : IDisposable
{
    private const int MostCallers = 1200, MostPerNetwork = 100; // twenty runs, and some who look at lists
    private const int MostOfThisMachine = MostCallers / 2; // a web server before us speaks for everybody
    private const int PatienceWithSilence = 5000; // milliseconds
    private const int BytesOfHousehold = 7; // of sixteen
    private const int LongestPacket = 0x0B; // the second byte of its length; letters are higher

    private readonly Allowance packets = new(most: 20_000, perSecond: 8000.0); // a hundred games that never rest
    private readonly CancellationTokenSource end = new();
    private readonly List<Socket> doors = [];
    private readonly Dictionary<string, int> callers = [];
    private int callersInAll;

    /// <summary>Where games come out. Whoever speaks like one is sent away while it is null.</summary>
    public UdpNetWrapper? Games { get; set; }

    /// <summary>Takes whoever asks like a browser, and says when he is gone.</summary>
    public Action<Socket, Callback>? Web { get; set; }

    /// <param name="port">0 for any.</param>
    /// <returns>Its number; 0 if it is taken.</returns>
    public int Open(int port)
    {
        var door = new Socket(AddressFamily.InterNetworkV6, SocketType.Stream, ProtocolType.Tcp) { DualMode = true };
        try
        {
            door.Bind(new IPEndPoint(IPAddress.IPv6Any, port));
            door.Listen();
        }
        catch (SocketException failure)
        {
            Log.Warn($"TCP port {port}: {failure.Message}");
            door.Dispose();
            return 0;
        }

        doors.Add(door);
        Accept(door);
        return ((IPEndPoint)door.LocalEndPoint!).Port;
    }

    public void Dispose()
    {
        end.Cancel();
        doors.ForEach(static door => door.Dispose());
        Games?.Close();
    }

    /// <summary>
    /// What tells one household from another. Of the newer addresses everybody has more than there are grains of sand, and an ordinary line has 256 networks of
    /// them; only the first <see cref="BytesOfHousehold"/> bytes are his own.
    /// </summary>
    public static string NetworkOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6)
            return address.ToString();
        byte[] bytes = address.GetAddressBytes();
        bytes.AsSpan(BytesOfHousehold).Clear();
        return new IPAddress(bytes).ToString();
    }

    private async void Accept(Socket door)
    {
        while (!end.IsCancellationRequested)
        {
            try
            {
                var caller = await door.AcceptAsync(end.Token).ConfigureAwait(false);
                if (caller.RemoteEndPoint is IPEndPoint address && NetworkOf(address.Address) is var network
                    && Admit(network, IPAddress.IsLoopback(address.Address) ? MostOfThisMachine : MostPerNetwork))
                {
                    Answer(caller, network);
                }
                else
                {
                    caller.Dispose();
                }
            }
            catch (Exception failure) when (failure is SocketException or OperationCanceledException or ObjectDisposedException)
            {
                // Somebody left in the door, or this machine has no more sockets: then nobody is helped by trying at once.
                await Work.Delay(10).ConfigureAwait(false);
            }
        }
    }

    private bool Admit(string network, int most)
    {
        lock (callers)
        {
            int before = callers.GetValueOrDefault(network);
            if (before >= most || callersInAll >= MostCallers)
                return false;
            callers[network] = before + 1;
            callersInAll++;
            return true;
        }
    }

    private void Forget(string network)
    {
        lock (callers)
        {
            callersInAll--;
            if (--callers[network] == 0)
                callers.Remove(network);
        }
    }

    private async void Answer(Socket caller, string network)
    {
        bool isWeb = false;
        try
        {
            caller.NoDelay = true; // a packet that waits for others is late
            byte[] first = new byte[2];
            using (var patience = CancellationTokenSource.CreateLinkedTokenSource(end.Token))
            {
                patience.CancelAfter(PatienceWithSilence);
                while (await caller.ReceiveAsync(first, SocketFlags.Peek, patience.Token).ConfigureAwait(false) is > 0 and var count && count < first.Length)
                    await Work.Delay(50, patience.Token).ConfigureAwait(false);
            }

            isWeb = first[1] > LongestPacket && Web != null;
            if (isWeb)
                Web!(caller, () => Forget(network));
            else if (first is not [0, 0] && Games != null)
                await Games.Carry(caller, () => packets.Take(network)).ConfigureAwait(false);
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            // He has changed his mind, or said nothing.
        }
        finally
        {
            if (!isWeb)
            {
                caller.Dispose();
                Forget(network);
            }
        }
    }
}
