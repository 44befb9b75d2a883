namespace Cindervale;

/// <summary>
/// The words behind the program's name. "-Key value" gives key = value, "-key" alone gives key = true. They count for as long as the program runs, win over what
/// the settings files say, and are never written back.
/// </summary>
public sealed class CommandLineArgumentImporter
{
    private static readonly string[] secrets = ["apikey", "sheetid", "password", "token"];

    /// <summary>Keys are in lower case and have no dash.</summary>
    public readonly Dictionary<string, string> arguments = [];

    /// <returns>False when a word had to be skipped because it belongs to no key.</returns>
    public bool ImportArguments(IReadOnlyList<string> words)
    {
        arguments.Clear();
        bool understoodAll = true;
        for (int i = 0; i < words.Count; i++)
        {
            string word = words[i].ToLowerInvariant();
            if (word is not ['-', _, ..])
            {
                understoodAll = false;
                Log.Warn("WARNING: CommandLineArgumentImporter.ImportArguments: Skipping argument: " + word + "; key does not start with `-`");
                continue;
            }
            string key = word[1..];
            string value = i + 1 < words.Count && words[i + 1] is not ['-', ..] ? words[++i] : "true";
            Log.Info($"CommandLineArgumentImporter.ImportArguments: Importing argument: {key} = {(IsSecret(key) ? "***" : value)}");
            arguments[key] = value;
        }
        return understoodAll;
    }

    /// <summary>Logs travel with error reports, so the values of such keys never enter them.</summary>
    public static bool IsSecret(string key) => secrets.Any(secret => key.Contains(secret, StringComparison.OrdinalIgnoreCase));

    /// <summary>All words in one line, fit for the log.</summary>
    public static string WithoutSecrets(IReadOnlyList<string> words)
    {
        var shown = new List<string>();
        for (int i = 0; i < words.Count; i++)
            shown.Add(i > 0 && words[i - 1].StartsWith('-') && IsSecret(words[i - 1]) && !words[i].StartsWith('-') ? "***" : words[i]);
        return string.Join(' ', shown);
    }
}
