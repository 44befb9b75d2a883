namespace Cindervale;

/// <summary>The settings given on the command line: "-key value", or "-key" alone for "true". They win over the option files.</summary>
public sealed class CommandLineArgumentImporter
{
    private static readonly string[] secretWords = ["apikey", "sheetid", "password", "token", "currentonlinegame", "recentonlinecoop"];

    /// <summary>The keys are in lower case, without the dash.</summary>
    public readonly Dictionary<string, string> arguments = [];

    /// <summary>Something on the command line belonged to no key.</summary>
    public bool SkippedAnArgument { get; private set; }

    public void ImportArguments(IReadOnlyList<string> given)
    {
        arguments.Clear();
        SkippedAnArgument = false;
        for (int i = 0; i < given.Count; i++)
        {
            string key = given[i].ToLowerInvariant();
            if (key is not ['-', _, ..])
            {
                Log.Warn($"WARNING: CommandLineArgumentImporter.ImportArguments: Skipping argument: {key}; key does not start with `-`");
                SkippedAnArgument = true;
                continue;
            }

            key = key[1..];
            bool hasValue = i + 1 < given.Count && given[i + 1] is not ['-', ..];
            string value = hasValue ? given[++i] : StringConsts.True;
            Log.Info($"CommandLineArgumentImporter.ImportArguments: Importing argument: {key} = {(IsSecret(key) ? "***" : value)}");
            arguments[key] = value;
        }
    }

    /// <summary>Logs travel with reports: values of such keys never appear in them.</summary>
    public static bool IsSecret(string key) => secretWords.Any(word => key.Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>The whole command line, fit for the log.</summary>
    public static string WithoutSecrets(IReadOnlyList<string> given) => string.Join(' ', given.Select((word, i) =>
        i > 0 && given[i - 1].StartsWith('-') && IsSecret(given[i - 1]) && !word.StartsWith('-') ? "***" : word));
}
