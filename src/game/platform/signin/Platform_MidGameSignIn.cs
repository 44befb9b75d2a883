/*
 * Ties the game to a games service: it signs players in and out, swaps the files of this machine
 * for those of the player and back, and merges what arrives from elsewhere. The service answers
 * through events, subscribed to at startup. A successful sign-in loads the player's files and
 * starts a synchronization, whose end merges news and achievements. Files are swapped on the title
 * screen, never under a run; what arrives during one waits for Frame, which is switched on when
 * the title returns. IsHookedAndReady guards most of this, and is true once the service is signed
 * in and the files are taken over.
 */
namespace Cindervale;

/// <summary>
/// An edition with a games service around it. Players sign in and out whenever no run is played; while they are signed in, their files are kept there. As
/// delivered the game is none of these: see <see cref="Platform_GenericDesktop"/>.
/// </summary>
public sealed class Platform_MidGameSignIn(IGamesService service) : Platform_GenericDesktop
{
    private readonly CustomFileManager customFileManager = new(service);
    private readonly Timer signOutTimer = new() { useUnscaledTime = true };
    private string userDisplayName = "";
    /// <summary>
    /// Counts the failures that the player was waiting to hear about. From the second one on he is
    /// also advised to relaunch the game.
    /// </summary>
    private int failedAttempts;
    /// <summary>
    /// The service can be signed in while the files are still those of this machine, for instance
    /// when its answer comes during a run. The first flag tells the two situations apart.
    /// </summary>
    private bool hasTakenOverFiles, isSigningOut, hasReceivedDataFromCloud;
    private Account? accountOfThisMachine; // until the one of the player has come
    private Account? accountToKeepHere; // what was earned before he had to be signed out

    internal bool hasAskedForReview;

    public IGamesService Service => service;

    public override bool SupportsMidGameSignIn => true;
    public override bool IsHookedAndReady => hasTakenOverFiles && service.IsSignedIn;
    public override bool ProviderIsInitialized => service.IsInitialized;
    public override string Provider => service.Name;
    public override string AccountDisplayName => userDisplayName.HasLength() ? userDisplayName : GetString("COMMON_Unknown");
    /// <summary>
    /// Null until the files are taken over. Code in this class uses the field instead where it must
    /// look earlier, as RefusesNewerAccount does.
    /// </summary>
    public override CustomFileManager? CustomFileManager => IsHookedAndReady ? customFileManager : null;
    public override bool ShowsCloudSyncInfoOnPlayCategories => true;
    public override bool ShowLeaderboardTab => true;
    public override bool UserIsAllowedToPlayOnline => IsHookedAndReady;

    private static bool IsOnTitle => db.gameState_showingTitleScreen.IsOnStack && !game.PlayerIsRompingThroughDungeon;

    public override CloudSyncState CloudSyncState =>
        !IsHookedAndReady ? CloudSyncState.NotEnabled : hasReceivedDataFromCloud ? CloudSyncState.Enabled_Done : CloudSyncState.Enabled_Syncing;

    public override void StartStartingForStartup()
    {
        // Frame has nothing to do until a sign-out begins or the title screen appears; both switch
        // it on, and it switches itself off again.
        Enabled = false;
        service.SignInEnded += OnSignInEnded;
        service.PictureArrived += OnPictureArrived;
        service.SynchronizingEnded += OnSynchronizingEnded;
        service.DeletingEnded += OnDeletingEnded;
        base.StartStartingForStartup();
    }

    public override void OnLocalOptionsFinishedImportingFromIniFile()
    {
        // Signs in by itself only for a player whose last sign-in held and who has left the
        // automatic sign-in on. Signing out and a failed sign-in both clear the first option.
        if (!IsHookedAndReady && app.options.userHasSignedInSuccessfullyBefore.IsEnabled && app.options.signInAutomatically.IsEnabled)
            BeginSignInFlow();
    }

    #region Signing in

    public override void PromptUserToSignIn()
    {
        if (IsHookedAndReady)
        {
            Log.Warn("WARNING: Platform_MidGameSignIn.PromptUserToSignIn: We are already signed in.");
        }
        else if (game.PlayerIsRompingThroughDungeon)
        {
            Alert.ShowTexts("SignIn_SignIn", "SignIn_UnableToSignInBecauseDungeonIsActive", "SignIn_PleaseExitCurrentDungeon");
        }
        else
        {
            string bullet = "\n" + Language.Current.bulletAndSpace;
            string reasons = GetString("SignIn_SignInToEnable") + Language.Current.colon + bullet + GetString("SignIn_AchievementSync") + bullet
                + GetString("Leaderboards_Leaderboards")
                + bullet + GetString("SignIn_CloudSync");
            new Alert(Provider, reasons, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_BeginSignInFlow())
            {
                id = AlertID.SignIn,
                showTitleIcon = true,
            }.ShowAlert();
        }
    }

    public void BeginSignInFlow()
    {
        app.fileSystem.CommitPendingTaskProgressToFileSystem(); // other files are about to take the place of these
        // The automatic sign-in has no alert open and so stays silent; a player who chose to sign
        // in sees the progress.
        if (alertBox.ContainsAlertWithID(AlertID.SignIn))
        {
            new Alert
            {
                id = AlertID.SignIn,
                title = Provider,
                description = GetString("SignIn_SigningIn").AddThreeDots(),
                showInfiniteProgressBar = true,
            }.ShowAlert();
        }

        // Must precede SignIn: being added to the stack clears the state's last error, and would
        // wipe out one reported by OnTryFailed.
        db.gameState_signingIntoProvider.AddToStack();
        try
        {
            service.SignIn();
        }
        catch (Exception exception)
        {
            // Whatever a store's library throws; the player is told, and plays on without.
            db.gameState_signingIntoProvider.OnTryFailed(exception);
        }
    }

    private void OnSignInEnded(bool isSignedIn)
    {
        if (!isSignedIn)
            OnSignInFailed();
        else if (game.PlayerIsRompingThroughDungeon)
            db.gameState_signingIntoProvider.RemoveFromStack(); // his files come when he is back: this run belongs to those of this machine
        else
            OnAccountSignedIn();
    }

    public override void OnGameStateChanged(GameState newState)
    {
        // Enables one pass of Frame, which catches up on a sign-in or on news that came during the
        // run.
        if (newState == db.gameState_showingTitleScreen)
            Enabled = true;
    }

    private void OnAccountSignedIn()
    {
        Log.Info("Platform_MidGameSignIn.OnAccountSignedIn: Signed in.");
        // Comes before any file or option is touched, so a refused account leaves this machine as
        // it was.
        if (RefusesNewerAccount())
            return;
        userDisplayName = service.PlayerName;
        // Must be read before LoadFilesAnew puts another account in its place.
        // OnSynchronizingEnded merges its achievements into the player's account.
        if (!app.options.userHasSignedInSuccessfullyBefore.IsEnabled)
            accountOfThisMachine = game.account; // he was told that signing in keeps what he has earned without it
        // Has to be set before the files are loaded, since CustomFileManager gives null until
        // then.
        hasTakenOverFiles = true;
        app.options.userHasSignedInSuccessfullyBefore.SetEnabled(true, saveToDisk: true);
        db.gameState_signingIntoProvider.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.SignIn);
        LoadFilesAnew();
        game.titleScreen.ShowUserInfoPanel();
        // The files loaded above are what the service had at hand. This fetches the rest, and
        // OnSynchronizingEnded carries on from there.
        service.Synchronize();
    }

    /// <summary>Whoever has another machine with a newer game plays here as if he were not signed in, and loses nothing on either.</summary>
    private bool RefusesNewerAccount()
    {
        if (!customFileManager.AccountIsOfNewerVersion)
            return false;
        db.gameState_signingIntoProvider.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.SignIn);
        Alert.ShowTexts("Version_IncompatibleVersion", "Version_AccountIsOfNewerVersion");
        // Signing out loads the files of this machine anew, so the present account is set aside
        // here and merged back in OnAccountSignedOut.
        accountToKeepHere = game.account;
        BeginSigningOut();
        return true;
    }

    private void OnPictureArrived(Texture? picture)
    {
        // A picture narrower than the smallest avatar is not kept as PlayerPicture, though the
        // title screen is still given it. Null clears both.
        PlayerPicture = picture is { Width: >= TitleScreen.SmallestAvatar } ? picture : null;
        game.titleScreen.SetPlayerUserInfoAvatarSprite(picture);
        canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
    }

    private void OnSignInFailed()
    {
        Log.Warn($"WARNING: Platform_MidGameSignIn: Failed to sign in with {Provider}.");
        // Read before the alerts are cleared, as afterwards nothing would tell a waiting player
        // from a silent automatic attempt.
        bool isWaitedFor = alertBox.ContainsAlertWithID(AlertID.SignIn);
        db.gameState_signingIntoProvider.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.SignIn);
        if (isWaitedFor)
        {
            if (!device.HasInternet)
                Alert.ShowTexts("SignIn_UnableToSignIn", "Internet_PleaseCheckYourInternetConnectionAndTryAgain");
            else if (failedAttempts == 0)
                Alert.ShowTexts("SignIn_UnableToSignIn", "SignIn_PleaseTryAgainLater");
            else
                Alert.ShowTexts("SignIn_UnableToSignIn", "SignIn_PleaseTryAgainLater", "SignIn_IfSignInWindowNotWorking_RelaunchGame");
            failedAttempts++;
        }

        // A failed attempt leaves the same state as a sign-out: files of this machine, no name, no
        // picture, and no automatic sign-in at the next start.
        OnAccountSignedOut();
    }

    #endregion

    #region Signing out

    public void BeginSigningOut()
    {
        Log.Info("Platform_MidGameSignIn.BeginSigningOut: Signing out...");
        app.fileSystem.CommitPendingTaskProgressToFileSystem();
        // Frame now waits for the service, and TakeOverNews holds back until the sign-out is
        // finished.
        isSigningOut = Enabled = true;
        signOutTimer.SetNewDuration(1f); // seconds, in which the player reads what happens
        service.SignOut();
    }

    public override void Frame()
    {
        if (isSigningOut)
        {
            // Both must be over. If the service is done after 0.3 seconds, the alert stays for the
            // full second; if it takes 4, the wait lasts 4.
            if (service.IsSignedIn || !signOutTimer.IsDone)
                return; // however long the service takes
            isSigningOut = false;
            OnAccountSignedOut();
        }
        else if (IsOnTitle && service.IsSignedIn)
        {
            // What has happened during the run.
            if (hasTakenOverFiles)
                TakeOverNews();
            else
                OnAccountSignedIn();
        }

        // One pass is enough; the return above is what keeps Frame running during a sign-out.
        Enabled = false;
    }

    private void OnAccountSignedOut()
    {
        userDisplayName = "";
        // Cleared before LoadFilesAnew, so that CustomFileManager is null and the files of this
        // machine are loaded.
        hasTakenOverFiles = hasReceivedDataFromCloud = false;
        accountOfThisMachine = null;
        // Besides stopping the automatic sign-in, this makes the next sign-in count as a first one
        // again, so what is earned until then is merged too.
        app.options.userHasSignedInSuccessfullyBefore.SetEnabled(false, saveToDisk: true);
        LoadFilesAnew();
        if (accountToKeepHere is { } earned)
        {
            accountToKeepHere = null;
            // Has to follow the loading, which replaces game.account.
            game.account.TakeOver(earned);
            game.account.CommitAccountToDisk();
        }

        alertBox.ClearAlertsWithID(AlertID.SignOut);
        game.titleScreen.HideUserInfoPanel();
        OnPictureArrived(null);
    }

    #endregion

    /// <summary>Those who have played for a while, once in a session. The service decides whether anything is shown.</summary>
    public override void PromptUserToWriteReview()
    {
        const int Deaths = 4, Rooms = 15;
        bool hasPlayedEnough = device.HasInternet && game.GameState == db.gameState_showingTitleScreen && game.titleScreen.IsShowingButtons
            && game.account.totalDeaths >= Deaths && game.account.BestTotalRoomsCleared >= Rooms;
        // The option stands in for having played enough, but does not allow a second prompt in a
        // session. Without it, 4 deaths and 15 rooms suffice, while 3 deaths and 20 rooms do not.
        if (hasAskedForReview || !hasPlayedEnough && !app.options.forcePromptToWriteReview.IsEnabled)
            return;
        hasAskedForReview = true;
        service.AskForReview();
    }

    #region What is kept with the service

    private void OnSynchronizingEnded(bool isComplete)
    {
        if (!isComplete)
        {
            Log.Warn("WARNING: Platform_MidGameSignIn: Files could not be synchronized.");
            db.gameState_cloudSync_syncingManually.OnFailed();
            return;
        }

        // An answer can arrive while the files are not the player's, such as during a run begun
        // before the sign-in ended. It must not be mixed into them.
        if (!IsHookedAndReady)
            return;
        if (!hasReceivedDataFromCloud)
            canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false); // it says so
        // Must be set before SynchronizeAchievements, because SubmitTaskProgress sends nothing
        // until then.
        hasReceivedDataFromCloud = true;
        TakeOverNews();
        if (accountOfThisMachine is { } earnedBefore)
        {
            accountOfThisMachine = null;
            if (game.account.TakeOverAchievements(earnedBefore))
                game.account.CommitAccountToDisk();
        }

        SynchronizeAchievements();
        db.gameState_cloudSync_syncingManually.OnSynchronized();
    }

    /// <summary>Another machine may have sent something at any time. A run that is played stays as it is.</summary>
    private void TakeOverNews()
    {
        if (!customFileManager.HasNews || isSigningOut)
            return;
        if (!IsOnTitle)
        {
            // Only the account is merged here. Runs and options remain unread, so HasNews stays
            // true and the next pass on the title loads them.
            if (!customFileManager.AccountIsOfNewerVersion && customFileManager.TakeOverAccount())
                game.account.CommitAccountToDisk();
            return;
        }

        if (RefusesNewerAccount())
            return;

        // This and the next value must be taken before loading: game.account is replaced by it,
        // and LoadFilesFromCloud marks a reset as read.
        var before = game.account;
        bool wereReset = customFileManager.AchievementsWereResetElsewhere;
        LoadFilesAnew(alsoOptions: customFileManager.HasNewOptions); // all of them would be applied again, the screen's as well
        // Whatever a service sends, even an older account, nothing that was earned here is lost.
        if (!wereReset && game.account.TakeOverAchievements(before) && app.fileSystem.AccountFile != null)
            game.account.CommitAccountToDisk();
    }

    private void OnDeletingEnded(bool isDeleted)
    {
        if (isDeleted)
        {
            // The achievements are carried over from the old account object, since the files they
            // were stored in may just have been deleted.
            var before = game.account;
            app.fileSystem.Clear_ThenLoadFilesFromDiskOrCloud();
            game.ImportAccountAndOptionsFromFileSystem();
            game.account.TakeOverAchievements(before); // the service keeps these by themselves
        }

        if (!alertBox.ContainsAlertWithID(AlertID.CloudSync_DeleteAllData))
            return;
        string words = isDeleted ? GetString("CloudSync_DataHasBeenDeleted")
            : GetString("CloudSync_UnableToDeleteData") + StringConsts.DoubleNewLine + GetString("Internet_PleaseCheckYourInternetConnectionAndTryAgain");
        new Alert(GetString("Privacy_DeleteData"), words, Alert.GetAction_DismissAlert()) { id = AlertID.CloudSync_DeleteAllData }.ShowAlert();
    }

    public override void OnAchievementsReset()
    {
        if (IsHookedAndReady)
            customFileManager.OnAchievementsReset();
    }

    public override void SubmitScore(Leaderboard leaderboard, int score)
    {
        if (IsHookedAndReady)
            service.SubmitScore(leaderboard, score);
    }

    public override void SubmitTaskProgress(Task task)
    {
        // Waits for the first complete synchronization, so that an account not yet up to date
        // sends no counts. Counts reached with cheats are not sent either.
        if (IsHookedAndReady && hasReceivedDataFromCloud && !game.DevCheatsAreActive)
            service.SetProgress(task.id, task.CurrentValue, task.maxValue);
    }

    /// <summary>Whichever side is further ahead counts.</summary>
    public void SynchronizeAchievements()
    {
        bool hasChanged = false;
        foreach (var task in db.list_tasks)
        {
            int there = service.GetProgress(task.id);
            // A count of 3 there and 5 here is submitted; equal counts cause no traffic. A count
            // taken over from the service marks the account for one write after the loop.
            if (task.TakeOver(there))
                hasChanged = true;
            else if (there < task.CurrentValue)
                SubmitTaskProgress(task);
        }

        if (hasChanged)
            game.account.CommitAccountToDisk();
        Task.RewardWhoHasUnlockedEverything(); // one half here, the other elsewhere
    }

    private static void LoadFilesAnew(bool alsoOptions = true)
    {
        // Progress that is still pending belongs to the account about to be dropped, so it is
        // written before the files are cleared.
        app.fileSystem.CommitPendingTaskProgressToFileSystem();
        app.fileSystem.Clear_ThenLoadFilesFromDiskOrCloud();
        game.ImportAccountFromFileSystem();
        if (alsoOptions)
            app.options.ImportValuesFromFileSystem();
    }

    public override void AddNotesForPlayCategory(StringBuilder text, GameSetupMode mode)
    {
        // The note warns that runs are stored on this machine alone, which concerns singleplayer
        // without a finished sign-in.
        if (mode != GameSetupMode.Singleplayer || IsHookedAndReady)
            return;
        string bullet = StringConsts.TinyNewLine + Language.Current.bulletAndSpace;
        text.Append(StringConsts.DoubleNewLine).Append("<color=#867441><size=16>").Append(GetString("SignIn_StorageNote")).Append(Language.Current.colon)
            .Append(bullet).Append(GetString("SignIn_YouAreNotSignedInWithProvider").Replace("[provider]", Provider))
            .Append(bullet).Append(GetString("SignIn_SavedGamesWillOnlyBeStoredLocally"))
            .Append(bullet).Append(GetString("SignIn_ToEnableCloudStoragePleaseSignInOnTitleScreen")).Append("</size></color>");
    }

    #endregion
}
