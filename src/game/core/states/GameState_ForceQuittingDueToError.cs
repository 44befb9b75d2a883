/*
 * Shows an alert with a countdown and ends the program with exit code 1 when the time is up. Being
 * added to the stack slows the frame rate, starts both timers and opens the alert. Frame then
 * holds time still and rewrites the alert's text at intervals, while Description builds that text
 * afresh from the report's progress and the seconds left.
 */
namespace Cindervale;

/// <summary>Something has gone wrong over and over. The player reads what happens, a report gets the time to leave, then the program ends.</summary>
public sealed class GameState_ForceQuittingDueToError : GameState
{
    private const float RegularTimerDuration = 30f, InfoTimerRate = 0.5f; // seconds
    private const int FrameRateMeanwhile = 15;

    /// <summary>
    /// Both timers ignore the clock's scale, which Frame holds at 0; scaled ones would never
    /// finish.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly Timer infoTimer = new() { useUnscaledTime = true };
    private string catastrophicDescription = "";

    public GameState_ForceQuittingDueToError() => Enabled = false;

    public override void OnAddedToStack()
    {
        App.SetTargetFrameRate(FrameRateMeanwhile, setFixedTimestep: true);
        Application.RunsInBackground = true;
        Clock.VerticalSync = false;
        // Looked up once, since this part stays the same while Description adds the changing rest.
        catastrophicDescription = GetString("Error_ACatastrophicErrorHasOccurred") + StringConsts.DoubleNewLine
            + GetString("Error_AllFelinesInvolvedHaveBeenSacked") + StringConsts.NewLine + GetString("Error_LadyCSendsHerDeepestApologies");
        timer.SetNewDuration(RegularTimerDuration);
        infoTimer.SetNewDuration(InfoTimerRate);
        Enabled = true;
        new Alert(GetString("Error_Meowzers"), Description, new Action_ForceQuitImmediately())
        {
            id = AlertID.ForceQuittingDueToError,
            extraPaddingLines = 2,
        }.ShowAlert();
        UpdateAlertBoxInfo();
    }

    /// <summary>Whatever else was shown says this now.</summary>
    private void UpdateAlertBoxInfo()
    {
        // With no alert open there is nothing to rewrite, and the countdown in Frame goes on
        // regardless.
        if (alertBox.currentAlert is not { } alert)
            return;
        if (alert.id != AlertID.ForceQuittingDueToError)
        {
            Log.Info($"WARNING: GameState_ForceQuittingDueToError.UpdateAlertBoxInfo: Forcing currentAlert {alert.id} into AlertID.ForceQuittingDueToError");
            // With the id changed, the next refresh takes this alert for its own and does not log
            // the warning again.
            alert.id = AlertID.ForceQuittingDueToError;
        }
        alertBox.UpdateAlertDescriptionMessage(Description);
    }

    private string Description
    {
        get
        {
            string text = catastrophicDescription + StringConsts.DoubleNewLine;
            var submitter = device.feedbackSubmitter;
            if (app.options.shareErrorsWithDev.IsEnabled && submitter.IsSubmittingOrFinishedSubmitting)
            {
                text += submitter.SubmissionProgressString.WrapWithColor(Color.Hex("#28b9f6"));
                // While the report is still being sent, only its progress is shown. The timer runs
                // on unseen, so the countdown may first appear well below 30.
                if (!submitter.HasFinishedSubmitting)
                    return text;
                text += StringConsts.DoubleNewLine;
            }
            // Rounded up, so 1.2 seconds left reads as 2, and anything from 1 down to 0 takes the
            // singular text.
            int seconds = (int)MathF.Ceiling(timer.SecondsRemaining);
            return text + (seconds > 1
                ? GetString("Error_QuittingInXSeconds").Replace("[x]", seconds.ToStringWithCommas())
                : GetString("Error_QuittingIn1Second")).WrapWithColor(Color.Hex("#a58fc0"));
        }
    }

    public override void Frame()
    {
        // Set again each frame, because Game.FollowPauseRule may put the scale back to 1 whenever
        // a state becomes current.
        Clock.Scale = 0f;
        if (timer.IsDone)
        {
            Enabled = false;
            session.LogAction(SessionActionID.QuittedApp);
            Application.Quit(code: 1);
        }
        else if (infoTimer.IsDone)
        {
            infoTimer.SetNewDuration(InfoTimerRate);
            UpdateAlertBoxInfo();
        }
    }
}
