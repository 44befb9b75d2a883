namespace Cindervale;

public sealed partial class HighScore
{
    /// <summary>More rooms, or as many in less time.</summary>
    public bool Beats(HighScore other) =>
        totalRoomsCleared > other.totalRoomsCleared || totalRoomsCleared == other.totalRoomsCleared && totalSecondsPlayed < other.totalSecondsPlayed;
}

public sealed partial class HighScoreBoard
{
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
