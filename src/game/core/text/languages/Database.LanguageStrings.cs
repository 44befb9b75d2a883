namespace Cindervale;

// The English texts, read from their files at start-up.
public partial class Database
{
    public readonly List<LanguageString> languageStrings = [];
    public readonly Dictionary<string, LanguageString> dict_stringIDs_languageStrings = [];
    public readonly SortedDictionary<string, LanguageStringGroup> languageStringGroups = new(StringComparer.Ordinal);

    partial void Rebuild_LanguageStrings()
    {
        languageStrings.Clear();
        dict_stringIDs_languageStrings.Clear();
        languageStringGroups.Clear();
        languageStrings.EnsureCapacity(4096);
        dict_stringIDs_languageStrings.EnsureCapacity(4096);
        // In the first folder, the name of a file begins the IDs of its texts; in the others, the IDs are written out.
        foreach (var file in TextFiles("english"))
            AddTexts(file, Path.GetFileNameWithoutExtension(file.Name) + "_");
        foreach (var file in TextFiles("names").Concat(TextFiles("talk")))
            AddTexts(file, "");
    }

    private static IReadOnlyList<FileEntry> TextFiles(string folder) => Files.List(Path.Combine(Files.ShippedFolder, "texts", folder), "*.ini");

    /// <summary>Reads "Key = text" without the detour over <see cref="Ini"/>: this happens each time before the first picture is seen.</summary>
    private void AddTexts(FileEntry file, string start)
    {
        LanguageStringGroup? group = null;
        foreach (var untrimmed in (Files.ReadText(file.Path) ?? "").AsSpan().EnumerateLines())
        {
            var line = untrimmed.Trim();
            int equalSign = line.IndexOf('=');
            if (equalSign <= 0 || line[0] is '#' or '[')
                continue;

            string id = string.Concat(start, line[..equalSign].TrimEnd());
            var text = new LanguageString(id, LineBreaks(line[(equalSign + 1)..].TrimStart().ToString()), group = GroupOf(id, group));
            if (dict_stringIDs_languageStrings.TryAdd(id, text))
                languageStrings.Add(text);
            else
                RegistryFaults.Add($"{file.Name}: there are two texts with the ID {id}.");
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
