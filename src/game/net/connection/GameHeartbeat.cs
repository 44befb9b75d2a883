/*
 * Holds what is known of one online run, whether its fields were filled from outside or by the
 * constructor from a GameStruct and its server. NetworkClient can connect to it through
 * IServerStruct, it carries its own ping through IPingable, and it describes itself as text for a
 * menu panel. Yes-or-no values are kept as numbers, and only 1 counts as yes. The player list and
 * currentPlayerCount belong together and are refilled in one go by PopulatePlayerHeartbeats. The
 * description is built anew on each read, so it shows the ping and the players of that moment.
 */
namespace Cindervale;

/// <summary>One online run, as lists describe it and as this machine remembers it. The names of the fields are those of the lists.</summary>
public sealed class GameHeartbeat : CinderClass, IServerStruct, IPingable
{
    private const int LongestWord = 64; // of what comes from lists

    public string name = "";
    public ushort netID;
    public string address = "";
    public ushort port;
    public ushort port_tcp;
    public string version = "";
    public byte currentPlayerCount;
    public byte maximumPlayers;
    public byte dungeonHasBegun;
    public byte hasPassword;
    public List<PlayerHeartbeat> playerHeartbeats = [];
    public string serverName = "";
    public int timestamp_lastJoined;
    public int isOfficial;

    public GameHeartbeat() { }

    public GameHeartbeat(GameStruct run, IServerStruct server, string version, bool hasPassword)
    {
        (name, netID, this.version) = (run.gameName, run.netID.ushortValue, version);
        (serverName, address, port, port_tcp) = (server.ServerName, server.Address, server.Port_UDP, server.Port_TCP);
        this.hasPassword = hasPassword ? (byte)1 : (byte)0;
        dungeonHasBegun = run.DungeonHasBegun ? (byte)1 : (byte)0;
        maximumPlayers = run.playerLimit;
        PopulatePlayerHeartbeats(run);
    }

    public string ServerName => serverName;
    public string Address => address;
    public ushort Port_UDP => port;
    public ushort Port_TCP => port_tcp;
    public string Version => version;
    /// <summary>
    /// Only the ushort part of the run's ID is kept in netID, so the type Master is put back here.
    /// </summary>
    public NetID ExistingGameNetID => new(NetIDType.Master, netID);
    public bool IsOfficial => isOfficial == 1;
    public bool DungeonHasBegun => dungeonHasBegun == 1;

    public void PopulatePlayerHeartbeats(GameStruct run)
    {
        // Emptied first, so that a repeated call replaces the names instead of listing them twice;
        // the count is then taken from the finished list.
        playerHeartbeats.Clear();
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            playerHeartbeats.Add(new PlayerHeartbeat { name = player.name });
        currentPlayerCount = (byte)playerHeartbeats.Count;
    }

    /// <summary>Nobody else is let in once they have gone into the keep.</summary>
    public byte PlayersItMayHave => DungeonHasBegun ? currentPlayerCount : maximumPlayers;

    public PingRequest? Ping { get; set; }

    public void OnPingUpdated()
    {
        // Redraws only if this very run is selected in an open menu. A ping for any other entry is
        // merely stored in Ping.
        if (canvasMenu.IsActive && canvasMenu.CurrentCategory?.SelectedItem?.action.GameHeartbeat == this)
            canvasMenu.UpdateRightPanelAndButtons(forceUpdate: true);
    }

    /// <summary>All that a player may want to know before he joins. Names are those of others.</summary>
    public string DescriptionForPanel
    {
        get
        {
            var text = new StringBuilder();
            // Without a ping request the value is -1, the same number that Network.PingOfServer
            // uses for no connection.
            AddLine("Multiplayer_Ping", (Ping?.Milliseconds ?? -1).ToString_XMilliseconds(wrapWithColor: true));
            // With 2 players in a run for 4 this reads 2 / 4 before the dungeon has begun and 2 /
            // 2 afterwards, because PlayersItMayHave then falls back to the current count.
            AddLine("COMMON_Players", $"{currentPlayerCount} / {PlayersItMayHave}");
            if (serverName.HasLength())
                AddLine("COMMON_Server", UIText.Plain(serverName, LongestWord).Trim());
            AddLine("Network_Address", $"{UIText.Plain(address, LongestWord)}:{port}");
            AddLine("Version_Version", UIText.Plain(version, LongestWord));
            if (hasPassword == 1)
                AddLine("Multiplayer_RequiresPassword", GetString("COMMON_Yes"));
            text.Append((GetString("COMMON_Players") + Language.Current.ColonAndSpace).WrapAsYellow()).Append('\n');
            foreach (var player in playerHeartbeats)
                text.Append(' ').AddGreyBullet().Append(' ').Append(UIText.Plain(player.name, PlayerStruct.MaxNameLength)).Append('\n');
            return text.Append(StringConsts.DoubleNewLine).ToString();

            void AddLine(string stringID, string value) =>
                text.Append((GetString(stringID) + Language.Current.ColonAndSpace).WrapAsYellow()).Append(value).Append(StringConsts.DoubleNewLine);
        }
    }

    /// <summary>The same run on the same server, whatever has changed in it.</summary>
    public bool Matches(GameHeartbeat? other) =>
        other != null && (other.name, other.netID, other.address, other.port, other.version) == (name, netID, address, port, version);
}
