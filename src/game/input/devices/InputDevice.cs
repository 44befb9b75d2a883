namespace Cindervale;

/// <summary>
/// Something that a player can play with: the keyboard with its mouse, a pad, the touchscreen. Made by copying the template of its kind; its
/// buttons are read once a frame, before the <see cref="InputAction"/>s.
/// </summary>
public partial class InputDevice : CinderBehaviour
{
    public InputDeviceID id;

    /// <summary>A pad whose name holds one of these, in small letters, is of this kind.</summary>
    public string[] regexChecks = [];

    // It is exactly one of the three.
    public bool usesKeyboardKeys;
    public bool usesGlyphs;
    public bool usesTouchscreen;

    public Picture DeviceGlyph => Pictures.Get(usesKeyboardKeys ? "gamepad/keyboard" : usesGlyphs ? "gamepad/body" : "glyph/touch_hand");

    /// <summary>What its buttons look like, by <see cref="InputDeviceButtonID"/>; nothing for those that it lacks.</summary>
    public InputDeviceGlyphID[] glyphs = [];

    /// <summary>The pad that it stands for.</summary>
    [Own] public Pad? pad;

    /// <summary>The joystick that it stands for, and how the player taught it.</summary>
    [Own] public CustomGamepadInfo? customGamepadInfo;

    [Own] public readonly List<InputDeviceButton> buttons = [];
    private readonly InputDeviceButton?[] buttonsByID = new InputDeviceButton?[(int)InputDeviceButtonID.RightStickButton + 1];

    public bool IsTvRemote => id == InputDeviceID.AndroidTvRemote;
    public bool IsCustomGamepad => customGamepadInfo != null;
    public bool IsGamepadKitDevice => pad != null;
    public virtual bool IsTouchscreen => false;
    public virtual bool AnyTouchIsDown => false;
    public virtual bool AnyTouchIsHeld => false;
    public virtual bool AnyTouchIsUp => false;
    public virtual int TouchCount => 0;
    public virtual Vector2 GetFirstTouchPosition => default;

    /// <summary>A player has taken it, and he has let go of another one before.</summary>
    public virtual void OnBecameActiveDeviceForPlayer(Player player) { }

    public virtual void OnStoppedBeingActiveDeviceForPlayer(Player player) { }

    /// <summary>As the player knows it.</summary>
    public string Name => this switch
    {
        { usesKeyboardKeys: true } => GetString("Keyboard_Keyboard"),
        { usesGlyphs: true } => GamepadAPI.GetGamepadName(this),
        { IsTouchscreen: true } => GetString("COMMON_Touchscreen"),
        _ => "<InputDevice.Name>",
    };

    /// <summary>A device of this kind that is among those of the game.</summary>
    public InputDevice InstantiateCopy()
    {
        var copy = this.Copy(game.inputDeviceContainer);
        copy.LinkButtons();
        copy.Object.Active = true;
        game.inputDevices.Add(copy);
        return copy;
    }

    public void LinkButtons()
    {
        buttons.Clear();
        for (int i = 1; i < glyphs.Length; i++)
        {
            if (glyphs[i] == InputDeviceGlyphID.Null)
                continue;
            var button = new InputDeviceButton(this, (InputDeviceButtonID)i, Database.GlyphOf(glyphs[i]));
            buttons.Add(button);
            buttonsByID[i] = button;
        }
    }

    /// <summary>A button that is never pressed stands for those that it lacks.</summary>
    public InputDeviceButton GetButton(InputDeviceButtonID button) => buttonsByID[(int)button] ?? InputDeviceButton.Null;

    public override void Frame()
    {
        UpdateButtonStates();
        Vibrate();
    }

    /// <summary>Also when a device gets into a player's hands in the middle of a frame.</summary>
    public void UpdateButtonStates()
    {
        if (!usesGlyphs || GamepadAPI.IsListeningForCustomGamepad)
            return;
        foreach (var button in buttons)
            button.Read();
    }

    /// <summary>Any key, mouse button or finger; on a pad a button, but no stick.</summary>
    public bool AnyMainButtonIsDown
    {
        get
        {
            if (usesKeyboardKeys)
                return device.AnyKeyCodeIsDown(keyboard: true, mouse: true, joystick: false);
            if (!usesGlyphs)
                return AnyTouchIsDown;
            foreach (var button in buttons)
            {
                if (button.IsMainButton && button.IsDown)
                    return true;
            }
            return false;
        }
    }

    /// <param name="includeAxes">Sticks and triggers that only tell how far they are.</param>
    public bool AnyGamepadButtonOrDirectionIsDown(bool includeAxes)
    {
        foreach (var button in buttons)
        {
            if (button.IsDown && (includeAxes || !GamepadAPI.CustomGamepad_ControlIsAssignedAsAnalog(this, button.ID)))
                return true;
        }
        return false;
    }

    public bool LeftStickIsMoving => LeftStickDirections != SlotDirection.None;

    /// <summary>Two of them when it points at a corner.</summary>
    public SlotDirection LeftStickDirections =>
        (GetButton(InputDeviceButtonID.LeftStickUp).IsHeld ? SlotDirection.Up : SlotDirection.None) |
        (GetButton(InputDeviceButtonID.LeftStickDown).IsHeld ? SlotDirection.Down : SlotDirection.None) |
        (GetButton(InputDeviceButtonID.LeftStickLeft).IsHeld ? SlotDirection.Left : SlotDirection.None) |
        (GetButton(InputDeviceButtonID.LeftStickRight).IsHeld ? SlotDirection.Right : SlotDirection.None);

    /// <summary>Whether the hardware has it.</summary>
    public bool HasButton(InputDeviceButtonID button) => usesGlyphs && GetButton(button).ExistsOnGamepadKitDevice;

    /// <summary>"B" lies where others have "A".</summary>
    public bool HasLettersExchanged => GetButton(InputDeviceButtonID.ABXY_South).GlyphSaysB && GetButton(InputDeviceButtonID.ABXY_East).GlyphSaysA;

    public bool HasBumpers => HasBoth(InputDeviceButtonID.LeftBumper, InputDeviceButtonID.RightBumper);

    private bool HasBoth(InputDeviceButtonID left, InputDeviceButtonID right) => IsCustomGamepad
        ? GetButton(left).ExistsOnCustomGamepad && GetButton(right).ExistsOnCustomGamepad
        : HasButton(left) && HasButton(right);

    /// <summary>All screens ask this before they show buttons for fingers.</summary>
    public static bool ShouldShowTouchscreenButtons => game?.SystemPlayer is not { } player || player.inputDevice is { usesTouchscreen: true };
}
