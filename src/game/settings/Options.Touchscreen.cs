/*
 * Declares the settings for the touch controls: movement arrows, action buttons, interact and
 * bottom buttons, and which buttons must be held. Touch, TouchPlace and Hold build most of them,
 * so that stops, wording and description come from one place. The private arrays hold the stops;
 * they are static, so they exist before any instance field uses them, and the reflection in the
 * constructor of Options passes them by. TouchscreenOption later turns the stops into slider
 * notches, casting each to a byte, so no stop may lie outside 0 to 255.
 */
using static Cindervale.TouchscreenOptionArea;

namespace Cindervale;

// Where the touch controls lie and how they look. Positions, sizes and opacities are per cent.
public sealed partial class Options
{
    /// <summary>
    /// Eleven stops: 0, 10, 20 and so on up to 100.
    /// </summary>
    private static readonly int[] tenths = [.. Enumerable.Range(0, 11).Select(static step => 10 * step)];
    /// <summary>
    /// Eleven stops again, but starting at 5 times 10: 50, 60 and so on up to 150. 100 is the
    /// standard size.
    /// </summary>
    private static readonly int[] sizes = [.. Enumerable.Range(5, 11).Select(static step => 10 * step)];
    private static readonly string[] arranging = ["Touchscreen_ButtonConfigurator_Description"];
    /// <summary>
    /// Paired by position with namesOfGaps: 0 is small, 25 medium, 50 large. Change both arrays
    /// together, or Gap picks a wrong name or runs past the end.
    /// </summary>
    private static readonly int[] gaps = [0, 25, 50];
    private static readonly string[] namesOfGaps = ["COMMON_Small", "COMMON_Medium", "COMMON_Large"];

    /// <summary>0 follows the thumb, 1 stays where it is.</summary>
    public readonly Option_Number touchscreen_movement_type = new(OptionID.Touchscreen_Movement_Type, OptionGroup.Input_Touchscreen, 1, 0, 1)
    {
        IsSyncable = true,
        TitleID = "Touchscreen_MovementArrows",
        DescriptionIDs = ["Touchscreen_MovementType_DescriptionStart"],
        Wording = static type => GetString(type == 0 ? "Touchscreen_Dynamic" : "Touchscreen_Static"),
    };

    /// <summary>
    /// Spares callers the bare 1, the value that Wording also shows as static.
    /// </summary>
    public bool TouchscreenArrowsAreStatic => touchscreen_movement_type.IntAmount == 1;

    public readonly Option_Number touchscreen_movement_sliderThreshold = new(
        OptionID.Touchscreen_Movement_SliderThreshold, OptionGroup.Input_Touchscreen, 1, 0, 2)
    {
        IsSyncable = true,
        DescriptionIDs = arranging,
    };

    /// <summary>
    /// The default of 50 is the last of the gaps, so it is worded as large.
    /// </summary>
    public readonly TouchscreenOption touchscreen_movement_arrowGap = Touch(OptionID.Touchscreen_Movement_ArrowGap, MovementArrows, 50, gaps, Gap);
    public readonly TouchscreenOption touchscreen_movement_iconSize = Touch(OptionID.Touchscreen_Movement_IconSize, MovementArrows, 100, sizes);
    /// <summary>
    /// The stops are also positions in TouchscreenMovementIconStyle.All, so that list needs an
    /// entry for each of 0, 1 and 2.
    /// </summary>
    public readonly TouchscreenOption touchscreen_movement_iconStyle =
        Touch(OptionID.Touchscreen_Movement_IconStyle, MovementArrows, 0, [0, 1, 2],
            static style => GetString(TouchscreenMovementIconStyle.All[style].StringID_Name), isSyncable: true);
    public readonly TouchscreenOption touchscreen_movement_iconOpacity =
        Touch(OptionID.Touchscreen_Movement_IconOpacity, MovementArrows, 40, tenths, isSyncable: true);
    /// <summary>
    /// The number picks a letter that completes the string ID: 0 gives "Touchscreen_LayoutA", 1
    /// gives "Touchscreen_LayoutB". A new stop needs a new letter, or the index falls outside the
    /// text.
    /// </summary>
    public readonly TouchscreenOption touchscreen_actions_buttonLayout =
        Touch(OptionID.Touchscreen_Actions_ButtonLayout, ActionButtons, 0, [0, 1],
            static layout => GetString("Touchscreen_Layout" + "AB"[layout]), isSyncable: true);
    /// <summary>
    /// Works like the layout: 2 gives "Touchscreen_OrderC". Stops, letters and translated strings
    /// have to grow together.
    /// </summary>
    public readonly TouchscreenOption touchscreen_actions_buttonOrder =
        Touch(OptionID.Touchscreen_Actions_ButtonOrder, ActionButtons, 0, [0, 1, 2, 3, 4, 5],
            static order => GetString("Touchscreen_Order" + "ABCDEF"[order]), isSyncable: true);
    public readonly TouchscreenOption touchscreen_actions_iconSize = Touch(OptionID.Touchscreen_Actions_IconSize, ActionButtons, 100, sizes);
    public readonly TouchscreenOption touchscreen_actions_iconOpacity =
        Touch(OptionID.Touchscreen_Actions_IconOpacity, ActionButtons, 40, tenths, isSyncable: true);
    public readonly TouchscreenOption touchscreen_actions_backgroundOpacity =
        Touch(OptionID.Touchscreen_Actions_BackgroundOpacity, ActionButtons, 100, tenths, isSyncable: true);
    /// <summary>
    /// On a screen of four to three the arrows start at 0 instead of 20; TouchPlace makes that
    /// choice for each of the four positions.
    /// </summary>
    public readonly TouchscreenOption touchscreen_positionX_movementArrows =
        TouchPlace(OptionID.Touchscreen_MovementArrows_PositionX, MovementArrows, 20, onSquareScreens: 0);
    public readonly TouchscreenOption touchscreen_positionY_movementArrows =
        TouchPlace(OptionID.Touchscreen_MovementArrows_PositionY, MovementArrows, 50, onSquareScreens: 30);
    public readonly TouchscreenOption touchscreen_positionX_actionButtons =
        TouchPlace(OptionID.Touchscreen_ActionButtons_PositionX, ActionButtons, 20, onSquareScreens: 100);
    public readonly TouchscreenOption touchscreen_positionY_actionButtons =
        TouchPlace(OptionID.Touchscreen_ActionButtons_PositionY, ActionButtons, 60, onSquareScreens: 10);
    public readonly TouchscreenOption touchscreen_interact_positionY = Touch(OptionID.Touchscreen_Interact_PositionY, InteractButtons, 20, tenths);
    public readonly TouchscreenOption touchscreen_interact_spacing = Touch(OptionID.Touchscreen_Interact_Spacing, InteractButtons, 0, gaps, Gap);
    public readonly TouchscreenOption touchscreen_bottomButtons_positionY = Touch(OptionID.Touchscreen_BottomButtons_PositionY, BottomButtons, 30, tenths);

    /// <summary>
    /// Chat is the one button here that must be held by default; the others leave the standard at
    /// false.
    /// </summary>
    public readonly Option_Switch touchscreen_holdToActivate_chat = Hold(OptionID.Touchscreen_HoldToActivate_Chat, true);
    public readonly Option_Switch touchscreen_holdToActivate_pauseMenu = Hold(OptionID.Touchscreen_HoldToActivate_Pause);
    public readonly Option_Switch touchscreen_holdToActivate_inventory = Hold(OptionID.Touchscreen_HoldToActivate_Inventory);
    public readonly Option_Switch touchscreen_holdToActivate_weaponSelector = Hold(OptionID.Touchscreen_HoldToActivate_WeaponSelector);
    public readonly Option_Switch touchscreen_holdToActivate_interact = Hold(OptionID.Touchscreen_HoldToActivate_Interact);
    public readonly Option_Switch touchscreen_holdToActivate_heal = Hold(OptionID.Touchscreen_HoldToActivate_Heal);
    public readonly Option_Switch touchscreen_holdToActivate_quickSwap = Hold(OptionID.Touchscreen_HoldToActivate_QuickSwap);

    /// <summary>
    /// The stops run 0, 5, 10 up to 100, in finer steps than the other sliders. Describe goes
    /// through app.options because a field initialiser can't refer to the object being built, and
    /// it puts in the threshold as it stands when the text is read.
    /// </summary>
    public readonly Option_Number quickHeal_showButton_healthPercentageThreshold =
        new(OptionID.QuickHeal_ShowButton_HealthPercentageThreshold, OptionGroup.Input_Touchscreen, 75, 0, 100)
        {
            Stops = [.. Enumerable.Range(0, 21).Select(static fives => fives * 5)],
            IsSyncable = true,
            Wording = perCent,
            TitleID = "Touchscreen_HealButtonThreshold",
            DescriptionIDs = ["Touchscreen_HealButtonThreshold_Description"],
            Describe = static words => words.Replace("[x]", app.options.quickHeal_showButton_healthPercentageThreshold.IntAmount.InPercent().WrapAsBlue()),
        };

    /// <summary>
    /// Finds the place of the size in gaps and takes the name at the same place: 25 is at 1, which
    /// is "COMMON_Medium". A size that isn't among the gaps gives -1 and is called small instead of
    /// throwing.
    /// </summary>
    private static string Gap(int size) => GetString(namesOfGaps[Array.IndexOf(gaps, size) is >= 0 and var at ? at : 0]);

    /// <summary>
    /// The range is taken from the first and last stop, so stops must not be empty and must run
    /// upwards. Without a wording the value is shown as per cent, and unless asked otherwise the
    /// setting isn't syncable.
    /// </summary>
    private static TouchscreenOption Touch(
        OptionID id, TouchscreenOptionArea area, int standard, int[] stops, Func<int, string>? wording = null, bool isSyncable = false) =>
        new(id, area, () => standard, stops[0], stops[^1]) { Stops = stops, Wording = wording ?? perCent, IsSyncable = isSyncable, DescriptionIDs = arranging };

    /// <summary>
    /// The default is a function, not a number, so the shape of the screen is looked at when the
    /// default is needed and not when the field is built.
    /// </summary>
    private static TouchscreenOption TouchPlace(OptionID id, TouchscreenOptionArea area, int standard, int onSquareScreens) =>
        new(id, area, () => DeviceScreen.RatioIsFourThree ? onSquareScreens : standard, 0, 100)
        {
            Stops = tenths,
            Wording = perCent,
            DescriptionIDs = arranging,
        };

    /// <summary>
    /// Describe captures id, so it can't be static like the others. The id's own name completes the
    /// string ID: Touchscreen_HoldToActivate_Chat looks up
    /// "Option_Touchscreen_HoldToActivate_Chat", so renaming an id means renaming its string too.
    /// </summary>
    private static Option_Switch Hold(OptionID id, bool standard = false) => new(id, OptionGroup.Input_Touchscreen, standard)
    {
        DescriptionIDs = ["Touchscreen_HoldToActivate_Description"],
        Describe = words => words.Replace("[button_name]", GetString("Option_" + id)),
        Heading = static button => GetString("Touchscreen_HoldToActivate") + Language.Current.ColonAndSpace + button.WrapAsWhite(),
    };
}
