namespace Cindervale;

// How far this player has come in a mode.
public abstract partial class GameMode
{
    /// <summary>In one run, online.</summary>
    public const byte MostPlayers = 4;

    public virtual string Subtitle => "<GameMode._Subtitle>";

    /// <summary>Null if nobody has finished a run yet.</summary>
    public HighScore? GetBestHighScore_AnyPlayerCount(DifficultyMode difficultyMode)
    {
        HighScore? best = null;
        for (byte players = 1; players <= MostPlayers; players++)
        {
            var score = game.account.GetHighScoreBoard(new(id, players, difficultyMode.id))?.BestScore;
            if (score != null && (best == null || score.Beats(best)))
                best = score;
        }

        return best;
    }

    protected string GetSubtitle_EnemyOrWeaponChallenge() =>
        GetBestHighScore_AnyPlayerCount(game.currentGameStruct.difficultyMode)?.RoomsInColor ?? GetString("HighScore_NoRecordYet").WrapAsGrey();
}
