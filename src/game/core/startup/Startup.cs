namespace Cindervale;

/// <summary>
/// Brings the game up. Everything that exists once wakes in one fixed order, in one call; then one phase after the other waits for what it
/// needs, one a frame, until the title screen stands.
/// </summary>
public sealed class Startup : CinderBehaviour
{
    public enum Phase : byte { Starting, StartingPlatform, StartingFileSystem, SettingLanguage, Done }

    public Phase phase;

    public override void OnCreated()
    {
        app.commandLineArgumentImporter.ImportArguments(Application.Arguments);
        Makers.Read();
        App.SetTargetFrameRate(platform.defaultTargetFramerate, setFixedTimestep: true);
        platform.SetValuesForDeviceScreen(device.screen);
        app.OnAwake();
        platform.PopulateResolutions();
        device.OnAwake();
        device.gamepads.OnAwake();
        db.OnAwake();
        device.OnAwake2();
        app.options.OnAwake();
        platform.RebuildBannedTasks();
        game.OnAwake();
    }

    public override void Late()
    {
        switch (phase)
        {
            case Phase.Starting:
                phase = Phase.StartingPlatform;
                platform.StartStartingForStartup();
                break;

            case Phase.StartingPlatform when platform.hasFinishedStartingForStartup:
                phase = Phase.StartingFileSystem;
                if (platform.IsReadyToCreateSavefileDirectory)
                {
                    app.CreateSavefileDirectory();
                    app.fileSystem.Clear_ThenLoadFilesFromDiskOrCloud();
                }
                break;

            case Phase.StartingFileSystem when app.fileSystem.HasFinishedLoadingFilesForStartup:
                phase = Phase.SettingLanguage; // first: whatever is wrong with a file must not keep the game from starting, now and every time after
                StartWithFiles();
                break;

            case Phase.SettingLanguage when db.gameState_downloadingLanguage.FinishesBeforeStartup():
                phase = Phase.Done;
                Enabled = false;
                try
                {
                    app.options.ApplyLanguage();
                }
                finally
                {
                    Application.RunsInBackground = app.IsHeadlessServer; // until here it did not wait for anybody to look
                    db.gameState_showingTitleScreen.AddToStack();
                    if (Files.IsInUseElsewhere)
                    {
                        new Alert(GetString("FileSystem_AlreadyRunning"), GetString("FileSystem_AlreadyRunning_Sentence"), new Action_ForceQuitImmediately())
                            .ShowAlert();
                    }
                    else
                    {
                        app.fileSystem.TellPlayerAboutTroubles();
                    }
                }
                break;
        }
    }

    private static void StartWithFiles()
    {
        Log.Info("Signed in (if supported). Loading options...");
        game.ImportAccountAndOptionsFromFileSystem();

        if (app.options.StoredScreenMode is { } mode)
        {
            Log.Info($"Startup: options.HasEnoughScreenResolutionData is true. Setting resolution: {mode.Width} x {mode.Height}");
            app.SetScreenResolution(mode, app.options.fullscreen.IsEnabled, saveToDisk: false);
        }
        else
        {
            platform.PickAndSetBestResolution();
        }
        platform.OnLocalOptionsFinishedImportingFromIniFile();
        device.gamepads.OnStartup();
        app.options.uiScale.EnforceScaleCapIfNeeded();
    }
}
