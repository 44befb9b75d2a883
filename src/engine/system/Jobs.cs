using System.Collections.Concurrent;

namespace Cindervale.Engine;

/// <summary>Work that another thread does. Ask each frame whether it is done.</summary>
public class Job
{
    private volatile bool isCancelled;

    /// <summary>True after success, failure and cancelling alike. Turns at the start of a frame.</summary>
    public bool IsDone { get; private set; }

    public bool HasFailed { get; private set; }

    /// <summary>The work looks at this from time to time and returns early.</summary>
    public bool IsCancelled => isCancelled;

    public void Cancel() => isCancelled = true;

    internal Exception? Failure;

    /// <summary>On the main thread, after the work has returned or thrown.</summary>
    internal void Finish()
    {
        HasFailed = Failure != null;
        IsDone = true;
        if (Failure != null)
            Log.Exception(Failure, "in a job");
    }
}

public sealed class Job<T> : Job
{
    /// <summary>What the work returned; the default value until it is done, and after a failure.</summary>
    public T? Result { get => IsDone ? field : default; internal set; }
}

public static class Jobs
{
    private static readonly ConcurrentQueue<Job> finished = new();
    private static readonly Queue<(Job Job, Callback Work)> ownTurn = new();

    internal delegate void Callback();

    /// <summary>Jobs run on the main thread at the start of the next frame, so that the same test always runs the same way.</summary>
    internal static bool KeepsOrder { get; set; }

    public static Job Run(Action<Job> work)
    {
        var job = new Job();
        Start(job, () => work(job));
        return job;
    }

    public static Job<T> Run<T>(Func<Job, T> work)
    {
        var job = new Job<T>();
        Start(job, () => job.Result = work(job));
        return job;
    }

    private static void Start(Job job, Callback work)
    {
        if (KeepsOrder)
            ownTurn.Enqueue((job, work));
        else
            ThreadPool.QueueUserWorkItem(static of => Do(of.job, of.work), (job, work), preferLocal: false);
    }

    private static void Do(Job job, Callback work)
    {
        try
        {
            if (!job.IsCancelled)
                work();
        }
        catch (Exception failure)
        {
            job.Failure = failure;
        }
        finished.Enqueue(job);
    }

    internal static void BeginFrame()
    {
        for (int i = ownTurn.Count; i > 0; i--)
        {
            var (job, work) = ownTurn.Dequeue();
            Do(job, work);
        }

        while (finished.TryDequeue(out var job))
            job.Finish();
    }

    internal static void Reset()
    {
        ownTurn.Clear();
        finished.Clear();
        KeepsOrder = false;
    }
}
