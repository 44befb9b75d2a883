namespace Cindervale;

/// <summary>
/// Looks for everything in the game's data that leads nowhere: doubled IDs, texts, pictures and sounds that the code names and nobody made,
/// translations that fill in the wrong things. Runs as a test, and for people who only change texts: start the game with "-check".
/// </summary>
public static partial class ContentCheck
{
    /// <summary>
    /// Fills the registries anew, without a scene. There are no faults if all is well. A text without its translations is none: players read it in English
    /// until a translator comes by.
    /// </summary>
    public static (IReadOnlyList<string> Faults, IReadOnlyList<string> Untranslated) Run()
    {
        var before = Database.Global;
        var db = Database.Global = new Database();
        try
        {
            RegistryFaults.Clear();
            db.RebuildDatabase();
            var translations = db.languages.Where(static language => language.isActive && !language.IsEnglish)
                .Select(static language => (language, new Ini(language.IniUri, false, false).List_Entries)).ToArray();
            IEnumerable<string> faults = [.. RegistryFaults.All, .. Sounds.Problems, .. Rows(db), .. NamesInCode(db), .. Translations(db, translations),
                .. TextsThatNobodyReads(db), .. PicturesAndSoundsThatNobodyUses()];
            return ([.. faults.Distinct()], [.. Untranslated(db, translations)]);
        }
        finally
        {
            Database.Global = before;
        }
    }

    private static IEnumerable<string> NamesInCode(Database db)
    {
        var texts = db.dict_stringIDs_languageStrings;
        var sounds = Sounds.All.Select(static sound => sound.Name).ToHashSet();
        var pictures = Pictures.Names.ToHashSet();
        var pictureFolders = pictures.Select(static name => name[..(name.IndexOf('/') + 1)]).ToHashSet();
        var notTexts = NamesIn("not-texts.tsv");

        foreach (var (name, usedBy, _) in WordsInCode.Of(typeof(ContentCheck).Assembly.Location))
        {
            if (usedBy is "CinderBehaviour.GetString" or "CinderClass.GetString" or "Database.TextOf" or "Database.GetLanguageString")
            {
                if (!texts.ContainsKey(name))
                    yield return $"There is no text '{name}'.";
            }
            else if (usedBy is "Sounds.Get" or "SoundEffectProfile..ctor")
            {
                if (!sounds.Contains(name))
                    yield return $"There is no sound '{name}'.";
            }
            // What stands in rows may be the beginning of a name.
            else if (name.IndexOf('_') is > 0 and var end && db.languageStringGroups.ContainsKey(name[..end]))
            {
                if (name.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign == '_') && !notTexts.Contains(name) && !BeginsOneOf(texts.Keys, name))
                    yield return $"There is no text '{name}'.";
            }
            else if (name.IndexOf('/') is > 0 and var slash && pictureFolders.Contains(name[..(slash + 1)]) && !BeginsOneOf(pictures, name))
            {
                yield return $"There is no picture '{name}'.";
            }
        }
    }

    private static HashSet<string> NamesIn(string table) =>
        (Files.ReadText(Path.Combine(Files.ShippedFolder, "texts", table)) ?? "").ToLines().Select(static line => line.Split('\t')[0]).ToHashSet();

    private static bool BeginsOneOf(IEnumerable<string> names, string start) => names.Any(name => name.StartsWith(start, StringComparison.Ordinal));

    private static IEnumerable<string> Translations(Database db, (Language, IReadOnlyList<IniEntry>)[] translations)
    {
        foreach (var (language, entries) in translations)
        {
            if (entries.Count == 0)
                yield return $"{language.IniBasename}: there is no translation.";
            foreach (var entry in entries)
            {
                if (!db.dict_stringIDs_languageStrings.TryGetValue(entry.Key, out var english))
                    yield return $"{language.IniBasename}: there is no text '{entry.Key}'.";
                else if (english.FaultOf(Database.LineBreaks(entry.Value)) is { } fault)
                    yield return $"{language.IniBasename}: {fault}";
            }
        }
    }

    /// <summary>Texts that need no translation.</summary>
    private static readonly string[] sameEverywhere = ["Debug_", "DevCommand_", "DebugPanel_"];

    private static IEnumerable<string> Untranslated(Database db, (Language Language, IReadOnlyList<IniEntry> Entries)[] translations)
    {
        var known = translations.Select(static translation => translation.Entries.Select(static entry => entry.Key).ToHashSet()).ToArray();
        foreach (var text in db.languageStrings.Where(static text => !IsOneOf(sameEverywhere, text.StringID)))
        {
            var without = translations.Where((_, i) => !known[i].Contains(text.StringID)).Select(static translation => translation.Language.id).ToList();
            if (without.Count == 0)
                continue;
            string languages = without.Count == translations.Length ? "all languages" : string.Join(", ", without);
            yield return $"'{text.StringID}' waits for translators: {languages}.";
        }
    }
}
