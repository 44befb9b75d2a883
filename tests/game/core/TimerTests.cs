/*
 * Checks timers and stopwatches against a clock that the tests move by hand. Clock is shared by
 * all of them, so StartClock sets it back to zero before each test, and Pass then feeds it frames
 * of 0.05 s. Records are written, time goes by, and what is read back must go on from where it
 * was.
 */
namespace Cindervale.Tests;

public class TimerTests
{
    [SetUp]
    public void StartClock() => Clock.Reset(0);

    private static void Pass(float seconds)
    {
        // The small margin swallows rounding errors, so 0.25 s gives five frames and not a sixth.
        for (; seconds > 0.001f; seconds -= 0.05f)
            Clock.BeginFrame(0.05f);
    }

    [Test]
    public void AShiftedTimerWaitsForItsStart()
    {
        var timer = new Timer();
        Assert.That((timer.IsDone, timer.IsRunning, timer.PercentageDone, timer.PercentageRemaining), Is.EqualTo((true, false, 0f, 0f)));

        timer.SetNewDuration(1f);
        // Extending moves the start and keeps the length: the timer now runs from 0.5 to 1.5. At
        // 0.25 it has -0.25 s elapsed and 0 % done, at 1.0 it is half done, and at 1.55 it is
        // over.
        timer.ExtendDuration(0.5f);
        Pass(0.25f);
        Assert.That((timer.IsDone, timer.IsRunning, timer.PercentageDone, timer.PercentageRemaining), Is.EqualTo((false, true, 0f, 1f)));
        Assert.That(timer.SecondsElapsed, Is.EqualTo(-0.25f).Within(0.001f));
        Pass(0.75f);
        Assert.That(timer.PercentageDone, Is.EqualTo(0.5f).Within(0.001f));
        Pass(0.55f);
        Assert.That(timer.IsDone, Is.True);
    }

    [Test]
    public void PausesStopOnlyTimersOfPlay()
    {
        Timer play = new(), real = new() { useUnscaledTime = true };
        play.SetNewDuration(1f);
        real.SetNewDuration(1f);
        Clock.Scale = 0f;
        Pass(1.1f);
        Assert.That((play.IsDone, real.IsDone), Is.EqualTo((false, true)));
    }

    [Test]
    public void GoesOnInARecord()
    {
        var timer = new Timer();
        timer.SetNewDuration(10f);
        Pass(5f);
        var writer = new DataWriter();
        timer.TimerData.AddBytesToWriter(writer);
        // These 20 s must not count: the record holds what was left, not the moment of the end.
        Pass(20f);

        var later = new Timer();
        later.ImportTimerData(new TimerData(new DataReader(writer.ToArray())));
        Assert.That(later.SecondsRemaining, Is.EqualTo(5f).Within(0.01f));
    }

    [Test]
    public void AStopwatchAddsUpAndCanBeLocked()
    {
        var watch = new Stopwatch();
        watch.StartStopwatch();
        Pass(3f);
        watch.StopStopwatch();
        Pass(1f);
        watch.StartStopwatch();
        Pass(2f);
        watch.IsLocked = true; // does not stop it
        Pass(1f);
        // Stopping still works under the lock, but the start after it is ignored. That makes 3 + 2
        // + 1 = 6 seconds, without the last one.
        watch.StopStopwatch();
        watch.StartStopwatch();
        Pass(1f);

        var writer = new DataWriter();
        watch.AddBytesToWriter(writer);
        var read = new Stopwatch(new DataReader(writer.ToArray().Prepend((byte)9).ToArray()));
        Assert.That(read.CurrentTick, Is.EqualTo(6f).Within(0.01f));
        Assert.That(read.IsLocked, Is.True);
    }
}
