using System.Globalization;

namespace Cindervale.Server;

/// <summary>What the owner of a server may choose, on the command line.</summary>
internal sealed record ServerSettings
{
    private const string Help = """
        Cindervale2Server [-port 5888] [-name "Our keep"] [-folder path] [-games 200] [-webport 5880] [-webkey ABCDE]

          -port     where players find it: UDP, and TCP for networks that close UDP
          -name     what players see
          -folder   where runs, reports and scores are kept
          -games    the most that run at once
          -webport  where games send scores and reports, and ask for news; "none" for a server without
          -webkey   forms with scores must carry this word; the games know it from their own settings
        """;

    public int Port { get; init; } = RelayServerStruct.StandardPort;
    public string Name { get; init; } = Environment.MachineName;

    /// <summary>Null for the usual one.</summary>
    public string? Folder { get; init; }
    public int MaximumGames { get; init; } = 200;

    /// <summary>Null if the server shall not do it.</summary>
    public int? WebPort { get; init; } = 5880;
    public string WebKey { get; init; } = "";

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
                "-webport" when ushort.TryParse(value, CultureInfo.InvariantCulture, out ushort port) => settings with { WebPort = port },
                "-webkey" => settings with { WebKey = value },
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
