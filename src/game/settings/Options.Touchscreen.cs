namespace Cindervale;

// Where the touch controls lie and how they look. Positions, sizes and opacities are per cent.
public sealed partial class Options
{
    public readonly Option_Number touchscreen_movement_type = Touch(OptionID.Touchscreen_Movement_Type, 1, 1, isSyncable: true, titleID: "Touchscreen_MovementArrows");
    public readonly Option_Number touchscreen_movement_sliderThreshold = Touch(OptionID.Touchscreen_Movement_SliderThreshold, 1, 2, isSyncable: true);
    public readonly Option_Number touchscreen_movement_arrowGap = Touch(OptionID.Touchscreen_Movement_ArrowGap, 50, 50);
    public readonly Option_Number touchscreen_movement_iconSize = TouchSize(OptionID.Touchscreen_Movement_IconSize);
    public readonly Option_Number touchscreen_movement_iconStyle = Touch(OptionID.Touchscreen_Movement_IconStyle, 0, 2, isSyncable: true);
    public readonly Option_Number touchscreen_movement_iconOpacity = Touch(OptionID.Touchscreen_Movement_IconOpacity, 40, 100, isSyncable: true);
    public readonly Option_Number touchscreen_actions_buttonLayout = Touch(OptionID.Touchscreen_Actions_ButtonLayout, 0, 1, isSyncable: true);
    public readonly Option_Number touchscreen_actions_buttonOrder = Touch(OptionID.Touchscreen_Actions_ButtonOrder, 0, 5, isSyncable: true);
    public readonly Option_Number touchscreen_actions_iconSize = TouchSize(OptionID.Touchscreen_Actions_IconSize);
    public readonly Option_Number touchscreen_actions_iconOpacity = Touch(OptionID.Touchscreen_Actions_IconOpacity, 40, 100, isSyncable: true);
    public readonly Option_Number touchscreen_actions_backgroundOpacity = Touch(OptionID.Touchscreen_Actions_BackgroundOpacity, 100, 100, isSyncable: true);
    public readonly Option_Number touchscreen_positionX_movementArrows = TouchPlace(OptionID.Touchscreen_MovementArrows_PositionX, 20, onSquareScreens: 0);
    public readonly Option_Number touchscreen_positionY_movementArrows = TouchPlace(OptionID.Touchscreen_MovementArrows_PositionY, 50, onSquareScreens: 30);
    public readonly Option_Number touchscreen_positionX_actionButtons = TouchPlace(OptionID.Touchscreen_ActionButtons_PositionX, 20, onSquareScreens: 100);
    public readonly Option_Number touchscreen_positionY_actionButtons = TouchPlace(OptionID.Touchscreen_ActionButtons_PositionY, 60, onSquareScreens: 10);
    public readonly Option_Number touchscreen_interact_positionY = Touch(OptionID.Touchscreen_Interact_PositionY, 20, 100);
    public readonly Option_Number touchscreen_interact_spacing = Touch(OptionID.Touchscreen_Interact_Spacing, 0, 50);
    public readonly Option_Number touchscreen_bottomButtons_positionY = Touch(OptionID.Touchscreen_BottomButtons_PositionY, 30, 100);

    public readonly Option_Switch touchscreen_holdToActivate_chat = Hold(OptionID.Touchscreen_HoldToActivate_Chat, true);
    public readonly Option_Switch touchscreen_holdToActivate_pauseMenu = Hold(OptionID.Touchscreen_HoldToActivate_Pause);
    public readonly Option_Switch touchscreen_holdToActivate_inventory = Hold(OptionID.Touchscreen_HoldToActivate_Inventory);
    public readonly Option_Switch touchscreen_holdToActivate_weaponSelector = Hold(OptionID.Touchscreen_HoldToActivate_WeaponSelector);
    public readonly Option_Switch touchscreen_holdToActivate_interact = Hold(OptionID.Touchscreen_HoldToActivate_Interact);
    public readonly Option_Switch touchscreen_holdToActivate_heal = Hold(OptionID.Touchscreen_HoldToActivate_Heal);
    public readonly Option_Switch touchscreen_holdToActivate_quickSwap = Hold(OptionID.Touchscreen_HoldToActivate_QuickSwap);

    public readonly Option_Number quickHeal_showButton_healthPercentageThreshold =
        new(OptionID.QuickHeal_ShowButton_HealthPercentageThreshold, OptionGroup.Input_Touchscreen, 75, 0, 100)
        {
            Stops = [.. Enumerable.Range(0, 21).Select(static fives => fives * 5)],
            IsSyncable = true,
            Wording = perCent,
            TitleID = "Touchscreen_HealButtonThreshold",
            DescriptionIDs = ["Touchscreen_HealButtonThreshold_Description"],
            Describe = static words => words.Replace("[x]", $"{app.options.quickHeal_showButton_healthPercentageThreshold.IntAmount}%".WrapAsBlue()),
        };

    private static Option_Number Touch(OptionID id, int standard, int most, bool isSyncable = false, string? titleID = null) =>
        new(id, OptionGroup.Input_Touchscreen, standard, 0, most)
        {
            IsSyncable = isSyncable,
            TitleID = titleID,
            DescriptionIDs = ["Touchscreen_ButtonConfigurator_Description"],
        };

    private static Option_Number TouchSize(OptionID id) =>
        new(id, OptionGroup.Input_Touchscreen, 100, 50, 150) { DescriptionIDs = ["Touchscreen_ButtonConfigurator_Description"] };

    private static Option_Number TouchPlace(OptionID id, int standard, int onSquareScreens) =>
        new(id, OptionGroup.Input_Touchscreen, () => DeviceScreen.RatioIsFourThree ? onSquareScreens : standard, 0, 100)
        {
            DescriptionIDs = ["Touchscreen_ButtonConfigurator_Description"],
        };

    private static Option_Switch Hold(OptionID id, bool standard = false) => new(id, OptionGroup.Input_Touchscreen, standard)
    {
        DescriptionIDs = ["Touchscreen_HoldToActivate_Description"],
        Describe = words => words.Replace("[button_name]", GetString("Option_" + id)),
    };
}
