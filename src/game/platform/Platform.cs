namespace Cindervale;

/// <summary>
/// What differs between the editions of the game: storage, accounts, screens, what menus show. The answers here are those of an edition without a store,
/// a games service or a cloud behind it.
/// </summary>
public abstract partial class Platform : CinderBehaviour
{
    /// <summary>On one machine. Online there may be more.</summary>
    public const byte MaxCouchCoopPlayers = 2;

    public PlatformID id;

    /// <summary>Start-up waits for this.</summary>
    public bool hasFinishedStartingForStartup;

    /// <summary>What the game's web service calls this edition.</summary>
    public virtual string ClientPlatformIDForHeartbeats => id.ToString();

    /// <summary>For players who have not chosen one: that of their system, if the game speaks it.</summary>
    public virtual Language GetDefaultLanguage() =>
        db.GetLanguageByIsoCode(Machine.Language) is { CanBeSelected: true } language ? language : db.language_english;

    #region Moments

    /// <summary>Must end, now or later, with <see cref="hasFinishedStartingForStartup"/>.</summary>
    public abstract void StartStartingForStartup();

    public virtual void OnLocalOptionsFinishedImportingFromIniFile() { }
    public virtual void OnGameStateChanged(GameState newState) { }
    public virtual void OnLanguageChanged() { }
    public virtual void OnBegunFadingOutToExitApp() { }

    /// <summary>The title screen stands and has the player's attention.</summary>
    public virtual void PromptUserToWriteReview() { }

    /// <summary>Scores that were earned while nobody could take them wait in the account.</summary>
    public void OnGameImportedAccountFile()
    {
        game.account.RemoveZeroScoreEntriesFromPendingLeaderboardSubmissions();
        leaderboardEntrySubmitter.TurnOn();
        Log.Info("Platform.OnGameImportedAccountFile: Done.");
    }

    #endregion

    #region Files

    /// <summary>Where files are kept; ends with a slash.</summary>
    public virtual string SavefileDirectory_Local => Files.DataFolder + "/";

    public virtual bool IsReadyToCreateSavefileDirectory => true;
    public virtual bool StorageTypeHasChangedThisSession => false;

    /// <summary>Syncable settings have a file of their own there.</summary>
    public bool UsesCloudStorage => IsHookedAndReady;

    #endregion

    #region Achievements

    public virtual void RebuildBannedTasks() { }
    public virtual bool TaskIsAllowed(Task task) => true;
    public virtual bool SupportsResettingTaskProgress => true;

    /// <summary>Where a service keeps achievements, too, it hears of every step that was saved.</summary>
    public virtual void SubmitTaskProgress(Task task) { }

    /// <summary>The player has taken back all of them, and means it.</summary>
    public virtual void OnAchievementsReset() { }

    public virtual bool ShouldShowInGameAchievementBannerForTask(Task task) => true;

    #endregion
}
