/*
 * Holds the outcome of a deletion request and puts it into words for the player: a failure, a
 * success that found nothing, or a success with its counts.
 */
namespace Cindervale;

/// <summary>What the web service says after it was asked to delete everything that it knows of this device.</summary>
public sealed record DeletePrivateDataResult
{
    /// <summary>
    /// False unless set, so an unfilled result reads as a failure, and its counts are not shown.
    /// </summary>
    public bool processCompleted;
    public int totalSessionsDeleted;
    public int totalFeedbacksDeleted;
    public int totalErrorReportsDeleted;
    public int totalScoresDeleted;
    public string debugInfo = "";

    public string Description
    {
        get
        {
            if (!processCompleted)
                return GetString("Privacy_ProcessFailedToComplete") + StringConsts.DoubleNewLine + GetString("SignIn_PleaseTryAgainLater");
            string success = GetString("Privacy_ProcessCompletedSuccessfully") + StringConsts.DoubleNewLine;
            // Negative counts are treated like 0.
            if (totalSessionsDeleted <= 0 && totalFeedbacksDeleted <= 0 && totalErrorReportsDeleted <= 0 && totalScoresDeleted <= 0)
                return success + GetString("Privacy_NoDataWasDeleted");
            // One count above 0 brings all four lines: with 3 scores alone, the others are listed
            // as 0.
            return success + string.Join('\n', new[]
            {
                ("Privacy_SessionEntriesDeleted", totalSessionsDeleted),
                ("Privacy_FeedbackSubmissionsDeleted", totalFeedbacksDeleted),
                ("Privacy_ErrorReportsDeleted", totalErrorReportsDeleted),
                ("Privacy_ScoresDeleted", totalScoresDeleted),
            }.Select(static line => GetString(line.Item1) + Language.Current.ColonAndSpace + line.Item2.ToStringWithCommas()));
        }
    }
}
