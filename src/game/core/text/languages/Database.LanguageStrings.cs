namespace Cindervale;

// The English texts, read from their files at start-up.
public partial class Database
{
    public readonly List<LanguageString> languageStrings = [];
    public readonly Dictionary<string, LanguageString> dict_stringIDs_languageStrings = [];
    public readonly Dictionary<string, LanguageStringGroup> languageStringGroups = [];

    private static readonly Lazy<List<(string ID, string English, string File)>> shippedTexts = new(ReadTexts);

    /// <summary>Lets other threads read the texts and compile the rules and rows while the window opens.</summary>
    public static void BeginPreparing()
    {
        Work.Run(static () => (shippedTexts.Value, Ruleset.Params_0_2, Ruleset.Params_0_3_6));
        Work.Run(CompileMaps);
        Work.Run(CompileRows);
    }

    private void Rebuild_LanguageStrings()
    {
        languageStrings.Clear();
        dict_stringIDs_languageStrings.Clear();
        languageStringGroups.Clear();
        languageStrings.EnsureCapacity(shippedTexts.Value.Count);
        dict_stringIDs_languageStrings.EnsureCapacity(shippedTexts.Value.Count);
        LanguageStringGroup? group = null;
        foreach (var (id, english, file) in shippedTexts.Value)
        {
            var text = new LanguageString(id, english, group = GroupOf(id, group));
            if (dict_stringIDs_languageStrings.TryAdd(id, text))
                languageStrings.Add(text);
            else
                RegistryFaults.Add($"{file}: there are two texts with the ID {id}.");
        }
    }

    private static List<(string, string, string)> ReadTexts()
    {
        var texts = new List<(string, string, string)>(4096);
        // In the first folder, the name of a file begins the IDs of its texts; in the others, the IDs are written out.
        foreach (var file in TextFiles("english"))
            ReadTexts(file, Path.GetFileNameWithoutExtension(file.Name) + "_", texts);
        foreach (var file in TextFiles("names").Concat(TextFiles("talk")))
            ReadTexts(file, "", texts);
        return texts;
    }

    private static IReadOnlyList<FileEntry> TextFiles(string folder) => Files.List(Path.Combine(Files.ShippedFolder, "texts", folder), "*.ini");

    /// <summary>Reads "Key = text" without the detour over <see cref="Ini"/>: this happens each time before the first picture is seen.</summary>
    private static void ReadTexts(FileEntry file, string start, List<(string, string, string)> into)
    {
        foreach (var untrimmed in (Files.ReadText(file.Path) ?? "").AsSpan().EnumerateLines())
        {
            var line = untrimmed.Trim();
            int equalSign = line.IndexOf('=');
            if (equalSign > 0 && line[0] is not ('#' or '['))
                into.Add((string.Concat(start, line[..equalSign].TrimEnd()), LineBreaks(line[(equalSign + 1)..].TrimStart().ToString()), file.Name));
        }
    }

    /// <summary>The files hold one text a line.</summary>
    internal static string LineBreaks(string text) => text.Contains("[new") ? text.Replace("[new_line]", "\n").Replace("[newline]", "\n") : text;

    private LanguageStringGroup GroupOf(string id, LanguageStringGroup? last)
    {
        int end = id.IndexOf('_');
        var name = end < 0 ? id : id.AsSpan(0, end);
        if (last != null && name.SequenceEqual(last.Name))
            return last;
        string key = name.ToString();
        if (!languageStringGroups.TryGetValue(key, out var group))
            languageStringGroups.Add(key, group = new LanguageStringGroup(key));
        return group;
    }
}
