namespace Cindervale;

/// <summary>The best of the world, of one kind at a time. They are asked for whenever somebody looks.</summary>
public sealed class Category_Leaderboards : Category
{
    private readonly FilterGroup filterGroup_attackMode = new("GameSetup_GameMode",
        [new Filter_AttackMode(LeaderboardAttackMode.RoomAttack, 0),
            new Filter_AttackMode(LeaderboardAttackMode.TimeAttack, LeaderboardEntrySubmitter.SpeedrunRoom)], FilterGroupType.Leaderboards);
    private readonly FilterGroup filterGroup_players = new("COMMON_Players",
        [
            new Filter_PlayerMode(GameSetupMode.Singleplayer, 1), new Filter_PlayerMode(GameSetupMode.CouchCoop, 2),
            new Filter_PlayerMode(GameSetupMode.NetworkCoop, 2), new Filter_PlayerMode(GameSetupMode.NetworkCoop, 3),
            new Filter_PlayerMode(GameSetupMode.NetworkCoop, 4),
        ],
        FilterGroupType.Leaderboards);

    private readonly Action action_showLeaderboardUI = new Action_MobileCloud_ShowLeaderboardUI();
    private Leaderboard leaderboardShown;

    private static LeaderboardEntryFetcher Fetcher => platform.leaderboardEntryFetcher;

    public override CategoryID ID => CategoryID.Leaderboards;
    public override string Name => GetString("Leaderboards_Leaderboards");
    public override TabGroup ParentTabGroup => db.tabGroup_progress;
    public override TabID ParentTabID => TabID.Leaderboards;
    public override bool IsAMainProgressCategory => true;
    public override bool ShowTouchArrows => false;

    /// <summary>Only the games service has lists, in a window of its own.</summary>
    public override bool UsesLeaderboardSplash => !platform.UsesLeaderboards;
    public override Action? EmptyAction => UsesLeaderboardSplash ? action_showLeaderboardUI : null;
    public override bool ShowRefreshButton => !UsesLeaderboardSplash && platform.SupportsMidGameSignIn;
    public override Action RefreshButtonAction => action_showLeaderboardUI;

    public override bool AllowPaginationDots => false;
    public override bool ShowLoadingSoul => Fetcher.IsFetching;
    public override bool LogWarningIfCategoryIsEmpty => false;
    public override string EmptyCategoryMessage => Fetcher.IsFetching ? ""
        : GetString(Fetcher.HasFailed ? "Internet_PleaseCheckYourInternetConnectionAndTryAgain" : "Leaderboards_NobodyIsOnThisList");

    /// <summary>It waits for somebody.</summary>
    public override string? EmptyPicture => UsesLeaderboardSplash || !Fetcher.IsFetching && !Fetcher.HasFailed ? "ui/crown_gold" : null;

    /// <summary>"Everybody: 1,204", or why the page has not been turned.</summary>
    public override string? InfoBelowRows => Fetcher.entriesBeingDisplayed.Count == 0 ? null
        : Fetcher.HasFailed ? GetString("Internet_PleaseCheckYourInternetConnectionAndTryAgain")
        : GetString("Leaderboards_GlobalEntries") + Language.Current.ColonAndSpace + NumberFormatter.FormatNumber(Fetcher.TotalGlobalEntries);

    private Leaderboard LeaderboardFromFilters
    {
        get
        {
            var (score, party) = (filterGroup_attackMode.CurrentFilter, filterGroup_players.CurrentFilter);
            return new Leaderboard(score.AttackMode, score.RoomTarget, party.GameSetupMode, party.PlayerCount, Ruleset.Default.ID, GameModeID.ClassicEndless);
        }
    }

    public override void CreateAndShowFiltersIfNeeded()
    {
        if (UsesLeaderboardSplash || canvasMenu.PrepForFilterGroups(filterGroup_attackMode, filterGroup_players))
            return;
        canvasMenu.CreateMenuFilter(filterGroup_attackMode, this);
        canvasMenu.CreateMenuFilter(filterGroup_players, this);
    }

    public override void OnBecameActiveCategory()
    {
        Fetch();
        RebuildItems();
    }

    /// <summary>Also after another choice above the rows.</summary>
    public override void OnAboutToShowMenuItems()
    {
        if (canvasMenu.CurrentCategory == this && leaderboardShown != LeaderboardFromFilters)
            Fetch();
        base.OnAboutToShowMenuItems();
    }

    private void Fetch()
    {
        if (UsesLeaderboardSplash)
            return;
        leaderboardShown = LeaderboardFromFilters;
        Fetcher.FetchEntriesForNewLeaderboard(leaderboardShown, canvasMenu.RowsWithRoomBelowFilters(Action_ViewLeaderboardEntry.Height));
        isDirty = true;
    }

    internal void OnEntriesArrived()
    {
        isDirty = true;
        if (canvasMenu.IsActive && canvasMenu.CurrentCategory == this)
            canvasMenu.SetCategoryAndUpdateAppearance(this, forceRebuildMenuItems: true);
    }

    protected override void CreateItems()
    {
        foreach (var entry in Fetcher.entriesBeingDisplayed)
            CreateCategoryItem(new Action_ViewLeaderboardEntry(entry), db.categoryItemGroup_cindervale2);
    }
}

/// <summary>Somebody's run among the best. The buttons turn the page.</summary>
public sealed class Action_ViewLeaderboardEntry(LeaderboardEntry entry) : Action
{
    public const float Height = 42f;

    private static LeaderboardEntryFetcher Fetcher => platform.leaderboardEntryFetcher;

    public override bool ShowLeaderboardEntry => true;
    public override LeaderboardEntry LeaderboardEntry => entry;
    public override float MenuItemHeight => Height;
    public override byte TotalConfirmButtonsToShow => 2;
    public override string ConfirmText => GetString("Leaderboards_PreviousPage");
    public override string ConfirmText_Secondary => GetString("Leaderboards_NextPage");
    public override bool DimConfirmButton => Fetcher.IsFetching || Fetcher.IsOnFirstPage;
    public override bool DimConfirmButton_Secondary => Fetcher.IsFetching || Fetcher.IsOnLastPage;

    public override void ExecuteAction() => Fetcher.FetchPreviousPage();
    public override void ExecuteAction_Secondary() => Fetcher.FetchNextPage();
    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_LeaderboardEntry();
}
