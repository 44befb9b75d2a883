/*
 * Builds the menu pages of online co-op: an entry page whose rows open joining, hosting and
 * loading, and the pages behind them. Hosting, loading and choosing a server share a base that
 * shows rows only while the player may play online and a retrieved server speaks this version;
 * otherwise its empty action offers signing in, a new query or entering servers. Joining stands
 * apart and lists runs from a retrieval of its own. Both kinds start their retrieval on becoming
 * the active category, by adding a game state to the stack, and read the results from that state.
 */
namespace Cindervale;

/// <summary>The ways to play with friends on other machines, where they meet, and how they call the player.</summary>
public sealed class Category_Play2_OnlineCoop : Category_Play2
{
    public override CategoryID ID => CategoryID.Play2_OnlineCoop;
    public override TabID ParentTabID => TabID.Play2_OnlineCoop;
    public override string Name => GetString("Play_OnlineCoop");

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_ShowCanvasMenuWithCategory(ForceCategoryType.OnlineCoop_Join), db.categoryItemGroup_onlineCoop);
        CreateCategoryItem(new Action_ShowCanvasMenuWithCategory(ForceCategoryType.OnlineCoop_Host), db.categoryItemGroup_onlineCoop);
        CreateCategoryItem(new Action_ShowCanvasMenuWithCategory(ForceCategoryType.OnlineCoop_Load), db.categoryItemGroup_onlineCoop);
        CreateCategoryItem(Action_NetworkSetup_SetServers.CreateRow(), db.categoryItemGroup_options);
        if (!platform.AccountDisplayName.HasLength())
            CreateCategoryItem(Action_NetworkSetup_SetOwnName.CreateRow(), db.categoryItemGroup_options);
    }
}

/// <summary>A page that needs to know a server. Without one it says why, and offers to look again.</summary>
public abstract class Category_NeedsServer : Category
{
    /// <summary>
    /// Stands in for the rows while they may not be seen: the built ones stay untouched, and
    /// Items.Count is 0, which is what the refresh button and the retrieval below test. Nothing may
    /// be added to it.
    /// </summary>
    private readonly List<CategoryItem> dummyEmptyItemList = [];

    protected static GameState_RetrievingRelayServers Servers => db.gameState_retrievingRelayServers;

    public override TabGroup ParentTabGroup => db.tabGroup_play2;
    public override TabID ParentTabID => TabID.Play2_OnlineCoop;
    public override Category? ParentCategory => game.FindCategory(CategoryID.Play2_OnlineCoop);

    /// <summary>
    /// Decided anew at each call, so signing out or a new list of servers counts at once, without
    /// building rows again. One server of this version is enough, even among many others.
    /// </summary>
    public override List<CategoryItem> Items =>
        platform.UserIsAllowedToPlayOnline && Servers.relayServerStructs.Exists(static server => server.SpeaksOurVersion) ? items : dummyEmptyItemList;
    public override bool RetrievesRelayServers => true;
    /// <summary>
    /// The order matters: without permission a query is no use, so signing in comes first; then the
    /// known servers are asked; only with none known does the player have to enter one.
    /// </summary>
    public override Action EmptyAction => !platform.UserIsAllowedToPlayOnline ? new Action_PromptUserToSignIn()
        : KnownServers.Any ? new Action_NetworkSetup_GetRelayServers()
        : Action_NetworkSetup_SetServers.CreateRow();
    public override string EmptyCategoryMessage => Servers.EmptyCategoryMessage;
    public override StageAct EmptyAct => StageAct.WaitingWithFriend;
    /// <summary>
    /// While the retrieval is on the stack the loading soul shows instead. The button leads to
    /// entering servers, because EmptyAction already covers asking the same ones again.
    /// </summary>
    public override bool ShowRefreshButton => Items.Count == 0 && !Servers.IsOnStack && KnownServers.MayBeMistyped;
    public override Action RefreshButtonAction { get; } = Action_NetworkSetup_SetServers.CreateRow();
    public override bool ShowLoadingSoul => Servers.IsOnStack;
    public override bool LogWarningIfCategoryIsEmpty => false;

    public override void OnBecameActiveCategory()
    {
        // Coming back to a page that has its rows asks nobody again, and a retrieval that still
        // runs is not added twice.
        if (!Servers.IsOnStack && Items.Count == 0 && KnownServers.Any && platform.UserIsAllowedToPlayOnline)
            Servers.AddToStack();
    }

    public override void OnAboutToShowMenuItems()
    {
        base.OnAboutToShowMenuItems();
        var name = network.customString_gameName;
        // A name that is neither empty nor the last suggestion was typed by the player, and stays.
        // If "A" was suggested and still stands there, it gives way to the name used last, say
        // "B"; a typed "C" does not.
        if (!name.IsNullOrEmpty && name.theString != network.suggestedGameName)
            return;
        name.SetStringAndTrimIfNeeded(game.account.lastDungeonNameUsed is { Length: > 0 } last ? last : GetString("Network_DefaultDungeonName"));
        // Read back after trimming. If the untrimmed name were kept here, a shortened suggestion
        // would look like the player's own next time and never be replaced.
        network.suggestedGameName = name.theString;
    }
}

public sealed class Category_OnlineCoop_Host : Category_NeedsServer
{
    public override CategoryID ID => CategoryID.OnlineCoop_Host;
    public override string Name => GetString("Multiplayer_CreateGame");

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_OnlineCoop_EnterCategoryToSelectServer(this), db.categoryItemGroup_createGame);
        CreateCategoryItem(
            new Action_NetworkSetup_EditText(network.customString_gameName, "Network_EditGameName", "Network_GameName"), db.categoryItemGroup_createGame);
        CreateCategoryItem(new Action_NetworkSetup_EditText(network.customString_createGame_password, "Network_EditPassword", "Network_Password"),
            db.categoryItemGroup_createGame);
        SetSelectedItem(CreateCategoryItem(new Action_OnlineCoop_CreateGame(), db.categoryItemGroup_createGame)); // all else may stay as it is
    }
}

public sealed class Category_OnlineCoop_Load : Category_NeedsServer
{
    public override CategoryID ID => CategoryID.OnlineCoop_Load;
    public override string Name => GetString("GameSetup_LoadGame");

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_OnlineCoop_EnterCategoryToSelectServer(this), db.categoryItemGroup_loadGame);
        SetSelectedItem(CreateCategoryItem(new Action_OnlineCoop_EnterCategoryToSelectSavedGame(), db.categoryItemGroup_loadGame)); // the server is known
    }
}

/// <summary>The servers of this version, the nearest first.</summary>
public sealed class Category_OnlineCoop_SelectServer : Category_NeedsServer
{
    /// <summary>
    /// The page to go back to. Until ShowFrom has run it is null, and the hosting page takes its
    /// place.
    /// </summary>
    private Category? __parentCategory;

    public override CategoryID ID => CategoryID.OnlineCoop_SelectServer;
    public override string Name => GetString("Network_SelectServer");
    public override Category? ParentCategory => __parentCategory ?? game.FindCategory(CategoryID.OnlineCoop_Host);

    public void ShowFrom(Category page)
    {
        // Set before the switch, so that whatever reads the parent during it finds the page the
        // player came from.
        __parentCategory = page;
        canvasMenu.SetCategoryAndUpdateAppearance(this, forceRebuildMenuItems: false);
    }

    protected override void CreateItems()
    {
        // Rows keep the order of the retrieved list. Nothing is sorted here, so the nearest come
        // first only if that list has them so.
        foreach (var server in Servers.relayServerStructs)
        {
            if (server.SpeaksOurVersion)
                CreateCategoryItem(new Action_NetworkSetup_SelectServer(server), db.categoryItemGroup_server);
        }
    }
}

/// <summary>The runs of others.</summary>
public sealed class Category_OnlineCoop_Join : Category
{
    private readonly Action refresh = new Action_RetrieveInternetGamesList(), enterAddress = Action_NetworkSetup_SetServers.CreateRow();

    private static GameState_RetrievingInternetGameList Runs => db.gameState_retrievingInternetGameList;

    public override CategoryID ID => CategoryID.OnlineCoop_Join;
    public override string Name => GetString("Network_JoinGame");
    public override TabGroup ParentTabGroup => db.tabGroup_play2;
    public override TabID ParentTabID => TabID.Play2_OnlineCoop;
    public override Category? ParentCategory => game.FindCategory(CategoryID.Play2_OnlineCoop);

    public override Action EmptyAction =>
        !platform.UserIsAllowedToPlayOnline ? new Action_PromptUserToSignIn() : KnownServers.Any ? refresh : Action_NetworkSetup_SetServers.CreateRow();
    public override string EmptyCategoryMessage => Runs.EmptyCategoryMessage;
    public override StageAct EmptyAct => StageAct.WaitingWithFriend;
    public override bool ShowLoadingSoul => Runs.IsOnStack;
    public override bool LogWarningIfCategoryIsEmpty => false;
    /// <summary>
    /// With runs in the list the button asks for them again. Without any it appears only once a
    /// request has failed and the servers may be mistyped, and then leads to entering them; after
    /// an empty answer without error, EmptyAction is the way to ask again.
    /// </summary>
    public override bool ShowRefreshButton => TotalItems > 0 || !Runs.IsOnStack && Runs.webRequestHasError && KnownServers.MayBeMistyped;
    public override Action RefreshButtonAction => TotalItems > 0 ? refresh : enterAddress;

    /// <summary>Whoever signs out no longer sees what he couldn't join.</summary>
    protected override int Source => platform.UserIsAllowedToPlayOnline ? 1 : 0;

    /// <summary>Whoever opens it wants to see who plays now.</summary>
    public override void OnBecameActiveCategory()
    {
        // Unlike the pages that need a server, this one asks even if it has rows already, since
        // runs come and go.
        if (KnownServers.Any && platform.UserIsAllowedToPlayOnline)
            Runs.AddToStack();
    }

    /// <summary>It stays empty until there is something to show.</summary>
    public override void OnAboutToShowMenuItems()
    {
        if (IsOutdated)
            RebuildItems();
    }

    /// <summary>The list may have another order now; whoever was about to join a run still is.</summary>
    public override void RebuildItems()
    {
        // Taken before the rebuild, which replaces the rows. The run is then found by its
        // heartbeat, because neither the old row nor its place in the list can be relied on; if it
        // is gone, the selection stays as the rebuild left it.
        var chosen = SelectedItem?.action.GameHeartbeat;
        base.RebuildItems();
        if (chosen != null && items.Find(item => chosen.Matches(item.action.GameHeartbeat)) is { } same)
            SetSelectedItem(same);
    }

    protected override void CreateItems()
    {
        if (!platform.UserIsAllowedToPlayOnline)
            return;
        // False sorts before true, and OrderBy is stable: runs that are just starting come first,
        // and within both groups the order of the list remains. Begun, new, begun becomes new,
        // begun, begun.
        foreach (var run in Runs.gameHeartbeats.OrderBy(static run => run.DungeonHasBegun))
            CreateCategoryItem(new Action_OnlineCoop_JoinGame(run), run.DungeonHasBegun ? db.categoryItemGroup_inProgress : db.categoryItemGroup_justStarting);
    }
}
