using System.Net;
using System.Net.Sockets;
using System.Runtime;

namespace Cindervale.Server;

/// <summary>One thing that the server does, beside the others.</summary>
internal interface IServerPart : IDisposable
{
    /// <summary>False if it cannot do it here; the log says why.</summary>
    bool Start();

    /// <summary>Some sixty times a second, on the thread that owns all runs. What waits for others has threads of its own.</summary>
    void Frame() { }
}

/// <summary>
/// Holds the online runs of friends, and answers the games that report to it. Start it on any machine that they can reach, and tell them its address.
/// </summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (ServerSettings.Read(arguments) is not { } settings)
            return arguments is ["-help" or "--help" or "-h"] ? 0 : 1;
        using var log = new PatientLog(Console.Error);
        Console.SetError(log);
        Application.Begin("Cindervale2Server", arguments, settings.Folder);
        Database.Global = new Database();
        Database.Global.RebuildDatabase();

        var games = new RelayServer(settings);
        IServerPart[] parts = [games, new WebService(settings, games)];
        bool hasStarted = Array.TrueForAll(parts, static part => part.Start());
        if (hasStarted)
        {
            string port = games.Port == RelayServerStruct.StandardPort ? "" : $":{games.Port}";
            Log.Info($"Friends in the same network enter {OwnAddress}{port} as the server address.");
            GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency; // friends shall not wait because somebody has sent a long form
            Loop.RunWithoutScene(() =>
            {
                foreach (var part in parts)
                    part.Frame();
            });
        }

        foreach (var part in parts)
            part.Dispose();
        return hasStarted ? 0 : 1;
    }

    /// <summary>Nothing is sent: the system only says by which of its addresses it would speak to others.</summary>
    private static IPAddress OwnAddress
    {
        get
        {
            try
            {
                using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
                probe.Connect(new IPEndPoint(new IPAddress([192, 0, 2, 1]), 9));
                return ((IPEndPoint)probe.LocalEndPoint!).Address;
            }
            catch (SocketException)
            {
                return IPAddress.Loopback; // there are no others
            }
        }
    }
}
