using System.Globalization;

namespace Cindervale;

/// <summary>
/// Settings and translations as text: "[ SECTION ]", "key = value", "# comment". A key stands once in the whole text; sections only order
/// the lines for people who read them.
/// </summary>
public sealed class Ini
{
    private const string EqualSign = "=";

    private readonly bool _convertKeysToLowercase;
    private readonly List<IniSection> list_sections = [];
    private readonly List<IniEntry> list_entries = [];
    private readonly Dictionary<string, IniEntry> dict_entries = [];

    /// <summary>When its file was last written, in Unix seconds; 0 when the text did not come from a path.</summary>
    public readonly int modifiedTimestamp;

    public Ini() { }

    /// <summary>Reads a file, or a text that is at hand already.</summary>
    public Ini(string? iniPath, bool importCommandLineArguments, bool convertKeysToLowercase, string? existingContents = null)
    {
        _convertKeysToLowercase = convertKeysToLowercase;
        string? text = existingContents;
        if (!text.HasLength() && iniPath.HasLength())
        {
            if (System.IO.File.Exists(iniPath))
            {
                modifiedTimestamp = System.IO.File.GetLastWriteTimeUtc(iniPath).ToUnixTimestamp();
                text = Files.ReadText(iniPath);
            }
            else
            {
                Log.Warn($"WARNING: INI file does not exist: {iniPath}");
            }
        }

        if (text.HasLength())
            Read(text);
        if (importCommandLineArguments && app != null)
            Import(app.commandLineArgumentImporter.arguments);
    }

    public IReadOnlyList<IniEntry> List_Entries => list_entries;

    /// <summary>A copy.</summary>
    public Dictionary<string, string> KeysAndValues => dict_entries.ToDictionary(static pair => pair.Key, static pair => pair.Value.Value);

    private void Read(string text)
    {
        IniSection? section = null;
        foreach (string untrimmed in text.ToLines())
        {
            string line = untrimmed.Trim();
            if (line is ['[', .. var name, ']'])
            {
                section = new IniSection(name);
                list_sections.Add(section);
                continue;
            }

            int equalSign = line.IndexOf(EqualSign, StringComparison.Ordinal);
            if (equalSign < 0 || line.Length < 2 || line[0] is '[' or '#')
                continue;

            string key = Spelled(line[..equalSign].Trim());
            var entry = new IniEntry(key, line[(equalSign + 1)..].Trim());
            if (!dict_entries.TryAdd(key, entry))
            {
                Log.Warn($"WARNING: Ini.Construct: INI already contains key: {key}");
                continue;
            }

            list_entries.Add(entry);
            section?.entries.Add(entry); // a line above the first section can be looked up, but has no place to be written to
        }
    }

    /// <summary>Values from the command line win; those without a line in the text are never written.</summary>
    internal void Import(IReadOnlyDictionary<string, string> arguments)
    {
        foreach (var (key, value) in arguments)
        {
            if (dict_entries.TryGetValue(key, out var entry))
                entry.Value = value;
            else
                list_entries.Add(dict_entries[key] = new IniEntry(key, value));
        }
    }

    private string Spelled(string key) => _convertKeysToLowercase ? key.ToLowerInvariant() : key;

    public bool ContainsKey(string key) => dict_entries.ContainsKey(Spelled(key));
    public bool ContainsValueForKey(string key) => GetString(key).HasLength();
    public string? GetString(string key) => dict_entries.GetValueOrDefault(Spelled(key))?.Value;

    /// <summary>Only "1" and "true" are true.</summary>
    public bool GetBool(string key) => GetString(key) is "1" or StringConsts.True;

    public int GetInt(string key, int defaultValue) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : defaultValue;

    // Option files may hold greater numbers; only their low bits count.
    public byte GetByte(string key) => (byte)GetInt(key, 0);

    /// <summary>Adds a line to a section, or gives the line with that key another value.</summary>
    public void AddEntry(string sectionName, IniEntry entry)
    {
        if (dict_entries.TryGetValue(entry.Key, out var old))
        {
            old.Value = entry.Value;
            return;
        }

        var section = list_sections.Find(section => section.name == sectionName);
        if (section == null)
            list_sections.Add(section = new IniSection(sectionName));
        section.entries.Add(entry);
        list_entries.Add(entry);
        dict_entries.Add(entry.Key, entry);
    }

    /// <summary>For lookups alone: it is not written.</summary>
    public void SetKeyAndValue(string newKey, string newValue) => dict_entries[newKey] = new IniEntry(newKey, newValue);

    public string ContentsAsString
    {
        get
        {
            var text = new StringBuilder();
            foreach (var section in list_sections)
            {
                if (section.entries.Count == 0)
                    continue;
                text.Append("[ ").Append(OneLine(section.name).ToUpperInvariant()).Append(" ]\n");
                foreach (var entry in section.entries)
                    text.Append(OneLine(entry.Key)).Append(" = ").Append(OneLine(entry.Value)).Append('\n');
                text.Append('\n');
            }

            return text.ToString().Trim();
        }
    }

    public byte[] TextContentsToBytes => Encoding.UTF8.GetBytes(ContentsAsString);

    /// <summary>A line break inside a typed name must not begin a setting of its own.</summary>
    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
