/*
 * Collects made-up keys, text, touches and wheel turns and hands them to the engine when it reads
 * its devices at the start of a frame. That read moves the events out of the notes, so they count
 * once, while pointer, pads and joysticks are states that are told again in each frame until
 * somebody changes them. A FakePad writes into the same PadReport that the engine reads, and gets
 * its vibration back by the number of the pad.
 */
namespace Cindervale.Engine;

/// <summary>Devices that nobody touches but the code that holds them. What it does counts from the next frame on.</summary>
internal sealed class HeadlessDevices : IInputDevices
{
    private readonly InputReport noted = new();
    private readonly List<FakePad> pads = [];
    private readonly JoystickReport?[] joysticks = new JoystickReport?[InputReport.MostJoysticks];
    /// <summary>
    /// Numbers are not used again, so a pad attached after another was detached is a new one to
    /// Pads, even under the same name.
    /// </summary>
    private int lastPad;

    public string Clipboard { get; set; } = "";
    public Vector2 Pointer { get; set; }

    public float Wheel
    {
        get => noted.Wheel;
        set => noted.Wheel = value;
    }

    /// <summary>Down for one frame.</summary>
    public void Press(KeyCode key)
    {
        // Both events reach Keys in one frame. For a key that was up, it puts the release off to
        // the next frame, so the key is held for one.
        Hold(key);
        Release(key);
    }

    public void Hold(KeyCode key) => noted.Press(key);
    public void Release(KeyCode key) => noted.Release(key);

    /// <summary>Moves the mouse there and clicks, for one frame.</summary>
    public void Click(Vector2 pixel)
    {
        Pointer = pixel;
        Press(KeyCode.MouseLeft);
    }

    public void Type(string characters) => noted.Text.AddRange(characters);
    /// <summary>
    /// Begins a touch or moves one that is there. Touches lists it as finger + 1, because 0 is the
    /// mouse.
    /// </summary>
    public void Touch(int finger, Vector2 at) => noted.Touches.Add((finger, at, true));
    public void EndTouch(int finger, Vector2 at) => noted.Touches.Add((finger, at, false));

    public FakePad AttachPad(string name)
    {
        var pad = new FakePad(this, new PadReport(++lastPad, name));
        pads.Add(pad);
        return pad;
    }

    /// <summary>Its buttons and axes are read in every frame.</summary>
    public JoystickReport AttachJoystick(string name, int slot = 0) => joysticks[slot] = new JoystickReport(name);

    public void DetachJoystick(int slot = 0) => joysticks[slot] = null;

    internal void Detach(FakePad pad) => pads.Remove(pad);

    void IInputDevices.Read(InputReport report)
    {
        report.TakeEvents(noted);
        report.Pointer = Pointer;
        // ForgetEvents leaves this list alone: without clearing, pads would pile up and detached
        // ones would stay.
        report.Pads.Clear();
        foreach (var pad in pads)
            report.Pads.Add(pad.Read());
        joysticks.CopyTo(report.Joysticks, 0);
    }

    void IInputDevices.Vibrate(int pad, float strength)
    {
        foreach (var one in pads)
            one.Feel(pad, strength);
    }
}

internal sealed class FakePad(HeadlessDevices devices, PadReport report)
{
    private uint letGo; // pressed for one frame only
    private uint seen;

    /// <summary>How strongly it shakes right now.</summary>
    public float Vibration { get; private set; }

    /// <summary>Down for one frame.</summary>
    public void Press(PadControl control)
    {
        // Tilt forgets an earlier tap of this control, so the mark must be set after it.
        Tilt(control, 1f);
        letGo |= 1u << (int)control;
    }

    public void Hold(PadControl control) => Tilt(control, 1f);
    public void Release(PadControl control) => Tilt(control, 0f);

    public void Tilt(PadControl control, float value)
    {
        report.Values[(int)control] = value;
        letGo &= ~(1u << (int)control);
    }

    public void Detach() => devices.Detach(this);

    internal PadReport Read()
    {
        // A tap outlasts one Read: the first finds it in letGo only, reports 1 and copies the mark
        // to seen; the second finds it in both and reports 0. A Hold in between clears letGo, and
        // the control stays down.
        for (int i = 0; i < Pad.ControlCount; i++)
        {
            if ((seen & letGo & 1u << i) != 0)
                Release((PadControl)i);
        }

        seen = letGo;
        return report;
    }

    internal void Feel(int pad, float strength)
    {
        if (pad == report.Id)
            Vibration = strength;
    }
}
