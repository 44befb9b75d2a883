/*
 * Shows the live state of keyboard, pointer, touches, pads, joysticks, window and machine as one
 * text. Build sets up a camera, a canvas and a single object that holds both the text and the
 * Reporting component, which finds the text on its own object. Each Frame gathers key presses,
 * lets Act carry out the test keys, takes in typed characters, and calls Write only if something
 * is new. Events from pads and notices arrive through Tell, which marks news as well.
 */
using System.Text;

namespace Cindervale.Desktop;

/// <summary>Tells what every device says at the moment, and sets the window, the pointer and the clipboard to the test.</summary>
internal static class DevicesPage
{
    public static void Build()
    {
        Camera.Main = new SceneObject("camera").Add(new Camera { Background = Color.Hex("#1d424c") });
        var canvas = UIRect.Make("canvas");
        canvas.Object.Add<UICanvas>().Kind = UICanvasKind.Overlay;
        var report = UIRect.Make("report", canvas).Stretch(new UIEdges(40f));
        report.Object.Add(new UIText { FontSize = 22, LineSpacing = 1.2f, Align = UIAlign.UpperLeft, Tint = Color.Hex("#fff0cf") });
        report.Object.Add(new Reporting());
    }

    /// <summary>Writes the report anew whenever something in it changes.</summary>
    private sealed class Reporting : Component
    {
        private const int MostEvents = 14;

        private readonly StringBuilder lines = new();
        private readonly List<string> events = [];
        private string typed = "";
        private Vector2 pointer;
        /// <summary>
        /// True at the start, so that the first frame writes a report even if no device has
        /// stirred.
        /// </summary>
        private bool hasNews = true;

        public override void OnEnabled()
        {
            // Pads outlives this component, so OnDisabled must take off the same two handlers;
            // otherwise they would go on being called and pile up with each enabling.
            Pads.Attached += TellAttached;
            Pads.Detached += TellDetached;
        }

        public override void OnDisabled()
        {
            Pads.Attached -= TellAttached;
            Pads.Detached -= TellDetached;
        }

        private void TellAttached(Pad pad) => Tell($"{pad.Name} is here");
        private void TellDetached(Pad pad) => Tell($"{pad.Name} has left");

        public override void OnNotice(Notice notice) => Tell(notice.ToString());

        private void Tell(string line)
        {
            hasNews = true;
            // The newest line goes to the front. One is added at a time, so removing the one at
            // index 14 is enough to keep the limit.
            events.Insert(0, $"{Clock.RealTime:0.00}  {line}");
            if (events.Count > MostEvents)
                events.RemoveAt(MostEvents);
        }

        public override void Frame()
        {
            // Also makes the test keys count as news, so text that F2 pastes in Act is shown in
            // this same frame.
            foreach (var key in Keys.AllWentDown)
                Tell($"{key} ({(int)key}) went down");
            Act();
            // Backspace arrives as a character and takes the last one away; Max keeps the range
            // valid when nothing is left.
            foreach (char sign in Keys.Typed)
                typed = sign != '\b' ? typed + sign : typed[..Math.Max(0, typed.Length - 1)];
            if (Pointer.Wheel != 0f)
                Tell($"wheel {Pointer.Wheel:+0.##;-0.##}");
            // Touches, pads and joysticks change their values without an event, so while one is
            // present the report is written in every frame.
            hasNews |= Keys.Typed.Length > 0 || Pointer.Position != pointer || Touches.Count > 0 || Pads.All.Length > 0 || HasJoystick();
            if (hasNews)
                Write();
            (hasNews, pointer) = (false, Pointer.Position);
        }

        private static bool HasJoystick()
        {
            for (int slot = 0; slot < Joysticks.SlotCount; slot++)
            {
                // An empty name marks a slot without a joystick.
                if (Joysticks.Name(slot).Length > 0)
                    return true;
            }

            return false;
        }

        private void Act()
        {
            if (Keys.WentDown(KeyCode.F1))
                Clipboard.Text = typed;
            if (Keys.WentDown(KeyCode.F2))
                typed += Clipboard.Text;
            if (Keys.WentDown(KeyCode.F3))
                Pointer.IsVisible = !Pointer.IsVisible;
            // Without any modes the key does nothing. Going to the full screen takes the last mode
            // in the list, going back a window of 1280 x 720.
            if (Keys.WentDown(KeyCode.F4) && Screen.Modes is { Count: > 0 } modes)
                Screen.Set(Screen.IsFullScreen ? new ScreenMode(1280, 720, 60) : modes[^1], !Screen.IsFullScreen);
            foreach (var pad in Pads.All)
            {
                // The strength follows the trigger, as it is sent anew in each frame while South
                // is held.
                if (pad.IsHeld(PadControl.South))
                    pad.Vibrate(pad.Value(PadControl.RightTrigger));
            }
        }

        private void Write()
        {
            lines.Clear();
            // The report contains colour tags of its own, so typed text and device names go
            // through Plain first.
            lines.Append($"Typed: {UIText.Plain(typed)}_\n");
            lines.Append("<color=#9fb7ae>F1 copies it, F2 pastes, F3 hides the pointer, F4 fills the screen. South and right trigger shake a pad.</color>\n\n");
            lines.Append($"Window {Screen.Width} x {Screen.Height}, {Screen.RefreshRate} Hz, {Screen.Modes.Count} modes   ");
            lines.Append($"Pointer {Pointer.Position.X:0}, {Pointer.Position.Y:0}\n");
            foreach (var touch in Touches.All)
                lines.Append($"Finger {touch.Finger}: {touch.Phase} at {touch.Position.X:0}, {touch.Position.Y:0}{(touch.IsMouse ? " (mouse)" : "")}\n");

            foreach (var pad in Pads.All)
            {
                lines.Append($"<color=#ffcc5e>{UIText.Plain(pad.Name)}</color>{(pad == Pads.LastUsed ? ", used last" : "")}:");
                // Walks the controls by their numeric order, so one declared outside South to
                // RightStickButton would not be listed.
                for (var control = PadControl.South; control <= PadControl.RightStickButton; control++)
                {
                    // Values up to 0.05 are left out. A held control gets a mark, as in "South
                    // 1.00!".
                    if (pad.Value(control) > 0.05f)
                        lines.Append($" {control} {pad.Value(control):0.00}{(pad.IsHeld(control) ? "!" : "")}");
                }

                lines.Append('\n');
            }

            for (int slot = 0; slot < Joysticks.SlotCount; slot++)
            {
                if (Joysticks.Name(slot).Length == 0)
                    continue;
                lines.Append($"Joystick {slot + 1}, {UIText.Plain(Joysticks.Name(slot))}:");
                // Only an axis at exactly 0 is left out; negative tilts are shown too.
                for (int axis = 0; axis < Joysticks.AxisCount; axis++)
                    lines.Append(Joysticks.Axis(slot, axis) is var tilt and not 0f ? $" axis {axis} {tilt:0.00}" : "");
                lines.Append('\n');
            }

            lines.Append($"\n{Machine.Processor}, {Machine.MemoryMegabytes} MB, {Machine.Graphics}, language {Machine.Language}\n\n");
            foreach (string line in events)
                lines.Append(line).Append('\n');
            Object.Get<UIText>()!.Text = lines.ToString();
        }
    }
}
