namespace Cindervale;

public sealed partial class HighScore
{
    /// <summary>In older versions, a conch could carry a party beyond the end of the dungeon.</summary>
    public ushort RoomsThatCount => GameMode.Get(gameModeID) is { } mode && DifficultyMode.Get(difficultyID) is { } difficulty
        && mode.GetRoomCapInclusive(difficulty) is not 0 and var last ? Math.Min(totalRoomsCleared, last) : totalRoomsCleared;

    /// <summary>More rooms, or as many in less time.</summary>
    public bool Beats(HighScore other) =>
        RoomsThatCount > other.RoomsThatCount || RoomsThatCount == other.RoomsThatCount && totalSecondsPlayed < other.totalSecondsPlayed;
}

public sealed partial class HighScoreBoard
{
    /// <returns>Its row. Before the first score that it beats; the eleventh is forgotten.</returns>
    public int InsertScore(HighScore score)
    {
        int row = scores.FindIndex(score.Beats);
        if (row < 0)
            row = scores.Count;
        scores.Insert(row, score);
        if (scores.Count > MaximumScores)
            scores.RemoveRange(MaximumScores, scores.Count - MaximumScores);
        return row;
    }

    /// <summary>The first of those that none beats; null for an empty board.</summary>
    public HighScore? BestScore
    {
        get
        {
            HighScore? best = null;
            foreach (var score in scores)
            {
                if (best == null || score.Beats(best))
                    best = score;
            }

            return best;
        }
    }
}
