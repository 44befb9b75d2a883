namespace Cindervale;

/// <summary>What stays of a player when a run is over: scores, progress, looks.</summary>
public sealed partial class Account : CinderClass
{
    public const int TotalHumanPlayerInfos = 4;

    /// <summary>Rises with each new field: older programs leave such an account alone, where a games service keeps it.</summary>
    public const short LatestAccountVersion = 5;

    public const int GameNameMaxLength = 32;

    public readonly OrderedMap<int, HighScoreBoard> highScoreBoards = new(); // by their IDs in one number

    /// <summary>How often the whole party died.</summary>
    public uint totalDeaths;

    /// <summary>What the last online run that was hosted here was called.</summary>
    public string? lastDungeonNameUsed;

    /// <summary>The quantity is their number.</summary>
    public SimpleItemStruct skullTokens = new(InventoryItemID.SimpleItem_SkullToken) { quantity = 0 };

    public readonly OrderedMap<TaskID, TaskProgress> dict_taskProgress = new();
    public readonly LastUsedPlayerInfo[] lastUsedHumanPlayerInfos = new LastUsedPlayerInfo[TotalHumanPlayerInfos];

    /// <summary>Not yet taken by the leaderboards.</summary>
    public readonly List<LeaderboardEntry> pendingLeaderboardSubmissions = [];

    public Account() { }

    public void ResetLastUsedHumanPlayerInfos() => Array.Clear(lastUsedHumanPlayerInfos);

    /// <summary>Does nothing while what happens must not count. <paramref name="alwaysWrite"/> is for what a player asked to be deleted.</summary>
    /// <returns>False when the bytes should have reached the disk and did not.</returns>
    public bool CommitAccountToDisk(bool alwaysWrite = false)
    {
        if (!CanProcessAchievements && !alwaysWrite)
            return true;
        app.fileSystem.AddOrReplaceFile(new File(this), commitFile: true, out var result);
        return result == FileSystemOperationResult.Success;
    }
}
