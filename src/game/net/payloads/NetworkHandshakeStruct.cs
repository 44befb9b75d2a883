namespace Cindervale;

/// <summary>Who knocks at a server, and what for.</summary>
/// <param name="versionString">Digits and dots only.</param>
/// <param name="platformID">The platform of this machine.</param>
/// <param name="clientIntentionID">Decides which of the other fields travel.</param>
/// <param name="existingGameNetID">The run to join.</param>
/// <param name="newPlayerJoiningAccountDisplayName">What the player is called.</param>
/// <param name="gameName">What his new run is called.</param>
/// <param name="sessionID">Proves that he was in that run before; 0 if he was not.</param>
/// <param name="password">Of the run.</param>
/// <param name="lastUsedPlayerInfo">His looks; the run knows them if he was in it before.</param>
/// <param name="desiredOnlineGameID">A saved run to load.</param>
public readonly record struct NetworkHandshakeStruct(
    string versionString, PlatformID platformID, NetworkClientIntentionID clientIntentionID, NetID existingGameNetID, string newPlayerJoiningAccountDisplayName,
    string gameName, int sessionID, string password, LastUsedPlayerInfo lastUsedPlayerInfo, string desiredOnlineGameID)
    : INetworkMessageStruct<NetworkHandshakeStruct>
{
    public const int ONLINE_GAME_ID_MAX_LENGTH = 5;
    private const int VersionMaxLength = 17;

    /// <summary>Who he is in that run, from wherever he comes: see <see cref="RunKey"/>.</summary>
    public byte[] key { get; init; } = [];

    /// <summary>Those that he can go on with, for the list of saved runs. Only hints of his keys: this server may not be theirs.</summary>
    public IReadOnlyList<ulong> ownRuns { get; init; } = [];

    private bool IsHost => clientIntentionID == NetworkClientIntentionID.ConnectingAsHost;
    private bool IsClient => clientIntentionID == NetworkClientIntentionID.ConnectingAsClient;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.CV2_PutString(versionString, VersionMaxLength);
        writer.Put(platformID);
        writer.Put(clientIntentionID);
        if (IsClient)
            existingGameNetID.AddBytesToWriter(writer);
        if (IsClient || IsHost)
            writer.CV2_PutString(newPlayerJoiningAccountDisplayName, PlayerStruct.MaxNameLength);
        if (IsHost)
            writer.CV2_PutString(gameName, GameStruct.MaxNameLength);
        if (IsClient)
            writer.Put(sessionID);
        writer.CV2_PutString(password, Network.PasswordStringLength);
        if (!IsClient || sessionID == 0)
            lastUsedPlayerInfo.AddBytesToWriter(writer);
        writer.CV2_PutString(desiredOnlineGameID, ONLINE_GAME_ID_MAX_LENGTH);

        // Games from before there were keys end here.
        writer.Put(key.Length > 0);
        writer.PutBytes(key);
        writer.PutList(ownRuns, byte.MaxValue, static (to, hint) => to.Put(hint));
    }

    public static NetworkHandshakeStruct NewFromReader(DataReader reader)
    {
        string version = reader.CV2_GetString(VersionMaxLength);
        var platform = reader.Get<PlatformID>();
        var intention = reader.GetKnown<NetworkClientIntentionID>();
        var (isHost, isClient) = (intention == NetworkClientIntentionID.ConnectingAsHost, intention == NetworkClientIntentionID.ConnectingAsClient);
        var game = isClient ? reader.GetNetID() : default;
        string name = isHost || isClient ? GetLine(reader, PlayerStruct.MaxNameLength) : "";
        string gameName = isHost ? GetLine(reader, GameStruct.MaxNameLength) : "";
        int sessionID = isClient ? reader.GetInt() : 0;
        string password = reader.CV2_GetString(Network.PasswordStringLength);
        var looks = sessionID == 0 ? LastUsedPlayerInfo.NewFromReader(reader) : default;
        var hello = new NetworkHandshakeStruct(
            version, platform, intention, game, name, gameName, sessionID, password, looks, GetLine(reader, ONLINE_GAME_ID_MAX_LENGTH));
        return reader.AvailableBytes == 0 ? hello : hello with
        {
            key = reader.GetBool() ? reader.GetBytes(RunKey.Length) : [],
            ownRuns = reader.GetList(reader.GetByte(), sizeof(ulong), static from => from.GetULong()),
        };
    }

    /// <summary>What stands in logs: with a break in his name, somebody could write lines of his own there.</summary>
    private static string GetLine(DataReader reader, int maxLength) =>
        string.Concat(reader.CV2_GetString(maxLength).Where(static sign => !char.IsControl(sign)));

    /// <summary>Without password and key: this stands in logs.</summary>
    public override string ToString() =>
        $"NetworkHandshakeStruct:\nclientIntention.id: {clientIntentionID}\nexistingGameNetID: {existingGameNetID}\n" +
        $"desiredOnlineGameID: {desiredOnlineGameID}\n" +
        $"newPlayerJoiningAccountDisplayName: {newPlayerJoiningAccountDisplayName}";
}

/// <summary>The server's welcome: the whole run, and who of it the new one is.</summary>
/// <param name="newPlayerNetID">His record.</param>
/// <param name="gameStruct">The run.</param>
/// <param name="sessionID">With it he finds back to his place.</param>
public readonly record struct NetworkConfirmation_OkayToJoinGame(NetID newPlayerNetID, GameStruct gameStruct, int sessionID)
    : INetworkMessageStruct<NetworkConfirmation_OkayToJoinGame>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        newPlayerNetID.AddBytesToWriter(writer);
        gameStruct.AddBytesToWriter(writer);
        writer.Put(sessionID);
    }

    public static NetworkConfirmation_OkayToJoinGame NewFromReader(DataReader reader) => new(reader.GetNetID(), new GameStruct(reader), reader.GetInt());
}
