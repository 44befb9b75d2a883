using System.Globalization;

namespace Cindervale.Server;

/// <summary>Runs that nobody plays at the moment. Each is a file named after the ID by which players ask for it.</summary>
internal sealed class GameStore
{
    private const string Letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ"; // nobody can mistake one for another
    private const string Folder = "online";

    private readonly SeedFactory chance = new();

    public GameStore() => chance.InitSeedFactory(BitConverter.ToInt32(System.Security.Cryptography.RandomNumberGenerator.GetBytes(sizeof(int))));

    private static string FileOf(string onlineGameID) => Path.Combine(Folder, onlineGameID + ".cv2");

    /// <summary>Five letters that players can read to each other.</summary>
    public string NewOnlineGameID()
    {
        while (true)
        {
            string id = System.Security.Cryptography.RandomNumberGenerator.GetString(Letters, NetworkHandshakeStruct.ONLINE_GAME_ID_MAX_LENGTH);
            if (!Files.Exists(FileOf(id)))
                return id;
        }
    }

    /// <summary>One that no running game has.</summary>
    public NetID NewNetID(ICollection<ushort> taken)
    {
        while (true)
        {
            ushort number = chance.GetRandomUShort();
            if (number != 0 && !taken.Contains(number))
                return new NetID(NetIDType.Master, number);
        }
    }

    public void Save(GameStruct run)
    {
        if (run.PartyHasDiedOrTouchedKittenStatue)
        {
            Files.Delete(FileOf(run.onlineGameID));
            return;
        }

        run.SetCurrentTimeAsSaveTime();
        run.ApplyGameStructVersion();
        Files.Write(FileOf(run.onlineGameID), run.Bytes);
    }

    /// <summary>Null with a reason if it cannot be played.</summary>
    public GameStruct? Load(string onlineGameID, out DisconnectReason reason)
    {
        reason = DisconnectReason.InvalidGameID;
        if (onlineGameID.Length != NetworkHandshakeStruct.ONLINE_GAME_ID_MAX_LENGTH || onlineGameID.Any(static letter => !Letters.Contains(letter, StringComparison.Ordinal)))
            return null; // it becomes the name of a file
        if (Files.Read(FileOf(onlineGameID)) is not { } bytes)
            return null;
        reason = DisconnectReason.FailedToLoadGameFromDisk;
        var run = GameStruct.NewFromUncompressedBytes(bytes);
        return run?.CanBePlayed(Database.CurrentVersion.versionStruct) == true ? run : null;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Files.PathOf(Folder)}");
}
