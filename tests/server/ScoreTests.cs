/*
 * Follows a finished run's score from the account's pending list to the store of a WebService that
 * is started afresh for each test. OpenService routes the game's requests through Ask to that
 * service, and single tests put their own Engine.Network.Answer in its place to cut, refuse or
 * invent answers. EndRun brings a run to its death screen; the tests then let time pass and
 * compare the pending list with the store. The last two tests need no stored score: they look at
 * the paging of the list fetcher and at which leaderboards are valid.
 */
using System.Net.Http;
using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>Scores on their way from the game to the makers' service.</summary>
public sealed class ScoreTests : GameTest
{
    private static readonly HttpClient client = new();

    private WebService service = null!;
    private string folder = "";

    /// <summary>
    /// Read through Game.account at each call, so it also holds after the account has been imported
    /// again.
    /// </summary>
    private static int Pending => Game.account.pendingLeaderboardSubmissions.Count;

    [SetUp]
    public void OpenService()
    {
        // The service's folder is open only while the service is built and started. The game's own
        // must be open again before the options below are saved, or they would land among the
        // service's files.
        string own = Files.DataFolder;
        folder = Path.Combine(Path.GetTempPath(), $"cindervale-scores-{Guid.NewGuid():N}", "data"); // its claim lies beside it
        Files.Open(folder);
        service = new WebService(new ServerSettings { WebPort = 0 });
        Assert.That(service.Start());
        Files.Open(own);
        App.Global.options.promptUserToOptIntoSharingAnalytics.SetEnabled(false, saveToDisk: true); // that question waits for an answer
        Makers.WebService = service.Address;
        Engine.Network.Answer = Ask;
    }

    [TearDown]
    public void CloseService()
    {
        Makers.WebService = "";
        service.Dispose();
        // One level above "data", so that what lies beside the data folder goes with it.
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
    }

    /// <summary>
    /// Sends synchronously, so the service has finished with the score before the game sees an
    /// answer. The form must not be null, because FormUrlEncodedContent throws on it.
    /// </summary>
    private static string Ask(Uri address, IReadOnlyDictionary<string, string>? form)
    {
        using var question = new HttpRequestMessage(HttpMethod.Post, address) { Content = new FormUrlEncodedContent(form!) };
        using var answer = client.Send(question);
        if (!answer.IsSuccessStatusCode)
            throw new HttpRequestException($"{(int)answer.StatusCode} {answer.ReasonPhrase}"); // as the real network says it
        using var reader = new StreamReader(answer.Content.ReadAsStream());
        return reader.ReadToEnd();
    }

    /// <summary>
    /// Writes the room number straight into the run instead of playing that far. Return is pressed
    /// only once the death screen is Visible.
    /// </summary>
    private void EndRun(ushort rooms)
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(
            static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading, withinSeconds: 20f);
        Game.currentGameStruct.highestRoomNumberReached = rooms;
        Game.youHaveDied.OnPartyDiedOrTouchedStatue(9, rooms, 62f, GameOverEvent.PartyDied);
        Engine.RunUntil(static () => Game.youHaveDied.State == YouHaveDiedState.Visible, withinSeconds: 20f);
        Press(KeyCode.Return);
        Step(2);
    }

    [Test]
    public void EachRunArrivesOnceEvenIfItsAnswerIsLostAndTheGameStartsAgain()
    {
        Engine.Network.Answer = static (address, form) => Ask(address, form)[..4]; // "SUCC..." and then the line was cut
        EndRun(12);
        Run(seconds: 1f);
        // Ask ran to its end before the cut, so the store has the score, while four characters do
        // not tell the game of success and the entry stays pending.
        Assert.That((service.Store.Counts().Scores, Pending), Is.EqualTo((1, 1)));

        RestartProgram();
        (Makers.WebService, Engine.Network.Answer) = (service.Address, Ask); // the address of players stands in a file that is read first
        Game.ImportAccountFromFileSystem();
        Engine.RunUntil(static () => Pending == 0);
        // The entry was sent a second time, yet the store still counts 1: the service must know a
        // repeated run again. The next run shows that a different one is still added.
        Assert.That(service.Store.Counts().Scores, Is.EqualTo(1));

        EndRun(14);
        Engine.RunUntil(() => service.Store.Counts().Scores == 2 && Pending == 0);
    }

    [Test]
    public void WithoutAnAnswerItWaitsLongerEachTimeAndTakesNothingElseAway()
    {
        var asked = new List<float>();
        Engine.Network.Answer = (_, _) =>
        {
            asked.Add(Clock.UnscaledTime);
            throw new HttpRequestException("503 Service Unavailable");
        };
        EndRun(12);
        Run(seconds: 80f);
        // Neighbouring times are subtracted: asks at 0, 15, 40 and 75 seconds give 15, 25 and 35.
        // A fifth ask within the 80 seconds would add a gap and fail the test.
        Assert.That(asked.Zip(asked.Skip(1), static (a, b) => MathF.Round(b - a)), Is.EqualTo((float[])[15f, 25f, 35f]));

        // The player deletes it while it is on its way; the next one must stay.
        Engine.Network.Answer = (_, _) =>
        {
            // The entry that was sent is gone and another stands in its place when success comes
            // back. Removing whatever stands first would leave 0 pending instead of 1. The network
            // fails again afterwards, so the new entry cannot leave by being sent.
            Game.account.pendingLeaderboardSubmissions.Clear();
            Game.account.pendingLeaderboardSubmissions.Add(new LeaderboardEntry { score = 3 });
            Engine.Network.Answer = static (_, _) => throw new HttpRequestException("503 Service Unavailable");
            return "SUCCESS_ENTRY_SUBMITTED_OKAY";
        };
        Run(seconds: 50f);
        Assert.That(Pending, Is.EqualTo(1));
    }

    [Test]
    public void AScoreThatTheServiceRefusesHoldsUpNoOther()
    {
        // Added before the run ends, so it stands ahead of the run's own score. Only if the game
        // goes on past a refusal can the other one arrive.
        Game.account.pendingLeaderboardSubmissions.Add(new LeaderboardEntry { score = 3 }); // of no list that there is
        EndRun(12);
        Engine.RunUntil(static () => Pending == 1, withinSeconds: 40f);
        Assert.That((service.Store.Counts().Scores, Game.account.pendingLeaderboardSubmissions[0].score), Is.EqualTo((1, 3)));
    }

    [Test]
    public void AYearWithoutTheServiceMakesNoHeavyAccount()
    {
        // Each entry carries 240,000 bytes and 350,000 characters, so 63 of them hold over 37
        // million in all, against a limit of 3 million for the account file.
        var waiting = Game.account.pendingLeaderboardSubmissions;
        for (int i = 1; i <= 63; i++)
        {
            waiting.Add(new LeaderboardEntry
            {
                score = i,
                savedGameBytes = new byte[40_000],
                screenshotBytes = new byte[200_000],
                outputLog = new string('x', 350_000),
            });
        }

        EndRun(64);
        Assert.That(new File(Game.account).bytes, Has.Length.LessThan(3_000_000));
        // No score may be dropped or change its place to save room, and the newest entry, from the
        // run to room 64, must keep its log.
        Assert.That(waiting.ConvertAll(static entry => entry.score), Is.EqualTo(Enumerable.Range(1, 64)));
        Assert.That(waiting[^1].outputLog, Is.Not.Empty);
    }

    [Test]
    public void APageThatDidNotComeIsAskedForAgain()
    {
        var asked = new List<string>();
        bool answers = true;
        Engine.Network.Answer = (_, form) =>
        {
            asked.Add(form!["Page"]);
            return answers
                ? "totalEntries: 9\nentryRow: {\"name\":\"Mia\",\"score\":9,\"secondsElapsed\":5}"
                : throw new HttpRequestException("503 Service Unavailable");
        };
        var fetcher = App.Global.currentPlatform.leaderboardEntryFetcher;
        fetcher.FetchEntriesForNewLeaderboard(Leaderboard.Null, rowsWithRoom: 1);
        Engine.RunUntil(() => !fetcher.IsFetching);
        foreach (bool next in new[] { false, true, true })
        {
            answers = next;
            fetcher.FetchNextPage();
            Engine.RunUntil(() => !fetcher.IsFetching);
        }

        // Page 0 comes with the new leaderboard. Page 1 fails, so the next call asks for 1 again,
        // and only after that success does 2 follow.
        Assert.That(asked, Is.EqualTo((string[])["0", "1", "1", "2"]));
    }

    /// <summary>
    /// The first two rows are valid. Of the others, the third has a time target of 30 instead of
    /// 60, the fourth a couch party of three, and the fifth differs from the first only in its game
    /// mode.
    /// </summary>
    [TestCase(GameModeID.ClassicEndless, GameSetupMode.Singleplayer, 1, LeaderboardAttackMode.RoomAttack, 0, true)]
    [TestCase(GameModeID.ClassicEndless, GameSetupMode.NetworkCoop, 4, LeaderboardAttackMode.TimeAttack, 60, true)]
    [TestCase(GameModeID.ClassicEndless, GameSetupMode.Singleplayer, 1, LeaderboardAttackMode.TimeAttack, 30, false)]
    [TestCase(GameModeID.ClassicEndless, GameSetupMode.CouchCoop, 3, LeaderboardAttackMode.RoomAttack, 0, false)]
    [TestCase(GameModeID.WeaponChallenge_Axe, GameSetupMode.Singleplayer, 1, LeaderboardAttackMode.RoomAttack, 0, false)]
    public void WhatIsCompared(GameModeID mode, GameSetupMode party, int players, LeaderboardAttackMode attack, int target, bool expected) =>
        Assert.That(new Leaderboard(attack, (ushort)target, party, (byte)players, Ruleset.Default.ID, mode).IsValid, Is.EqualTo(expected));
}
