namespace Cindervale;

/// <summary>An achievement, and how far the player is on the way to it.</summary>
public sealed partial class Task : CinderClass
{
    public TaskID id { get; init; }

    /// <summary>What has to be reached.</summary>
    public int maxValue { get; init; } = 1;

    public int CurrentValue => game.account.dict_taskProgress.TryGetValue(id, out var progress) ? progress.currentValue : 0;
    public float PercentageDone => (float)CurrentValue / maxValue;

    public void CommitToDiskAndSubmitTaskProgress() => Unfinished.Note("progress of achievements");
}
