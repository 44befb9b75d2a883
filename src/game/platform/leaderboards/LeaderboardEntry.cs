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

    private int BytesAttached => savedGameBytes.Length + (screenshotBytes?.Length ?? 0) + (outputLog?.Length ?? 0) + (outputLog_previous?.Length ?? 0);

    /// <summary>
    /// The account is written as a whole, and often. Where no service can be reached, the older scores wait in it with their run only, and in the end without
    /// it.
    /// </summary>
    /// <param name="waiting">The newest is the last.</param>
    public static void Lighten(IReadOnlyList<LeaderboardEntry> waiting)
    {
        const int MostBytes = 2_000_000; // some three runs with all that belongs to them
        int left = MostBytes;
        for (int i = waiting.Count - 1; i >= 0; i--)
        {
            var entry = waiting[i];
            if (entry.BytesAttached > left)
                entry.outputLog = entry.outputLog_previous = null;
            if (entry.BytesAttached > left)
                entry.screenshotBytes = null;
            if (entry.BytesAttached > left)
                entry.savedGameBytes = [];
            left -= entry.BytesAttached;
        }
    }

    public bool HasScoreData => score > 0 || secondsElapsed > 0;
}
