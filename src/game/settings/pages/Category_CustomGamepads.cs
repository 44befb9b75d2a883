/*
 * Builds the pages for teaching the game an unknown pad: an overview of the profiles, the setup of
 * one profile, and the choice of its button signs. The number of the profile being edited is kept
 * only in Category_CustomGamepads_SetupProfile, and the style page reads it from there, so it must
 * be set before either page creates its rows. On the setup page each control has a row that
 * listens for input, and GoOnToNextControl moves the mark along after a control has been taught.
 */
using static Cindervale.InputDeviceButtonID;

namespace Cindervale;

/// <summary>Pads that the game doesn't know, and whether it uses what players have taught it about them.</summary>
public sealed class Category_CustomGamepads_Overview()
    : Category_OfOptions(CategoryID.CustomGamepads_Overview, TabID.Options_Input, "CustomGamepad_CustomGamepads")
{
    public override Category? ParentCategory => game.GetCategory(CategoryID.Input);

    /// <summary>
    /// Adds a line to the usual description that says whether custom pads are in use, read afresh
    /// from the setting each time.
    /// </summary>
    public override string Description =>
        base.Description + StringConsts.DoubleNewLine + GetString("CustomGamepad_CustomGamepadStatus") + Language.Current.ColonAndSpace
            + (app.options.customGamepads.IsEnabled ? GetString("COMMON_Enabled").WrapAsGreen() : GetString("COMMON_Disabled").WrapAsGrey());

    protected override void CreateItems()
    {
        CreateCategoryItem(app.options.customGamepads, db.categoryItemGroup_customGamepads);
        // Profiles count from 1, and the last number is included. The counter is a byte and wraps
        // after 255, so the total must stay below that for the loop to end.
        for (byte number = 1; number <= GamepadManager.TotalCustomGamepadProfiles; number++)
            CreateCategoryItem(new Action_CustomGamepad_OpenCategoryToEdit(number), db.categoryItemGroup_profiles);
    }
}

/// <summary>One unknown pad: its name, its signs, and each of its controls to be taught.</summary>
public sealed class Category_CustomGamepads_SetupProfile()
    : Category_OfOptions(CategoryID.CustomGamepads_SetupProfile, TabID.Options_Input, "CustomGamepad_ProfileConfiguration")
{
    /// <summary>Which one is being edited, 1 to 4.</summary>
    public byte profileNumber = 1;

    public override Category? ParentCategory => game.GetCategory(CategoryID.CustomGamepads_Overview);
    public override string Name => GetString("CustomGamepad_ProfileNumberX").Replace("[x]", $"{profileNumber}");

    /// <summary>
    /// The rows carry the profile number, so another number calls for other rows.
    /// </summary>
    protected override int Source => profileNumber;

    /// <summary>As they lie on most pads, from the thumb outwards.</summary>
    private static readonly (Func<Database, CategoryItemGroup> Group, InputDeviceButtonID[] Controls)[] controls =
    [
        (static db => db.categoryItemGroup_actionButtons, [ABXY_North, ABXY_East, ABXY_South, ABXY_West]),
        (static db => db.categoryItemGroup_commands, [Select, Start]),
        (static db => db.categoryItemGroup_bumpers, [LeftBumper, RightBumper]),
        (static db => db.categoryItemGroup_triggers, [LeftTrigger, RightTrigger]),
        (static db => db.categoryItemGroup_leftStick, [LeftStickUp, LeftStickDown, LeftStickLeft, LeftStickRight, LeftStickButton]),
        (static db => db.categoryItemGroup_rightStick, [RightStickUp, RightStickDown, RightStickLeft, RightStickRight, RightStickButton]),
        (static db => db.categoryItemGroup_dpad, [DPadUp, DPadDown, DPadLeft, DPadRight]),
    ];

    protected override void CreateItems()
    {
        // Loads the pictures before any row that may need them is made. The ordinal comparison
        // keeps the match independent of the player's language.
        Pictures.Load(Pictures.Names.Where(static name => name.StartsWith("gamepad/", StringComparison.Ordinal))); // "press the button that glows"
        CreateCategoryItem(new Action_CustomGamepad_ProfileNameAndOverview(profileNumber), db.categoryItemGroup_customGamepad);
        CreateCategoryItem(CategoryID.CustomGamepads_SelectStyle, db.categoryItemGroup_customGamepad);
        CreateCategoryItem(new Action_CustomGamepad_TestInputWithAlertBoxDiagram(profileNumber), db.categoryItemGroup_customGamepad);
        // The table is static and holds functions instead of groups, so it can be built without a
        // database; group(db) fetches the group only now.
        foreach (var (group, buttons) in controls)
        {
            foreach (var button in buttons)
                CreateCategoryItem(new Action_CustomGamepad_BeginListeningForInput(profileNumber, button), group(db));
        }
        CreateCategoryItem(new Action_CustomGamepad_DeleteProfile_Prompt(profileNumber), db.categoryItemGroup_delete);
    }

    /// <summary>Whoever has taught a control finds the mark on the next one that is not known yet.</summary>
    public void GoOnToNextControl()
    {
        // Looks at the row right after the selected one and no further. If that control is taught
        // already, the mark stays where it is, even when a later one is still unknown.
        int next = CurrentSelectedItemIndex + 1;
        // The menu may have been closed or have moved to another page in the meantime, and then
        // nothing happens. The check against items.Count must come before the index, or the last
        // row would throw. A following row of another kind, such as the one that deletes the
        // profile, stops the mark as well.
        if (canvasMenu is { IsActive: true } menu && menu.CurrentCategory == this && next < items.Count
            && items[next].action is Action_CustomGamepad_BeginListeningForInput { IsChecked: false })
        {
            menu.StepRow(1, isPopUp: false);
        }
    }
}

/// <summary>Whose signs stand for the buttons of an unknown pad.</summary>
public sealed class Category_CustomGamepads_SelectStyle()
    : Category_OfOptions(CategoryID.CustomGamepads_SelectStyle, TabID.Options_Input, "CustomGamepad_SelectStyle")
{
    /// <summary>
    /// This page keeps no number of its own, so it follows whichever profile the setup page is
    /// editing.
    /// </summary>
    private static byte ProfileNumber => game.category_customGamepads_setupProfile.profileNumber;
    /// <summary>
    /// When no profile is stored under that number, an empty style is looked up instead of null.
    /// </summary>
    private static string CurrentStyle => GamepadStyle.GetLocalisedName(device.gamepads.GetCustomGamepadProfile(ProfileNumber)?.Style ?? "");

    public override Category? ParentCategory => game.category_customGamepads_setupProfile;
    /// <summary>
    /// The same words as MenuItemName, but with the style in white here and in yellow there.
    /// </summary>
    public override string Name => GetString("CustomGamepad_Style") + Language.Current.ColonAndSpace + CurrentStyle.WrapAsWhite();
    public override string MenuItemName => GetString("CustomGamepad_Style") + Language.Current.ColonAndSpace + CurrentStyle.WrapAsYellow();
    public override string ConfirmText => GetString("CustomGamepad_SelectStyle").AddThreeDots();

    /// <summary>
    /// A different profile may have a different style selected, so the number of the profile is
    /// what this page depends on.
    /// </summary>
    protected override int Source => ProfileNumber;

    protected override void CreateItems()
    {
        foreach (string style in GamepadStyle.All)
        {
            var item = CreateCategoryItem(new Action_CustomGamepad_SetStyle(ProfileNumber, style), db.categoryItemGroup_gamepadStyle);
            // Puts the mark on the style in use when the page is filled. If no style counts as
            // selected, the selection is left alone.
            if (item.action.IsSelectedForRadioButton)
                SetSelectedItem(item);
        }
    }
}
