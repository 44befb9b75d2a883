/*
 * Merges another copy of an account into this one. TakeOver does the whole of it and begins with
 * TakeOverAchievements, which can also be called alone and tells whether it raised anything.
 * Counters are merged by their maximum, while scores and pending submissions are added only if no
 * equal one is here, as the two comparisons at the end decide.
 */
namespace Cindervale;

// The same account was in use on two machines that could not hear each other.
public sealed partial class Account
{
    /// <summary>Whatever has been earned on either machine stays. Taking over the same account twice changes nothing.</summary>
    public void TakeOver(Account other)
    {
        TakeOverAchievements(other);
        foreach (var board in other.highScoreBoards.Values)
        {
            foreach (var score in board.scores)
            {
                // Without a board here the left side is null, which is not true either, so the
                // score goes in and AddHighScore makes the board.
                if (GetHighScoreBoard(score.BoardID)?.scores.Exists(score.IsOfSameRunAs) != true)
                    AddHighScore(score, out _);
            }
        }

        // The higher count, not the sum: 12 here and 15 there give 15, whereas a sum would give 27
        // and grow with each repeated merge.
        totalDeaths = Math.Max(totalDeaths, other.totalDeaths);
        skullTokens.quantity = Math.Max(skullTokens.quantity, other.skullTokens.quantity);
        lastDungeonNameUsed ??= other.lastDungeonNameUsed;
        for (int i = 0; i < TotalHumanPlayerInfos; i++)
        {
            if (lastUsedHumanPlayerInfos[i] == default)
                lastUsedHumanPlayerInfos[i] = other.lastUsedHumanPlayerInfos[i];
        }

        foreach (var entry in other.pendingLeaderboardSubmissions)
        {
            if (!pendingLeaderboardSubmissions.Exists(entry.IsSameScoreAs))
                pendingLeaderboardSubmissions.Add(entry);
        }
    }

    /// <summary>Of each the side that is further ahead counts.</summary>
    /// <returns>Whether there was more than here.</returns>
    public bool TakeOverAchievements(Account other)
    {
        bool hasChanged = false;
        foreach (var (taskID, there) in other.dict_taskProgress)
        {
            // A new object rather than the other's own, so that later progress here does not
            // change the other account.
            if (!dict_taskProgress.TryGetValue(taskID, out var here))
                dict_taskProgress[taskID] = here = new TaskProgress { taskID = taskID };
            bool isDoneOnlyThere = here.unixTimestamp_dateCompleted == 0 && there.unixTimestamp_dateCompleted > 0;
            // With 7 and not done here against 5 and done there, the value stays 7 and the date
            // comes over. With 3 here against 9 there, both done, the value becomes 9 and the date
            // here stays.
            if (!isDoneOnlyThere && there.currentValue <= here.currentValue)
                continue;
            hasChanged = true;
            here.currentValue = Math.Max(here.currentValue, there.currentValue);
            if (isDoneOnlyThere)
                here.unixTimestamp_dateCompleted = there.unixTimestamp_dateCompleted;
        }

        return hasChanged;
    }
}

public sealed partial class HighScore
{
    /// <summary>
    /// Two machines hold separate objects for one run, so values are compared, not references.
    /// </summary>
    internal bool IsOfSameRunAs(HighScore other) =>
        (unixTimestamp_dateDied, totalRoomsCleared, totalSecondsPlayed, totalEnemiesSlain)
        == (other.unixTimestamp_dateDied, other.totalRoomsCleared, other.totalSecondsPlayed, other.totalEnemiesSlain);
}

public sealed partial class LeaderboardEntry
{
    internal bool IsSameScoreAs(LeaderboardEntry other) => (leaderboard, score, secondsElapsed) == (other.leaderboard, other.score, other.secondsElapsed);
}
