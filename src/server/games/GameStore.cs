using System.Security.Cryptography;

namespace Cindervale.Server;

/// <summary>
/// Runs on the disk. Each is a file named after the ID by which players ask for it; before the record stand its number and the sessions of its players, so that they find
/// back to their heroes also after the server was started anew.
/// </summary>
internal sealed class GameStore
{
    private const string Letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ"; // nobody can mistake one for another
    private const string Folder = "online";
    private const string Extension = ".cv2";
    private const long DaysToKeep = 90;

    private readonly Dictionary<ushort, string> onlineGameIDs = [];

    public GameStore()
    {
        foreach (var file in Files.List(Folder, "*" + Extension))
        {
            if (file.WriteTime < Clock.UnixSeconds - DaysToKeep * 24 * 60 * 60)
                Files.Delete(file.Path);
            else if (Files.Read(file.Path) is { Length: > 2 } bytes)
                onlineGameIDs[new DataReader(bytes).GetUShort()] = Path.GetFileNameWithoutExtension(file.Name);
        }
    }

    private static string FileOf(string onlineGameID) => Path.Combine(Folder, onlineGameID + Extension);

    /// <summary>Five letters that players can read to each other.</summary>
    public string NewOnlineGameID()
    {
        string id;
        do
            id = RandomNumberGenerator.GetString(Letters, NetworkHandshakeStruct.ONLINE_GAME_ID_MAX_LENGTH);
        while (onlineGameIDs.ContainsValue(id));
        return id;
    }

    /// <summary>One that no run has, whether somebody plays it or not.</summary>
    public NetID NewNetID()
    {
        ushort number;
        do
            number = (ushort)RandomNumberGenerator.GetInt32(1, ushort.MaxValue);
        while (onlineGameIDs.ContainsKey(number));
        return new NetID(NetIDType.Master, number);
    }

    /// <summary>A run that has ended is forgotten.</summary>
    public void Save(GameStruct run)
    {
        if (run.PartyHasDiedOrTouchedKittenStatue)
        {
            Files.Delete(FileOf(run.onlineGameID));
            return;
        }

        run.SetCurrentTimeAsSaveTime();
        run.ApplyGameStructVersion();
        var writer = new DataWriter(8192);
        writer.Put(run.netID.ushortValue);
        writer.PutList([.. run.netIDDatabase.playerStructs.Values], byte.MaxValue, static (to, player) =>
        {
            player.netID.AddBytesToWriter(to);
            to.Put(player.sessionID);
        });
        run.AddBytesToWriter(writer);
        onlineGameIDs[run.netID.ushortValue] = run.onlineGameID;
        Files.Write(FileOf(run.onlineGameID), writer.ToArray());
    }

    /// <inheritdoc cref="Load(string, out DisconnectReason)"/>
    public GameStruct? Load(NetID netID) => onlineGameIDs.TryGetValue(netID.ushortValue, out string? id) ? Load(id, out _) : null;

    /// <summary>Null with a reason if it cannot be played.</summary>
    public GameStruct? Load(string onlineGameID, out DisconnectReason reason)
    {
        reason = DisconnectReason.InvalidGameID;
        if (!onlineGameIDs.ContainsValue(onlineGameID)) // it becomes the name of a file
            return null;
        reason = DisconnectReason.FailedToLoadGameFromDisk;
        if (Files.Read(FileOf(onlineGameID)) is not { } bytes)
            return null;
        try
        {
            var reader = new DataReader(bytes);
            var netID = new NetID(NetIDType.Master, reader.GetUShort());
            var sessions = reader.GetList(reader.GetByte(), 7, static from => (NetID: from.GetNetID(), ID: from.GetInt()));
            var run = new GameStruct(reader);
            (run.netID, run.onlineGameID) = (netID, onlineGameID);
            foreach (var session in sessions)
                run.netIDDatabase.GetPlayerStruct(session.NetID)?.sessionID = session.ID;
            return run.CanBePlayed(Database.CurrentVersion.versionStruct) ? run : null;
        }
        catch (DamagedDataException damage)
        {
            Log.Warn($"{onlineGameID} is damaged. {damage.Message}");
            return null;
        }
    }
}
