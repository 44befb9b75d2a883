/*
 * Turns the result of a run into a leaderboard entry, queues it in the account and posts the queue
 * one entry at a time. Submit checks, queues, saves and enables the behaviour. Frame then either
 * waits for an answer, disables itself when nothing is left, or sends the next entry once the
 * delay is over. TakeAnswer removes a confirmed entry or sets a longer delay. A request is under
 * way exactly while entryBeingSubmitted is set.
 */
namespace Cindervale;

/// <summary>
/// Sends scores to the makers' web service, the oldest first. Until the service has confirmed one it stays in the account, so that neither a crash nor a
/// missing line loses it.
/// </summary>
public sealed class LeaderboardEntrySubmitter : CinderBehaviour
{
    /// <summary>
    /// Leaderboard.IsValid accepts timed lists for this room only, so a change here changes which
    /// times are taken.
    /// </summary>
    public const ushort SpeedrunRoom = 60;

    private const string Success = "SUCCESS_ENTRY_SUBMITTED_OKAY";
    private const int FirstDelay = 10, LongestDelay = 60; // seconds

    private readonly WebRequester webRequester = new(nameof(LeaderboardEntrySubmitter));
    private readonly Timer untilNextTry = new() { useUnscaledTime = true };
    private int delay = FirstDelay;
    private LeaderboardEntry? entryBeingSubmitted;
    /// <summary>
    /// Kept in memory only: after a restart these entries take their old place in the queue again.
    /// </summary>
    private readonly HashSet<LeaderboardEntry> refused = []; // the service did not want them: they come again after all others

    /// <summary>
    /// Looked up anew at each use, because the account, and its list with it, can be exchanged
    /// while a request is under way.
    /// </summary>
    private static List<LeaderboardEntry> Pending => game.account.pendingLeaderboardSubmissions;

    /// <summary>Only on the real difficulty, and only if the player lets them go.</summary>
    private static bool Counts(GameStruct run) =>
        !game.DevCheatsAreActive && app.options.sendLeaderboardEntries.IsEnabled && run.difficultyID == DifficultyID.Feral;

    #region Scores

    /// <summary>How far the party has come.</summary>
    public void SubmitRoomAttackEntry(GameStruct run, int highestRoom, int seconds) =>
        Submit(run, LeaderboardAttackMode.RoomAttack, roomTarget: 0, highestRoom, seconds);

    /// <summary>How fast it got there. Other rooms have no list.</summary>
    public void SubmitSpeedrunEntry(GameStruct run, ushort room, int seconds)
    {
        // For a timed list the seconds are also the score, hence the same value twice.
        if (seconds >= 2)
            Submit(run, LeaderboardAttackMode.TimeAttack, room, seconds, seconds);
    }

    private void Submit(GameStruct run, LeaderboardAttackMode attackMode, ushort roomTarget, int score, int seconds)
    {
        var leaderboard = new Leaderboard(
            attackMode, roomTarget, run.gameSetupMode, (byte)run.netIDDatabase.playerStructs.Count, run.rulesetID, run.gameModeID);
        // A time for room 59, say, ends here, because its list is not valid.
        if (!leaderboard.IsValid || !Counts(run) || score <= 0)
            return;
        // The platform gets the score even if it does not use the web service's lists.
        platform.SubmitScore(leaderboard, score);
        if (!platform.UsesLeaderboards)
            return;
        Log.Info($"LeaderboardEntrySubmitter: Submitting {attackMode} entry...\nscore: {score}\nseconds: {seconds}");
        var entry = new LeaderboardEntry { leaderboard = leaderboard, score = score, secondsElapsed = seconds };
        run._PrepareStuffForLeaderboardEntrySubmission(out byte[]? savedGame, out entry.outputLog, out entry.outputLog_previous, out entry.screenshotBytes);
        entry.savedGameBytes = savedGame ?? [];
        Pending.Add(entry);
        // Before saving, so that the account is written with the lightened entries. The new one is
        // last and so has first call on the room.
        LeaderboardEntry.Lighten(Pending);
        game.account.CommitAccountToDisk();
        TurnOn();
    }

    #endregion

    #region On their way

    /// <summary>There may be something to send.</summary>
    public void TurnOn() => Enabled = Pending.Count > 0 && platform.UsesLeaderboards;

    public override void Frame()
    {
        // Asked first, so an answer is still taken if the queue has been emptied meanwhile.
        if (entryBeingSubmitted is { } sent)
        {
            if (webRequester.IsDone)
                TakeAnswer(sent);
        }
        else if (Pending.Count == 0 || !platform.UsesLeaderboards)
        {
            Enabled = false;
        }
        else if (untilNextTry.IsDone)
        {
            // Once all that wait have been refused, they start afresh. This also ensures that the
            // search below finds an entry.
            if (Pending.TrueForAll(refused.Contains))
                refused.Clear();
            entryBeingSubmitted = Pending.Find(entry => !refused.Contains(entry))!;
            webRequester.POST(GameWebService.AddressOf("SubmitLeaderboardEntry.request"), LeaderboardForm.Of(entryBeingSubmitted));
            game.chatPanel.CreateSystemMessage(
                GetString("Leaderboards_SendingLeaderboardEntry") + Language.Current.ColonAndSpace + NameOf(entryBeingSubmitted).AddThreeDots());
        }
    }

    private void TakeAnswer(LeaderboardEntry sent)
    {
        entryBeingSubmitted = null;
        // An answer without an error is not enough; it must contain the word of success.
        if (webRequester.HasError || !webRequester.Response.Contains(Success, StringComparison.Ordinal))
        {
            // Failures in a row give 15, 25, 35, 45, 55 and then always 60 seconds.
            delay = delay == FirstDelay ? 15 : Math.Min(LongestDelay, delay + 10);
            Log.Warn($"WARNING: {Object.Name}.OnErrorSubmitting: Trying again in {delay} seconds...");
            untilNextTry.SetNewDuration(delay);
            // Only an error beginning with 4 counts as a refusal. After any other the entry keeps
            // its turn.
            if (webRequester.Error.StartsWith('4'))
                refused.Add(sent);
            return;
        }

        delay = FirstDelay;
        game.chatPanel.CreateSystemMessage(GetString("Leaderboards_EntrySubmittedSuccessfully"));
        if (!Pending.Remove(sent))
            return; // the player has deleted it meanwhile, or another account was read
        Log.Info($"LeaderboardEntrySubmitter.OnEntrySubmittedSuccessfully: Entry submitted. pendingLeaderboardSubmissions.Count is now: {Pending.Count}");
        // Until this is written, the account on disk still lists the entry and would send it again
        // after a restart.
        game.account.CommitAccountToDisk(alwaysWrite: true);
    }

    private static string NameOf(LeaderboardEntry entry)
    {
        // Here the score is a time; for the other lists it is a number of rooms, and the time
        // stands in secondsElapsed.
        if (entry.leaderboard.attackMode == LeaderboardAttackMode.TimeAttack)
        {
            string name = GetString("GameMode_XRoomSpeedrun").Replace("[x]", $"{entry.leaderboard.roomTarget}", StringComparison.Ordinal);
            return $"{name}, {entry.score.ToHoursMinutesSeconds()}";
        }

        string rooms = entry.score == 1 && Language.Current.IsEnglish
            ? GetString("COMMON_1Room")
            : GetString("COMMON_XRooms").Replace("[number]", NumberFormatter.FormatNumber(entry.score), StringComparison.Ordinal);
        return $"{rooms}, {entry.secondsElapsed.ToHoursMinutesSeconds()}";
    }

    #endregion
}
