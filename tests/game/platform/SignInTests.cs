/*
 * Plays the game's account, saved runs, achievements and alerts against a games service held in
 * memory. OpenStore puts a new Store behind the platform before each test. The service then
 * answers only when a test raises one of its events by hand, so each test decides at which moment
 * of the game a reply comes. BeginSigningIn merely makes the request; Answer must follow before
 * anyone is signed in, and EndSynchronizing tells the game that texts and progress may have
 * changed. To play another machine, tests write straight into the Store's dictionaries, and they
 * tell accounts apart by the number of deaths.
 */
namespace Cindervale.Tests;

/// <summary>An edition with a games service around it: who signs in finds his files there, and nobody loses any.</summary>
public sealed class SignInTests : GameTest
{
    /// <summary>A service that answers when the test wants it to.</summary>
    private sealed class Store : IGamesService
    {
        /// <summary>
        /// What the service holds, by key. Tests overwrite entries here without raising an event,
        /// so the game learns of it only when it next looks.
        /// </summary>
        public readonly Dictionary<string, string> kept = [];
        public readonly Dictionary<TaskID, int> progress = [];
        public readonly List<(GameSetupMode Party, int Score)> scores = [];
        /// <summary>
        /// Makes SignIn throw, and makes DeleteTexts keep everything and report a failure. The
        /// other calls work on as before.
        /// </summary>
        public bool throws;
        public int reviewsAskedFor;

        public string Name => "The Store";
        public bool IsInitialized { get; set; } = true;
        public bool IsSignedIn { get; private set; }
        public string PlayerName => "Mia";

        /// <summary>
        /// These are raised without a check for null, so the platform must have subscribed before a
        /// test lets the service answer.
        /// </summary>
        public event Action<bool> SignInEnded = null!;
        public event Action<bool> SynchronizingEnded = null!;
        public event Action<bool> DeletingEnded = null!;
        public event Action<Texture?> PictureArrived = null!;

        /// <summary>
        /// Returning from here means only that the request was made; the result comes through
        /// Answer.
        /// </summary>
        public void SignIn()
        {
            if (throws)
                throw new InvalidOperationException("no service");
        }

        public void Answer(bool isSignedIn)
        {
            // The property is set while the argument is worked out, so handlers of the event
            // already read the new IsSignedIn. The picture comes after that, and only for someone
            // who is signed in.
            SignInEnded(IsSignedIn = isSignedIn);
            if (isSignedIn)
                PictureArrived(new Texture(40, 40));
        }

        public void EndSynchronizing(bool isComplete) => SynchronizingEnded(isComplete);
        /// <summary>
        /// Leaves IsSignedIn as it is, so a test can hold the game in the state of waiting until it
        /// calls ReportSignedOut.
        /// </summary>
        public void SignOut() { }
        /// <summary>
        /// Raises no event: the game can notice this only by reading IsSignedIn, so tests let it
        /// run or ask it for something afterwards.
        /// </summary>
        public void ReportSignedOut() => IsSignedIn = false;
        public void Synchronize() { }
        public void AskForReview() => reviewsAskedFor++;
        public int GetProgress(TaskID task) => progress.GetValueOrDefault(task);
        /// <summary>
        /// Overwrites without comparing, so a smaller count sent by the game would show up in a
        /// test as lost progress.
        /// </summary>
        public void SetProgress(TaskID task, int count, int end) => progress[task] = count;
        public string Load(string key) => kept.GetValueOrDefault(key, "");
        /// <summary>
        /// Implemented explicitly because a class can't have an ordinary member with its own name.
        /// </summary>
        void IGamesService.Store(string key, string value) => kept[key] = value;
        public Settlement Settle { private get; set; } = null!;

        /// <summary>
        /// The event is raised before this returns, so the game handles the result within its own
        /// call. The progress of achievements isn't touched.
        /// </summary>
        public void DeleteTexts()
        {
            if (!throws)
                kept.Clear();
            DeletingEnded(!throws);
        }

        public void SubmitScore(Leaderboard leaderboard, int score) => scores.Add((leaderboard.gameSetupMode, score));
        public void ShowAchievements() => throw new InvalidOperationException("no window");
        public void ShowLeaderboards() => throw new InvalidOperationException("no window");
    }

    private Store store = null!;

    /// <summary>
    /// Null when no alert is open. It is read anew at each use, as one alert may have followed
    /// another while the game ran.
    /// </summary>
    private static Alert? Shown => Game.alertBox.currentAlert;

    /// <summary>
    /// Also called by hand after a restart of the engine, when the platform has to be put in once
    /// more. The new Store starts with no texts, progress or scores.
    /// </summary>
    [SetUp]
    public void OpenStore()
    {
        store = new Store();
        App.Global.currentPlatform = Make("platform", default, new Platform_MidGameSignIn(store)).Get<Platform_MidGameSignIn>()!;
        App.Global.currentPlatform.StartStartingForStartup();
    }

    /// <summary>
    /// Opens the prompt and presses its second button, with time in between for the alert to come
    /// up. The request is then still open, and the caller decides how or whether it is answered.
    /// </summary>
    private void BeginSigningIn()
    {
        new Action_PromptUserToSignIn().ExecuteAction();
        Run(seconds: 0.3f);
        Shown!.actionB!.ExecuteAction();
        Run(seconds: 0.3f);
    }

    /// <summary>
    /// Sets the number instead of adding to it, so that the number marks whose account is loaded:
    /// after Die(3) and Die(7), a total of 3 means the first one is back. It also asserts that the
    /// commit succeeded.
    /// </summary>
    private static void Die(uint times)
    {
        Game.account.totalDeaths = times;
        Assert.That(Game.account.CommitAccountToDisk(alwaysWrite: true));
    }

    /// <summary>
    /// The machine's own account has 3 deaths, the player's gets 7. Signing in shows 0, as the
    /// service holds no account yet, signing out brings back the 3, and signing in again the 7.
    /// </summary>
    [Test]
    public void FilesFollowThePlayerAndThoseOfThisMachineComeBack()
    {
        Die(3);
        BeginSigningIn();
        Assert.That(Shown!.showInfiniteProgressBar);
        store.Answer(isSignedIn: true);
        Run(seconds: 0.5f);
        Assert.That((Shown, Game.account.totalDeaths), Is.EqualTo(((Alert?)null, 0u)), "He has not played there yet.");
        Die(7);
        Assert.That(store.kept, Does.ContainKey("Account"));

        new Action_PromptToSignOut().ExecuteAction();
        Shown!.actionB!.ExecuteAction();
        // The service hasn't reported anything yet, so the alert must still be there after three
        // seconds.
        Run(seconds: 3f);
        Assert.That(Shown!.title, Is.EqualTo("Sign out"), "The service takes its time.");
        store.ReportSignedOut();
        Run(seconds: 0.5f);
        Assert.That((Shown, Game.account.totalDeaths), Is.EqualTo(((Alert?)null, 3u)));

        BeginSigningIn();
        store.Answer(isSignedIn: true);
        // The game doesn't run between the answer and this check, so the account has to be
        // exchanged within the call of Answer.
        Assert.That(Game.account.totalDeaths, Is.EqualTo(7u));
    }

    /// <summary>He knows a server of his own version and the runs on it, from when he was signed in.</summary>
    [TestCase(CategoryID.OnlineCoop_Host)]
    [TestCase(CategoryID.OnlineCoop_Load)]
    [TestCase(CategoryID.OnlineCoop_SelectServer)]
    [TestCase(CategoryID.OnlineCoop_Join)]
    public void WhoIsSignedOutIsAskedToSignInBeforeAnythingElse(CategoryID id)
    {
        // Gives the pages a server, a relay server and a game to list. Without them a page could
        // be empty for want of entries, and the check after signing out would prove nothing.
        App.Global.options.onlineServers.SetText("127.0.0.1", saveToDisk: false);
        Database.gameState_retrievingRelayServers.relayServerStructs.Add(RelayServerStruct.FromText("127.0.0.1"));
        Database.gameState_retrievingInternetGameList.gameHeartbeats.Add(new GameHeartbeat());
        var page = Game.GetCategory(id)!;
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        page.OnAboutToShowMenuItems();
        Assert.That(page.Items, Is.Not.Empty);

        store.ReportSignedOut();
        // The items are made anew by this call, so it has to be repeated after the player is
        // signed out.
        page.OnAboutToShowMenuItems();
        Assert.That((page.Items.Count, page.EmptyCategoryMessage), Is.EqualTo((0, "Please sign in first.")));
    }

    /// <summary>On a slow machine, the service is faster than the first picture.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WhoIsKnownBeforeTheTitleIsThereIsGreetedOnIt(bool isSignedIn)
    {
        // Begins again, so that the service can answer before the title screen is reached. The
        // engine runs only until there is a game with an account, then the platform is put in and
        // both replies come before the title.
        StopEngine();
        StartEngine();
        StartScene.Build();
        Engine.RunUntil(static () => Game.Global.Exists() && Game.account != null);
        OpenStore();
        ((Platform_MidGameSignIn)App.Global.currentPlatform).BeginSignInFlow();
        store.Answer(isSignedIn);
        store.EndSynchronizing(isComplete: isSignedIn);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        Run(seconds: 20f);
        // The name counts only where its text is active along with everything above it; a hidden
        // one is no greeting.
        Assert.That(Engine.All<UIText>().Exists(static text => text.Text == "Mia" && text.Object.ActiveInTree), Is.EqualTo(isSignedIn));
    }

    /// <summary>
    /// Each task starts with different values on the two sides, and the larger has to win: 60 there
    /// and none here gives 60, 41 here and none there gives 41, 7 there and 1000 here gives 1000.
    /// </summary>
    [Test]
    public void OfAchievementsTheFurtherSideCountsAndNothingIsTakenBack()
    {
        store.progress[TaskID.UnlockWeapon_Bow_Poison] = 60;
        store.progress[TaskID.UnlockWeapon_Scythe] = 100;
        store.progress[TaskID.ShieldMastery] = 7;
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        Database.GetTask(TaskID.UnlockWeapon_Axe_Poison)!.Progress.currentValue = 41; // of 250: no whole per cent
        Database.GetTask(TaskID.ShieldMastery)!.Progress.currentValue = 1000;
        // A date no clock would give now, so that the check below can tell whether synchronizing
        // has stamped the task anew.
        Database.GetTask(TaskID.ShieldMastery)!.Progress.unixTimestamp_dateCompleted = 5;
        Game.account.CommitAccountToDisk();
        store.EndSynchronizing(isComplete: true);
        // The count itself must arrive. Of 250, 41 are 16.4 per cent; rounded to 16 they would
        // come back as 40.
        Assert.That((store.progress[TaskID.UnlockWeapon_Axe_Poison], Database.GetTask(TaskID.UnlockWeapon_Axe_Poison)!.CurrentValue), Is.EqualTo((41, 41)));
        Assert.That(
            (Database.GetTask(TaskID.UnlockWeapon_Bow_Poison)!.CurrentValue, Account.HasCompletedTask(TaskID.UnlockWeapon_Scythe)), Is.EqualTo((60, true)));
        Assert.That(
            (store.progress[TaskID.ShieldMastery], Game.account.dict_taskProgress[TaskID.ShieldMastery].unixTimestamp_dateCompleted), Is.EqualTo((1000, 5)));

        Game.account.DeleteAchievementsAndTaskProgress(createNotification: false);
        // The Store lowers progress nowhere by itself, so the zero has to come from the game
        // sending it through SetProgress.
        Assert.That(store.progress.Values.Sum(), Is.Zero);
    }

    [Test]
    public void WhoHasUnlockedOneHalfHereAndTheOtherElsewhereHasUnlockedEverything()
    {
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        foreach (var task in Database.list_tasks)
        {
            // Weapons are complete only at the service and characters only here, so neither side
            // has everything until the two are joined. The task for having it all must then be
            // completed by the joining itself.
            if (task.taskType == TaskType.UnlockWeapon)
                store.progress[task.id] = task.maxValue;
            else if (task.taskType == TaskType.UnlockCharacter)
                task.TakeOver(task.maxValue);
        }

        Game.account.CommitAccountToDisk();
        store.EndSynchronizing(isComplete: true);
        Assert.That(Account.HasCompletedTask(TaskID.OneOff_PrideAndAccomplishment));
    }

    /// <summary>
    /// Leaves the player signed in with the first synchronization behind him. A later
    /// EndSynchronizing then stands for news from another machine.
    /// </summary>
    private void SignInAndSynchronize()
    {
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        store.EndSynchronizing(isComplete: true);
    }

    /// <summary>Another machine has sent an account: with that many deaths, and one achievement.</summary>
    private void SendFromElsewhere(uint deaths, TaskID earned)
    {
        // Replaces the whole account at the service but raises nothing: the test must then end a
        // synchronization or commit the account.
        var account = new Account { totalDeaths = deaths };
        account.dict_taskProgress[earned] = new TaskProgress
        {
            taskID = earned,
            currentValue = Database.GetTask(earned)!.maxValue,
            unixTimestamp_dateCompleted = 5,
        };
        store.kept["Account"] = Convert.ToBase64String(new File(account).bytes);
    }

    /// <summary>
    /// Decodes the service's copy afresh at each reading, apart from Game.account, to show what has
    /// really been sent. It throws when no account is kept there.
    /// </summary>
    private Account Kept
    {
        get
        {
            var account = new Account();
            account.ReadFrom(new DataReader(Convert.FromBase64String(store.kept["Account"])));
            return account;
        }
    }

    [Test]
    public void WhatOtherMachinesSendIsTakenOverEachTimeAndNothingEarnedHereIsLost()
    {
        SignInAndSynchronize();
        Database.GetTask(TaskID.UnlockWeapon_Bow)!.TakeOver(100);
        Die(3);
        // Deaths are taken over even when they go down, from 9 to 2, while achievements are
        // joined: the bow earned here stays although the account that was sent doesn't have it.
        foreach (uint deaths in new[] { 9u, 2u }) // the second one is older
        {
            SendFromElsewhere(deaths, TaskID.UnlockWeapon_Scythe);
            store.EndSynchronizing(isComplete: true);
            Assert.That(Game.account.totalDeaths, Is.EqualTo(deaths));
            Assert.That(Account.HasCompletedTask(TaskID.UnlockWeapon_Bow) && Account.HasCompletedTask(TaskID.UnlockWeapon_Scythe));
        }

        SendFromElsewhere(1, TaskID.UnlockWeapon_Katana);
        Die(4); // before anybody has looked
        // No synchronization has ended since the katana was sent, so the commit itself must join
        // the two: the deaths are the 4 from here, and the katana keeps its date of 5 from there.
        Assert.That((Kept.totalDeaths, Kept.dict_taskProgress[TaskID.UnlockWeapon_Katana].unixTimestamp_dateCompleted,
            Account.HasCompletedTask(TaskID.UnlockWeapon_Bow)), Is.EqualTo((4u, 5, true)));
    }

    [Test]
    public void ARunGoesOnWhileOtherMachinesSendTheirsAndBothAreKept()
    {
        SignInAndSynchronize();
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        // A run with a creation time of its own and the same savefile ID, so that the two can be
        // told apart only by what they are, not by their slot.
        string other = Convert.ToBase64String(new File(new GameStruct { savefileID = 1, timestamp_created = 5 }, 0).bytes);
        store.kept["SavedGame_001"] = other;
        SendFromElsewhere(9, TaskID.UnlockWeapon_Scythe);
        store.EndSynchronizing(isComplete: true);
        Assert.That(
            (Game.PlayerIsRompingThroughDungeon, Game.account.totalDeaths, Account.HasCompletedTask(TaskID.UnlockWeapon_Scythe)), Is.EqualTo((true, 9u, true)));

        // Puts the current run into the slot that the other one holds at the service. Saving must
        // write it there and move the other to slot 2.
        Game.currentGameStruct.savefileID = 1;
        Assert.That(GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false).result, Is.EqualTo(GameSaverResult.SavedOkay));
        Assert.That(store.kept["SavedGame_001"], Is.Not.EqualTo(other));
        Assert.That(store.kept["SavedGame_002"], Is.EqualTo(other), "It had the same slot.");

        // Now the other machine does the same, this one once more, and the other again before this run ends.
        string own = store.kept["SavedGame_001"];
        (store.kept["SavedGame_001"], store.kept["SavedGame_002"], store.kept["SavedGame_003"]) = (other, "", own);
        // Before this, slot 1 has the other run and slot 3 an old copy of this one. Saving puts
        // this run back into slot 1 and the other into slot 3, over the old copy, so slot 2 stays
        // empty.
        Assert.That(GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false).result, Is.EqualTo(GameSaverResult.SavedOkay));
        Assert.That((store.kept["SavedGame_002"], store.kept["SavedGame_003"]), Is.EqualTo(("", other)), "Nobody finds a run twice.");
        (store.kept["SavedGame_001"], store.kept["SavedGame_003"]) = (other, own);
        // Deletes the file of slot 1 here, while at the service this run lies in slot 3. The
        // deletion must follow the run: slot 3 is emptied and the other run in slot 1 stays.
        App.Global.fileSystem.DeleteFile(App.Global.fileSystem.GetExistingFile("SavedGame.001"));
        Assert.That((store.kept["SavedGame_001"], store.kept["SavedGame_003"]), Is.EqualTo((other, "")));

        App.Global.currentPlatform.leaderboardEntrySubmitter.SubmitRoomAttackEntry(Game.currentGameStruct, highestRoom: 12, seconds: 300);
        // The score is the highest room, 12. Single also fails if the entry was sent twice, and
        // nothing may be left pending.
        Assert.That((store.scores.Single(), Game.account.pendingLeaderboardSubmissions.Count), Is.EqualTo(((GameSetupMode.Singleplayer, 12), 0)),
            "The makers have no lists.");
    }

    [Test]
    public void WhoIsSignedInDuringARunFindsHisFilesWhenHeComesBack()
    {
        Die(3);
        SendFromElsewhere(9, TaskID.UnlockWeapon_Scythe);
        ((Platform_MidGameSignIn)App.Global.currentPlatform).BeginSignInFlow(); // as at the start of the program
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        store.Answer(isSignedIn: true);
        Die(4);
        // The answer came in the middle of a run, so the account isn't exchanged yet: the commit
        // of 4 deaths succeeds, but the service still has its 9 and the platform isn't ready.
        Assert.That((Kept.totalDeaths, App.Global.currentPlatform.IsHookedAndReady), Is.EqualTo((9u, false)));

        Database.gameState_returningToTitleScreen.AddToStack();
        // Going back to the title is what lets the sign-in finish, and only then do the 9 deaths
        // replace those of this machine.
        Engine.RunUntil(static () => App.Global.currentPlatform.IsHookedAndReady);
        Assert.That((Game.GameState, Game.account.totalDeaths), Is.EqualTo(((GameState)Database.gameState_showingTitleScreen, 9u)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AnOlderGameLeavesTheAccountOfANewerOneAlone(bool isKnownAtOnce)
    {
        Die(3);
        var bytes = new File(new Account { totalDeaths = 9 }).bytes;
        // Finds the place in the file where the latest account version is written and raises that
        // byte by one, which gives an account from a version this game doesn't know.
        int version = bytes.AsSpan().LastIndexOf([(byte)8, (byte)Account.LatestAccountVersion, (byte)0]);
        bytes[version + 1]++;
        string newer = Convert.ToBase64String(bytes);
        if (isKnownAtOnce)
            store.kept["Account"] = newer;
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        // Here the newer account turns up later: the commit with 5 deaths goes before it, and the
        // one with 6 must leave it alone, though nobody has announced it yet.
        if (!isKnownAtOnce)
        {
            store.EndSynchronizing(isComplete: true);
            Die(5);
            store.kept["Account"] = newer;
            Die(6);
            store.EndSynchronizing(isComplete: true);
        }

        store.ReportSignedOut();
        Run(seconds: 1.5f);
        Assert.That(Shown!.description, Does.StartWith("A newer version"));
        // The text at the service must be the same to the last character. Here the last commit
        // counts, which is Die(3) if the account was known at once and Die(6) otherwise.
        Assert.That((store.kept["Account"], Game.account.totalDeaths), Is.EqualTo((newer, isKnownAtOnce ? 3u : 6u)));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void AchievementsThatWereTakenBackElsewhereDoNotComeBack(bool isPlaying)
    {
        SignInAndSynchronize();
        if (isPlaying)
        {
            Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
            Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        }

        Database.GetTask(TaskID.UnlockWeapon_Bow)!.TakeOver(100);
        Die(3);
        store.progress.Clear();
        store.kept["Account"] = Convert.ToBase64String(new File(new Account { totalDeaths = 3 }).bytes);
        // An account that merely lacks the bow doesn't take it away, as another test shows. Here
        // the progress at the service is gone too and this key is set, and then the bow has to go.
        store.kept["Achievements_Reset"] = "5";
        store.EndSynchronizing(isComplete: true);
        // The sum shows that the game hasn't sent its own 100 back to the service.
        Assert.That((Account.HasCompletedTask(TaskID.UnlockWeapon_Bow), store.progress.Values.Sum()), Is.EqualTo((false, 0)));
    }

    [TestCase(false, 0u, "The online data has been deleted.")]
    [TestCase(true, 3u, "The data can't be deleted.")]
    public void WhatIsKeptOnlineIsDeletedOrThePlayerIsTold(bool fails, uint deaths, string told)
    {
        SignInAndSynchronize();
        Database.GetTask(TaskID.UnlockWeapon_Bow)!.TakeOver(100);
        Die(3);
        // Set only now, because signing in would throw as well.
        store.throws = fails;
        new Action_MobileCloud_DeleteAllData_Prompt().ExecuteAction();
        Run(seconds: 0.3f);
        Shown!.actionB!.ExecuteAction();
        // A synchronization that ends after the deletion must not bring the account back.
        store.EndSynchronizing(isComplete: true);
        Run(seconds: 0.3f);
        Assert.That(Shown!.description, Does.StartWith(told));
        // Deleting takes the account with its deaths but leaves the achievement. After a failure
        // the account is still there, which is why the flag itself is the expected value.
        Assert.That((Game.account.totalDeaths, store.kept.ContainsKey("Account"), Account.HasCompletedTask(TaskID.UnlockWeapon_Bow)),
            Is.EqualTo((deaths, fails, true)));
    }

    [Test]
    public void TheSecondFailureSuggestsToRestart()
    {
        for (int failures = 0; failures < 2; failures++)
        {
            BeginSigningIn();
            store.Answer(isSignedIn: false);
            Run(seconds: 0.5f);
            // The first alert must not have these words and the second must, so the game has to
            // count failures across separate attempts.
            Assert.That(Shown!.description.Contains("restart the game"), Is.EqualTo(failures == 1));
            Shown.actionA!.ExecuteAction();
            Run(seconds: 0.5f);
        }
    }

    /// <summary>
    /// The service says no, never becomes ready, or throws when asked. In each case the player gets
    /// a text of his own and is back at the title after closing it.
    /// </summary>
    [TestCase("refused", "Please try again later.")]
    [TestCase("silent", "The games service didn't answer.")]
    [TestCase("broken", "Something went wrong on the way.")]
    public void WhoCannotSignInIsToldAndPlaysOn(string service, string told)
    {
        (store.throws, store.IsInitialized) = (service == "broken", service != "silent");
        BeginSigningIn();
        if (service == "refused")
            store.Answer(isSignedIn: false);
        // A silent service raises no event, so only the passing of time can bring up its alert.
        Run(seconds: 6f);
        Assert.That(Shown!.description, Does.Contain(told));
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        Assert.That((Shown, Game.GameState), Is.EqualTo(((Alert?)null, (GameState)Database.gameState_showingTitleScreen)));
    }

    /// <summary>
    /// Both bounds have to be met: 4 deaths with 14 rooms or 3 deaths with 15 are too few, 4 with
    /// 15 are enough. The second call must add nothing.
    /// </summary>
    [TestCase(4u, 14, 0)]
    [TestCase(3u, 15, 0)]
    [TestCase(4u, 15, 1)]
    public void OnlyWhoHasPlayedForAWhileIsAskedForAReviewAndOnce(uint deaths, int rooms, int asked)
    {
        // The condition also does the work: each time it is asked, it presses the key once more,
        // until the title shows its buttons.
        Engine.RunUntil(() =>
        {
            Press(KeyCode.Space);
            return Game.titleScreen.IsShowingButtons;
        });
        Game.account.totalDeaths = deaths;
        Game.account.AddHighScore(new HighScore { gameModeID = GameModeID.ClassicEndless, totalPlayers = 1, totalRoomsCleared = (ushort)rooms }, out _);
        App.Global.currentPlatform.PromptUserToWriteReview();
        App.Global.currentPlatform.PromptUserToWriteReview();
        Assert.That(store.reviewsAskedFor, Is.EqualTo(asked));
    }

    [Test]
    public void SynchronizingByHandEndsOrCanBeCancelled()
    {
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        Run(seconds: 0.5f);
        new Action_CloudSync_SyncEverythingNow().ExecuteAction();
        Run(seconds: 2f);
        // After 2 seconds the alert offers no way out yet; by 7 seconds it must, although the
        // service still hasn't ended.
        Assert.That(Shown!.actionA, Is.Null);
        Run(seconds: 5f);
        Assert.That(Shown!.actionA, Is.Not.Null, "Nobody waits for ever.");
        store.EndSynchronizing(isComplete: true);
        Run(seconds: 0.5f);
        Assert.That((Shown!.description, Database.gameState_cloudSync_syncingManually.IsOnStack), Is.EqualTo(("Everything is in sync.", false)));
    }
}
