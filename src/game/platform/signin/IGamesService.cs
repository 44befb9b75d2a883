namespace Cindervale;

/// <summary>
/// What a store or a games service around the game offers: it knows who plays, and keeps texts that follow him from machine to machine. Whatever takes time
/// ends with an event, on the main thread.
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

    /// <summary>Of the player who is signed in, some time after that; null if he has none.</summary>
    event Action<Texture?> PictureArrived;

    /// <summary>Everything was sent and fetched; false if that failed. Also when the service has looked for news by itself.</summary>
    event Action<bool> SynchronizingEnded;

    /// <summary>False: it is all still there.</summary>
    event Action<bool> DeletingEnded;

    void SignIn();
    void SignOut();
    void Synchronize();
    void AskForReview();

    #region Achievements and lists of the best

    /// <summary>How often the player has done what an achievement asks for, as far as the service knows.</summary>
    int GetProgress(TaskID task);

    /// <summary>The achievement is earned once the count reaches its end; 0 takes it back.</summary>
    void SetProgress(TaskID task, int count, int end);

    void SubmitScore(Leaderboard leaderboard, int score);

    // Windows of the service, over the game. They may throw whatever its library throws.
    void ShowAchievements();
    void ShowLeaderboards();

    #endregion

    #region Texts

    /// <summary>As this machine knows it: what was stored here, or else what was last fetched. Empty if nothing is kept there.</summary>
    string Load(string key);

    /// <summary>An empty text deletes what was kept. Without a connection it waits on this machine.</summary>
    void Store(string key, string value);

    /// <summary>Deletes all texts, wherever they are kept. Achievements and scores stay.</summary>
    void DeleteTexts();

    /// <summary>Set by the game: asked when two machines have changed the same text without hearing of each other.</summary>
    Settlement Settle { set; }

    #endregion
}

/// <param name="key">Of the text.</param>
/// <param name="here">As this machine wants it.</param>
/// <param name="there">As another one has sent it meanwhile.</param>
/// <returns>What it becomes on both.</returns>
public delegate string Settlement(string key, string here, string there);
