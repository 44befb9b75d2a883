namespace Cindervale;

// Scores, and what players may delete.
public sealed partial class Account
{
    /// <summary>The caller writes the account.</summary>
    /// <param name="highScore">Goes to the board of its mode, party and difficulty.</param>
    /// <param name="rowIndex">Its place there, also when it is too low to stay.</param>
    public void AddHighScore(HighScore highScore, out int rowIndex)
    {
        var boardID = highScore.BoardID;
        if (!highScoreBoards.TryGetValue(boardID.AsInt, out var board))
            highScoreBoards[boardID.AsInt] = board = new HighScoreBoard(boardID);
        rowIndex = board.InsertScore(highScore);
    }

    public void DeleteHighScores(bool createNotification)
    {
        highScoreBoards.Clear();
        TellDeleted(CommitAccountToDisk(alwaysWrite: true), AlertID.DeleteHighScores, createNotification ? "HighScore_LocalHighScoresDeleted" : null);
    }

    public void DeleteAchievementsAndTaskProgress(bool createNotification)
    {
        dict_taskProgress.Clear();
        db.list_tasks.ForEach(platform.SubmitTaskProgress); // or a service would bring them back
        platform.OnAchievementsReset();
        ResetLastUsedHumanPlayerInfos();
        TellDeleted(CommitAccountToDisk(alwaysWrite: true), AlertID.ResetTaskProgress, createNotification ? "Achievement_ResetAchievements_Done_Short" : null);
    }

    /// <summary>Says nothing when it would not be true after the next start. Why nothing was written, the file system has told.</summary>
    private static void TellDeleted(bool isDeleted, AlertID question, string? stringID)
    {
        alertBox?.ClearAlertsWithID(question);
        if (isDeleted && stringID != null)
        {
            NotificationSystem.CreateNotification(
                game.notificationSystem.icon_hazard, GetString("COMMON_System"), GetString(stringID), NotificationSystem.colorProfile_default);
        }
    }
}
