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
    public override TabGroup ParentTabGroup => db2.tabGroup_play2;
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
    public override bool LogWarningIfCategoryIsEmpty => false;
    public override string EmptyCategoryMessage => GetString(IsForOnlineCoop ? "Save_NoSavedGamesFoundOnThisServer" : "Save_NoSavedGamesFound");

    /// <summary>Unlike others it stays as it is when it is empty: reading runs takes a while.</summary>
    public override void OnAboutToShowMenuItems()
    {
        if (IsOutdated)
            RebuildItems();
    }

    protected override void CreateItems()
    {
        if (IsForOnlineCoop)
        {
            Unfinished.Note("runs that wait on a server");
            return;
        }

        foreach (var action in ReadRuns())
            CreateCategoryItem(action, db2.categoryItemGroup_loadGame);
    }

    /// <summary>One row for each file: also for what cannot be played, or nobody could ever delete it.</summary>
    private IEnumerable<Action> ReadRuns()
    {
        var rows = new List<(int SavedAt, Action Row)>();
        foreach (var file in app.fileSystem.SavedGameFiles)
        {
            var run = Game.ReadRunOrItsBackup(file, out bool isOfOtherVersion);
            if (isOfOtherVersion)
                run = GameStruct.NewFromUncompressedBytes(file.bytes);
            if (run == null && GameSetupMode == GameSetupMode.Singleplayer) // nobody knows whose it was
                rows.Add((int.MinValue, new Action_SaySavefileIsIncompatible(null, file, canOnlyBeDeleted: true)));
            if (run == null || run.gameSetupMode != GameSetupMode)
                continue;
            bool isCopy = rows.Exists(row => row.SavedAt == run.timestamp_lastSaved);
            if (isCopy)
                Log.Warn($"WARNING: Category_Play_Load: {file.NameWithExtension} was saved in the same second as another one. Is it a copy?");
            rows.Add((run.timestamp_lastSaved, isCopy || isOfOtherVersion ? new Action_SaySavefileIsIncompatible(run, file, canOnlyBeDeleted: isCopy) : ActionFor(run, file)));
        }

        return rows.OrderByDescending(static row => row.SavedAt).Select(static row => row.Row);
    }

    private static Action ActionFor(GameStruct run, File file)
    {
        var load = new Action_GameSetup_SetGameStructAsCurrentGameStructAndLoadGame(file, run);
        int players = run.netIDDatabase.playerStructs.Count;
        return players == 1 ? load : new Action_ShowInputDeviceAssigner(players, InputDeviceAssignerIntention.ExecuteAction, load);
    }
}
