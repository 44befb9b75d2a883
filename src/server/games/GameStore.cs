using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;

namespace Cindervale.Server;

/// <summary>A run that waits for its players.</summary>
/// <param name="Run">Its record.</param>
/// <param name="Password">Still the one that it was begun with.</param>
/// <param name="PlayedFrom">The addresses of all who were in it before there were keys. They show the run to whoever may be one of them, and prove
/// nothing.</param>
internal sealed record SavedGame(GameStruct Run, GamePassword Password, IReadOnlyCollection<string> PlayedFrom);

/// <summary>
/// Runs on the disk. Each is a file named after the ID by which players ask for it; before the record stand its number and by what its players are known, so
/// that they find back to their heroes also after the server was started anew; behind it stands the password.
/// </summary>
internal sealed class GameStore
{
    private const string Letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ"; // nobody can mistake one for another
    private const string Folder = "online";
    private const string Extension = ".cv2";
    private const long DaysToKeep = 90;
    private const int MostRuns = 20_000; // some hundred megabytes; there are numbers for three times as many

    private const int MostPlaces = 32, LongestPlace = 45; // letters of an address
    private const byte TracesFollow = byte.MaxValue; // in place of the number of places, which began such files before there were keys

    /// <summary>One run, without reading all of it.</summary>
    private sealed record Kept(string OnlineGameID, Trace[] Traces, IReadOnlyCollection<string> PlayedFrom, long SavedAt);

    /// <summary>Of the key of one player: see <see cref="RunKey"/>.</summary>
    private readonly record struct Trace(NetID Player, byte[] Bytes);

    private readonly ConcurrentDictionary<ushort, Kept> kept = new(); // also searched beside the runs that are played

    public GameStore()
    {
        foreach (var file in Files.List(Folder, "*" + Extension).OrderByDescending(static file => file.WriteTime))
        {
            if (IsTooOld(file.WriteTime) || kept.Count >= MostRuns)
                unwritten[Path.Combine(Folder, file.Name)] = null; // nobody waits until all of them are gone
            else if (Files.Read(file.Path) is { } bytes)
                Remember(Path.GetFileNameWithoutExtension(file.Name), bytes, file.WriteTime);
        }
    }

    private static bool IsTooOld(long savedAt) => savedAt < Clock.UnixSeconds - DaysToKeep * 24 * 60 * 60;

    /// <summary>The oldest go, as they would when the server starts.</summary>
    private void MakeRoom()
    {
        while (!kept.IsEmpty && kept.MinBy(static run => run.Value.SavedAt) is var (number, oldest) && (kept.Count > MostRuns || IsTooOld(oldest.SavedAt)))
        {
            unwritten[FileOf(oldest.OnlineGameID)] = null;
            kept.TryRemove(number, out _);
        }
    }

    private void Remember(string onlineGameID, byte[] bytes, long savedAt)
    {
        try
        {
            var reader = new DataReader(bytes);
            ushort number = reader.GetUShort();
            var (traces, places) = ReadWhoPlayed(reader);
            kept[number] = new Kept(onlineGameID, traces, places, savedAt);
        }
        catch (DamagedDataException damage)
        {
            Log.Warn($"{onlineGameID} is damaged. {damage.Message}");
        }
    }

    private static (Trace[] Traces, string[] Places) ReadWhoPlayed(DataReader reader)
    {
        Trace[] traces = [];
        byte count = reader.GetByte();
        if (count == TracesFollow)
        {
            traces = reader.GetList(reader.GetByte(), RunKey.Length, static from => new Trace(from.GetNetID(), from.GetBytes(RunKey.Length)));
            count = reader.GetByte();
        }

        return (traces, reader.GetList(count, 4, static from => HouseholdOf(from.CV2_GetString(LongestPlace))));
    }

    /// <summary>There was a time when each network of a household was one of its own.</summary>
    private static string HouseholdOf(string place) => IPAddress.TryParse(place, out var address) ? TcpDoor.NetworkOf(address) : place;

    private static string FileOf(string onlineGameID) => Path.Combine(Folder, onlineGameID + Extension);

    /// <summary>Five letters that players can read to each other.</summary>
    public string NewOnlineGameID()
    {
        string id;
        do
            id = RandomNumberGenerator.GetString(Letters, NetworkHandshakeStruct.ONLINE_GAME_ID_MAX_LENGTH);
        while (Exists(id));
        return id;
    }

    /// <summary>One that no run has.</summary>
    /// <param name="isPlayed">Not all runs that somebody plays are kept yet.</param>
    public NetID NewNetID(Func<ushort, bool> isPlayed)
    {
        ushort number;
        do
            number = (ushort)RandomNumberGenerator.GetInt32(1, ushort.MaxValue);
        while (kept.ContainsKey(number) || isPlayed(number)); // two of three are free
        return new NetID(NetIDType.Master, number);
    }

    #region The disk

    /// <summary>
    /// By file; null for one that goes. Disks take their time, and nobody's game stands still for them. Of each file only the last state counts.
    /// </summary>
    private readonly ConcurrentDictionary<string, byte[]?> unwritten = new();
    private Job<bool>? writing;
    private double writtenAt;

    public void Frame()
    {
        const double PauseOfFullDisk = 10.0; // seconds
        if (unwritten.IsEmpty || writing is { IsDone: false } || writing is { Result: false } && Clock.Uptime - writtenAt < PauseOfFullDisk)
            return;
        (writing, writtenAt) = (Jobs.Run(_ => Write()), Clock.Uptime);
    }

    /// <summary>Whoever calls it himself waits until everything is there.</summary>
    /// <returns>False if something could not be written. It stays here, where its players find it as well, until it can.</returns>
    public bool Write()
    {
        bool isAllThere = true;
        lock (unwritten)
        {
            foreach (var change in unwritten)
            {
                if (change.Value == null ? Files.Delete(change.Key) : Files.Write(change.Key, change.Value))
                    unwritten.TryRemove(change); // if nothing newer has come meanwhile
                else
                    isAllThere = false;
            }
        }

        return isAllThere;
    }

    #endregion

    private bool Exists(string onlineGameID) => kept.Any(run => run.Value.OnlineGameID == onlineGameID);

    /// <summary>A run that has ended is forgotten, and one that has not left the home room is not worth keeping.</summary>
    public void Save(OnlineGame game)
    {
        var run = game.Run;
        if (run.PartyHasDiedOrTouchedKittenStatue)
        {
            unwritten[FileOf(run.onlineGameID)] = null;
            kept.TryRemove(run.netID.ushortValue, out _);
            return;
        }

        if (!run.DungeonHasBegun)
            return;
        _ = run.TotalSecondsPlayed; // a running stopwatch writes only what was asked for
        run.SetCurrentTimeAsSaveTime();
        run.ApplyGameStructVersion();
        var writer = new DataWriter(8192);
        writer.Put(run.netID.ushortValue);
        Trace[] traces = [.. run.netIDDatabase.playerStructs.Values.Where(static player => player.keyTrace.Length > 0)
            .Select(static player => new Trace(player.netID, player.keyTrace))];
        string[] places = traces.Length == run.TotalPlayers ? [] : [.. game.PlayedFrom.TakeLast(MostPlaces)]; // all have come again since there are keys
        writer.Put(TracesFollow);
        writer.PutList(traces, byte.MaxValue, static (to, trace) =>
        {
            trace.Player.AddBytesToWriter(to);
            to.PutBytes(trace.Bytes);
        });
        writer.PutList(places, byte.MaxValue, static (to, place) => to.CV2_PutString(place, LongestPlace));
        writer.PutList([.. run.netIDDatabase.playerStructs.Values], byte.MaxValue, static (to, player) =>
        {
            player.netID.AddBytesToWriter(to);
            to.Put(player.sessionID);
        });
        run.AddBytesToWriter(writer);
        game.Password.AddBytesToWriter(writer);
        kept[run.netID.ushortValue] = new Kept(run.onlineGameID, traces, places, Clock.UnixSeconds);
        unwritten[FileOf(run.onlineGameID)] = writer.ToArray();
        MakeRoom();
    }

    /// <summary>What somebody needs to see of the runs that he was in, the newest first. Reading them takes a while, and nobody waits for it.</summary>
    public Job<List<byte[]>> SummariesFor(IReadOnlyList<ulong> ownRuns, string place)
    {
        const int Most = 20;
        return Jobs.Run(_ =>
        {
            var hints = ownRuns.ToHashSet();
            var his = kept.Select(static run => run.Value)
                .Where(run => Array.Exists(run.Traces, trace => hints.Contains(RunKey.HintOf(trace.Bytes))) || run.PlayedFrom.Contains(place));
            // Somebody may have hundreds: those are not even read.
            return his.OrderByDescending(static run => run.SavedAt).Take(Most).Select(run => Read(run.OnlineGameID, out var _)?.Run).OfType<GameStruct>()
                .Select(static run =>
                {
                    run.KeepOnlySummary();
                    var writer = new DataWriter(2048);
                    run.AddBytesToWriter(writer);
                    return writer.ToArray();
                }).ToList();
        });
    }

    /// <inheritdoc cref="Load(string, out DisconnectReason)"/>
    public SavedGame? Load(NetID netID) => kept.TryGetValue(netID.ushortValue, out var run) ? Load(run.OnlineGameID, out _) : null;

    /// <summary>Null with a reason if it cannot be played.</summary>
    public SavedGame? Load(string onlineGameID, out DisconnectReason reason)
    {
        reason = DisconnectReason.InvalidGameID;
        if (!Exists(onlineGameID)) // it becomes the name of a file
            return null;
        return Read(onlineGameID, out reason);
    }

    private SavedGame? Read(string onlineGameID, out DisconnectReason reason)
    {
        reason = DisconnectReason.FailedToLoadGameFromDisk;
        if (!unwritten.TryGetValue(FileOf(onlineGameID), out byte[]? bytes))
            bytes = Files.Read(FileOf(onlineGameID));
        if (bytes == null)
            return null;
        try
        {
            var reader = new DataReader(bytes);
            var netID = new NetID(NetIDType.Master, reader.GetUShort());
            var (traces, playedFrom) = ReadWhoPlayed(reader);
            var sessions = reader.GetList(reader.GetByte(), 7, static from => (NetID: from.GetNetID(), ID: from.GetInt()));
            var run = new GameStruct(reader);
            (run.netID, run.onlineGameID) = (netID, onlineGameID);
            foreach (var trace in traces)
                run.netIDDatabase.GetPlayerStruct(trace.Player)?.keyTrace = trace.Bytes;
            foreach (var session in sessions)
                run.netIDDatabase.GetPlayerStruct(session.NetID)?.sessionID = session.ID;
            var password = reader.AvailableBytes > 0 ? GamePassword.NewFromReader(reader) : GamePassword.Of(""); // there was a time when none was kept
            return run.CanBePlayed(Database.CurrentVersion.versionStruct) ? new SavedGame(run, password, playedFrom) : null;
        }
        catch (DamagedDataException damage)
        {
            Log.Warn($"{onlineGameID} is damaged. {damage.Message}");
            return null;
        }
    }
}
