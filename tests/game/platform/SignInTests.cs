namespace Cindervale.Tests;

/// <summary>An edition with a games service around it: who signs in finds his files there, and nobody loses any.</summary>
public sealed class SignInTests : GameTest
{
    /// <summary>A service that answers when the test wants it to.</summary>
    private sealed class Store : IGamesService
    {
        public readonly Dictionary<string, string> kept = [];
        public readonly Dictionary<TaskID, int> progress = [];
        public bool throws;
        public int reviewsAskedFor;

        public string Name => "The Store";
        public bool IsInitialized { get; set; } = true;
        public bool IsSignedIn { get; private set; }
        public string PlayerName => "Mia";

        public event Action<bool> SignInEnded = null!;
        public event Action<bool> SynchronizingEnded = null!;

        public void SignIn()
        {
            if (throws)
                throw new InvalidOperationException("no service");
        }

        public void Answer(bool isSignedIn) => SignInEnded(IsSignedIn = isSignedIn);
        public void EndSynchronizing(bool isComplete) => SynchronizingEnded(isComplete);
        public void SignOut() { }
        public void ReportSignedOut() => IsSignedIn = false;
        public void Synchronize() { }
        public void AskForReview() => reviewsAskedFor++;
        public int GetProgress(TaskID task) => progress.GetValueOrDefault(task);
        public void SetProgress(TaskID task, int count, int end) => progress[task] = count;
        public string Load(string key) => kept.GetValueOrDefault(key, "");
        void IGamesService.Store(string key, string value) => kept[key] = value;
    }

    private Store store = null!;

    private static Alert? Shown => Game.alertBox.currentAlert;

    [SetUp]
    public void OpenStore()
    {
        store = new Store();
        App.Global.currentPlatform = Make("platform", default, new Platform_MidGameSignIn(store)).Get<Platform_MidGameSignIn>()!;
        App.Global.currentPlatform.StartStartingForStartup();
    }

    private void BeginSigningIn()
    {
        new Action_PromptUserToSignIn().ExecuteAction();
        Run(seconds: 0.3f);
        Shown!.actionB!.ExecuteAction();
        Run(seconds: 0.3f);
    }

    private static void Die(uint times)
    {
        Game.account.totalDeaths = times;
        Assert.That(Game.account.CommitAccountToDisk(alwaysWrite: true));
    }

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
        Run(seconds: 3f);
        Assert.That(Shown!.title, Is.EqualTo("Sign out"), "The service takes its time.");
        store.ReportSignedOut();
        Run(seconds: 0.5f);
        Assert.That((Shown, Game.account.totalDeaths), Is.EqualTo(((Alert?)null, 3u)));

        BeginSigningIn();
        store.Answer(isSignedIn: true);
        Assert.That(Game.account.totalDeaths, Is.EqualTo(7u));
    }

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
        Database.GetTask(TaskID.ShieldMastery)!.Progress.unixTimestamp_dateCompleted = 5;
        Game.account.CommitAccountToDisk();
        store.EndSynchronizing(isComplete: true);
        Assert.That((store.progress[TaskID.UnlockWeapon_Axe_Poison], Database.GetTask(TaskID.UnlockWeapon_Axe_Poison)!.CurrentValue), Is.EqualTo((41, 41)));
        Assert.That((Database.GetTask(TaskID.UnlockWeapon_Bow_Poison)!.CurrentValue, Account.HasCompletedTask(TaskID.UnlockWeapon_Scythe)), Is.EqualTo((60, true)));
        Assert.That((store.progress[TaskID.ShieldMastery], Game.account.dict_taskProgress[TaskID.ShieldMastery].unixTimestamp_dateCompleted), Is.EqualTo((1000, 5)));

        Game.account.DeleteAchievementsAndTaskProgress(createNotification: false);
        Assert.That(store.progress.Values.Sum(), Is.Zero);
    }

    [Test]
    public void WhoHasUnlockedOneHalfHereAndTheOtherElsewhereHasUnlockedEverything()
    {
        BeginSigningIn();
        store.Answer(isSignedIn: true);
        foreach (var task in Database.list_tasks)
        {
            if (task.taskType == TaskType.UnlockWeapon)
                store.progress[task.id] = task.maxValue;
            else if (task.taskType == TaskType.UnlockCharacter)
                task.TakeOver(task.maxValue);
        }

        Game.account.CommitAccountToDisk();
        store.EndSynchronizing(isComplete: true);
        Assert.That(Account.HasCompletedTask(TaskID.OneOff_PrideAndAccomplishment));
    }

    [TestCase("refused", "Please try again later.")]
    [TestCase("silent", "The games service didn't answer.")]
    [TestCase("broken", "Something went wrong on the way.")]
    public void WhoCannotSignInIsToldAndPlaysOn(string service, string told)
    {
        (store.throws, store.IsInitialized) = (service == "broken", service != "silent");
        BeginSigningIn();
        if (service == "refused")
            store.Answer(isSignedIn: false);
        Run(seconds: 6f);
        Assert.That(Shown!.description, Does.Contain(told));
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        Assert.That((Shown, Game.GameState), Is.EqualTo(((Alert?)null, (GameState)Database.gameState_showingTitleScreen)));
    }

    [TestCase(4u, 14, 0)]
    [TestCase(3u, 15, 0)]
    [TestCase(4u, 15, 1)]
    public void OnlyWhoHasPlayedForAWhileIsAskedForAReviewAndOnce(uint deaths, int rooms, int asked)
    {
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
        Assert.That(Shown!.actionA, Is.Null);
        Run(seconds: 5f);
        Assert.That(Shown!.actionA, Is.Not.Null, "Nobody waits for ever.");
        store.EndSynchronizing(isComplete: true);
        Run(seconds: 0.5f);
        Assert.That((Shown!.description, Database.gameState_cloudSync_syncingManually.IsOnStack), Is.EqualTo(("Everything is in sync.", false)));
    }
}
