namespace Cindervale;

// The option files. Any saved change writes them as a whole: they are small, and nothing can be forgotten.
public sealed partial class Options
{
    /// <summary>The settings have their stored values, and the game follows them.</summary>
    public bool HasFinishedImporting { get; private set; }

    /// <summary>Reads whatever there is and applies every setting once. Bears being called several times; writes nothing.</summary>
    public void ImportValuesFromFileSystem()
    {
        // The synced file comes last: what followed the player here is newer than what lay here.
        foreach (string name in new[] { File.NameSansExtension_Options_Local, File.NameSansExtension_Options_Synced })
        {
            if (app.fileSystem.GetFileContentAsPlaintext(name) is { } text)
                TakeValues(new Ini(null, importCommandLineArguments: false, convertKeysToLowercase: true, text));
        }
        TakeValues(new Ini(null, importCommandLineArguments: true, convertKeysToLowercase: true));

        foreach (var option in list_options)
        {
            if (option.WorksOnCurrentPlatform)
                option.OnChanged(saveToDisk: false);
        }
        HasFinishedImporting = true;
    }

    private void TakeValues(Ini ini)
    {
        foreach (var option in list_options)
        {
            if (option.WorksOnCurrentPlatform)
                option.SetValueFromIni(ini);
        }
    }

    /// <param name="includeSyncedFile">A setting that lies there as well has changed.</param>
    /// <param name="customGamepadNumber">Which custom gamepad was changed, if any.</param>
    public void GenerateIniFilesAndCommitToDisk(bool includeSyncedFile, byte customGamepadNumber = 0)
    {
        Commit(FileType.Options_Local, IniOf(static _ => true));
        if (includeSyncedFile && platform.UsesCloudStorage)
            Commit(FileType.Options_Synced, IniOf(static option => option.IsSyncable));
        if (customGamepadNumber > 0)
            Unfinished.Note("files of custom gamepads");
    }

    private Ini IniOf(Func<Option, bool> belongs)
    {
        var ini = new Ini();
        foreach (var option in list_options)
        {
            if (belongs(option) && option.IsWorthAddingToIni)
                ini.AddEntry(option.group.ToString(), new IniEntry(option.IniKey, option.ValueAsString));
        }
        return ini;
    }

    private static void Commit(FileType type, Ini ini, int number = 0) => app.fileSystem.AddOrReplaceFile(new File(ini, type, number), commitFile: true, out _);
}
