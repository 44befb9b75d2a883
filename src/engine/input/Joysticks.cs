namespace Cindervale.Engine;

/// <summary>
/// Joysticks as their drivers number them, for players who teach the game an unknown one. Known pads are among them, too. A hat counts as two
/// more axes behind the others. Slots are numbered from 0 and stay the same while a stick is connected.
/// </summary>
public static class Joysticks
{
    public const int SlotCount = InputReport.MostJoysticks;
    public const int ButtonCount = 20;
    public const int AxisCount = 20;

    private static readonly JoystickReport?[] slots = new JoystickReport?[SlotCount];

    /// <summary>Empty for a free slot.</summary>
    public static string Name(int slot) => At(slot)?.Name ?? "";

    /// <summary>How many slots are taken.</summary>
    public static int Count => slots.Count(static stick => stick != null);

    public static bool Button(int slot, int button) => (uint)button < ButtonCount && At(slot) is { } stick && stick.Buttons[button];

    /// <summary>From -1 to 1 without any dead zone.</summary>
    public static float Axis(int slot, int axis) => (uint)axis < AxisCount && At(slot) is { } stick ? stick.Axes[axis] : 0f;

    public static KeyCode KeyOf(int slot, int button) => KeyCode.FirstJoystick + slot * ButtonCount + button;

    private static JoystickReport? At(int slot) => (uint)slot < SlotCount ? slots[slot] : null;

    /// <summary>Comes before the keys: buttons are keys as well.</summary>
    internal static void Update(InputReport report)
    {
        Array.Copy(report.Joysticks, slots, SlotCount);
        for (int button = 0; button < ButtonCount; button++)
        {
            bool any = false;
            for (int slot = 0; slot < SlotCount; slot++)
            {
                bool isDown = Button(slot, button);
                any |= isDown;
                Tell(report, KeyOf(slot, button), isDown);
            }

            Tell(report, KeyCode.AnyJoystick + button, any);
        }
    }

    private static void Tell(InputReport report, KeyCode key, bool isDown)
    {
        if (Keys.IsHeld(key) != isDown)
            report.Keys.Add((key, isDown));
    }

    internal static void Reset() => Array.Clear(slots);
}
