/*
 * Checks how the application reacts to its window and to a request to open an address. A Listener
 * collects the notices and counts its frames while the test changes the window and steps on.
 * Changes of size and focus are noticed in the next step, so a Step follows each of them, whereas
 * quitting takes effect at once.
 */
namespace Cindervale.Tests;

public sealed class ApplicationTests : EngineTest
{
    private sealed class Listener : Component
    {
        [Own] public readonly List<string> Heard = [];
        public int Frames;

        /// <summary>
        /// Reads the size at the moment of the notice, so the note 1280 x 720 also proves that the
        /// new size is already in force then.
        /// </summary>
        public override void OnNotice(Notice notice) => Heard.Add(notice == Notice.ScreenSizeChanged ? $"{Screen.Width} x {Screen.Height}" : notice.ToString());
        public override void Frame() => Frames++;
    }

    [Test]
    public void TheWindowTellsWhatHappensToIt()
    {
        var listener = new Listener();
        Make("listener", default, listener);
        Step();

        Screen.Set(new ScreenMode(1280, 720, 60), fullScreen: false);
        Assert.That(Screen.Width, Is.EqualTo(1920), "a frame has one size");
        Step();
        Engine.Window.HasFocus = false;
        Step();
        Application.RunsInBackground = false;
        int before = listener.Frames;
        // Without focus and with background running off, ten steps must not bring a single frame
        // call.
        Step(10);
        Assert.That(listener.Frames, Is.EqualTo(before), "stands still");
        Engine.Window.HasFocus = true;
        Step();
        // No step follows: the notice, the closed window and the exit code must all be there on
        // return.
        Application.Quit(2);

        Assert.That(listener.Heard, Is.EqualTo(["1280 x 720", "FocusLost", "FocusGained", "Quitting"]));
        Assert.That((Engine.Window.IsClosed, Application.ExitCode), Is.EqualTo((true, 2)));
    }

    /// <summary>
    /// Only http and https pass. Refused are a local file, a script and text without a scheme.
    /// </summary>
    [TestCase("https://example.org/help?a=1", true)]
    [TestCase("http://example.org", true)]
    [TestCase("file:///etc/passwd", false)]
    [TestCase("javascript:alert(1)", false)]
    [TestCase("example.org; rm -r", false)]
    public void OnlyWebPagesAreOpened(string address, bool opened)
    {
        Assert.That(Application.OpenAddress(address), Is.EqualTo(opened));
        // The return value alone is not enough: a refused address must not have reached the system
        // either.
        Assert.That(Engine.System.Opened, Has.Count.EqualTo(opened ? 1 : 0));
    }
}
