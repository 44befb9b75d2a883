namespace Cindervale;

// The tabs above the pages of the menu. Those whose page nobody has built are left out until somebody does.
public partial class Database
{
    public readonly TabProfile tabProfile_merchant_buyback = new(TabID.Merchant_Buyback, CategoryID.Merchant_BuybackFromMerchant);
    public readonly TabProfile tabProfile_options_video = new(TabID.Options_Video, CategoryID.VideoOptions);
    public readonly TabProfile tabProfile_debug = new(TabID.Debug, CategoryID.Debug);
}

public sealed partial class Database2
{
    public readonly TabGroup tabGroup_play2 = new("Tab_Group_Play",
        new(TabID.Play2_Singleplayer, CategoryID.Play2_Singleplayer),
        new(TabID.Play2_CouchCoop, CategoryID.Play2_CouchCoop),
        new(TabID.Play2_OnlineCoop, CategoryID.Play2_OnlineCoop));

    public readonly TabGroup tabGroup_inventory = new("Tab_Group_Inventory",
        new(TabID.Inventory_Weapons, CategoryID.Inventory_Weapons),
        new(TabID.Inventory_Loadout, CategoryID.Inventory_Loadout),
        new(TabID.Inventory_Shields, CategoryID.Inventory_Shields),
        new(TabID.Inventory_Potions, CategoryID.Inventory_Potions),
        new(TabID.Inventory_Runes, CategoryID.Inventory_Runes),
        new(TabID.Inventory_OtherItems, CategoryID.Inventory_OtherItems),
        new(TabID.Inventory_Skills, CategoryID.Inventory_Skills),
        new(TabID.Inventory_CoreAttributes, CategoryID.Inventory_CoreAttributes),
        new(TabID.Inventory_Blessings, CategoryID.Inventory_Blessings),
        new(TabID.Inventory_Journal, CategoryID.Inventory_Journal))
    {
        includePlayerNameInTitle = true,
    };

    public readonly TabGroup tabGroup_merchant = new("Tab_Group_Merchant",
        new(TabID.Merchant_BuyFromMerchant, CategoryID.Merchant_BuyFromMerchant),
        new(TabID.Merchant_SellToMerchant, CategoryID.Merchant_SellToMerchant),
        new(TabID.Merchant_Buyback, CategoryID.Merchant_BuybackFromMerchant))
    {
        includePlayerNameInTitle = true,
    };

    public readonly TabGroup tabGroup_options = new("Tab_Group_Options",
        new(TabID.Options_Language, CategoryID.Language),
        new(TabID.Options_Audio, CategoryID.AudioOptions),
        new(TabID.Options_Video, CategoryID.VideoOptions),
        new(TabID.Options_Input, CategoryID.Input),
        new(TabID.Options_Cosmetics, CategoryID.CosmeticOptions),
        new(TabID.Options_Advanced, CategoryID.AdvancedOptions),
        new(TabID.Account, CategoryID.Account));

    public readonly TabGroup tabGroup_progress = new("Tab_Group_Progress",
        new(TabID.HighScores, CategoryID.HighScores),
        new(TabID.Leaderboards, CategoryID.Leaderboards),
        new(TabID.Achievements, CategoryID.Achievements));

    public readonly TabGroup tabGroup_notes = new("Tab_Group_Notes",
        new(TabID.Notes_About, CategoryID.About),
        new(TabID.Notes_VersionNotes, CategoryID.VersionNotes),
        new(TabID.Notes_Credits, CategoryID.Credits));
}
