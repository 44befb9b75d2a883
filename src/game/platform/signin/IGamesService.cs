namespace Cindervale;

/// <summary>
/// What a store or a games service around the game offers: it knows who plays, and keeps texts that follow him from machine to machine. Whatever takes time ends with an event,
/// on the main thread.
/// </summary>
public interface IGamesService
{
    /// <summary>As players know it.</summary>
    string Name { get; }

    bool IsInitialized { get; }
    bool IsSignedIn { get; }

    /// <summary>Of the player who is signed in.</summary>
    string PlayerName { get; }

    /// <summary>True: somebody is signed in now.</summary>
    event Action<bool> SignInEnded;

    /// <summary>Everything was sent and fetched; false if that failed.</summary>
    event Action<bool> SynchronizingEnded;

    void SignIn();
    void SignOut();
    void Synchronize();
    void AskForReview();

    /// <summary>How often the player has done what an achievement asks for, as far as the service knows.</summary>
    int GetProgress(TaskID task);

    /// <summary>The achievement is earned once the count reaches its end; 0 takes it back.</summary>
    void SetProgress(TaskID task, int count, int end);

    /// <summary>Empty if nothing is kept there.</summary>
    string Load(string key);

    /// <summary>An empty text deletes what was kept.</summary>
    void Store(string key, string value);
}
