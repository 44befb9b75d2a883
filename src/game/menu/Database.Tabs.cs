/*
 * Declares the rows of tabs shown above the menu's pages, one TabGroup for each area of the menu.
 * A tab is tied to its page by CategoryID alone, the same key under which Game.Register files
 * pages, so no page object is needed here. Register in turn falls back on FirstPage of the
 * options, progress and notes groups when the page it prefers isn't registered. The group names
 * double as string IDs: Action_ShowCanvasMenuWithCategory.Title can build "Tab_Group_" plus a
 * ForceCategoryType, so both must change together.
 */
namespace Cindervale;

// The tabs above the pages of the menu. Those whose page nobody has built are left out until somebody does.
public partial class Database
{
    /// <summary>
    /// Passed tab by tab, not by group: Options_Input takes it among seven tabs, while the ten tabs
    /// of the inventory leave their width to the default.
    /// </summary>
    private const ushort Wide = 96; // where there are only few

    public readonly TabGroup tabGroup_play2 = new("Tab_Group_Play",
        new(TabID.Play2_Singleplayer, CategoryID.Play2_Singleplayer, "icon/account", Wide),
        new(TabID.Play2_CouchCoop, CategoryID.Play2_CouchCoop, "icon/task_couch_coop", Wide),
        new(TabID.Play2_OnlineCoop, CategoryID.Play2_OnlineCoop, "icon/online", Wide));

    public readonly TabGroup tabGroup_inventory = new("Tab_Group_Inventory",
        new(TabID.Inventory_Weapons, CategoryID.Inventory_Weapons, "icon/weapons"),
        new(TabID.Inventory_Shields, CategoryID.Inventory_Shields, "icon/shields"),
        new(TabID.Inventory_Potions, CategoryID.Inventory_Potions, "icon/potions"),
        new(TabID.Inventory_Runes, CategoryID.Inventory_Runes, "item/flash_of_light"),
        new(TabID.Inventory_OtherItems, CategoryID.Inventory_OtherItems, "icon/inventory"),
        new(TabID.Inventory_Skills, CategoryID.Inventory_Skills, "icon/skills"),
        new(TabID.Inventory_CoreAttributes, CategoryID.Inventory_CoreAttributes, "icon/max_health"),
        new(TabID.Inventory_Blessings, CategoryID.Inventory_Blessings, "icon/task_kittens"),
        new(TabID.Inventory_Journal, CategoryID.Inventory_Journal, "icon/journal"),
        new(TabID.Inventory_Loadout, CategoryID.Inventory_Loadout, "ui/wheel_slot_chosen"))
    {
        includePlayerNameInTitle = true,
    };

    /// <summary>
    /// TabID and CategoryID are separate enums, and their names may differ: the tab
    /// Merchant_Buyback leads to the page Merchant_BuybackFromMerchant. Only the pair written here
    /// connects them.
    /// </summary>
    public readonly TabGroup tabGroup_merchant = new("Tab_Group_Merchant",
        new(TabID.Merchant_BuyFromMerchant, CategoryID.Merchant_BuyFromMerchant, "icon/merchant", Wide),
        new(TabID.Merchant_SellToMerchant, CategoryID.Merchant_SellToMerchant, "icon/wealth", Wide),
        new(TabID.Merchant_Buyback, CategoryID.Merchant_BuybackFromMerchant, "icon/buyback", Wide))
    {
        includePlayerNameInTitle = true,
    };

    public readonly TabGroup tabGroup_options = new("Tab_Group_Options",
        new(TabID.Options_Language, CategoryID.Language, "icon/language"),
        new(TabID.Options_Audio, CategoryID.AudioOptions, "icon/audio"),
        new(TabID.Options_Video, CategoryID.VideoOptions, "icon/video"),
        new(TabID.Options_Input, CategoryID.Input, "icon/input", Wide),
        new(TabID.Options_Cosmetics, CategoryID.CosmeticOptions, "icon/mystery_mask"),
        new(TabID.Options_Advanced, CategoryID.AdvancedOptions, "icon/options"),
        new(TabID.Account, CategoryID.Account, "icon/account"));

    public readonly TabGroup tabGroup_progress = new("Tab_Group_Progress",
        new(TabID.HighScores, CategoryID.HighScores, "icon/task_reach_room", Wide),
        new(TabID.Leaderboards, CategoryID.Leaderboards, "icon/crown", Wide),
        new(TabID.Achievements, CategoryID.Achievements, "icon/task_pride", Wide));

    /// <summary>
    /// FirstPage of this group is asked for twice: in Game.Register, and again when a Notes row
    /// finds no page opened last.
    /// </summary>
    public readonly TabGroup tabGroup_notes = new("Tab_Group_Notes",
        new(TabID.Notes_About, CategoryID.About, "icon/info", Wide),
        new(TabID.Notes_VersionNotes, CategoryID.VersionNotes, "icon/bell", Wide),
        new(TabID.Notes_Credits, CategoryID.Credits, "icon/task_pride", Wide),
        new(TabID.Debug, CategoryID.Debug, "icon/debug", Wide));
}
