namespace Cindervale;

// The language of all texts, and what translators need to try out theirs.
public sealed partial class Options
{
    /// <summary>The <see cref="Language.localSettingsKey"/>; empty follows the player's system.</summary>
    public readonly Option_Text language = new(OptionID.Language, OptionGroup.General, 40);

    /// <summary>The <see cref="Language.localSettingsKey"/> of a language that is not shipped; empty for none.</summary>
    public readonly Option_Text languageToDownload = Translators(OptionID.LanguageToDownload, "LanguageToDownload");
    public readonly Option_Text languageToDownload_googleSheetID = Translators(OptionID.LanguageToDownload_GoogleSheetID, "GoogleSheetID");

    /// <summary>A secret, so it is never written; translators give it on the command line.</summary>
    public readonly Option_Text languageToDownload_googleSheetsApiKey =
        new(OptionID.LanguageToDownload_GoogleSheetsApiKey, OptionGroup.General, 100)
        {
            TitleID = "Debug_ENGLISH_ONLY_GoogleSheetsAPIKey",
            IsKept = Option.Never,
        };

    /// <summary>Before the title screen stands.</summary>
    public void ApplyLanguage()
    {
        var wanted = Language.GetLanguage(language.Text);
        if (wanted == null && language.Text.Length > 0)
            Log.Warn($"WARNING: Options.ApplyLanguage: there is no language '{language.Text}'; the game speaks that of the system.");
        wanted ??= platform.GetDefaultLanguage();
        if (game.SetLanguage(wanted))
            return;
        game.SetLanguage(db.language_english); // whatever happens next has to be said in some language
        TellThatLanguageIsMissing(wanted);
    }

    /// <summary>The player's choice.</summary>
    /// <returns>False, and nothing changes, when there is no translation.</returns>
    public bool SetLanguage(Language newLanguage, bool writeOptionsToDisk)
    {
        if (!game.SetLanguage(newLanguage))
        {
            TellThatLanguageIsMissing(newLanguage);
            return false;
        }
        language.SetText(newLanguage.localSettingsKey, writeOptionsToDisk);
        return true;
    }

    private static void TellThatLanguageIsMissing(Language missing) =>
        Alert.ShowSimpleAlert("Error Setting Language", $"{missing.nativeName}: {missing.IniBasename}");

    private static Option_Text Translators(OptionID id, string title) => new(id, OptionGroup.General, 100) { TitleID = "Debug_ENGLISH_ONLY_" + title };
}
