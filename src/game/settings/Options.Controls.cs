namespace Cindervale;

// Keys, pads, the mouse.
public sealed partial class Options
{
    private static readonly Func<bool> nowhere = static () => false;

    public readonly Option_Switch customGamepads = new(OptionID.CustomGamepads, OptionGroup.Input, false)
    {
        Follow = static on => device.gamepads.UsesCustomGamepads = on,
        TitleID = "CustomGamepad_CustomGamepads",
        DescriptionIDs = ["CustomGamepad_Option_Description_01", "CustomGamepad_Option_Description_02"],
    };

    /// <summary>Each player's own switch lies beside the bindings; this one only says whether pads can do it.</summary>
    public readonly Option_Switch vibrateController = new(OptionID.VibrateController, OptionGroup.Input, false)
    {
        Works = static () => AnyPadCanVibrate,
        IsKept = Option.Never,
        DescriptionIDs = ["Option_Vibration_Description"],
    };

    private static bool AnyPadCanVibrate
    {
        get
        {
            foreach (var pad in Pads.All)
            {
                if (pad.CanVibrate && !device.gamepads.UsesCustomGamepads) // those are read as plain joysticks
                    return true;
            }

            return false;
        }
    }

    // There is one way to read pads.
    public readonly Option_Choice<ControllerInputModuleType> controllerInputModule =
        new(OptionID.ControllerInputModule, OptionGroup.Input, ControllerInputModuleType.GamepadKit_Legacy) { Works = nowhere };

    public readonly Option_Switch xinput = new(OptionID.XInput, OptionGroup.Input, true) { Works = static () => platform.SupportsXInput };

    public readonly Option_Switch keyboard_numbersNavigateTabs = new(OptionID.Keyboard_NumbersNavigateTabs, OptionGroup.Input_KeyboardBindings, true) { IsSyncable = true };
    public readonly Option_Switch keyboard_numbersNavigateWeapons = new(OptionID.Keyboard_NumbersNavigateWeapons, OptionGroup.Input_KeyboardBindings, true) { Works = nowhere };

    public readonly Option_Choice<WeaponShortcutMode> keyboard_weaponShortcuts = new(OptionID.Keyboard_WeaponShortcuts, OptionGroup.Input_KeyboardBindings, WeaponShortcutMode.Automatic)
    {
        IsSyncable = true,
        ReadsAnyCase = true,
        Wording = static mode => GetString("COMMON_" + mode),
        DescriptionIDs = ["Keyboard_WeaponShortcuts_Description"],
    };

    public readonly Option_Switch keyboard_weaponShortcuts_showWarnings = new(OptionID.Keyboard_WeaponShortcuts_ShowWarnings, OptionGroup.Input_KeyboardBindings, true) { IsSyncable = true };

    // The mouse is a finger: it touches what it clicks and does nothing else.
    public readonly Option_Switch hideMouseCursor = OfTheMouse(OptionID.HideMouseCursor);
    public readonly Option_Switch mouse_leftClick_attack = OfTheMouse(OptionID.Mouse_LeftClick_Attack);
    public readonly Option_Switch mouse_rightClick_shield = OfTheMouse(OptionID.Mouse_RightClick_Shield);
    public readonly Option_Switch mouse_lockCursor = OfTheMouse(OptionID.Mouse_LockCursor);
    public readonly Option_Switch mouseWheel_weaponSelector = OfTheMouse(OptionID.Mouse_Wheel_WeaponSelector);
    public readonly Option_Switch mouseWheel_weaponQuickSwap = OfTheMouse(OptionID.Mouse_Wheel_WeaponQuickSwap);
    public readonly Option_Switch mouseWheel_menus = OfTheMouse(OptionID.Mouse_Wheel_Menus);

    private static Option_Switch OfTheMouse(OptionID id) => new(id, OptionGroup.Input_Mouse, true) { Works = nowhere };
}
