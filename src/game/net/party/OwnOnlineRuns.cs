using System.Text.Json;

namespace Cindervale;

/// <summary>An online run that this player was in, as his option file holds it.</summary>
public sealed class OwnOnlineRun
{
    public string id = "";
    public string name = "";
    public ushort netID;
    public string address = "";
    public ushort port;
    public long timestamp_lastJoined;

    /// <summary>His <see cref="RunKey"/>.</summary>
    public byte[] key = [];
}

/// <summary>
/// The online runs that this player can go on with, the newest first. They are remembered for as long as servers keep them, in a line of the option file that
/// no report takes along.
/// </summary>
public static class OwnOnlineRuns
{
    public const int Most = 64; // what a hello has room for
    private const long SecondsToKeep = 90 * 24 * 60 * 60;

    public static List<OwnOnlineRun> All
    {
        get
        {
            try
            {
                var all = app.options.recentOnlineCoopSessions is { ValueIsDefault: false } kept ? JsonCodec.FromOutside<List<OwnOnlineRun>>(kept.Text) : null;
                return all?.FindAll(static run => run is { key.Length: RunKey.Length } && Clock.UnixSeconds - run.timestamp_lastJoined < SecondsToKeep) ?? [];
            }
            catch (JsonException)
            {
                return []; // somebody has written into the file
            }
        }
    }

    public static bool Has(string onlineGameID) => All.Exists(run => run.id == onlineGameID);

    /// <summary>What proves who he is in the run that he wants to join. For one in which he never was, it is a new one.</summary>
    public static byte[] KeyFor(IServerStruct server, string onlineGameID)
    {
        var all = All;
        if (onlineGameID.Length > 0)
            return all.Find(run => run.id == onlineGameID)?.key ?? RunKey.New();
        var here = all.FindAll(run => (run.address, run.port) == (server.Address, server.Port_UDP));
        if (server is not GameHeartbeat listed)
            return here.FirstOrDefault()?.key ?? RunKey.New();
        // The same server has one address at home, another one from outside, and maybe a new one tomorrow. Only among runs that look alike the address decides.
        return (here.Find(IsListed) ?? all.Find(IsListed))?.key ?? RunKey.New();

        bool IsListed(OwnOnlineRun run) => (run.netID, run.name) == (listed.netID, listed.name);
    }

    /// <summary>Whoever calls it writes the options.</summary>
    public static void Remember(GameStruct run, IServerStruct server, byte[] key)
    {
        var all = Others(run.onlineGameID);
        all.Insert(0, new OwnOnlineRun
        {
            id = run.onlineGameID,
            name = run.gameName,
            netID = run.netID.ushortValue,
            address = server.Address,
            port = server.Port_UDP,
            timestamp_lastJoined = Clock.UnixSeconds,
            key = key,
        });
        Write(all);
    }

    /// <inheritdoc cref="Remember"/>
    public static void Forget(GameStruct run) => Write(Others(run.onlineGameID));

    private static List<OwnOnlineRun> Others(string onlineGameID) => All.FindAll(run => run.id != onlineGameID);

    private static void Write(List<OwnOnlineRun> all) =>
        app.options.recentOnlineCoopSessions.SetText(all.Count == 0 ? "" : JsonCodec.FieldsOf(all.Take(Most).ToList()), saveToDisk: false);
}
