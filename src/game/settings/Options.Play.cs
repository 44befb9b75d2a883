/*
 * Declares the settings for saving, looting, attacking and the weapon panel, and remembers the
 * weapon selector between runs. The constructor of Options finds each public instance field by
 * reflection, so a field declared here is listed, given its default and reset with its group. The
 * Describe functions take the translated description and return the text to show; they look at the
 * live game each time they run. The weaponSelector settings are read together through
 * StoredWeaponSelectorPrefs and changed together through SetWeaponSelectorLayoutValues, which
 * leaves the saving to its caller.
 */
namespace Cindervale;

// What the game does by itself, and what it tells about the weapon in hand.
public sealed partial class Options
{
    /// <summary>
    /// The sentence about the last save is added only when the device is offline and the player is
    /// in a dungeon; otherwise the description passes through unchanged, and currentGameStruct
    /// isn't touched.
    /// </summary>
    public readonly Option_Switch autoSave = new(OptionID.AutoSave, OptionGroup.Advanced, true)
    {
        IsSyncable = true,
        DescriptionIDs = ["Option_AutoSave_Description", "Option_AutoSave_Description_Additional"],
        Describe = static words => device.IsOffline && game.PlayerIsRompingThroughDungeon
            ? words + StringConsts.DoubleNewLine + game.currentGameStruct.GameWasSavedHowLongAgoSentence
            : words,
    };

    /// <summary>
    /// Each Bullet begins with its own line break, so the three names can be strung straight onto
    /// the description.
    /// </summary>
    public readonly Option_Switch autoEquipLoot = new(OptionID.AutoEquipLoot, OptionGroup.Advanced, false)
    {
        IsSyncable = true,
        DescriptionIDs = ["Option_AutoEquipLoot_Description", "Option_AutoEquipLoot_Description2"],
        Describe = static words => words + Bullet("ItemGrid_WeaponSelector") + Bullet("ItemGrid_QuickSwap") + Bullet("InputAction_Inventory"),
    };

    public readonly Option_Switch inventory_addNewWeaponsToSelector = new(OptionID.Inventory_AddNewWeaponsToSelector, OptionGroup.Advanced, true)
    {
        IsSyncable = true,
        DescriptionIDs = ["Option_AutoAddWeapons_DescriptionA", "Option_AutoAddWeapons_DescriptionB"],
    };

    public readonly Option_Switch holdToAttack = new(OptionID.HoldToAttack, OptionGroup.Advanced, true)
    {
        IsSyncable = true,
        DescriptionIDs = ["Option_HoldToAttack_DescriptionA", "Option_HoldToAttack_DescriptionB"],
    };

    public readonly Option_Switch holdToJump = new(OptionID.HoldToJump, OptionGroup.Advanced, true)
    {
        IsSyncable = true,
        DescriptionIDs = ["Option_HoldToJump_DescriptionA", "Option_HoldToJump_DescriptionB"],
    };

    /// <summary>
    /// This switch and the next two differ only in id and title; SmallWhen gives them the same
    /// default and description.
    /// </summary>
    public readonly Option_Switch weaponInfo_minimizeWhenAttacking =
        SmallWhen(OptionID.WeaponInfo_MinimizeWhenAttacking, "HideWeaponInfo_MinimizeWhenAttacking");
    public readonly Option_Switch weaponInfo_minimizeWhenJumping = SmallWhen(OptionID.WeaponInfo_MinimizeWhenJumping, "HideWeaponInfo_MinimizeWhenJumping");
    public readonly Option_Switch weaponInfo_minimizeWhenUsingShield =
        SmallWhen(OptionID.WeaponInfo_MinimizeWhenUsingShield, "HideWeaponInfo_MinimizeWhenUsingShield");

    /// <summary>
    /// Every mode but IconOnly is worded as basic info, so a mode added to the enum needs its own
    /// branch in Wording and its own Choice in Describe.
    /// </summary>
    public readonly Option_Choice<MinimizedMode> weaponInfo_minimizedMode = new(OptionID.WeaponInfo_MinimizedMode, OptionGroup.Advanced, MinimizedMode.IconOnly)
    {
        TitleID = "HideWeaponInfo_MinimizedMode",
        Wording = static mode => GetString(mode == MinimizedMode.IconOnly ? "HideWeaponInfo_IconOnly" : "HideWeaponInfo_BasicInfo"),
        DescriptionIDs = ["HideWeaponInfo_MinimizedMode_Description"],
        Describe = static words => words + Choice("HideWeaponInfo_IconOnly") + Choice("HideWeaponInfo_BasicInfo"),
    };

    /// <summary>
    /// The wording is a two-way choice again: whatever isn't LeftSideOfScreen reads as the whole
    /// screen. In Describe the translated "or" ends the line of the first bullet, because the
    /// second bullet starts a new line itself.
    /// </summary>
    public readonly Option_Choice<EnemyChecking> weaponInfo_enemyChecking = new(
        OptionID.WeaponInfo_EnemyChecking, OptionGroup.Advanced, EnemyChecking.LeftSideOfScreen)
    {
        TitleID = "HideWeaponInfo_EnemyChecking",
        Wording = static checking => GetString(checking == EnemyChecking.LeftSideOfScreen ? "HideWeaponInfo_LeftSideOfScreen" : "HideWeaponInfo_WholeScreen"),
        DescriptionIDs = ["HideWeaponInfo_EnemyChecking_DescriptionA", "HideWeaponInfo_EnemyChecking_DescriptionB"],
        Describe =
            static words => words + Bullet("HideWeaponInfo_LeftSideOfScreen") + GetString("HideWeaponInfo_CommaOr") + Bullet("HideWeaponInfo_WholeScreen"),
    };

    /// <summary>
    /// The second description ID is the wording for pressing. Describe looks for exactly that
    /// translated sentence when it has to swap it for the tapping one, so the ID here and the ID in
    /// the Replace must stay the same.
    /// </summary>
    public readonly Option_Switch weaponInfo_outOfCombat_showFullInfo = new(OptionID.WeaponInfo_OutOfCombat_ShowFullInfo, OptionGroup.Advanced, true)
    {
        TitleID = "HideWeaponInfo_MaximizeAfterCombat",
        DescriptionIDs = ["HideWeaponInfo_MaximizeAfterCombat_DescriptionA", "HideWeaponInfo_MaximizeAfterCombat_DescriptionB_Pressing"],
        Describe = static words =>
        {
            // With no player there is no device or profile to ask, so the text goes back as it
            // came.
            if (game.SystemPlayer is not { } player) // whoever reads it steers the menu
                return words;
            // Fingers have no key or button to name, so this case is settled before any binding is
            // looked up.
            if (player.inputDevice is InputDevice_Touchscreen)
            {
                // The whole sentence is exchanged. Replace changes nothing when it can't find the
                // sentence, so a mismatch would pass without an error.
                return words.Replace(GetString("HideWeaponInfo_MaximizeAfterCombat_DescriptionB_Pressing"),
                    GetString("HideWeaponInfo_MaximizeAfterCombat_DescriptionB_Tapping"));
            }

            // A gamepad gives the name of its main button, a keyboard the name of its main key
            // combination. A missing profile, binding or combination ends the chain early and
            // leaves null.
            string? binding = player.IsUsingGamepad
                ? player.controllerProfile?.GetControllerButtonBinding(
                    InputActionID.WeaponInfo_Toggle)?.GetButtonNameForPlayer(player, ButtonIDType.MainButtonID)
                : player.keyboardProfile?.GetKeyCodeBinding(
                    InputActionID.WeaponInfo_Toggle)?.mainKeyCodeCombo?.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false);
            // Both marks in the translated text are filled here, so translations must keep them
            // letter for letter. A null binding doesn't throw: Replace treats null as nothing to
            // insert and simply removes "[binding]".
            return words.Replace("[toggle_weapon_info]", player.weaponInfo_toggle.Name.WrapAsLightBlueForCoreAttribute())
                .Replace("[binding]", binding?.WrapAsYellow());
        },
    };

    // Chosen on the weapon selector itself; kept here for the next run.
    public readonly Option_Choice<WeaponSelectorLayoutID> weaponSelector_layout = new(
        OptionID.WeaponSelector_Layout, OptionGroup.General, WeaponSelectorLayoutID.Dynamic);

    /// <summary>
    /// Spelled through ToIniStringValue, while the layout above sets no Spelling of its own.
    /// </summary>
    public readonly Option_Choice<InventorySortBy> weaponSelector_dynamic_sortBy = new(
        OptionID.WeaponSelector_Dynamic_SortBy, OptionGroup.General, InventorySortBy.Default)
    {
        Spelling = static order => order.ToIniStringValue(),
    };

    // 0 until a player has chosen.
    public readonly Option_Number weaponSelector_grid_rows =
        new(OptionID.WeaponSelector_Grid_Rows, OptionGroup.General, 0, WeaponSelectorPrefs.Grid_MinRows, WeaponSelectorPrefs.Grid_MaxRows) { Special = 0 };

    /// <summary>
    /// As with the rows, 0 is the default and stands for "not chosen". StoredWeaponSelectorPrefs
    /// turns it into Grid_DefaultColumns, while a chosen 6 comes back as 6.
    /// </summary>
    public readonly Option_Number weaponSelector_grid_columns =
        new(OptionID.WeaponSelector_Grid_Columns, OptionGroup.General, 0, WeaponSelectorPrefs.Grid_MinColumns, WeaponSelectorPrefs.Grid_MaxColumns)
        {
            Special = 0,
        };

    /// <summary>The weapon selector as a new player finds it.</summary>
    public WeaponSelectorPrefs StoredWeaponSelectorPrefs => new(
        weaponSelector_layout.Value,
        weaponSelector_grid_rows.IntAmount is > 0 and var rows ? rows : WeaponSelectorPrefs.Grid_DefaultRows,
        weaponSelector_grid_columns.IntAmount is > 0 and var columns ? columns : WeaponSelectorPrefs.Grid_DefaultColumns,
        weaponSelector_dynamic_sortBy.Value);

    /// <summary>Remembers them for the next run; whoever calls writes the files.</summary>
    public void SetWeaponSelectorLayoutValues(WeaponSelectorPrefs? prefs)
    {
        // Null means there is nothing to remember, and the stored values stay as they are.
        if (prefs == null)
            return;
        // None of these calls saves, so that one write by the caller can cover them all. Without
        // that write the new values are in memory only.
        weaponSelector_layout.SetValue(prefs.LayoutID, saveToDisk: false);
        weaponSelector_dynamic_sortBy.SetValue(prefs.Dynamic_InventorySortBy, saveToDisk: false);
        // The counts replace the 0 of an unset grid, so from here on StoredWeaponSelectorPrefs
        // returns them instead of the defaults.
        weaponSelector_grid_rows.SetInt(prefs.Grid_TotalRows, saveToDisk: false);
        weaponSelector_grid_columns.SetInt(prefs.Grid_TotalColumns, saveToDisk: false);
    }

    /// <summary>
    /// Builds a switch that is on by default and belongs to the Advanced group, so it is reset with
    /// the rest of that group. The title is passed in because it doesn't follow the usual pattern
    /// of the id.
    /// </summary>
    private static Option_Switch SmallWhen(OptionID id, string titleID) =>
        new(id, OptionGroup.Advanced, true) { TitleID = titleID, DescriptionIDs = ["HideWeaponInfo_HideWeaponInfo_DescriptionA"] };

    /// <summary>"Picture only: the weapon and nothing else."</summary>
    private static string Choice(string stringID) =>
        StringConsts.DoubleNewLine + (GetString(stringID) + Language.Current.ColonAndSpace).WrapAsLightBlueForCoreAttribute()
        + GetString(stringID + "_Description");

    /// <summary>
    /// The line break comes first, so bullets can follow any text or each other; whatever comes
    /// after the last one continues on its line.
    /// </summary>
    private static string Bullet(string stringID) => StringConsts.NewLine + Language.Current.bulletAndSpace.WrapAsGrey() + GetString(stringID);
}
