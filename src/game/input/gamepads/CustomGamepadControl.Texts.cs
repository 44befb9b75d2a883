/*
 * Turns a button into the texts of the teaching menu: its name, what to do with it, and where it
 * sits. Many arms are ranges, so they depend on the order in which InputDeviceButtonID declares
 * its members. Many text keys contain the member's name, so renaming a member also changes the key
 * that is looked up.
 */
using static Cindervale.InputDeviceButtonID;

namespace Cindervale;

// What players read of a control while they teach it.
public sealed partial class CustomGamepadControl
{
    public static string GetLocalisedName(InputDeviceButtonID button) => button switch
    {
        >= ABXY_South and <= ABXY_North => GetString($"CustomGamepad_{button}"),
        Select => GetString("CustomGamepad_LeftCommand"),
        Start => GetString("CustomGamepad_RightCommand"),
        >= LeftBumper and <= RightTrigger or LeftStickButton or RightStickButton => GetString($"InputDevice_{button}"),
        >= DPadUp and <= RightStickRight => GetString("CustomGamepad_" + WithDirectionApart(button)),
        _ => "<CustomGamepadControl.GetLocalisedName>",
    };

    /// <summary>
    /// Directions are to be held, everything else is pressed. A button that fits no arm shows the
    /// marker at the end.
    /// </summary>
    public static string GetDescriptionForAlertBox(InputDeviceButtonID button) => button switch
    {
        LeftTrigger or RightTrigger => GetString("CustomGamepad_PressCorrespondingTrigger"),
        >= ABXY_South and <= RightBumper => GetString("CustomGamepad_PressCorrespondingButton"),
        >= DPadUp and <= DPadRight => GetString("CustomGamepad_HoldCorrespondingDirection_DPad"),
        >= LeftStickUp and <= LeftStickRight => GetString("CustomGamepad_HoldCorrespondingDirection_LeftStick"),
        >= RightStickUp and <= RightStickRight => GetString("CustomGamepad_HoldCorrespondingDirection_RightStick"),
        LeftStickButton or RightStickButton => GetString($"CustomGamepad_Press{button}"),
        _ => "<CustomGamepadControl.GetDescriptionForAlertBox>",
    };

    /// <summary>Where it sits. Directions need no hint.</summary>
    public static string? GetInfoDescription(InputDeviceButtonID button) => button switch
    {
        Select => GetString("CustomGamepad_LeftCommand_InfoDescription"),
        Start => GetString("CustomGamepad_RightCommand_InfoDescription"),
        >= ABXY_South and <= RightTrigger or LeftStickButton or RightStickButton => GetString($"CustomGamepad_{button}_InfoDescription"),
        _ => null,
    };

    /// <summary>"LeftStick_Up"</summary>
    private static string WithDirectionApart(InputDeviceButtonID button)
    {
        string name = button.ToString();
        // The last such capital starts the direction: in "DPadDown" it is the D at 4, giving
        // "DPad_Down", where the first would be the D at 0. A name with none of these letters
        // gives -1 and the slice throws, so only directions may come here.
        int at = name.LastIndexOfAny(['U', 'D', 'L', 'R']);
        return $"{name[..at]}_{name[at..]}";
    }
}
