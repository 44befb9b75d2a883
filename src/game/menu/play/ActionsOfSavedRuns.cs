namespace Cindervale;

/// <summary>A row that tells all about a saved run. It can always be deleted, unless it lies on a server.</summary>
public abstract class Action_SavedRun(File savedGameFile, GameStruct? run) : Action
{
    private Action? refreshButtonAction;

    public override float MenuItemHeight => CanvasMenuItemSavedGameContainer.MenuItemHeight;
    public override bool ShowSavedGame => true;
    public override GameStruct? GameStruct => run;
    public override File SavedGameFile => savedGameFile;
    public override string Title => GetString("GameSetup_LoadGame");
    public override string Description => "";
    public override string ConfirmText => GetString("GameSetup_LoadGame");

    public override bool ShowRefreshButton => app.fileSystem.GetExistingFile(savedGameFile.NameSansExtension) == savedGameFile;
    public override string RefreshButtonText => GetString("COMMON_Delete") + Language.Current.threeDots;
    public override Action RefreshButtonAction => refreshButtonAction ??= new Action_PromptToDeleteSingleSavedGame(savedGameFile);

    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_LoadSavedGame();
}

/// <summary>Goes on with a run where it was left.</summary>
public sealed class Action_GameSetup_SetGameStructAsCurrentGameStructAndLoadGame(File savedGameFile, GameStruct run) : Action_SavedRun(savedGameFile, run)
{
    private readonly GameSetupMode mode = run.gameSetupMode;

    public override string ConfirmText =>
        mode == GameSetupMode.CouchCoop ? GetString("InputDeviceAssigner_AssignDevices") + Language.Current.threeDots : base.ConfirmText;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Play);
    public override SoundEffectProfile? CustomConfirmSoundProfile => canvasMenu.increaseSoundProfile;

    public override void ExecuteAction()
    {
        if (platform.StorageTypeHasChangedThisSession)
        {
            AlertBox.ShowAlert_UnableToStart_StorageTypeHasChangedThisSession();
            return;
        }

        if (!game.LoadSavedGameFromFile(SavedGameFile, LoadingSpeed.Regular, isQuickRestart: false))
            return; // the player has been told why
        game.OnPlayerHasChosenToStartGame(hardResetHumanPlayers: false);
        if (!game.activeHumanPlayers.TrueForAll(static player => player.HasInputDevice)) // several have chosen theirs already
            game.HandOutInputDevices();
    }
}

/// <summary>A run of another version says so. What is damaged, or a copy of another one, has nothing to say.</summary>
public sealed class Action_SaySavefileIsIncompatible(GameStruct? run, File savedGameFile, bool canOnlyBeDeleted) : Action_SavedRun(savedGameFile, run)
{
    public override bool DimConfirmButton => canOnlyBeDeleted;
    public override bool UsesSubtitle => canOnlyBeDeleted && GameStruct != null;
    public override string Subtitle => GetString("FileSystem_CopiedRun");

    public override void ExecuteAction() => Alert.ShowTexts("Version_IncompatibleVersion", "Version_SavedGameIsIncompatibleMessage");
}

public sealed class Action_PromptToDeleteSingleSavedGame(File savedGameFile) : Action
{
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Minus);

    public override void ExecuteAction()
    {
        if (platform.StorageTypeHasChangedThisSession)
        {
            AlertBox.ShowAlert_UnableToDelete_StorageTypeHasChangedThisSession();
            return;
        }

        new Alert(
            GetString("Save_DeleteSavedGame"),
            GetString("Save_DeleteSavedGame_Question") + StringConsts.DoubleNewLine + GetString("COMMON_ThisActionCanNotBeUndone").WrapAsOrangeWarning(),
            new Action_DismissAlert(GetString("Menus_Cancel")),
            new Action_DeleteSingleSavedGame(savedGameFile))
        {
            id = AlertID.DeleteSingleSavedGame,
        }.ShowAlert();
    }
}

public sealed class Action_DeleteSingleSavedGame(File savedGameFile) : Action
{
    public override string ConfirmText => GetString("COMMON_Delete");
    public override SoundEffectProfile CustomConfirmSoundProfile => AlertBox.checkmarkSound;

    public override void ExecuteAction()
    {
        if (platform.StorageTypeHasChangedThisSession)
        {
            AlertBox.ShowAlert_UnableToDelete_StorageTypeHasChangedThisSession();
            return;
        }

        if (game.lastSavedGameFileLoaded == savedGameFile)
            game.lastSavedGameFileLoaded = null;
        bool isGone = app.fileSystem.DeleteFile(savedGameFile);
        alertBox.ClearAlertsWithID(AlertID.DeleteSingleSavedGame);
        session.LogAction(SessionActionID.DeletedSavedGameManually);
        if (isGone)
        {
            NotificationSystem.CreateNotification(
                game.notificationSystem.icon_hazard, GetString("COMMON_System"), GetString("Save_SavedGameDeleted"), NotificationSystem.colorProfile_default);
        }
        else
        {
            app.fileSystem.ShowFileLockedIOErrorAlert(app.fileSystem.GetFullPathAndFilenameForFile(savedGameFile));
        }

        game.category_play_load.RebuildItems();
        canvasMenu.SetCategoryAndUpdateAppearance(game.category_play_load, forceRebuildMenuItems: true);
    }
}
