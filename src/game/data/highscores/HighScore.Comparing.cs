namespace Cindervale;

public sealed partial class HighScore
{
    /// <summary>More rooms, or as many in less time.</summary>
    public bool Beats(HighScore other) =>
        totalRoomsCleared > other.totalRoomsCleared || totalRoomsCleared == other.totalRoomsCleared && totalSecondsPlayed < other.totalSecondsPlayed;

    /// <summary>This very run is the first on its board.</summary>
    public bool IsBestScore => game.account.GetHighScoreBoard(BoardID) is { scores: [var first, ..] } && first == this;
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
