namespace Cindervale;

public sealed partial class Game
{
    /// <summary>The language chosen in the options; English until they are read.</summary>
    public Language? CurrentLanguage { get; private set; }

    /// <summary>Whoever shows texts writes them anew.</summary>
    public event Callback? LanguageChanged;

    /// <summary>From here on everything is written in that language. The options remember the choice, this does not.</summary>
    /// <returns>False, and nothing changes, when there is no translation.</returns>
    public bool SetLanguage(Language language)
    {
        if (language.IsEnglish)
        {
            db.NullifyNonEnglishStrings();
        }
        else if (db.gameState_downloadingLanguage.GetDownloadedTexts(language) is { } downloaded)
        {
            LanguageImporter.ImportNonEnglishStringsFromDictionary(downloaded, LanguageImportMode.SettingNonEnglishStrings, language.IniBasename);
        }
        else
        {
            if (Files.ReadText(language.IniUri) is not { } translation)
            {
                Log.Warn($"WARNING: Game.SetLanguage: there is no translation: {language.IniUri}");
                return false;
            }
            var texts = new Ini(null, false, false, translation).KeysAndValues;
            if (!texts.Keys.Any(db.dict_stringIDs_languageStrings.ContainsKey))
            {
                Log.Warn($"WARNING: Game.SetLanguage: this is no translation: {language.IniUri}");
                return false;
            }
            LanguageImporter.ImportNonEnglishStringsFromDictionary(texts, LanguageImportMode.SettingNonEnglishStrings, language.IniBasename);
        }

        FontManager.SetFontForAllTextComponents(language);
        CurrentLanguage = language;
        LanguageChanged?.Invoke();
        platform.OnLanguageChanged();
        return true;
    }
}
