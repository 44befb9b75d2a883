namespace Cindervale;

/// <summary>One online run, as lists describe it and as this machine remembers it. The names of the fields are those of the lists.</summary>
public sealed class GameHeartbeat : CinderClass, IServerStruct
{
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
    public NetID ExistingGameNetID => new(NetIDType.Master, netID);
    public bool IsOfficial => isOfficial == 1;
    public bool DungeonHasBegun => dungeonHasBegun == 1;

    public void PopulatePlayerHeartbeats(GameStruct run)
    {
        playerHeartbeats.Clear();
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            playerHeartbeats.Add(new PlayerHeartbeat { name = player.name });
        currentPlayerCount = (byte)playerHeartbeats.Count;
    }

    /// <summary>The same run on the same server, whatever has changed in it.</summary>
    public bool Matches(GameHeartbeat? other) =>
        other != null && (other.name, other.netID, other.address, other.port, other.version) == (name, netID, address, port, version);
}
