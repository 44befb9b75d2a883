/*
 * Replaces the applied translation as a whole: the old words are cleared, each entry is looked up
 * by its ID and stored, and then the texts still empty in groups that are ready for translation
 * are logged. The spreadsheet half of the class can fill the dictionary, but shows nothing until
 * it is passed in here.
 */
namespace Cindervale;

/// <summary>Lays a translation over the English texts, and says in the log what it lacks.</summary>
public static partial class LanguageImporter
{
    private const int MostMissingNamed = 99;

    public static void ImportNonEnglishStringsFromDictionary(IReadOnlyDictionary<string, string> texts, LanguageImportMode mode, string languageName)
    {
        // Otherwise a text that the new dictionary lacks would keep the words of the language
        // applied before.
        db.NullifyNonEnglishStrings();
        foreach (var (key, text) in texts)
        {
            if (key.Contains(' '))
                continue;
            if (db.dict_stringIDs_languageStrings.TryGetValue(key, out var languageString))
            {
                languageString.nonEnglish = Database.LineBreaks(text);
            }
            else
            {
                Log.Warn($"WARNING: LanguageImporter.ImportNonEnglishStringsFromDictionary: {languageName}: " +
                    $"dict_stringIDs_languageStrings does not contain key for stringID {key}");
            }
        }

        // The search stops at 100, one above the limit: up to 99 are named one by one, a hundredth
        // turns them into a single warning.
        var missing = db.languageStrings.Where(static text => !text.nonEnglish.HasLength() && text.Group.IsReadyForTranslation)
            .Take(MostMissingNamed + 1).ToList();
        if (missing.Count > MostMissingNamed)
        {
            Log.Warn($"WARNING: LanguageImporter.ImportNonEnglishStringsFromDictionary: {languageName}: 100 or more non-English strings have no length.");
            return;
        }

        foreach (var text in missing)
            Log.Warn($"WARNING: LanguageImporter: {languageName}: LanguageString with stringID {text.StringID}: nonEnglishString has no length.");
        if (missing.Count == 0 && mode == LanguageImportMode.VerifyingNonEnglishStrings)
            Log.Info($"LanguageImporter: {languageName}: Finished verifying. All non-English strings contain an entry.");
    }
}
