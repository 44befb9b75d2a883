using System.Globalization;

namespace Cindervale;

/// <summary>How a player taught the game an unknown pad: which button or axis of its joystick stands for which button of a known pad.</summary>
public sealed class CustomGamepadProfile : CinderClass
{
    public const int TotalControls = (int)InputDeviceButtonID.RightStickButton;

    private const string IniKey_EngineGamepadID = "EngineGamepadID";
    private const string IniKey_CustomName = "CustomName";
    private const string IniKey_Style = "Style";
    private const string Section_Profile = "CUSTOM GAMEPAD PROFILE";

    /// <summary>The option file, section by section. A button of the pad is called as in <see cref="InputDeviceButtonID"/>.</summary>
    private static readonly (string Section, string[] Keys)[] sections =
    [
        ("ABXY", ["ABXY_South_ButtonID", "ABXY_East_ButtonID", "ABXY_West_ButtonID", "ABXY_North_ButtonID"]),
        ("COMMANDS", ["Select_ButtonID", "Start_ButtonID"]),
        ("BUMPERS", ["LeftBumper_ButtonID", "RightBumper_ButtonID"]),
        ("TRIGGERS", ["LeftTrigger_ButtonID", "LeftTrigger_AnalogID", "LeftTrigger_AnalogHeldValue", "RightTrigger_ButtonID", "RightTrigger_AnalogID",
            "RightTrigger_AnalogHeldValue"]),
        ("D-PAD: BUTTONS", ["DPadUp_ButtonID", "DPadDown_ButtonID", "DPadLeft_ButtonID", "DPadRight_ButtonID"]),
        ("D-PAD: ANALOG", StickKeys("DPad")),
        ("LEFT STICK: BUTTONS",
            ["LeftStickUp_ButtonID", "LeftStickDown_ButtonID", "LeftStickLeft_ButtonID", "LeftStickRight_ButtonID", "LeftStickButton_ButtonID"]),
        ("LEFT STICK: ANALOG", StickKeys("LeftStick")),
        ("RIGHT STICK: BUTTONS",
            ["RightStickUp_ButtonID", "RightStickDown_ButtonID", "RightStickLeft_ButtonID", "RightStickRight_ButtonID", "RightStickButton_ButtonID"]),
        ("RIGHT STICK: ANALOG", StickKeys("RightStick")),
    ];

    private static string[] StickKeys(string stick) =>
        [$"{stick}_HorizontalAnalogID", $"{stick}Left_AnalogHeldValue", $"{stick}Right_AnalogHeldValue", $"{stick}_VerticalAnalogID",
            $"{stick}Up_AnalogHeldValue", $"{stick}Down_AnalogHeldValue"];

    private readonly CustomGamepadControl?[] buttonControls = new CustomGamepadControl?[(int)InputDeviceButtonID.RightStickButton + 1];
    private readonly CustomGamepadControl?[] analogIDs = new CustomGamepadControl?[(int)InputDeviceButtonID.RightStickButton + 1];
    private readonly CustomGamepadControl?[] heldValues = new CustomGamepadControl?[(int)InputDeviceButtonID.RightStickButton + 1];

    public readonly byte number;
    public readonly OrderedMap<string, CustomGamepadControl> controls = new();
    public string engineGamepadID = "";
    public string customName = "";
    public string style = "";

    public CustomGamepadProfile(byte number)
    {
        this.number = number;
        foreach (var (_, keys) in sections)
        {
            foreach (string key in keys)
                controls.Add(key, new CustomGamepadControl(key));
        }
        for (var button = InputDeviceButtonID.ABXY_South; button <= InputDeviceButtonID.RightStickButton; button++)
        {
            buttonControls[(int)button] = controls[button + "_ButtonID"];
            if (!controls.TryGetValue(button + "_AnalogHeldValue", out var heldValue))
                continue;
            heldValues[(int)button] = heldValue;
            analogIDs[(int)button] = controls[AxisKeyOf(button)];
        }
    }

    /// <summary>Two directions of a stick share an axis; a trigger has one of its own.</summary>
    private static string AxisKeyOf(InputDeviceButtonID button)
    {
        string name = button.ToString();
        foreach (string direction in (ReadOnlySpan<string>)["Up", "Down", "Left", "Right"])
        {
            if (name.EndsWith(direction, StringComparison.Ordinal))
                return name[..^direction.Length] + (direction is "Up" or "Down" ? "_VerticalAnalogID" : "_HorizontalAnalogID");
        }
        return name + "_AnalogID";
    }

    public string DisplayName => customName.HasLength() ? customName : engineGamepadID;
    public bool HasData => DisplayName.HasLength();
    public string Style => style.HasLength() ? style : GamepadStyle.GenericMonochrome;

    /// <summary>How many of the <see cref="TotalControls"/> are known.</summary>
    public byte TotalControlsAssigned
    {
        get
        {
            byte total = 0;
            for (var button = InputDeviceButtonID.ABXY_South; button <= InputDeviceButtonID.RightStickButton; button++)
                total += Knows(button) ? (byte)1 : (byte)0;
            return total;
        }
    }

    /// <summary>
    /// As a button, or as the side of an axis. Without its own side a direction is unknown, although its axis may be known from the opposite one.
    /// </summary>
    public bool Knows(InputDeviceButtonID button) =>
        buttonControls[(int)button]!.HasValue || analogIDs[(int)button] is { HasValue: true } && heldValues[(int)button] is { HasValue: true };

    /// <summary>Whether an axis that stands there is a control that the player has taught and presses now.</summary>
    public bool HoldsAxis(int axis, float value, InputDeviceButtonID except)
    {
        for (var button = InputDeviceButtonID.ABXY_South; button <= InputDeviceButtonID.RightStickButton; button++)
        {
            if (button != except && analogIDs[(int)button] is { HasValue: true } known && known.Value == axis
                && heldValues[(int)button] is { HasValue: true } side && value * side.Value >= 0.5f)
            {
                return true;
            }
        }

        return false;
    }

    public CustomGamepadControl? GetButtonControl(InputDeviceButtonID button) => buttonControls[(int)button];

    public void GetAnalogControls(InputDeviceButtonID button, out CustomGamepadControl? analogIDControl, out CustomGamepadControl? heldValueControl)
    {
        analogIDControl = analogIDs[(int)button];
        heldValueControl = heldValues[(int)button];
    }

    public void AddEntriesToIni(Ini ini)
    {
        ini.AddEntry(Section_Profile, new IniEntry(IniKey_EngineGamepadID, engineGamepadID));
        ini.AddEntry(Section_Profile, new IniEntry(IniKey_CustomName, customName));
        ini.AddEntry(Section_Profile, new IniEntry(IniKey_Style, style));
        foreach (var (section, keys) in sections)
        {
            foreach (string key in keys)
                ini.AddEntry(section, new IniEntry(key, controls[key].ValueAsString));
        }
    }

    public void ImportValuesFromIni(Ini ini)
    {
        engineGamepadID = ini.GetString(IniKey_EngineGamepadID) ?? "";
        customName = ini.GetString(IniKey_CustomName) ?? "";
        style = ini.GetString(IniKey_Style) ?? "";
        foreach (var (key, control) in controls)
        {
            if (ini.ContainsValueForKey(key))
                control.Value = ini.GetInt(key, CustomGamepadControl.DefaultNullValue);
        }
    }
}

/// <summary>A button or an axis of a joystick, or the side to which an axis must lean. The end of its key says which.</summary>
public sealed partial class CustomGamepadControl(string key)
{
    public const int DefaultNullValue = -128;

    private readonly bool isSide = key.EndsWith("_AnalogHeldValue", StringComparison.Ordinal);
    private int value = DefaultNullValue;

    public bool HasValue => value != DefaultNullValue;

    /// <summary>Anything that no joystick has counts as not assigned: files are edited by hand.</summary>
    public int Value
    {
        get => value;
        set => this.value = isSide ? value is >= -1 and <= 1 ? value : DefaultNullValue
            : value is >= 0 and < Joysticks.ButtonCount ? value : DefaultNullValue;
    }

    public void NullifyValue() => value = DefaultNullValue;

    public string ValueAsString => HasValue ? value.ToString(CultureInfo.InvariantCulture) : "";
}

/// <summary>Which joystick a device stands for, and by which profile it is read.</summary>
public sealed class CustomGamepadInfo(byte profileNumber, int joystickX)
{
    public byte ProfileNumber => profileNumber;

    public EngineGamepad EngineGamepad { get; } = new(joystickX);

    public CustomGamepadProfile? Profile => device.gamepads.GetCustomGamepadProfile(profileNumber);
}
