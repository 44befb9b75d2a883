using System.Collections.Concurrent;

namespace Cindervale.Engine;

/// <summary>Work that goes on beside the frames. Ask each frame whether it is done.</summary>
public class Job
{
    private readonly CancellationTokenSource source = new();

    /// <summary>True after success, failure and cancelling alike. Turns at the start of a frame.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>It threw, or was cancelled; whatever it was to find is not there.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>The work looks at this from time to time and returns early.</summary>
    public bool IsCancelled => source.IsCancellationRequested;

    public void Cancel() => source.Cancel();

    internal CancellationToken Token => source.Token;
}

public sealed class Job<T> : Job
{
    /// <summary>What the work returned; the default value until it is done, and after a failure.</summary>
    public T? Result { get => IsDone ? field : default; internal set; }
}

/// <summary>Runs work on other threads and hands back what came of it at the start of a frame.</summary>
public static class Jobs
{
    private static readonly ConcurrentQueue<(Job Job, Exception? Failure, Action<Exception>? Tell)> finished = new();
    private static readonly Queue<(Job Job, System.Action Work)> ownTurn = new();

    /// <summary>Work waits for the next frame and runs on the main thread, so that the same test always runs the same way.</summary>
    internal static bool KeepOrder { get; set; }

    /// <summary>A failure is logged as an exception.</summary>
    public static Job Run(Action<Job> work)
    {
        var job = new Job();
        Start(job, () => work(job));
        return job;
    }

    /// <inheritdoc cref="Run(Action{Job})"/>
    public static Job<T> Run<T>(Func<Job, T> work)
    {
        var job = new Job<T>();
        Start(job, () => job.Result = work(job));
        return job;
    }

    private static void Start(Job job, System.Action work)
    {
        if (KeepOrder)
            ownTurn.Enqueue((job, work));
        else
            ThreadPool.QueueUserWorkItem(static of => Do(of.job, of.work), (job, work), preferLocal: false);
    }

    private static void Do(Job job, System.Action work)
    {
        Exception? failure = null;
        try
        {
            if (!job.IsCancelled)
                work();
        }
        catch (Exception thrown)
        {
            failure = thrown;
        }
        finished.Enqueue((job, failure, null));
    }

    /// <summary>Waits for others, not for a processor. Failures are told as a sentence and are nobody's fault.</summary>
    internal static async void Await(Job job, TimeSpan limit, Func<CancellationToken, Task> work, Action<string> tell)
    {
        Exception? failure = null;
        using var source = CancellationTokenSource.CreateLinkedTokenSource(job.Token);
        source.CancelAfter(limit);
        try
        {
            await work(source.Token).ConfigureAwait(false);
        }
        catch (Exception thrown)
        {
            failure = thrown;
        }
        finished.Enqueue((job, failure, thrown => tell(
            job.IsCancelled ? "cancelled"
            : thrown is OperationCanceledException ? $"timeout after {limit.TotalSeconds:0.#} s"
            : thrown.Message)));
    }

    internal static void BeginFrame()
    {
        for (int i = ownTurn.Count; i > 0; i--)
        {
            var (job, work) = ownTurn.Dequeue();
            Do(job, work);
        }

        while (finished.TryDequeue(out var end))
        {
            end.Job.HasFailed = end.Failure != null || end.Job.IsCancelled;
            end.Job.IsDone = true;
            if (end.Failure == null)
                continue;
            if (end.Tell != null)
                end.Tell(end.Failure);
            else if (end.Failure is not OperationCanceledException)
                Log.Exception(end.Failure, "in a job");
        }
    }

    internal static void Reset()
    {
        ownTurn.Clear();
        finished.Clear();
        KeepOrder = false;
    }
}
