namespace Cindervale;

/// <summary>
/// Work that runs beside the game. Its owner starts it once, leaves its data alone and asks each frame whether it <see cref="IsDone"/>.
/// </summary>
public abstract class ThreadedJob
{
    private Job? job;

    /// <summary>Also true when the work has failed: the results are then whatever they were before.</summary>
    public bool IsDone => job is { IsDone: true };

    public void StartJob()
    {
        OnJobStarted();
        job = Jobs.Run(_ =>
        {
            ThreadFunction();
            OnJobFinished();
        });
    }

    /// <summary>On the main thread, before anything runs.</summary>
    protected virtual void OnJobStarted() { }

    /// <summary>On another thread.</summary>
    protected virtual void ThreadFunction() { }

    /// <summary>On that thread too, unless the work has failed.</summary>
    protected virtual void OnJobFinished() { }
}
