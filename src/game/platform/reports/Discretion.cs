using System.Text.RegularExpressions;

namespace Cindervale;

/// <summary>
/// Takes out of a report what tells who plays here: secrets among the settings, names of people, and where on the disk things lie. Made anew for each report,
/// since it learns the names from the runs that it is shown.
/// </summary>
public sealed class Discretion
{
    private const string Blank = "***";
    private const string Introduction = "Somebody is called ";

    private readonly HashSet<string> names = [];
    private readonly (string Folder, string Instead)[] folders =
    [
        (Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Files.DataFolder)) ?? "", "<data>"),
        (Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory), "<game>"),
        (Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "~"),
    ];

    private Regex? finder;

    public Discretion()
    {
        Learn(Environment.UserName);
        Learn(Machine.Name);
        Learn(platform.AccountDisplayName);
        Learn(game.gameSetup.newCharacter_customName);
        foreach (var player in game.account.lastUsedHumanPlayerInfos)
            Learn(player.couchCoopPlayerName);
        Learn(game.account.lastDungeonNameUsed);
    }

    #region People in logs

    /// <summary>The log will tell of him, and may be sent when his run is long gone: so it says itself whom it names.</summary>
    public static void Introduce(string name)
    {
        if (IsName(name))
            Log.Info(Introduction + name);
    }

    public static void IntroduceEverybodyIn(GameStruct run)
    {
        Introduce(run.gameName);
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            Introduce(player.name);
    }

    public void LearnFromLog(string log)
    {
        for (int at = 0; (at = log.IndexOf(Introduction, at, StringComparison.Ordinal)) >= 0;)
        {
            at += Introduction.Length;
            int end = log.IndexOf('\n', at);
            Learn((end < 0 ? log[at..] : log[at..end]).Trim());
        }
    }

    #endregion

    private void Learn(string? name)
    {
        if (IsName(name) && names.Add(name!))
            finder = null;
    }

    /// <summary>"Player 1" is nobody, and a single letter would take half of the log with it.</summary>
    private static bool IsName(string? name) => name is { Length: > 1 } && !game.humanPlayers.Exists(player => GetString(player.stringID_name) == name);

    /// <summary>The text without names and places.</summary>
    public string? Clean(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        LearnFromLog(text);
        foreach (var (folder, instead) in folders)
        {
            if (folder.Length > 1)
                text = text.Replace(folder, instead, StringComparison.OrdinalIgnoreCase);
        }

        finder ??= new Regex($@"(?<!\w)(?:{string.Join('|', names.OrderByDescending(static name => name.Length).Select(Regex.Escape))})(?!\w)");
        return finder.Replace(text, Blank);
    }

    /// <summary>Settings as they stand in their file, without the lines that hold secrets.</summary>
    public string? CleanSettings(string? ini) =>
        ini == null ? null : Clean(string.Join('\n', ini.ToLines().Where(static line => !CommandLineArgumentImporter.IsSecret(line.Split('=')[0]))));

    /// <summary>Heroes and online runs lose the names that people gave them. The run must not be one that is played.</summary>
    public void Clean(GameStruct run)
    {
        Learn(run.gameName);
        run.gameName = "";
        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            Learn(player.name);
            Learn(player.lastUsedPlayerInfo.couchCoopPlayerName);
            player.name = "";
            player.lastUsedPlayerInfo = player.lastUsedPlayerInfo with { couchCoopPlayerName = null };
        }

        foreach (var creature in run.netIDDatabase.creatureStructs.Values)
        {
            if (names.Contains(creature.name))
                creature.name = "";
        }
    }

    /// <inheritdoc cref="Clean(GameStruct)"/>
    public static void Clean(Account account)
    {
        account.lastDungeonNameUsed = null;
        account.pendingLeaderboardSubmissions.Clear(); // they carry runs and logs of their own
        foreach (ref var player in account.lastUsedHumanPlayerInfos.AsSpan())
            player = player with { couchCoopPlayerName = null };
    }
}
