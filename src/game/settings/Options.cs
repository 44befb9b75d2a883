namespace Cindervale;

/// <summary>All settings, and the files that keep them.</summary>
public sealed partial class Options : CinderBehaviour
{
    public void OnAwake() => Unfinished.Note("settings");

    /// <summary>Bears being called several times; writes nothing.</summary>
    public void ImportValuesFromFileSystem() => Unfinished.Note("settings");

    /// <summary>Null until a player has chosen one.</summary>
    public ScreenMode? StoredScreenMode => null;
    public bool StartsInFullScreen => false;

    /// <summary>Saves the run when the player looks away.</summary>
    public bool SavesOnPause => true;

    public void SetResolutionData(ScreenMode mode) => Unfinished.Note("settings");
    public void ApplyUIScale() => Unfinished.Note("settings");

    /// <summary>The language that was named when the program was started, or English.</summary>
    public void ApplyLanguage()
    {
        var wanted = Language.GetLanguage(app.commandLineArgumentImporter.arguments.GetValueOrDefault("language"));
        if (wanted == null || !game.SetLanguage(wanted))
            game.SetLanguage(db.language_english);
    }

    /// <summary>The <see cref="Language.localSettingsKey"/> of a language that is not shipped; empty for none.</summary>
    public string LanguageToDownload => "";

    public void GenerateIniFilesAndCommitToDisk(bool includeSyncedFile, byte customGamepadNumber = 0) => Unfinished.Note("settings");
}
