/*
 * Lets the player throw away leaderboard scores that still wait in his account. The first action
 * shows how many there are and opens an alert with the question. The second, which is that alert's
 * confirm action, empties the list, saves the account, closes the alert and refreshes the menu.
 */
namespace Cindervale;

/// <summary>Scores that nobody has taken yet need not be sent.</summary>
public sealed class Action_PendingLeaderboardEntries_PromptToDelete : Action
{
    /// <summary>
    /// Counted afresh at each use, so text, button and action follow the list as it is now.
    /// </summary>
    private static int Pending => game.account.pendingLeaderboardSubmissions.Count;

    public override string Title => GetString("Advanced_DeletePendingLeaderboardEntries");
    public override string Description => Pending switch
    {
        0 => GetString("Advanced_NoLeaderboardEntriesArePending"),
        1 => GetString("Advanced_ThereIsOneLeaderboardEntryPending"),
        _ => GetString("Advanced_ThereAreXLeaderboardEntriesPending").Replace("[x]", NumberFormatter.FormatNumber(Pending), StringComparison.Ordinal),
    };
    public override string ConfirmText => GetString("COMMON_Delete").AddThreeDots();
    public override bool DimConfirmButton => Pending == 0;

    public override void ExecuteAction()
    {
        // The button is only dimmed at zero, so the empty case is stopped here as well.
        if (Pending == 0)
            return;
        string question = GetString("Advanced_ReallyDelete_Question") + StringConsts.DoubleNewLine + GetString("COMMON_ThisActionCanNotBeUndone");
        new Alert(Title, question, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_PendingLeaderboardEntries_Delete())
        {
            // The delete action finds and closes the alert by this ID.
            id = AlertID.DeletePendingLeaderboardEntries,
        }.ShowAlert();
    }
}

public sealed class Action_PendingLeaderboardEntries_Delete : Action
{
    public override string ConfirmText => GetString("COMMON_Delete");

    public override void ExecuteAction()
    {
        var pending = game.account.pendingLeaderboardSubmissions;
        // Logged before Clear, since the count would be 0 afterwards.
        Log.Info($"Action_PendingLeaderboardEntries_Delete.ExecuteAction: Pending entries deleted: {pending.Count}");
        pending.Clear();
        // The list in memory is empty even if writing fails; the result only decides whether
        // success is announced.
        bool isDeleted = game.account.CommitAccountToDisk(alwaysWrite: true);
        alertBox.ClearAlertsWithID(AlertID.DeletePendingLeaderboardEntries);
        if (isDeleted) // why nothing was written, the file system has told
        {
            NotificationSystem.CreateNotification(game.notificationSystem.icon_hazard, GetString("Leaderboards_Leaderboards"),
                GetString("Advanced_PendingEntriesHaveBeenDeleted"), NotificationSystem.colorProfile_default);
        }

        canvasMenu.UpdateRightPanelAndButtons(forceUpdate: false);
    }
}
