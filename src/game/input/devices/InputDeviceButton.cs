namespace Cindervale;

/// <summary>One button, trigger or direction of a pad. What it says holds for the frame in which it was read.</summary>
public sealed class InputDeviceButton(InputDevice? inputDevice, InputDeviceButtonID id, InputDeviceGlyphProfile? glyphProfile)
{
    /// <summary>Stands for every button that a device lacks, so that nobody has to ask first.</summary>
    public static readonly InputDeviceButton Null = new(null, InputDeviceButtonID.Null, null);

    private bool isDown, isHeld;
    private int frameRead = -1;
    private int customGamepad_analog_frameLastHeld = -2;

    public InputDeviceButtonID ID => id;
    public InputDeviceGlyphProfile? GlyphProfile => glyphProfile;

    /// <summary>It went down in this frame.</summary>
    public bool IsDown => isDown && frameRead == Clock.FrameNumber;
    public bool IsHeld => isHeld && frameRead == Clock.FrameNumber;

    public bool IsStartButton => id == InputDeviceButtonID.Start;

    /// <summary>Sticks and the directional pad are none: they may be tilted by accident.</summary>
    public bool IsMainButton => id is >= InputDeviceButtonID.ABXY_South and <= InputDeviceButtonID.RightTrigger;

    public string Name => glyphProfile?.Name ?? "<InputDeviceButton.Name>";
    public Picture? GlyphSprite => glyphProfile?.Sprite;
    public bool GlyphSaysA => glyphProfile?.id is InputDeviceGlyphID.A_Green or InputDeviceGlyphID.NintendoSwitch_A;
    public bool GlyphSaysB => glyphProfile?.id is InputDeviceGlyphID.B_Red or InputDeviceGlyphID.NintendoSwitch_B;

    public bool ExistsOnGamepadKitDevice => inputDevice?.pad is { } pad && pad.Has(Control);
    public bool ExistsOnCustomGamepad =>
        GamepadAPI.CustomGamepad_ControlIsAssignedAsButton(inputDevice, id) || GamepadAPI.CustomGamepad_ControlIsAssignedAsAnalog(inputDevice, id);

    /// <summary>Both lists name the same controls in the same order.</summary>
    private PadControl Control => (PadControl)(id - 1);

    internal void Read()
    {
        if (frameRead != Clock.FrameNumber)
            isDown = isHeld = false;
        frameRead = Clock.FrameNumber;

        if (inputDevice!.pad is { } pad)
        {
            isDown = pad.WentDown(Control);
            isHeld = pad.IsHeld(Control);
        }
        else if (GamepadAPI.CustomGamepad_ControlIsAssignedAsButton(inputDevice, id))
        {
            isDown = GamepadAPI.CustomGamepad_ControlIsDown(inputDevice, id, includeAnalogChecks: false);
            isHeld = isDown || GamepadAPI.CustomGamepad_ControlIsHeld(inputDevice, id, includeAnalogChecks: false);
        }
        else if (GamepadAPI.CustomGamepad_ControlIsHeld(inputDevice, id, includeAnalogChecks: true))
        {
            // An axis only knows where it stands: the first frame in which it is far out is the press.
            isDown |= customGamepad_analog_frameLastHeld < Clock.FrameNumber - 1;
            isHeld = true;
            customGamepad_analog_frameLastHeld = Clock.FrameNumber;
        }
    }
}

/// <summary>The sign of a button, for pictures and texts.</summary>
/// <param name="id">Says what is printed on it.</param>
/// <param name="pictureName">Below "glyph/".</param>
/// <param name="spaces">How many blanks it takes inside a text.</param>
public sealed record InputDeviceGlyphProfile(InputDeviceGlyphID id, string pictureName, byte spaces)
{
    public string Name => GetString("Glyph_" + id);
    public Picture Sprite => Pictures.Get("glyph/" + pictureName);
}
