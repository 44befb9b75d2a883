/*
 * Creates the menu's pages once and makes them findable by CategoryID. CreateCategories lists them
 * and hands them to Register, which files them in dict_categories, then initialises them, then
 * chooses the page on which each area of the menu first opens. Before that has run, lookups find
 * nothing and the lastOpened fields are null. Afterwards FindCategory answers quietly and
 * GetCategory logs a miss. Register reads tab groups from db, so db has to exist by then.
 */
namespace Cindervale;

// The pages of the menu. Who builds one adds it to the list; who is asked for by name gets a field as well.
public sealed partial class Game
{
    /// <summary>
    /// Pages kept in fields are created with the Game and are the very objects listed in
    /// CreateCategories. Listing a new instance instead would split them: code using the field
    /// would change a page that the menu doesn't show.
    /// </summary>
    public readonly Category_MainMenu category_mainMenu = new();
    public readonly Category_ContextMenuForFilterGroup category_contextMenuForFilterGroup = new();

    // Inventory
    public readonly Category_Inventory_ManageItem category_inventory_manageItem = new();

    // Play
    public readonly Category_Play2_Singleplayer category_play2_singleplayer = new();
    public readonly Category_Play2_CouchCoop category_play2_couchCoop = new();
    /// <summary>
    /// Action_ShowCanvasMenuWithCategory compares this object with what FindCategory returns for
    /// Play_Load, so field and registered page must stay one instance.
    /// </summary>
    public readonly Category_Play_Load category_play_load = new();
    public readonly Category_GameModeSetup category_gameModeSetup = new();
    /// <summary>
    /// Its gameModeID is read for the title of the row that leads here.
    /// </summary>
    public readonly Category_GameModeSetup_GameMode category_gameModeSetup_gameMode = new();

    // Options
    public readonly Category_InputForSpecificPlayer category_inputForSpecificPlayer = new();
    public readonly Category_KeyboardProfile_ViewEdit category_keyboardProfile = new();
    public readonly Category_ControllerProfile_ViewEdit category_controllerProfile = new();
    public readonly Category_CustomGamepads_SetupProfile category_customGamepads_setupProfile = new();

    /// <summary>
    /// The order of this list is the order in which InitCategory runs. The two CreateAll calls are
    /// spread into it and may bring several pages each.
    /// </summary>
    private void CreateCategories() => Register(
    [
        .. Category_Inventory_Items.CreateAll(),
        .. Category_Merchant_Items.CreateAll(),
        category_mainMenu,
        category_contextMenuForFilterGroup,

        // Play
        category_play2_singleplayer,
        category_play2_couchCoop,
        category_play_load,
        new Category_Play2_OnlineCoop(),
        new Category_OnlineCoop_Join(),
        new Category_OnlineCoop_Host(),
        new Category_OnlineCoop_Load(),
        new Category_OnlineCoop_SelectServer(),
        category_gameModeSetup,
        category_gameModeSetup_gameMode,

        // Inventory
        new Category_Inventory_Runes(),
        new Category_Inventory_OtherItems(),
        new Category_Inventory_Skills(),
        new Category_Inventory_CoreAttributes(),
        new Category_Inventory_Blessings(),
        new Category_Inventory_Journal(),
        new Category_Inventory_Loadout(),
        new Category_Inventory_Loadout_Weapons(),
        category_inventory_manageItem,

        // Smith
        new Category_Blacksmith(),
        new Category_Blacksmith_ForgeWeapon(),

        // Progress
        new Category_HighScores(),
        new Category_Leaderboards(),
        new Category_Achievements(),

        // Options
        new Category_Language(),
        new Category_AudioOptions(),
        new Category_VideoOptions(),
        new Category_ScreenResolutions(),
        new Category_TargetFramerate(),
        new Category_Input(),
        new Category_Input_Touchscreen(),
        category_inputForSpecificPlayer,
        category_keyboardProfile,
        new Category_Keyboard_WeaponShortcuts(),
        category_controllerProfile,
        new Category_CustomGamepads_Overview(),
        category_customGamepads_setupProfile,
        new Category_CustomGamepads_SelectStyle(),
        new Category_CosmeticOptions(),
        new Category_AdvancedOptions(),
        new Category_HideWeaponInfo(),
        new Category_Account(),
        new Category_CloudSync(),

        // Notes
        new Category_About(),
        new Category_VersionNotes(),
        new Category_Credits(),
        new Category_Debug(),

        // Room editor
        new Category_DungeonEditor_SpawnObject(),
        new Category_DungeonEditor_RoomSkin(),
        new Category_DungeonEditor_SaveRoom(),
        new Category_DungeonEditor_ExistingFilenames(),
    ]);

    /// <summary>Whose shop the menu shows.</summary>
    public CreatureStruct? merchantOfMenu;

    /// <summary>The menu opens again on what was seen last.</summary>
    public Category? lastOptionCategoryOpened, lastPlayCategoryOpened, lastProgressCategoryOpened, lastNotesCategoryOpened;

    /// <summary>
    /// Holds the registered pages except those whose ID is CategoryID.Null, so it isn't a full list
    /// of what was built.
    /// </summary>
    public readonly OrderedMap<CategoryID, Category> dict_categories = new();

    /// <summary>Entries that no page needs now.</summary>
    internal readonly List<CategoryItem> availableCategoryItems = [];

    /// <summary>Null if nobody has built it.</summary>
    public Category? FindCategory(CategoryID id) => dict_categories.TryGetValue(id, out var page) ? page : null;

    /// <summary>
    /// A miss is only logged and null still comes back, so callers must check. Where a page may
    /// rightly be absent, FindCategory avoids the error in the log.
    /// </summary>
    public Category? GetCategory(CategoryID id)
    {
        var page = FindCategory(id);
        if (page == null)
            Log.Error($"ERROR: Game.dict_categories does not contain key for CategoryID {id}");
        return page;
    }

    private void Register(params Category[] pages)
    {
        // All pages are filed before any is initialised, so an InitCategory can look up another
        // page wherever it stands in the list.
        foreach (var page in pages)
        {
            // A page without an ID of its own can't be looked up, but the second loop still
            // initialises it.
            if (page.ID != CategoryID.Null)
                dict_categories.Add(page.ID, page);
        }

        foreach (var page in pages)
            page.InitCategory();
        // The first choice is a fixed page, then the first of its tab group. Play alone has no
        // second choice: without Play2_Singleplayer it stays null, and a Play row has nowhere to
        // lead.
        lastOptionCategoryOpened = FindCategory(CategoryID.Language) ?? db.tabGroup_options.FirstPage;
        lastPlayCategoryOpened = FindCategory(CategoryID.Play2_Singleplayer);
        lastProgressCategoryOpened = FindCategory(CategoryID.HighScores) ?? db.tabGroup_progress.FirstPage;
        lastNotesCategoryOpened = FindCategory(CategoryID.About) ?? db.tabGroup_notes.FirstPage;
    }
}
