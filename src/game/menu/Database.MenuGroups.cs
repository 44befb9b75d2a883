/*
 * Holds the headings that menu rows stand under, as objects made together with the Database and
 * shared by whichever rows name them. Each is built from a text key alone; GetString turns the key
 * into words whenever LocalisedString is read, so no field here keeps text of one language. A page
 * passes a heading to CreateCategoryItem, and CategoryItem.Place stores it in the row's itemGroup.
 * When the row returns to the pool only that reference is cleared, so the same heading serves the
 * next row.
 */
namespace Cindervale;

// Headings over rows.
public partial class Database
{
    /// <summary>
    /// CategoryItemGroup looks up no text while these initialisers run; it only keeps the key. A
    /// mistyped key therefore compiles and goes unnoticed here, and first matters when
    /// LocalisedString is read.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_debug = new("MenuGroup_Debug");
    public readonly CategoryItemGroup categoryItemGroup_dev = new("MenuGroup_Dev");
    public readonly CategoryItemGroup categoryItemGroup_language = new("MenuGroup_Language");
    public readonly CategoryItemGroup categoryItemGroup_keyboard = new("MenuGroup_Keyboard");
    public readonly CategoryItemGroup categoryItemGroup_controller = new("MenuGroup_Controller");
    public readonly CategoryItemGroup categoryItemGroup_options = new("MenuGroup_Options");
    public readonly CategoryItemGroup categoryItemGroup_audio = new("MenuGroup_Audio");
    public readonly CategoryItemGroup categoryItemGroup_weapons = new("MenuGroup_Weapons");
    public readonly CategoryItemGroup categoryItemGroup_shield = new("MenuGroup_Shield");
    public readonly CategoryItemGroup categoryItemGroup_server = new("MenuGroup_Server");
    /// <summary>
    /// A row keeps the heading it was placed with. If a thing moves from this heading to the next
    /// one, its row follows only when the page is rebuilt or itemGroup is set, so a page that
    /// chooses between the two needs the deciding value in its Source, or has to set isDirty.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_learned = new("MenuGroup_Learned");
    public readonly CategoryItemGroup categoryItemGroup_notYetLearned = new("MenuGroup_NotYetLearned");
    public readonly CategoryItemGroup categoryItemGroup_obliterate = new("MenuGroup_Obliterate");
    public readonly CategoryItemGroup categoryItemGroup_cindervale2 = new("MenuGroup_Cindervale2");
    public readonly CategoryItemGroup categoryItemGroup_reset = new("MenuGroup_Reset");
    public readonly CategoryItemGroup categoryItemGroup_players_regular = new("MenuGroup_Players_Regular");
    public readonly CategoryItemGroup categoryItemGroup_devices = new("MenuGroup_Devices");
    public readonly CategoryItemGroup categoryItemGroup_social = new("MenuGroup_Social");
    public readonly CategoryItemGroup categoryItemGroup_touchscreen = new("MenuGroup_Touchscreen");
    public readonly CategoryItemGroup categoryItemGroup_info = new("MenuGroup_Info");
    public readonly CategoryItemGroup categoryItemGroup_screen = new("MenuGroup_Screen");
    /// <summary>
    /// Separate from categoryItemGroup_touchscreen, with a key of its own: changing the words of
    /// one leaves the other as it was.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_touch = new("MenuGroup_Touch");
    public readonly CategoryItemGroup categoryItemGroup_onlineCoop = new("MenuGroup_OnlineCoop");
    public readonly CategoryItemGroup categoryItemGroup_gameplay = new("MenuGroup_Gameplay");
    public readonly CategoryItemGroup categoryItemGroup_weaponShortcuts = new("MenuGroup_WeaponShortcuts");
    public readonly CategoryItemGroup categoryItemGroup_privacy = new("MenuGroup_Privacy");
    public readonly CategoryItemGroup categoryItemGroup_weaponInfo = new("MenuGroup_WeaponInfo");
    public readonly CategoryItemGroup categoryItemGroup_hideWeaponInfo = new("MenuGroup_HideWeaponInfo");
    public readonly CategoryItemGroup categoryItemGroup_showWeaponInfo = new("MenuGroup_ShowWeaponInfo");
    public readonly CategoryItemGroup categoryItemGroup_systemAndDebug = new("MenuGroup_SystemAndDebug");
    /// <summary>
    /// Differs from the next field by a single letter, in the name and in the key. Both have the
    /// same type, so the compiler accepts either where the other was meant.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_customGamepad = new("MenuGroup_CustomGamepad");
    public readonly CategoryItemGroup categoryItemGroup_customGamepads = new("MenuGroup_CustomGamepads");
    public readonly CategoryItemGroup categoryItemGroup_actionButtons = new("MenuGroup_ActionButtons");
    public readonly CategoryItemGroup categoryItemGroup_commands = new("MenuGroup_Commands");
    public readonly CategoryItemGroup categoryItemGroup_bumpers = new("MenuGroup_Bumpers");
    public readonly CategoryItemGroup categoryItemGroup_triggers = new("MenuGroup_Triggers");
    public readonly CategoryItemGroup categoryItemGroup_leftStick = new("MenuGroup_LeftStick");
    public readonly CategoryItemGroup categoryItemGroup_rightStick = new("MenuGroup_RightStick");
    /// <summary>
    /// The key goes to GetString exactly as written, with two capitals, although the field name has
    /// none.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_dpad = new("MenuGroup_DPad");
    public readonly CategoryItemGroup categoryItemGroup_gamepadStyle = new("MenuGroup_GamepadStyle");
    public readonly CategoryItemGroup categoryItemGroup_profiles = new("MenuGroup_Profiles");
    public readonly CategoryItemGroup categoryItemGroup_holdToActivate = new("MenuGroup_HoldToActivate");
    public readonly CategoryItemGroup categoryItemGroup_enemyChallenges = new("MenuGroup_EnemyChallenges");
    public readonly CategoryItemGroup categoryItemGroup_weaponChallenges = new("MenuGroup_WeaponChallenges");
    public readonly CategoryItemGroup categoryItemGroup_specialModes = new("MenuGroup_SpecialModes");
    /// <summary>
    /// Counted from zero while the keys count from one: index 0 gives MenuGroup_Player1 and index 3
    /// gives MenuGroup_Player4. Index 4 throws, so a fifth player would need another entry here.
    /// The readonly keeps the array from being replaced, not its elements.
    /// </summary>
    public readonly CategoryItemGroup[] categoryItemGroups_player =
        [new("MenuGroup_Player1"), new("MenuGroup_Player2"), new("MenuGroup_Player3"), new("MenuGroup_Player4")];

    public readonly CategoryItemGroup categoryItemGroup_singleplayer = new("MenuGroup_Singleplayer");
    public readonly CategoryItemGroup categoryItemGroup_couchCoop = new("MenuGroup_CouchCoop");
    public readonly CategoryItemGroup categoryItemGroup_loadGame = new("MenuGroup_LoadGame");
    public readonly CategoryItemGroup categoryItemGroup_items = new("MenuGroup_Items");
    public readonly CategoryItemGroup categoryItemGroup_blacksmith = new("MenuGroup_Blacksmith");
    public readonly CategoryItemGroup categoryItemGroup_runes = new("MenuGroup_Runes");
    public readonly CategoryItemGroup categoryItemGroup_potions = new("MenuGroup_Potions");
    public readonly CategoryItemGroup categoryItemGroup_video = new("MenuGroup_Video");
    public readonly CategoryItemGroup categoryItemGroup_framerate = new("MenuGroup_Framerate");
    public readonly CategoryItemGroup categoryItemGroup_resolution = new("MenuGroup_Resolution");
    /// <summary>
    /// Not the same heading as categoryItemGroup_shield above, which reads MenuGroup_Shield.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_shields = new("MenuGroup_Shields");
    public readonly CategoryItemGroup categoryItemGroup_cosmetics = new("MenuGroup_Cosmetics");
    public readonly CategoryItemGroup categoryItemGroup_delete = new("MenuGroup_Delete");
    public readonly CategoryItemGroup categoryItemGroup_ui = new("MenuGroup_UI");
    public readonly CategoryItemGroup categoryItemGroup_cloudSync = new("MenuGroup_CloudSync");
    public readonly CategoryItemGroup categoryItemGroup_googlePlay = new("MenuGroup_GooglePlay");
    public readonly CategoryItemGroup categoryItemGroup_createGame = new("MenuGroup_CreateGame");
    /// <summary>
    /// The key lacks the MenuGroup_ prefix that the other headings here share, so a search for that
    /// prefix among the texts misses this one.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_roomEditor = new("DungeonRoomEditor_DungeonEditor");
    public readonly CategoryItemGroup categoryItemGroup_justStarting = new("MenuGroup_JustStarting");
    /// <summary>
    /// A field here puts no heading on a page by itself; a row has to be created with it.
    /// </summary>
    public readonly CategoryItemGroup categoryItemGroup_inProgress = new("MenuGroup_InProgress");
}
