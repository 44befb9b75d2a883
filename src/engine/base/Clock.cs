using System.Diagnostics;

namespace Cindervale.Engine;

/// <summary>All times of the game. Every value is fixed at the start of a frame, so everything in a frame sees the same moment.</summary>
public static class Clock
{
    private const float LongestFrame = 0.1f; // a stall slows the game instead of tearing it

    private static readonly Stopwatch sinceStart = Stopwatch.StartNew();
    private static long? frozenUnixSeconds;
    private static bool verticalSync = true;

    // After some hours single precision is too coarse to add up short frames: clocks would go wrong by percents.
    private static double time;
    private static double unscaledTime;

    /// <summary>Seconds of play; stands still while <see cref="Scale"/> is 0.</summary>
    public static float Time => (float)time;

    /// <summary>Seconds of play that this frame lasts; inside a fixed step the length of that step.</summary>
    public static float Delta => IsFixed ? FixedDelta : FrameDelta;

    public static float FrameDelta { get; private set; }

    /// <summary>Seconds that go on while the game is paused.</summary>
    public static float UnscaledTime => (float)unscaledTime;

    /// <summary>The same for programs that run for months, as servers do: single precision would move in steps of two seconds then.</summary>
    public static double Uptime => unscaledTime;

    public static float UnscaledDelta { get; private set; }

    /// <summary>1 in play, 0 while paused. Counts from the next frame on.</summary>
    public static float Scale { get; set; } = 1f;

    public static int FrameNumber { get; private set; }

    /// <summary>Real seconds since the program started.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Whole seconds since 1970, UTC.</summary>
    public static long UnixSeconds { get; private set; } = DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>What a clock on the player's wall shows.</summary>
    public static DateTime LocalTime => DateTimeOffset.FromUnixTimeSeconds(UnixSeconds).LocalDateTime;

    /// <summary>From the first <see cref="Component.Fixed"/> of a step to its last contact notice.</summary>
    public static bool IsFixed { get; internal set; }

    public static float FixedDelta { get; internal set; }

    /// <summary>Frames a second; -1 means as many as possible.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    public static bool VerticalSync
    {
        get => verticalSync;
        set
        {
            if (verticalSync == value)
                return;
            verticalSync = value;
            Host.Window.VerticalSync = value;
        }
    }

    /// <summary>The longest physics step. Frames are cut into equal steps that are no longer, so nothing is carried over and nothing jitters.</summary>
    public static float LongestFixedStep { get; set; } = 0.01f;

    /// <summary>How many fixed steps a frame of that length takes.</summary>
    public static int FixedStepsIn(float duration) => duration <= 0f ? 0 : Math.Max(1, (int)MathF.Ceiling(duration / LongestFixedStep - 0.05f));

    internal static void BeginFrame(float duration)
    {
        FrameNumber++;
        UnscaledDelta = duration;
        unscaledTime += duration;
        FrameDelta = MathF.Min(duration, LongestFrame) * Scale;
        time += FrameDelta;
        if (frozenUnixSeconds is { } frozen)
        {
            RealTime = unscaledTime;
            UnixSeconds = frozen + (long)unscaledTime;
        }
        else
        {
            RealTime = sinceStart.Elapsed.TotalSeconds;
            UnixSeconds = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        }
    }

    /// <summary>Starts all clocks again. With a fixed Unix time they only move by the frames that are run.</summary>
    internal static void Reset(long? unixSeconds = null)
    {
        frozenUnixSeconds = unixSeconds;
        sinceStart.Restart();
        time = unscaledTime = 0;
        UnscaledDelta = FrameDelta = FixedDelta = 0f;
        RealTime = 0;
        FrameNumber = 0;
        IsFixed = false;
        Scale = 1f;
        TargetFrameRate = 60;
        verticalSync = true;
        LongestFixedStep = 0.01f;
        UnixSeconds = unixSeconds ?? DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    }
}
