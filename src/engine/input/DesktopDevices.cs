/*
 * Gathers keys, mouse, fingers, pads and joysticks into an InputReport whenever Read is called.
 * Two paths meet there: SDL calls Watch as events happen, and the event overload of Note writes
 * them into a buffer, while pads and joysticks are polled during Read itself. A native callback
 * carries no instance, so the link to the buffer, the pointer and the table of held keys are
 * static, and the instance created last receives the events. They flow from the constructor until
 * Dispose.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Input;

namespace Cindervale.Engine;

/// <summary>The player's own devices. Keys, mouse and fingers are noted as they happen, so that no short tap is lost; pads are asked each frame.</summary>
internal sealed unsafe class DesktopDevices : IInputDevices, IDisposable
{
    private const int MostPads = 8;
    private const float FullTilt = 32767f;

    private static readonly KeyCode[] heldAs = new KeyCode[512]; // by place: the layout may change while a key is down
    private static InputReport? noting; // the library hands events to a plain function
    private static Vector2 pointer; // in window units from the upper left
    private static int windowWidth = 1, windowHeight = 1;

    private readonly Func<(int Width, int Height)> windowSize;
    private readonly InputReport noted = new();
    /// <summary>
    /// Null where no pad is connected; otherwise the report made when the pad appeared, kept for as
    /// long as it stays.
    /// </summary>
    private readonly PadReport?[] pads = new PadReport?[MostPads];
    /// <summary>
    /// Filled from the start, because ReadJoysticks updates these states in place.
    /// </summary>
    private readonly JoystickState[] sticks = [.. Enumerable.Range(0, InputReport.MostJoysticks).Select(Joystick.GetState)];

    /// <param name="windowSize">The inside of the window in the system's units, which need not be pixels.</param>
    public DesktopDevices(Func<(int Width, int Height)> windowSize)
    {
        this.windowSize = windowSize;
        // Set before the watch is added, since Watch drops whatever arrives while this is null.
        noting = noted;
        Sdl.AddEventWatch(&Watch, 0);
        if (OperatingSystem.IsWindows())
            Sdl.HearSystem();
    }

    public string Clipboard
    {
        get => Sdl.Clipboard;
        set => Sdl.Clipboard = value;
    }

    public void Read(InputReport report)
    {
        (windowWidth, windowHeight) = windowSize();
        report.TakeEvents(noted);
        // Worked out anew at each read, so the place stays right when the window changes size
        // under a resting mouse. With a window 960 units wide and a picture of 1920 pixels, x =
        // 240 becomes 0.25 and then pixel 480.
        report.Pointer = ToPixels(pointer.X / windowWidth, pointer.Y / windowHeight);
        ReadPads(report);
        ReadJoysticks(report);
    }

    public void Vibrate(int pad, float strength) => GamePad.SetVibration(pad, strength, strength);

    private void ReadPads(InputReport report)
    {
        report.Pads.Clear();
        for (int i = 0; i < MostPads; i++)
        {
            // Without a dead zone the raw tilt is passed on, so a stick at rest may report small
            // values.
            var state = GamePad.GetState(i, GamePadDeadZone.None);
            if (!state.IsConnected)
            {
                // Forgetting the report makes the next pad in this place go through Welcome again,
                // with its own name and controls.
                pads[i] = null;
                continue;
            }
            var pad = pads[i] ??= Welcome(i);
            Note(pad.Values, state);
            report.Pads.Add(pad);
        }
    }

    /// <summary>
    /// Asks for name and abilities once per connection; the values themselves come from Note in
    /// every read.
    /// </summary>
    private static PadReport Welcome(int index)
    {
        var can = GamePad.GetCapabilities(index);
        // A stick takes four controls in a row, starting with its upward one, hence the count of
        // 4.
        var controls = new (PadControl First, int Count, bool Has)[]
        {
            (PadControl.South, 1, can.HasAButton), (PadControl.East, 1, can.HasBButton), (PadControl.West, 1, can.HasXButton),
            (PadControl.North, 1, can.HasYButton), (PadControl.Select, 1, can.HasBackButton), (PadControl.Start, 1, can.HasStartButton),
            (PadControl.LeftBumper, 1, can.HasLeftShoulderButton), (PadControl.LeftTrigger, 1, can.HasLeftTrigger),
            (PadControl.RightBumper, 1, can.HasRightShoulderButton), (PadControl.RightTrigger, 1, can.HasRightTrigger),
            (PadControl.PadUp, 1, can.HasDPadUpButton), (PadControl.PadDown, 1, can.HasDPadDownButton),
            (PadControl.PadLeft, 1, can.HasDPadLeftButton), (PadControl.PadRight, 1, can.HasDPadRightButton),
            (PadControl.LeftStickUp, 4, can.HasLeftXThumbStick && can.HasLeftYThumbStick),
            (PadControl.RightStickUp, 4, can.HasRightXThumbStick && can.HasRightYThumbStick),
            (PadControl.LeftStickButton, 1, can.HasLeftStickButton), (PadControl.RightStickButton, 1, can.HasRightStickButton),
        };
        uint mask = 0;
        foreach (var (first, count, has) in controls)
        {
            for (int i = 0; i < count && has; i++)
                mask |= 1u << (int)first + i;
        }

        return new PadReport(index, can.DisplayName ?? "") { Controls = mask, CanVibrate = can.HasLeftVibrationMotor || can.HasRightVibrationMotor };
    }

    private static void Note(float[] values, in GamePadState state)
    {
        static float Pressed(ButtonState button) => button == ButtonState.Pressed ? 1f : 0f;
        // Splits a tilt into four values that are never negative, in the order up, down, left,
        // right, which the numbering of PadControl must follow. A tilt of (0.6, -0.8) gives 0,
        // 0.8, 0, 0.6.
        void Stick(PadControl up, Microsoft.Xna.Framework.Vector2 tilt)
        {
            values[(int)up] = MathF.Max(0f, tilt.Y);
            values[(int)up + 1] = MathF.Max(0f, -tilt.Y);
            values[(int)up + 2] = MathF.Max(0f, -tilt.X);
            values[(int)up + 3] = MathF.Max(0f, tilt.X);
        }

        values[(int)PadControl.South] = Pressed(state.Buttons.A);
        values[(int)PadControl.East] = Pressed(state.Buttons.B);
        values[(int)PadControl.West] = Pressed(state.Buttons.X);
        values[(int)PadControl.North] = Pressed(state.Buttons.Y);
        values[(int)PadControl.Select] = Pressed(state.Buttons.Back);
        values[(int)PadControl.Start] = Pressed(state.Buttons.Start);
        values[(int)PadControl.LeftBumper] = Pressed(state.Buttons.LeftShoulder);
        values[(int)PadControl.RightBumper] = Pressed(state.Buttons.RightShoulder);
        values[(int)PadControl.LeftTrigger] = state.Triggers.Left;
        values[(int)PadControl.RightTrigger] = state.Triggers.Right;
        values[(int)PadControl.PadUp] = Pressed(state.DPad.Up);
        values[(int)PadControl.PadDown] = Pressed(state.DPad.Down);
        values[(int)PadControl.PadLeft] = Pressed(state.DPad.Left);
        values[(int)PadControl.PadRight] = Pressed(state.DPad.Right);
        values[(int)PadControl.LeftStickButton] = Pressed(state.Buttons.LeftStick);
        values[(int)PadControl.RightStickButton] = Pressed(state.Buttons.RightStick);
        Stick(PadControl.LeftStickUp, state.ThumbSticks.Left);
        Stick(PadControl.RightStickUp, state.ThumbSticks.Right);
    }

    private void ReadJoysticks(InputReport report)
    {
        for (int slot = 0; slot < InputReport.MostJoysticks; slot++)
        {
            // By reference, so that both the update and the replacement below reach the array.
            ref var stick = ref sticks[slot];
            Joystick.GetState(ref stick, slot);
            if (!stick.IsConnected)
            {
                // Holds just in the first read after the stick is gone, as the entry becomes null
                // right afterwards; an empty slot therefore makes no new state every frame.
                if (report.Joysticks[slot] != null)
                    stick = Joystick.GetState(slot); // its lists only grow, and the next stick may have fewer axes
                report.Joysticks[slot] = null;
                continue;
            }
            var known = report.Joysticks[slot] ??= new JoystickReport(Joystick.GetCapabilities(slot).DisplayName ?? "");
            // The report is reused, so places that this stick does not fill must go back to rest.
            Array.Clear(known.Buttons);
            Array.Clear(known.Axes);
            for (int i = 0; i < Math.Min(stick.Buttons.Length, Joysticks.ButtonCount); i++)
                known.Buttons[i] = stick.Buttons[i] == ButtonState.Pressed;

            int axis = 0;
            for (; axis < Math.Min(stick.Axes.Length, Joysticks.AxisCount); axis++)
                known.Axes[axis] = Math.Clamp(stick.Axes[axis] / FullTilt, -1f, 1f);
            // Hats follow behind the real axes as pairs, across and then down, and a pair is
            // written only if both halves fit. With six axes the first hat takes places 6 and 7;
            // pushed to the upper right it reads 1 and -1.
            for (int i = 0; i < stick.Hats.Length && axis + 1 < Joysticks.AxisCount; i++)
            {
                var hat = stick.Hats[i];
                known.Axes[axis++] = (int)hat.Right - (int)hat.Left;
                known.Axes[axis++] = (int)hat.Down - (int)hat.Up;
            }
        }
    }

    /// <summary>
    /// Takes shares of the window from the upper left and turns y over, so that pixels count from
    /// the lower left: (0.25, 0.25) in 1920 x 1080 becomes (480, 810).
    /// </summary>
    private static Vector2 ToPixels(float x, float y) => new(x * Host.Window.Width, (1f - y) * Host.Window.Height);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Watch(nint with, Sdl.Event* happened)
    {
        if (noting is { } report)
            Note(report, *happened);
        // SDL ignores what a watch returns.
        return 0;
    }

    private static void Note(InputReport report, in Sdl.Event happened)
    {
        switch (happened.Kind)
        {
            // Repeats of a held key are skipped, so holding it counts as one press.
            case Sdl.EventKind.KeyDown when happened.IsRepeat == 0:
                report.Press(heldAs[happened.ScanCode & 511] = KeyTable.Find(happened.ScanCode, happened.KeySymbol));
                break;
            case Sdl.EventKind.KeyUp:
                report.Release(heldAs[happened.ScanCode & 511]);
                break;
            // The platform is checked first, because the message behind the pointer has the layout
            // of Windows.
            case Sdl.EventKind.System when OperatingSystem.IsWindows() && happened.System->IsFarewell:
                Application.Quit(); // everybody has his last word before Windows hears an answer
                break;
            case Sdl.EventKind.Text:
                ReadOnlySpan<byte> text = happened.Text;
                // The text ends at the first zero byte; without one, all 32 bytes belong to it.
                int end = text.IndexOf((byte)0);
                report.Text.AddRange(System.Text.Encoding.UTF8.GetString(end < 0 ? text : text[..end]));
                break;
            case Sdl.EventKind.MouseMoved when happened.MouseId != Sdl.MouseOfTouch:
                pointer = new Vector2(happened.MouseX, happened.MouseY);
                break;
            // Shadows of fingers are left out here, as the touch itself is noted below. A click
            // also moves the pointer, so it lands where it happened.
            case Sdl.EventKind.MouseDown or Sdl.EventKind.MouseUp when happened.MouseId != Sdl.MouseOfTouch:
                pointer = new Vector2(happened.MouseX, happened.MouseY);
                report.Keys.Add((KeyOfButton(happened.MouseButton), happened.Kind == Sdl.EventKind.MouseDown));
                break;
            case Sdl.EventKind.MouseWheel:
                // Turns within one frame add up, and a flipped wheel is negated to keep one
                // meaning for the sign.
                report.Wheel += happened.IsWheelFlipped != 0 ? -happened.WheelY : happened.WheelY;
                break;
            case Sdl.EventKind.FingerDown or Sdl.EventKind.FingerMoved or Sdl.EventKind.FingerUp:
                report.Touches.Add(((int)happened.Finger, ToPixels(happened.FingerX, happened.FingerY), happened.Kind != Sdl.EventKind.FingerUp));
                break;
        }
    }

    /// <summary>
    /// SDL counts the middle button as 2 and the right one as 3. Button 4 becomes Mouse3, 7 lies
    /// three further, and from 8 on there is no key.
    /// </summary>
    private static KeyCode KeyOfButton(byte button) => button switch
    {
        1 => KeyCode.MouseLeft,
        2 => KeyCode.MouseMiddle,
        3 => KeyCode.MouseRight,
        <= 7 => KeyCode.Mouse3 + (button - 4),
        _ => KeyCode.None,
    };

    public void Dispose()
    {
        // SDL finds the watch by function and argument together, so both must equal those given in
        // the constructor.
        Sdl.RemoveEventWatch(&Watch, 0);
        noting = null;
    }
}
