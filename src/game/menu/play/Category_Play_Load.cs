namespace Cindervale;

/// <summary>The saved runs of one way to play, the newest first.</summary>
public sealed class Category_Play_Load : Category
{
    public Category_Play_Load() => isDirty = true;

    public GameSetupMode GameSetupMode { get; set; } = GameSetupMode.Singleplayer;
    public bool IsForOnlineCoop => GameSetupMode == GameSetupMode.NetworkCoop;

    /// <summary>Whoever looks at the list sees it at once when files come or go.</summary>
    protected override int Source => HashCode.Combine(GameSetupMode, app.fileSystem.SavedGamesVersion);

    public override CategoryID ID => CategoryID.Play_Load;
    public override string Name => GetString("GameSetup_LoadGame");
    public override TabGroup ParentTabGroup => db.tabGroup_play2;
    public override TabID ParentTabID => GameSetupMode switch
    {
        GameSetupMode.Singleplayer => TabID.Play2_Singleplayer,
        GameSetupMode.CouchCoop => TabID.Play2_CouchCoop,
        _ => TabID.Play2_OnlineCoop,
    };

    public override Category? ParentCategory => GameSetupMode switch
    {
        GameSetupMode.Singleplayer => game.category_play2_singleplayer,
        GameSetupMode.CouchCoop => game.category_play2_couchCoop,
        _ => game.FindCategory(CategoryID.OnlineCoop_Load),
    };

    public override bool ShowsCloudSyncInfo => !IsForOnlineCoop && platform.ShowsCloudSyncInfoOnPlayCategories;
    public override bool LogWarningIfCategoryIsEmpty => app.options.logging_verboseStatsAndAchievements.IsEnabled;
    public override string EmptyCategoryMessage =>
        IsReading ? ""
        : !IsForOnlineCoop ? GetString("Save_NoSavedGamesFound")
        : KnownServers.WhyNobodyCanBeAsked ?? GetString(db.gameState_retrievingOnlineCoopSavedGames.finished
            ? "Save_NoSavedGamesFoundOnThisServer"
            : "Internet_PleaseCheckYourInternetConnectionAndTryAgain");

    /// <summary>Unlike others it stays as it is when it is empty.</summary>
    public override void OnAboutToShowMenuItems()
    {
        if (IsOutdated || reading is { IsDone: true })
            RebuildItems();
    }

    public override void OnCanvasMenuLateUpdate()
    {
        base.OnCanvasMenuLateUpdate();
        if (reading is { IsDone: true })
            canvasMenu.NeedsToForceRebuildCurrentCategory();
    }

    protected override void CreateItems()
    {
        if (IsForOnlineCoop)
        {
            foreach (var action in MakeRowsOfServer())
                CreateCategoryItem(action, db.categoryItemGroup_loadGame);
            return;
        }

        if (!ReadFiles())
            return; // the list follows as soon as it is known
        foreach (var action in MakeRows())
            CreateCategoryItem(action, db.categoryItemGroup_loadGame);
    }

    #region Reading

    private const int ReadAtOnce = 150_000; // bytes that nobody has to wait for

    /// <summary>What a file held when it was read. No run means that it is damaged.</summary>
    private sealed record SavedRun(File File, byte[] Bytes, GameStruct? Run, bool IsOfOtherVersion);

    private readonly Dictionary<File, SavedRun> savedRuns = [];
    private Job<List<SavedRun>>? reading;

    public bool IsReading => IsForOnlineCoop ? db.gameState_retrievingOnlineCoopSavedGames.IsOnStack : reading != null;
    public override bool ShowLoadingSoul => IsReading;

    /// <returns>False if somebody else reads them meanwhile: long runs take a while.</returns>
    private bool ReadFiles()
    {
        if (reading is { IsDone: false })
            return false;
        foreach (var found in reading?.Result ?? [])
            savedRuns[found.File] = found;
        reading = null;

        var files = app.fileSystem.SavedGameFiles;
        foreach (var gone in savedRuns.Keys.Except(files).ToArray())
            savedRuns.Remove(gone);
        var unread = files.Where(file => !savedRuns.TryGetValue(file, out var known) || known.Bytes != file.bytes)
            .Select(static file => (File: file, Bytes: file.bytes)).ToArray();
        if (unread.Sum(static file => file.Bytes.Length) > ReadAtOnce)
        {
            var version = app.version.versionStruct;
            reading = Jobs.Run(_ => unread.Select(file => Read(file.File, file.Bytes, version)).ToList());
            return false;
        }

        foreach (var (file, bytes) in unread)
            savedRuns[file] = Read(file, bytes, app.version.versionStruct);
        return true;
    }

    /// <summary>Also runs beside the frames.</summary>
    private static SavedRun Read(File file, byte[] bytes, VersionStruct version)
    {
        var run = GameStruct.NewFromUncompressedBytes(bytes);
        bool isOfOtherVersion = run is { hasBeenSet: true } && !run.IsCompatibleWithVersion(version);
        if (!isOfOtherVersion && run?.CanBePlayed(version) != true)
            run = null;
        run?.KeepOnlySummary();
        return new SavedRun(file, bytes, run, isOfOtherVersion);
    }

    #endregion

    /// <summary>One for each file, the newest first: also for what cannot be played, or nobody could ever delete it.</summary>
    private IEnumerable<Action> MakeRows()
    {
        var rows = new List<(int SavedAt, Action Row)>();
        foreach (var file in app.fileSystem.SavedGameFiles)
        {
            var (run, isOfOtherVersion) = (savedRuns[file].Run, savedRuns[file].IsOfOtherVersion);
            run ??= Game.ReadRunOrItsBackup(file, out _); // as it was before the last save, if that one is whole
            if (run == null && GameSetupMode == GameSetupMode.Singleplayer) // nobody knows whose it was
                rows.Add((int.MinValue, new Action_SaySavefileIsIncompatible(null, file, canOnlyBeDeleted: true)));
            if (run == null || run.gameSetupMode != GameSetupMode)
                continue;
            bool isCopy = rows.Exists(row => row.SavedAt == run.timestamp_lastSaved);
            if (isCopy)
                Log.Warn($"WARNING: Category_Play_Load: {file.NameWithExtension} was saved in the same second as another one. Is it a copy?");
            rows.Add((run.timestamp_lastSaved, isCopy || isOfOtherVersion
                ? new Action_SaySavefileIsIncompatible(run, file, canOnlyBeDeleted: isCopy)
                : ActionFor(run, file)));
        }

        return rows.OrderByDescending(static row => row.SavedAt).Select(static row => row.Row);
    }

    /// <summary>These runs lie on a server; what it sent of them is only looked at.</summary>
    private static IEnumerable<Action> MakeRowsOfServer()
    {
        foreach (byte[] bytes in db.gameState_retrievingOnlineCoopSavedGames.gameStructByteArrays)
        {
            if (GameStruct.NewFromUncompressedBytes(bytes) is not { hasBeenSet: true } run)
                continue;
            var file = new File("online", FileType.SavedGame, bytes);
            yield return run.IsCompatibleWithVersion(app.version.versionStruct)
                ? new Action_OnlineCoop_LoadGame(file, run)
                : new Action_SaySavefileIsIncompatible(run, file, canOnlyBeDeleted: false);
        }
    }

    private static Action ActionFor(GameStruct run, File file)
    {
        var load = new Action_GameSetup_SetGameStructAsCurrentGameStructAndLoadGame(file, run);
        int players = run.netIDDatabase.playerStructs.Count;
        return players == 1 ? load : new Action_ShowInputDeviceAssigner(players, InputDeviceAssignerIntention.ExecuteAction, load);
    }
}
