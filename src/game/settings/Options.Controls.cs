namespace Cindervale;

// Keys, pads, the mouse.
public sealed partial class Options
{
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

    public readonly Option_Switch keyboard_numbersNavigateTabs = new(OptionID.Keyboard_NumbersNavigateTabs, OptionGroup.Input_KeyboardBindings, true)
    {
        IsSyncable = true,
    };

    public readonly Option_Choice<WeaponShortcutMode> keyboard_weaponShortcuts = new(
        OptionID.Keyboard_WeaponShortcuts, OptionGroup.Input_KeyboardBindings, WeaponShortcutMode.Automatic)
    {
        IsSyncable = true,
        ReadsAnyCase = true,
        Wording = static mode => GetString("COMMON_" + mode),
        DescriptionIDs = ["Keyboard_WeaponShortcuts_Description"],
    };

    public readonly Option_Switch keyboard_weaponShortcuts_showWarnings = new(
        OptionID.Keyboard_WeaponShortcuts_ShowWarnings, OptionGroup.Input_KeyboardBindings, true)
    {
        IsSyncable = true,
    };

    // The mouse is a finger: it touches what it clicks. Its wheel turns weapons, as their keys do.
    public readonly Option_Switch mouseWheel_weaponQuickSwap = OfTheWheel(OptionID.Mouse_Wheel_WeaponQuickSwap);
    public readonly Option_Switch mouseWheel_weaponSelector = OfTheWheel(OptionID.Mouse_Wheel_WeaponSelector);

    private static Option_Switch OfTheWheel(OptionID id) => new(id, OptionGroup.Input_KeyboardBindings, true);
}
