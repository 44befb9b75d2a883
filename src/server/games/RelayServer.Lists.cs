namespace Cindervale.Server;

// How players find it, and the runs on it. Asked on other threads than that of the runs, which only get what was written down for them.
internal sealed partial class RelayServer
{
    private const float BetweenLists = 1f; // seconds

    private double listedAt = double.NegativeInfinity;
    private volatile RelayServerStruct self = new();
    private volatile GameHeartbeat[] listed = [];

    private void WriteLists()
    {
        if (Clock.Uptime - listedAt < BetweenLists)
            return;
        listedAt = Clock.Uptime;
        string version = Database.CurrentVersion.GetString_XXX(appendLetter: false);
        self = new RelayServerStruct
        {
            name = settings.Name,
            port = (ushort)port.Number,
            port_tcp = (ushort)tcpPort,
            version = version,
            currentPlayerCount = (ushort)games.Values.Sum(static game => game.Seats.Count),
            currentGameCount = (ushort)games.Count,
            maximumGames = (ushort)settings.MaximumGames,
        };
        listed = [.. games.Values.Where(static game => game.IsListed).Select(game => new GameHeartbeat(game.Run, self, version, game.Password.IsSet))];
    }

    /// <summary>As JSON.</summary>
    /// <param name="host">What the asker calls this machine: only he knows how he can reach it.</param>
    /// <param name="forDevelopers">He wants to try things out. Nobody who plays in earnest shall meet him, nor he them.</param>
    public string ListServers(string host, bool forDevelopers = false) =>
        IsFor(forDevelopers) ? JsonCodec.ListOf([self], server => server.address = host) : "[]";

    /// <inheritdoc cref="ListServers"/>
    public string ListGames(string host, bool forDevelopers = false) => IsFor(forDevelopers) ? JsonCodec.ListOf(listed, game => game.address = host) : "[]";

    private bool IsFor(bool developers) => developers == settings.AllowsDevCommands;
}
