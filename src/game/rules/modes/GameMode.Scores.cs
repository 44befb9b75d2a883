namespace Cindervale;

// How far this player has come in a mode.
public abstract partial class GameMode
{
    private const byte MostPlayers = 4;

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

    protected string GetSubtitle_EnemyOrWeaponChallenge()
    {
        if (GetBestHighScore_AnyPlayerCount(game.currentGameStruct.difficultyMode) is not { } best)
            return GetString("HighScore_NoRecordYet").WrapAsGrey();

        ushort rooms = best.totalRoomsCleared;
        string text = rooms == 1 && Language.Current.IsEnglish
            ? "1 Room"
            : GetString("COMMON_XRooms").Replace("[number]", NumberFormatter.FormatNumber(rooms));
        return rooms >= RoomCapInclusive_Cuddly ? text.WrapAsGreen() : text.WrapAsLightGoldColor();
    }
}
