/*
 * Lets a player have the web service delete what this device has sent.
 * Action_Privacy_PromptToDeleteData explains what goes and asks once more in an alert, whose
 * confirm action puts the game state on the stack. That state posts the device's id, looks in each
 * frame whether the request is done, and leaves the stack with a sound and a closing message.
 * Question, progress and result share one alert id, by which the state sees at the end whether the
 * alert is still there to be answered.
 */
namespace Cindervale;

/// <summary>The web service is asked to forget this device, and the player waits for its answer.</summary>
public sealed class GameState_DeletingPrivateData : GameState
{
    private const int TIMEOUT_DURATION = 20; // seconds

    /// <summary>
    /// The state is kept in db and entered again for another request, so this requester is reused
    /// as well; OnRemovedFromStack cancels whatever it still has under way.
    /// </summary>
    private readonly WebRequester webRequester = new(nameof(GameState_DeletingPrivateData));

    public GameState_DeletingPrivateData() => Enabled = false;

    public override void OnAddedToStack()
    {
        new Alert
        {
            id = AlertID.Privacy_DeleteData,
            title = GetString("Privacy_DeleteData"),
            description = GetString("Privacy_DeletingData").AddThreeDots(),
            showInfiniteProgressBar = true,
        }.ShowAlert();
        webRequester.POST(GameWebService.AddressOf("DeletePrivateData.request"),
            new Dictionary<string, string?> { ["EngineDeviceID"] = Machine.InstallationId }, TIMEOUT_DURATION);
        Enabled = true;
    }

    /// <summary>Nobody waits any more; the service may have done it all the same.</summary>
    public override void OnRemovedFromStack()
    {
        webRequester.Cancel();
        Enabled = false;
    }

    public override void Frame()
    {
        // The request is polled, not awaited. A timeout also ends it and then shows up in Error.
        if (!webRequester.IsDone)
            return;
        // This blank result stands in when the request failed, when the response is a JSON null
        // and when it cannot be parsed, so nothing below needs a null check.
        var result = new DeletePrivateDataResult();
        try
        {
            if (!webRequester.HasError)
                result = JsonCodec.FromFields<DeletePrivateDataResult>(webRequester.Response) ?? result;
        }
        catch (System.Text.Json.JsonException exception)
        {
            Log.Warn("WARNING: GameState_DeletingPrivateData: Failed to serialize response as DeletePrivateDataResult. Exception: " + exception.Message);
        }
        if (result.processCompleted)
            ForgetWaitingScores();
        if (result.debugInfo.HasLength())
            Log.Info("DeletePrivateDataResult.debugInfo: " + result.debugInfo);

        // A timeout has its own words, recognised by how the error text begins. Other failures are
        // told with the Description of the blank result.
        string message = webRequester.Error.StartsWith("timeout", StringComparison.Ordinal)
            ? GetString("Network_TheRequestTimedOut") + StringConsts.DoubleNewLine + GetString("SignIn_PleaseTryAgainLater")
            : result.Description;
        (result.processCompleted ? AlertBox.checkmarkSound : AlertBox.disconnectedSound).PlaySoundEffect();
        // Leaving the stack disables the state, so this ending runs once per request.
        RemoveFromStack();
        // If the progress alert has gone meanwhile, no result pops up; the sound has been played
        // all the same.
        if (alertBox.ContainsAlertWithID(AlertID.Privacy_DeleteData))
            new Alert(GetString("Privacy_DeleteData"), message, Alert.GetAction_DismissAlert()) { id = AlertID.Privacy_DeleteData }.ShowAlert();
    }

    /// <summary>Or they would arrive right after the others have been deleted.</summary>
    private static void ForgetWaitingScores()
    {
        // Without waiting scores the account is unchanged, and the write to disk is spared.
        if (game.account.pendingLeaderboardSubmissions.Count == 0)
            return;
        game.account.pendingLeaderboardSubmissions.Clear();
        // The emptied list has to reach the disk as well, or the scores would be back when the
        // account is next read from there.
        game.account.CommitAccountToDisk(alwaysWrite: true);
    }
}

/// <summary>Asks whether everything that came from this device shall be deleted where it was sent to.</summary>
public sealed class Action_Privacy_PromptToDeleteData : Action
{
    public override string Title => RightPanelTitle.AddThreeDots();
    public override string RightPanelTitle => GetString("Privacy_DeleteData");
    public override string ConfirmText => GetString("COMMON_Delete").AddThreeDots();
    public override bool PlayConfirmSound => false;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Warning);

    public override string Description
    {
        get
        {
            string bullet = Language.Current.bulletAndSpace.WrapAsGrey();
            return (GetString("Privacy_DeleteData_Description") + StringConsts.DoubleNewLine + GetString("Privacy_DeleteData_Description2")).Replace(
                "[app_name]", GetString("COMMON_Cindervale2"))
                + StringConsts.DoubleNewLine + bullet + GetString("Privacy_SessionStatistics") + "\n" + bullet + GetString("Privacy_FeedbackSubmissions") + "\n"
                + bullet + GetString("Privacy_ErrorReports")
                + "\n" + bullet + GetString("Privacy_Scores");
        }
    }

    public override void ExecuteAction()
    {
        // Checked before the question is asked: during a run the player gets the reason and is
        // told to leave the dungeon first.
        if (game.PlayerIsRompingThroughDungeon)
        {
            Alert.ShowTexts("Error_UnableToDelete", "Privacy_UnableToDelete_DungeonIsActive", "SignIn_PleaseExitCurrentDungeon");
            return;
        }
        string question = GetString("Privacy_DeleteData_ConfirmQuestion") + StringConsts.DoubleNewLine + GetString("COMMON_ThisActionCanNotBeUndone");
        new Alert(RightPanelTitle, question, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_Privacy_SubmitDeleteDataRequest())
        {
            id = AlertID.Privacy_DeleteData,
            extraPaddingLines = 1,
        }.ShowAlert();
    }
}

/// <summary>
/// Reached by confirming the question above. It sends nothing itself: the state does so in
/// OnAddedToStack.
/// </summary>
public sealed class Action_Privacy_SubmitDeleteDataRequest : Action
{
    public override string ConfirmText => GetString("COMMON_Delete");
    public override void ExecuteAction() => db.gameState_deletingPrivateData.AddToStack();
}
