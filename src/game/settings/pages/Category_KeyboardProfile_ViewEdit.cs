/*
 * Fills two pages about the keyboard: the bindings of one player, and the way number keys draw
 * weapons. The first walks the input actions of the player template, looks up each one's binding
 * in the player's profile, and may put a related switch right below it. The second is a list of
 * radio buttons followed by a switch for warnings.
 */
namespace Cindervale;

/// <summary>Which key does what.</summary>
public sealed class Category_KeyboardProfile_ViewEdit()
    : Category_OfOptions(CategoryID.KeyboardProfile_ViewEdit, TabID.Options_Input, "Keyboard_KeyboardControls")
{
    /// <summary>
    /// Set by Category_Input.CreateKeyboardItems before the row that leads here is made. While it
    /// is null, or has no keyboard profile, the page stays empty.
    /// </summary>
    public Player? player;

    public override Category? ParentCategory => Category_Input.ParentOfBindings;

    protected override int Source => HashCode.Combine(player, app.options.devBar_enable.IsEnabled);

    protected override void CreateItems()
    {
        if (player?.keyboardProfile is not { } profile)
            return;
        // The template decides the order of the rows, the profile decides which of them appear.
        foreach (var action in db.playerTemplate.inputActions)
        {
            // An action without a binding on offer is passed over entirely, and the switch that
            // would follow it goes too.
            if (profile.GetKeyCodeBinding(action.id) is not { IsOffered: true } binding)
                continue;
            CreateCategoryItem(new Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding(binding), action.categoryItemGroup);
            if (SwitchBelow(action.id) is { } option)
                CreateCategoryItem(option, action.categoryItemGroup);
        }
        // The player goes along, because these bindings belong to a profile and not to the options
        // as a whole.
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Input_KeyboardBindings, player), db.categoryItemGroup_reset);
    }

    /// <summary>Other ways to the same end: the wheel of the mouse, the number keys.</summary>
    private static Option_Switch? SwitchBelow(InputActionID action) => action switch
    {
        InputActionID.Creature_EquipNextItem => app.options.mouseWheel_weaponQuickSwap,
        InputActionID.WeaponSelector_Show => app.options.mouseWheel_weaponSelector,
        InputActionID.Menus_Refresh => app.options.keyboard_numbersNavigateTabs,
        _ => null,
    };
}

/// <summary>How the number keys draw weapons.</summary>
public sealed class Category_Keyboard_WeaponShortcuts() : Category_OfOptions(CategoryID.Keyboard_WeaponShortcuts, TabID.Options_Input, "Option_WeaponShortcuts")
{
    public override Category? ParentCategory => Category_Input.ParentOfBindings;
    public override string Description => app.options.keyboard_weaponShortcuts.Description;

    protected override void CreateItems()
    {
        foreach (var mode in Enum.GetValues<WeaponShortcutMode>())
        {
            var item = CreateCategoryItem(new Action_KeyboardWeaponShortcuts_SetMode(mode), db.categoryItemGroup_weaponShortcuts);
            // The row itself knows whether its mode is in force; the page merely moves the
            // selection there.
            if (item.action.IsSelectedForRadioButton)
                SetSelectedItem(item);
        }
        CreateCategoryItem(app.options.keyboard_weaponShortcuts_showWarnings, db.categoryItemGroup_options);
    }
}
