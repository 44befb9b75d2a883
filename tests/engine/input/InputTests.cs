/*
 * Plays keys, taps, pads and joysticks into fake devices and checks what the game reads of them.
 * What a device is told reaches the game only with a step, so the tests change a device, step, and
 * then look. Going down and going up are true for a single frame, which is why several tests note
 * one entry for each frame and compare the whole list.
 */
namespace Cindervale.Tests;

public sealed class InputTests : EngineTest
{
    [Test]
    public void AKeyGoesDownIsHeldAndGoesUp()
    {
        var seen = new List<string>();
        void Look()
        {
            Step();
            string[] said = [Keys.WentDown(KeyCode.Space) ? "down" : "", Keys.IsHeld(KeyCode.Space) ? "held" : "", Keys.WentUp(KeyCode.Space) ? "up" : ""];
            seen.Add(string.Join(' ', said).Trim());
        }

        Engine.Devices.Press(KeyCode.Space); // shorter than a frame, and still seen
        Look();
        // The tap was over before the first look, but its end is told one frame later, so that
        // down and up don't fall together.
        Look();
        Engine.Devices.Hold(KeyCode.Space);
        Look();
        Look();
        Engine.Devices.Release(KeyCode.Space);
        Look();
        Look();

        Assert.That(seen, Is.EqualTo(["down held", "up", "down held", "held", "up", ""]));
    }

    /// <summary>A frame may last longer than a tap, and than the pause before the next one.</summary>
    [Test]
    public void NoTapIsLostInLongFrames()
    {
        Assert.Multiple(() =>
        {
            // The second tap of a frame counts in the next one; whoever hammers on a key meanwhile wants one thing.
            Assert.That(Count(() => Engine.Devices.Press(KeyCode.Space), () => Keys.WentDown(KeyCode.Space)), Is.EqualTo("1 1 1 1 0 0"));
            // A touch needs two frames, one to begin and one to end, so six taps give three
            // endings: the first tap ends in frame 2, one of the four begins in 3 and ends in 4,
            // and one more begins in 5 and ends in 6.
            Assert.That(Count(() => Engine.Devices.Click(new Vector2(5f, 5f)), () => Ended(0)), Is.EqualTo("0 1 0 1 0 1"));
            Assert.That(Count(Tap, () => Ended(7)), Is.EqualTo("0 1 0 1 0 1"));
        });

        string Count(System.Action tap, Func<bool> happens)
        {
            var heard = new List<int>();
            // Four taps in frame 2 and none in frame 3 show what is carried over. The two empty
            // frames at the end let the last tap finish before the next count begins.
            foreach (int taps in new[] { 1, 4, 0, 1, 0, 0 })
            {
                for (int i = 0; i < taps; i++)
                    tap();
                Engine.Step(1, 0.2f);
                heard.Add(happens() ? 1 : 0);
            }

            return string.Join(' ', heard);
        }

        void Tap()
        {
            // Touch 6 of the device is finger 7 for the game, as finger 0 is the mouse.
            Engine.Devices.Touch(6, new Vector2(5f, 5f));
            Engine.Devices.EndTouch(6, new Vector2(5f, 5f));
        }

        static bool Ended(int finger) => Touches.TryGet(finger, out var touch) && touch.Phase == TouchPhase.Ended;
    }

    [Test]
    public void TheLeftMouseButtonIsAFingerWhereItMayBe()
    {
        var phases = new List<string>();
        void Look()
        {
            Step();
            phases.Add(Touches.TryGet(0, out var touch) ? $"{touch.Phase} {touch.Position.X}" : "none");
        }

        Engine.Devices.Pointer = new Vector2(5f, 5f);
        Engine.Devices.Hold(KeyCode.MouseLeft);
        Look();
        Look();
        Engine.Devices.Pointer = new Vector2(9f, 5f);
        Look();
        Touches.Mouse = MouseTouch.Off; // while it is down: the touch still ends as it should
        Engine.Devices.Release(KeyCode.MouseLeft);
        Look();
        // Only a press that begins after the switch gives no touch.
        Engine.Devices.Hold(KeyCode.MouseLeft);
        Look();

        Assert.That(phases, Is.EqualTo(["Began 5", "Stationary 5", "Moved 9", "Ended 9", "none"]));
    }

    [Test]
    public void PadsComeShakeAndGo()
    {
        var told = new List<string>();
        // Listening starts before the pad is plugged in, since its arrival is told once, in the
        // step that follows.
        Pads.Attached += pad => told.Add($"{pad.Name} is here");
        Pads.Detached += pad => told.Add($"{pad.Name} has left");

        var fake = Engine.Devices.AttachPad("Old pad");
        Step();
        fake.Press(PadControl.South);
        // A tilt counts as held only when it is far enough, and 0.49 is not.
        fake.Tilt(PadControl.LeftStickUp, 0.49f);
        Step();
        var pad = Pads.LastUsed!;
        Assert.That((pad.WentDown(PadControl.South), pad.IsHeld(PadControl.LeftStickUp)), Is.EqualTo((true, false)));

        pad.Vibrate(0.7f);
        // Requests of one frame add up and the sum stops at 1: 0.7 + 0.7 gives 1.
        pad.Vibrate(0.7f);
        Step();
        Assert.That((fake.Vibration, pad.WentUp(PadControl.South)), Is.EqualTo((1f, true)));
        // A request lasts for one frame; whoever wants a longer rumble must ask again in each.
        Step();
        Assert.That(fake.Vibration, Is.Zero, "nobody asked for more");

        fake.Detach();
        Step();
        Assert.That(told, Is.EqualTo(["Old pad is here", "Old pad has left"]));
    }

    [Test]
    public void JoystickButtonsAreKeys()
    {
        // Slots count from 0 and the joysticks in the messages below from 1, so slot 2 is joystick
        // 3. One button sets two keys, one for this stick and one for any.
        var stick = Engine.Devices.AttachJoystick("Strange stick", slot: 2);
        stick.Buttons[3] = true;
        stick.Axes[19] = -0.25f;
        Step();

        Assert.Multiple(() =>
        {
            Assert.That(Joysticks.Name(2), Is.EqualTo("Strange stick"));
            Assert.That(Joysticks.Axis(2, 19), Is.EqualTo(-0.25f));
            Assert.That(Keys.WentDown((KeyCode)393), Is.True, "button 3 of joystick 3");
            Assert.That(Keys.WentDown((KeyCode)333), Is.True, "button 3 of any joystick");
        });
    }
}
