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
        Import(FileType.Options_Local, TakeValues);
        Import(FileType.Options_Synced, TakeValues);
        TakeValues(new Ini(null, importCommandLineArguments: true, convertKeysToLowercase: true));
        Import(FileType.Options_Player, GetKeyboardProfile(KeyboardProfileID.RegularPlayer).SetValuesFromIni, number: 1);
        for (int player = 1; player <= Platform.MaxCouchCoopPlayers; player++)
            Import(FileType.Options_Player, ControllerProfileOf(player).SetValuesFromIni, player);
        for (byte number = 1; device.gamepads.GetCustomGamepadProfile(number) is { } gamepad; number++)
            Import(FileType.Options_CustomGamepad, gamepad.ImportValuesFromIni, number);

        foreach (var option in list_options)
        {
            if (option.WorksOnCurrentPlatform)
                option.OnChanged(saveToDisk: false);
        }
        HasFinishedImporting = true;
    }

    private static void Import(FileType type, Action<Ini> read, int number = 0)
    {
        if (app.fileSystem.GetFileContentAsPlaintext(File.NameOfOptions(type, number)) is { } text)
            read(new Ini(null, importCommandLineArguments: false, convertKeysToLowercase: true, text));
    }

    private ControllerProfile ControllerProfileOf(int player) => GetControllerProfile(ControllerProfileID.Player1 + (byte)(player - 1));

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
        Export(FileType.Options_Local, ini => AddValues(ini, onlySyncable: false));
        if (includeSyncedFile && platform.UsesCloudStorage)
            Export(FileType.Options_Synced, ini => AddValues(ini, onlySyncable: true));
        for (int player = 1; player <= Platform.MaxCouchCoopPlayers; player++)
        {
            Export(FileType.Options_Player, ini =>
            {
                if (player == 1)
                    GetKeyboardProfile(KeyboardProfileID.RegularPlayer).AddEntriesToIni(ini);
                ControllerProfileOf(player).AddEntriesToIni(ini);
            }, player);
        }
        if (device.gamepads.GetCustomGamepadProfile(customGamepadNumber) is { } gamepad)
            Export(FileType.Options_CustomGamepad, gamepad.AddEntriesToIni, customGamepadNumber);
    }

    private static void Export(FileType type, Action<Ini> write, int number = 0)
    {
        var ini = new Ini();
        write(ini);
        app.fileSystem.AddOrReplaceFile(new File(ini, type, number), commitFile: true, out _);
    }

    private void AddValues(Ini ini, bool onlySyncable)
    {
        foreach (var option in list_options)
        {
            if (option.IsWorthAddingToIni && (option.IsSyncable || !onlySyncable))
                ini.AddEntry(option.group.ToString(), new IniEntry(option.IniKey, option.ValueAsString));
        }
    }
}
