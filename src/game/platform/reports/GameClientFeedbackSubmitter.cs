/*
 * Keeps a queue of reports and sends it from Frame, which is enabled while there is work and
 * disables itself when the queue is empty. BeginSubmittingFeedback adds a finished report, while
 * OnCriticalError just raises a flag and Frame makes that report. The first entry is the one being
 * sent: one pass posts it, later passes wait, and the pass that finds the request done reads the
 * answer, updates status and alert, and removes the entry.
 */
namespace Cindervale;

/// <summary>Sends reports to the makers of the game, one after the other, each once, and tells what came of it where the player waits for it.</summary>
public sealed class GameClientFeedbackSubmitter : CinderBehaviour
{
    private const string Success = "SUCCESS: FEEDBACK_WRITTEN_TO_DISK.", UniqueCode = "UNIQUE_CODE:", NobodyWasTold = "WARNING: FAILED_TO_EMAIL_DEVELOPER.";

    /// <summary>
    /// Errors within this time after an accepted one are dropped and not queued: with a report at
    /// second 10, an error at second 200 is passed over and one at second 311 can be sent.
    /// </summary>
    private const float SecondsBetweenErrorReports = 300f;

    private readonly WebRequester webRequester = new(nameof(GameClientFeedbackSubmitter));
    private readonly List<GameClientFeedback> feedbacksToSend = []; // the oldest first

    private readonly Timer errorReportTimer = new() { useUnscaledTime = true };
    private bool errorReportIsWanted;

    public FeedbackSubmissionStatus SubmissionStatus { get; private set; }

    public bool IsSubmittingOrFinishedSubmitting => SubmissionStatus != FeedbackSubmissionStatus.NeverInitiated;
    public bool HasFinishedSubmitting => SubmissionStatus is FeedbackSubmissionStatus.SubmittedOkay or FeedbackSubmissionStatus.ErrorSubmitting;

    public string SubmissionProgressString => SubmissionStatus switch
    {
        FeedbackSubmissionStatus.Submitting => GetString("Feedback_SendingBugReportToDeveloper").AddThreeDots(),
        FeedbackSubmissionStatus.SubmittedOkay => GetString("Feedback_BugReportSentSuccessfully"),
        FeedbackSubmissionStatus.ErrorSubmitting => GetString("Feedback_UnableToSendBugReport"),
        _ => "<SubmissionProgressString.Null>",
    };

    /// <summary>
    /// SubmissionStatus changes when Frame posts the report, not here, so it may still show the
    /// outcome of an earlier one.
    /// </summary>
    public void BeginSubmittingFeedback(GameClientFeedback feedback)
    {
        feedbacksToSend.Add(feedback);
        Enabled = true;
    }

    /// <summary>
    /// If the player has allowed it, the makers hear of errors, though not of each. The report is made in the next frame: who has logged the error is in the
    /// middle of something.
    /// </summary>
    public void OnCriticalError()
    {
        // Each of these conditions can stop an automatic report. Reports that players write don't
        // pass through here.
        if (!app.options.shareErrorsWithDev.IsEnabled || !errorReportTimer.IsDone || !GameWebService.CanBeAsked || !device.CanSendAutomaticAnalyticalData)
            return;
        errorReportTimer.SetNewDuration(SecondsBetweenErrorReports); // first: errors while the report is made want no further one
        errorReportIsWanted = Enabled = true;
        Log.Info("GameClientFeedbackSubmitter.OnCriticalError: Submitting bug report...");
    }

    public override void Frame()
    {
        if (errorReportIsWanted)
        {
            // Lowered before the report is made, so that an exception in the constructor doesn't
            // cause another attempt in the next frame.
            errorReportIsWanted = false;
            feedbacksToSend.Add(new GameClientFeedback(GameClientFeedbackType.Auto_BugReport, words: null, includeDebugData: true));
        }
        if (feedbacksToSend.Count == 0)
        {
            Enabled = false;
            return;
        }

        var feedback = feedbacksToSend[0];
        // IsDone is asked only while IsRunning still holds, so a finished request is dealt with in
        // the branch below before the next report can be posted.
        if (!webRequester.IsRunning)
        {
            SubmissionStatus = FeedbackSubmissionStatus.Submitting;
            webRequester.POST(GameWebService.AddressOf("SubmitGameClientFeedback.request"), new Dictionary<string, string?> { ["json"] = feedback.JsonString });
        }
        else if (webRequester.IsDone)
        {
            // On a failed request TellAnswer is skipped, as there is no answer to read, and the
            // block below sets status and alert instead.
            bool arrived = !webRequester.HasError && TellAnswer(feedback, webRequester.Response);
            if (webRequester.HasError)
            {
                SubmissionStatus = FeedbackSubmissionStatus.ErrorSubmitting;
                UpdateAlertBox(GetString("Feedback_FailedToSubmit") + StringConsts.DoubleNewLine + GetString("Feedback_PleaseCheckDebugLogForDetails"),
                    CheckmarkPosition.Hidden);
            }
            // Automatic reports leave the window alone; otherwise one arriving while the player
            // writes would clear the text.
            if (arrived && feedback.FeedbackType.IsManual())
                game.feedbackWindow.OnFeedbackArrived();
            // Removed whether it arrived or not, so a failed report isn't repeated and doesn't
            // hold up those behind it.
            feedbacksToSend.RemoveAt(0);
        }
    }

    /// <returns>Whether the report has arrived; the service may have complaints all the same.</returns>
    private bool TellAnswer(GameClientFeedback feedback, string answer)
    {
        var text = New.StringBuilder();
        // Arrival and complaints are judged apart. An answer with the success line and the
        // NobodyWasTold line counts as arrived but not fine: the status becomes ErrorSubmitting,
        // yet true is returned, so the window closes. Ordinal comparison makes upper and lower
        // case matter.
        bool arrived = answer.Contains(Success, StringComparison.Ordinal), hasError = answer.Contains("ERROR", StringComparison.Ordinal);
        bool isFine = arrived && !hasError && !answer.Contains("WARNING", StringComparison.Ordinal);
        SubmissionStatus = isFine ? FeedbackSubmissionStatus.SubmittedOkay : FeedbackSubmissionStatus.ErrorSubmitting;

        text.Append(arrived ? feedback.FeedbackType.SuccessString() : GetString("Feedback_FailedToSubmit"));
        if (isFine)
            text.Append("  ").Append(GetString("Feedback_ThankYou"));
        if (arrived && Array.Find(answer.ToLines(), static line => line.StartsWith(UniqueCode, StringComparison.Ordinal)) is { } line)
        {
            // "UNIQUE_CODE: AB12<br />" gives "AB12". The prefix contains a colon, so the second
            // piece exists; anything after a further colon is dropped.
            string code = UIText.Plain(line.Split(':')[1].Replace("<br />", "", StringComparison.Ordinal).Trim());
            text.Append("<size=14><color=#b0dce4>\n\n").Append(GetString("Feedback_FeedbackID")).Append(Language.Current.ColonAndSpace).Append(code)
                .Append("</color></size>");
            Log.Info("FEEDBACK SUBMITTED. Feedback ID: " + code);
        }
        if (answer.Contains(NobodyWasTold, StringComparison.Ordinal))
        {
            text.Append("<size=14>\n\n").Append(GetString("Feedback_HoweverServerFailedToNotifyDev"));
            if (Makers.ContactEmail.HasLength())
                text.Append('\n').Append(GetString("Feedback_YouMayWantToEmailDev")).Append(Language.Current.ColonAndSpace).Append(Makers.ContactEmail);
            text.Append(StringConsts.ClosingSizeTag);
        }
        // "However" follows just where the text above has told of success; after a failure the
        // error is added directly.
        if (hasError)
        {
            text.AddSpace();
            if (arrived)
                text.Append(GetString("Feedback_However").AddThreeDots()).AddSpace();
            text.Append(GetString("Feedback_ServerReturnedAnError"));
        }
        if (!isFine)
        {
            // Logged because the alert sends the player to the log for details. Long answers are
            // cut to their first 1000 letters.
            Log.Warn("WARNING: GameClientFeedbackSubmitter: Response from server:\n\n" + (answer.Length > 1000 ? answer[..1000] : answer));
            text.Append("<size=14>\n").Append(GetString("Feedback_PleaseCheckDebugLogForDetails")).Append(StringConsts.ClosingSizeTag);
        }

        UpdateAlertBox(text.ToString(), isFine ? CheckmarkPosition.Visible_Higher : CheckmarkPosition.Hidden);
        return arrived;
    }

    /// <summary>Only where the player still looks at "sending".</summary>
    private static void UpdateAlertBox(string message, CheckmarkPosition checkmark)
    {
        // If the player has dismissed the alert or another one is showing, the result is left to
        // SubmissionStatus and the log, and nothing pops up unasked.
        if (!alertBox.IsFadingInOrShowing || !alertBox.ContainsAlertWithID(AlertID.SubmittingGameClientFeedback))
            return;
        new Alert(game.feedbackWindow.AlertTitle, message, Alert.GetAction_DismissAlert())
        {
            // Keeps the same id, so this alert is still recognised as the one about sending.
            id = AlertID.SubmittingGameClientFeedback,
            checkmarkPosition = checkmark,
        }.ShowAlert();
    }
}
