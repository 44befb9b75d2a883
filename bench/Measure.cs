using System;
using Watch = System.Diagnostics.Stopwatch;
using System.Globalization;
using System.Runtime;
using System.Threading;

namespace Cindervale.Bench;

/// <summary>Runs something many times and prints one line for each figure: "name: value unit".</summary>
public static class Measure
{
    private const int FramesBetweenRests = 50, LongRests = 10; // at the end

    /// <summary>Median and 99th percentile of one frame's work, and what it allocates once warm.</summary>
    public static void Frames(string name, Callback frame, int frames = 2000, int warmUp = 500)
    {
        for (int i = 0; i < warmUp; i++)
        {
            frame();
            if (i % FramesBetweenRests == 0)
                LetCompilerFinish(isLong: warmUp - i <= FramesBetweenRests * LongRests);
        }

        TouchMemory();
        double[] times = new double[frames];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames; i++)
        {
            long start = Watch.GetTimestamp();
            frame();
            times[i] = Watch.GetElapsedTime(start).TotalMilliseconds;
        }
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        Array.Sort(times);
        Print($"{name}, median", times[frames / 2], "ms");
        Print($"{name}, 99th percentile", times[frames * 99 / 100], "ms");
        Print($"{name}, allocated", (double)allocated / frames, "bytes/frame");
    }

    /// <summary>
    /// In play there are 16 ms from one frame to the next, in which what is called often is compiled well. Here hundreds of frames would be over before
    /// that, and the figures would tell how busy the compiler was.
    /// </summary>
    /// <param name="isLong">It compiles nothing well until it has met nothing new for a tenth of a second.</param>
    private static void LetCompilerFinish(bool isLong)
    {
        long known;
        do
        {
            known = JitInfo.GetCompiledMethodCount();
            Thread.Sleep(isLong ? 120 : 10);
        }
        while (JitInfo.GetCompiledMethodCount() > known);
    }

    /// <summary>
    /// Until the collector has come by, new objects lie in memory that nobody has written to, and the system hands each page of it over at the first touch. The
    /// figures would tell how much of it is left.
    /// </summary>
    private static void TouchMemory()
    {
        const int Rounds = 2, Piece = 8000; // bytes
        for (int end = GC.CollectionCount(0) + Rounds; GC.CollectionCount(0) < end;)
            GC.KeepAlive(new byte[Piece]);
    }

    /// <summary>The median time of one call, from batches that are long enough to be measured.</summary>
    public static void Call(string name, Callback call, Callback? afterBatch = null, int batch = 100, int batches = 200)
    {
        for (int b = 0; b < 100; b++)
        {
            for (int i = 0; i < batch; i++)
                call();
            afterBatch?.Invoke();
            if (b % 20 == 19)
                LetCompilerFinish(isLong: true);
        }
        double[] times = new double[batches];
        for (int b = 0; b < batches; b++)
        {
            long start = Watch.GetTimestamp();
            for (int i = 0; i < batch; i++)
                call();
            times[b] = Watch.GetElapsedTime(start).TotalMicroseconds / batch;
            afterBatch?.Invoke();
        }
        Array.Sort(times);
        Print(name, times[batches / 2], "µs");
    }

    public static void Print(string name, double value, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.###} {unit}"));
}
