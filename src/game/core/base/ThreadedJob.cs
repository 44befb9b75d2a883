using System.Threading;

namespace Cindervale;

/// <summary>
/// Work that runs beside the game. Its owner starts it once, leaves its data alone and asks each frame whether it <see cref="IsDone"/>.
/// </summary>
public abstract class ThreadedJob
{
    private volatile bool m_IsDone;

    /// <summary>Also true when the work has failed: the results are then whatever they were before.</summary>
    public bool IsDone => m_IsDone;

    public void StartJob()
    {
        OnJobStarted();
        new Thread(Run) { Name = GetType().Name, IsBackground = true }.Start();
    }

    private void Run()
    {
        // An exception that leaves a thread ends the program, and an owner that is never told waits for ever.
        try
        {
            ThreadFunction();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, GetType().Name);
        }

        m_IsDone = true;
        OnJobFinished();
    }

    /// <summary>On the thread of the caller, before anything runs.</summary>
    protected virtual void OnJobStarted() { }

    /// <summary>On a thread of its own.</summary>
    protected virtual void ThreadFunction() { }

    /// <summary>On that thread too; the owner may have gone on already.</summary>
    protected virtual void OnJobFinished() { }
}
