namespace Cindervale;

/// <summary>A score on its way to a list of the best, with what allows others to check it.</summary>
public sealed partial class LeaderboardEntry
{
    public Leaderboard leaderboard;

    /// <summary>The furthest room, or whole seconds.</summary>
    public int score;

    public int secondsElapsed;

    /// <summary>As the service names him.</summary>
    [NotSaved] public string Username = "";

    /// <summary>0 for what this device has made itself.</summary>
    [NotSaved] public int globalRank;

    public byte[] savedGameBytes = [];
    public string? outputLog;

    /// <summary>That of the program's last run before this one.</summary>
    public string? outputLog_previous;

    /// <summary>A picture as JPEG.</summary>
    public byte[]? screenshotBytes;

    public LeaderboardEntry() { }

    public bool HasScoreData => score > 0 || secondsElapsed > 0;
}
