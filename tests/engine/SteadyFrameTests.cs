/*
 * Measures that a game which has settled down makes no garbage: with a pad, a joystick, keys, a
 * finger, ten sounds and music all in use, 600 further frames must allocate nothing.
 */
namespace Cindervale.Tests;

public sealed class SteadyFrameTests : EngineTest
{
    /// <summary>Looks at everything that may change from frame to frame.</summary>
    private sealed class Curious : Component
    {
        /// <summary>
        /// Kept in a field, for an array made inside Frame would itself be counted as garbage.
        /// </summary>
        private static readonly KeyCode[] keys = [KeyCode.A, KeyCode.Space];
        public int seen;

        public override void Frame()
        {
            seen += Keys.AnyWentDown(keys) ? 1 : 0;
            seen += Touches.Count + Pads.All.Length + (Pads.All[0].IsHeld(PadControl.South) ? 1 : 0);
            Pads.All[0].Vibrate(0.5f);
        }
    }

    [Test]
    public void HeldKeysPadsFingersAndSoundsMakeNoGarbage()
    {
        Engine.Devices.AttachPad("pad").Hold(PadControl.South);
        Engine.Devices.AttachJoystick("stick").Buttons[1] = true;
        Engine.Devices.Hold(KeyCode.A);
        Engine.Devices.Hold(KeyCode.MouseLeft);
        Engine.Devices.Touch(0, new Vector2(5f, 5f));
        Step();
        Make("curious", default, new Curious());
        for (int i = 0; i < 10; i++)
        {
            var source = new SoundSource { Sound = Sounds.Get("spell_loop"), FarDistance = 20f };
            Make("torch", new Vector2(i, 0f), source);
            source.Play();
            Step(20);
        }
        Sounds.Music.Play(Sounds.GetMusic("title")!);
        // What is allocated only once, at first use or at a start, must happen before the
        // measuring begins.
        Step(200);

        Assert.That(Garbage.Of(() => Step(600)), Is.Zero);
    }
}
