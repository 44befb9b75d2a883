namespace Cindervale;

// How it grows, and what happens when it is done.
public sealed partial class Task
{
    private void IncreaseProgress()
    {
        var progress = Progress;
        if (progress.currentValue >= maxValue)
        {
            LogIfWanted("has been reached already");
            return;
        }

        progress.currentValue++;
        LogIfWanted("has grown");
        if (progress.currentValue < maxValue)
        {
            app.fileSystem.QueueTaskToCommit(this);
            return;
        }

        progress.unixTimestamp_dateCompleted = (int)Clock.UnixSeconds;
        OnTaskCompleted();
        CommitToDiskAndSubmitTaskProgress();
    }

    /// <summary>For whoever wonders why an achievement doesn't come. Each line once: some of them count blows.</summary>
    private void LogIfWanted(string what)
    {
        if (app.options.logging_verboseStatsAndAchievements.IsEnabled)
            app.uniqueMessageLogger.Log($"Task {id} {what}: {CurrentValue} of {maxValue}.");
    }

    /// <summary>What was reached on another machine, where the player has been told of it. Nothing is ever taken back.</summary>
    /// <returns>Whether that was further than here.</returns>
    public bool TakeOver(int valueElsewhere)
    {
        var progress = Progress;
        if (valueElsewhere <= progress.currentValue || IsCompleted)
            return false;
        progress.currentValue = Math.Min(valueElsewhere, maxValue);
        if (IsCompleted)
            progress.unixTimestamp_dateCompleted = (int)Clock.UnixSeconds;
        return true;
    }

    private void OnTaskCompleted()
    {
        if (platform.ShouldShowInGameAchievementBannerForTask(this))
            game.achievementBannerCanvas.ShowBannerForTask(this);
        if (IsUnlock)
            RewardWhoHasUnlockedEverything();
    }

    public static void RewardWhoHasUnlockedEverything()
    {
        if (db.list_tasks.TrueForAll(static task => !task.IsUnlock || task.IsCompleted))
            game.account.OnPerformedOneOffTask(TaskID.OneOff_PrideAndAccomplishment, game.currentGameStruct.gameModeID);
    }

    private bool IsUnlock => taskType is TaskType.UnlockWeapon or TaskType.UnlockCharacter;

    /// <summary>First the disk: whatever a service says to it, nothing is lost here.</summary>
    public void CommitToDiskAndSubmitTaskProgress()
    {
        game.account.CommitAccountToDisk();
        LogIfWanted("is kept");
        platform.SubmitTaskProgress(this);
    }
}
