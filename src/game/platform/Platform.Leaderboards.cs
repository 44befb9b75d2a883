namespace Cindervale;

public partial class Platform
{
    public LeaderboardEntrySubmitter leaderboardEntrySubmitter => field ??= Object.Add(new LeaderboardEntrySubmitter { Enabled = false });

    /// <summary>Whether runs are compared with those of the whole world.</summary>
    public virtual bool UsesLeaderboards => false;

    /// <summary>Where a service has lists of its own, they hear of it as well.</summary>
    public virtual void SubmitScore(Leaderboard leaderboard, int score) { }
}
