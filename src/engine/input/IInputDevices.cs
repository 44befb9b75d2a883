namespace Cindervale.Engine;

/// <summary>Keyboard, mouse, touchscreen, pads and joysticks, real ones or those of a test.</summary>
internal interface IInputDevices
{
    /// <summary>Tells what has happened since the last frame.</summary>
    void Read(InputReport report);

    /// <summary>From 0 (off) to 1.</summary>
    void Vibrate(int pad, float strength);

    string Clipboard { get; set; }
}

/// <summary>What the devices say. What lies in it at the end of one frame still holds in the next.</summary>
internal sealed class InputReport
{
    public const int MostJoysticks = 8;

    public readonly List<(KeyCode Key, bool IsDown)> Keys = [];
    public readonly List<char> Text = [];
    public readonly List<(int Finger, Vector2 Position, bool IsDown)> Touches = [];
    public readonly List<PadReport> Pads = [];
    public readonly JoystickReport?[] Joysticks = new JoystickReport?[MostJoysticks];

    /// <summary>In pixels from the lower left corner.</summary>
    public Vector2 Pointer;

    /// <summary>Notches since the last frame, away from the player.</summary>
    public float Wheel;

    public void Press(KeyCode key)
    {
        Keys.Add((key, true));
        if (key == KeyCode.Backspace)
            Text.Add('\b');
        else if (key is KeyCode.Return or KeyCode.KeypadEnter)
            Text.Add('\r');
    }

    public void Release(KeyCode key) => Keys.Add((key, false));

    public void TakeEvents(InputReport from)
    {
        Keys.AddRange(from.Keys);
        Text.AddRange(from.Text);
        Touches.AddRange(from.Touches);
        Wheel = from.Wheel;
        from.ForgetEvents();
    }

    public void ForgetEvents()
    {
        Keys.Clear();
        Text.Clear();
        Touches.Clear();
        Wheel = 0f;
    }
}

/// <summary>A pad whose controls are known. It stays in the report while it is connected.</summary>
internal sealed class PadReport(int id, string name)
{
    public int Id => id;
    public string Name => name;

    /// <summary>A bit for each <see cref="PadControl"/> that it has.</summary>
    public uint Controls = uint.MaxValue;

    public bool CanVibrate = true;

    /// <summary>From 0 to 1, by <see cref="PadControl"/>.</summary>
    public readonly float[] Values = new float[Pad.ControlCount];
}

/// <summary>Any joystick, as its driver numbers its buttons and axes.</summary>
internal sealed class JoystickReport(string name)
{
    public string Name => name;
    public readonly bool[] Buttons = new bool[Joysticks.ButtonCount];
    public readonly float[] Axes = new float[Joysticks.AxisCount];
}
