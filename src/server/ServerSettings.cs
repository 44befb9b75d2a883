using System.Globalization;

namespace Cindervale.Server;

/// <summary>What the owner of a server may choose, on the command line.</summary>
internal sealed record ServerSettings
{
    private const string Help = """
        Cindervale2Server [-port 5888] [-name "Our keep"] [-folder path] [-games 200] [-webport 5880] [-webkey ABCDE] [-devcommands on]

          -port     where players find it, over UDP and TCP. If it is another one, they type it behind the address: 192.168.0.7:5920
          -name     what players see
          -folder   where runs, reports and scores are kept
          -games    the most that run at once; one network may begin a tenth of them
          -webport  a second door for scores, reports and news, which -port takes as well; "none" for a server that takes none
          -webkey   forms with scores must carry this word; the games know it from their own settings
          -devcommands
                    "on" lets developers call creatures into their runs, which then count for nothing; only games that
                    were started with -usedevcommandservers find such a server, and they find no other
        """;

    public int Port { get; init; } = RelayServerStruct.StandardPort;
    public string Name { get; init; } = Environment.MachineName;

    /// <summary>Null for the usual one.</summary>
    public string? Folder { get; init; }
    public int MaximumGames { get; init; } = 200;

    /// <summary>Null if the server takes no scores and reports.</summary>
    public int? WebPort { get; init; } = KnownServers.OlderWebPort;

    /// <summary>Somebody has asked for just that one. Otherwise a second server on the same machine does without.</summary>
    public bool WebPortIsWanted { get; init; }
    public string WebKey { get; init; } = "";

    /// <summary>Runs are for trying things out.</summary>
    public bool AllowsDevCommands { get; init; }

    /// <summary>Null if it was asked for something that it does not know; the help has been shown.</summary>
    public static ServerSettings? Read(string[] arguments)
    {
        var settings = new ServerSettings();
        for (int i = 0; i + 1 < arguments.Length; i += 2)
        {
            string value = arguments[i + 1];
            settings = arguments[i] switch
            {
                "-port" when ushort.TryParse(value, CultureInfo.InvariantCulture, out ushort port) => settings with { Port = port },
                "-name" => settings with { Name = value },
                "-folder" => settings with { Folder = value },
                "-games" when ushort.TryParse(value, CultureInfo.InvariantCulture, out ushort games) => settings with { MaximumGames = games },
                "-webport" when value == "none" => settings with { WebPort = null },
                "-webport" when ushort.TryParse(value, CultureInfo.InvariantCulture, out ushort port) =>
                    settings with { WebPort = port, WebPortIsWanted = true },
                "-webkey" => settings with { WebKey = value },
                "-devcommands" when value is "on" or "off" => settings with { AllowsDevCommands = value == "on" },
                _ => null,
            };
            if (settings == null)
                break;
        }

        if (settings != null && arguments.Length % 2 == 0)
            return settings;
        Console.WriteLine(Help);
        return null;
    }
}
