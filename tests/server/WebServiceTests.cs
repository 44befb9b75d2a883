/*
 * Starts a real web service on a fresh folder for each test and talks to it over HTTP, as a game
 * would. The Post helpers send a form and return status and text, and PostScore and PostSession
 * fill in forms that are accepted unless a test spoils one field. Most tests then look at the
 * answer and at the counts in the service's store, which shows whether something was kept and not
 * only what was said. Others work on a WebStore of their own, on a bare socket or on the queue
 * alone, where limits and waiting can be measured without the rest. Close takes service and folder
 * away again, so no test finds what another has stored.
 */
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Threading;
using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>The web service as games meet it: over HTTP, with forms from anywhere.</summary>
public sealed class WebServiceTests : WithRegistry
{
    private const string Mia = "0123456789abcdef0123456789abcdef", Tom = "fedcba9876543210fedcba9876543210";

    private static readonly HttpClient client = new();

    private WebService service = null!;
    private string folder = "";
    private int scoresSent;

    [SetUp]
    public void Open()
    {
        folder = Path.Combine(Path.GetTempPath(), $"cindervale-web-{Guid.NewGuid():N}", "data"); // its claim lies beside it
        Files.Open(folder);
        // Port 0 lets the system choose a free port, so the real one is known only from
        // service.Address after Start.
        service = new WebService(new ServerSettings { WebPort = 0, WebKey = "ABCDE" });
        Assert.That(service.Start());
    }

    [TearDown]
    public void Close()
    {
        // The service goes first, because its database lies in the folder that is deleted next.
        // The parent is deleted, not just the data folder, so that the claim goes too.
        service.Dispose();
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
    }

    private (HttpStatusCode Status, string Text) Post(string page, params (string Name, string Value)[] fields) =>
        Post(page, new FormUrlEncodedContent(fields.Select(static field => KeyValuePair.Create(field.Name, field.Value))));

    /// <summary>
    /// The text is read before the answer is disposed, so callers get plain values and have nothing
    /// to release.
    /// </summary>
    private (HttpStatusCode Status, string Text) Post(string page, HttpContent form)
    {
        using var question = new HttpRequestMessage(HttpMethod.Post, $"{service.Address}/{page}.request") { Content = form };
        using var answer = client.Send(question);
        return (answer.StatusCode, TextOf(answer));
    }

    private static string TextOf(HttpResponseMessage answer)
    {
        using var reader = new StreamReader(answer.Content.ReadAsStream());
        return reader.ReadToEnd();
    }

    /// <summary>
    /// The log text counts up with each call, so no two entries are alike even for the same run. A
    /// test that sends one run twice thus shows that the run decides what counts as the same score,
    /// not the whole entry. An empty device stands for a game that doesn't send one.
    /// </summary>
    private (HttpStatusCode Status, string Text) PostScore(string run, int score = 12, string key = "ABCDE", int players = 1, string device = "") =>
        Post("SubmitLeaderboardEntry",
            ("GenericApiKey", key),
            ("Leaderboard",
                $$"""{"rulesetID":{{(int)RulesetID.Version_0_3_6}},"gameMode":1,"gameSetupMode":1,"playerCount":{{players}},"attackMode":1,"roomTarget":0}"""),
            ("LeaderboardEntry", $$"""
                {"clientVersionWithLetter":"1.0.0","platformID":1,"score":{{score}},"secondsElapsed":600,
                "savedGame_base64":"{{run}}","outputLog":"sent {{++scoresSent}} times"}
                """),
            ("LeaderboardUser", """{"userDisplayNamePersona":"","steamAccountID":0}"""),
            ("EngineDeviceID", device));

    private (HttpStatusCode Status, string Text) PostSession(string device, int started, string actions) => Post("SetClientSessionData",
        ("Version", "1.0.0"), ("PlatformID", "1"), ("EngineDeviceID", device), ("LanguageID", "1"), ("TimestampStarted", $"{started}"), ("Actions", actions));

    [Test]
    public void EachRunIsKeptOnceHoweverOftenItIsSent()
    {
        string[] runs = ["AAAA", "BBBB", "AAAA", "BBBB", "AAAA"];
        foreach (string run in runs)
            Assert.That((PostScore(run)).Text, Is.EqualTo("SUCCESS_ENTRY_SUBMITTED_OKAY"));
        // Five were sent and all were answered with success, but there are only two different runs
        // among them.
        Assert.That(service.Store.Counts().Scores, Is.EqualTo(2));
    }

    [Test]
    public void WhatMakesNoSenseIsRefusedAndNotKept()
    {
        // Each form is sent while the array is built. Most spoil a single thing: 70 000 is more
        // than the ushort of a room number can hold, and RunTo(11) is a saved game that reached
        // room 11 while the entry claims PostScore's usual 12. The JSON stands in raw strings, so
        // the escape of the half sign reaches the service's parser as it is written here.
        var refused = new[]
        {
            PostScore("AAAA", score: -3),
            PostScore("AAAA", score: 70_000),
            PostScore(RunTo(11)),
            PostScore("AAAA", players: 9),
            PostScore("AAAA", key: "other"),
            Post("SubmitLeaderboardEntry"),
            PostSession("x'; DROP TABLE Sessions; --", 1, "0 1"),
            PostSession(Mia, -1, "0 1"),
            Post("SubmitGameClientFeedback", ("json", "{")),
            Post("SubmitGameClientFeedback", ("json", "[]")),
            Post("SubmitGameClientFeedback", ("json", """{"feedback_type":1,"feedback_words":"\ud800"}""")), // half a sign
            Post("SubmitGameClientFeedback", ("json", """{"feedback_type":1,"feedback_words":"  "}""")),
            Post("DeletePrivateData", ("EngineDeviceID", "")),
            Post("DeletePrivateData", new StringContent("mice", MediaTypeHeaderValue.Parse("multipart/form-data; boundary=x"))), // without an end
            Post("DeletePrivateData", new StringContent("mice", MediaTypeHeaderValue.Parse("application/x-www-form-urlencoded; charset=utf-7"))),
        };
        Assert.That(refused.Select(static answer => answer.Status), Is.All.EqualTo(HttpStatusCode.BadRequest));
        Assert.That(refused.Select(static answer => answer.Text), Is.All.StartsWith("ERROR"));
        // A refusal must also leave nothing behind, neither sessions nor reports nor scores.
        Assert.That(service.Store.Counts(), Is.EqualTo((0, 0, 0)));
    }

    [Test]
    public void NoFormWritesLinesOfItsOwnIntoTheLog()
    {
        List<string> log = [];
        void Note(LogMessage message) => log.Add(message.Text);
        Log.Written += Note;
        Post("DeletePrivateData", new StringContent("--x\r\nsome\nmice\r\n\r\n--x--", MediaTypeHeaderValue.Parse("multipart/form-data; boundary=x")));
        // Flushed before Note is taken off, so that messages still waiting are heard by it.
        Log.Flush();
        Log.Written -= Note;
        // That mice are found shows that the sent text did reach the log; without it, an empty log
        // would pass too.
        Assert.That(log, Has.Some.Contains("mice").And.None.Contains("\n"));
    }

    /// <summary>
    /// Makes a saved game that differs from a new one in its highest room, in the Base64 form in
    /// which an entry carries it.
    /// </summary>
    private static string RunTo(ushort room)
    {
        var run = new GameStruct();
        run.OnEmptyGameStructCreated(GameSetupMode.Singleplayer, Ruleset.Default.ID, GameModeID.ClassicEndless, DifficultyID.Feral);
        run.highestRoomNumberReached = room;
        var writer = new DataWriter();
        run.AddBytesToWriter(writer);
        return Convert.ToBase64String(writer.ToArray());
    }

    [Test]
    public void ScoresOutliveEverythingElseWhenThereIsNoMoreRoom()
    {
        var store = new WebStore(Path.Combine(folder, "small.sqlite"), mostBytes: 1_000_000);
        string much = new('x', 10_000);
        store.Keep(new Score("board", 12, 600, "{}", much, "mine"));
        // 300 reports of 10 000 letters are three times what the store may hold, so fewer than 100
        // can stay, while the one score must survive. The number in front makes each report a
        // different one, as a repeated report wouldn't take new room.
        for (int i = 0; i < 300; i++)
            store.Keep(new FeedbackReport(1, "1.0.0", Mia, "words", i + much));
        Assert.That((store.Counts().Reports is > 30 and < 100, store.Counts().Scores), Is.EqualTo((true, 1)));
        // Now scores alone overfill the store, and their weight lies in the user instead of the
        // entry, so the limit has to hold there as well.
        for (int i = 0; i < 300; i++)
            store.Keep(new Score("board", 12, 600, '"' + much + '"', "", $"{i}"));
        store.Close();
        Assert.That(new FileInfo(Path.Combine(folder, "small.sqlite")).Length, Is.LessThan(2_000_000));
    }

    [Test]
    public void NobodySendsMoreThanTheServiceCanBear()
    {
        // Each form is refused for itself, but its size still counts: after six of them, 54
        // million letters, the seventh is turned away with another status before its content
        // matters.
        string much = new('x', 9_000_000);
        for (int i = 0; i < 6; i++)
            Assert.That(Post("SubmitGameClientFeedback", ("json", much)).Status, Is.EqualTo(HttpStatusCode.BadRequest));
        Assert.That(Post("SubmitGameClientFeedback", ("json", much)).Status, Is.EqualTo(HttpStatusCode.TooManyRequests));
    }

    /// <summary>Thousands of questions fit into one breath, and each costs more than it takes to ask it.</summary>
    [Test]
    public void WhoeverAsksWithoutEndIsHungUpOn()
    {
        var service = new Uri(this.service.Address);
        // A bare socket, because all 1200 questions are written at once without waiting for
        // answers. The timeout makes a read fail after five seconds if the service neither answers
        // nor hangs up.
        using var line = new System.Net.Sockets.TcpClient(service.Host, service.Port) { ReceiveTimeout = 5000 };
        var stream = line.GetStream();
        stream.Write(System.Text.Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat("GET /LatestNews.txt HTTP/1.1\r\nHost: keep\r\n\r\n", 1200))));
        using var answers = new StreamReader(stream);
        int heard = 0;
        // ReadLine gives null once the service has closed the line, so the loop ends only by being
        // hung up on. About a thousand answers are expected, with room to either side.
        while (answers.ReadLine() is { } answer)
            heard += answer.Contains("HTTP/1.1 200") ? 1 : 0;
        Assert.That(heard, Is.InRange(900, 1100));
    }

    [Test]
    public void WhoeverAsksAHundredTimesStandsBehindTheOthersEachTime()
    {
        using var turns = WebService.OneOfEachHousehold(1);
        // With one turn to give, the first loud one holds it and 99 wait. ToList makes them all
        // ask before the quiet one does. Only the first turn is given back, so in a plain queue
        // the next loud one would take it and keep it, and the quiet one would wait in vain until
        // the ten seconds are over.
        var loud = Enumerable.Range(0, 100).Select(_ => turns.AcquireAsync("loud").AsTask()).ToList();
        var quiet = turns.AcquireAsync("quiet").AsTask();
        loud[0].Result.Dispose();
        Assert.That(quiet.Wait(10_000));
    }

    /// <summary>Runs are saved on the threads that all share, and friends whose network closes UDP are heard there.</summary>
    [Test]
    public void WhileFormsWaitForTheDiskNobodyElseDoes()
    {
        using var disk = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={Path.Combine(folder, "web.sqlite")};Pooling=False");
        disk.Open();
        // BeginTransaction takes SQLite's write lock at once, so the service can't store anything
        // until the Rollback.
        using var work = disk.BeginTransaction();
        // The senders have threads of their own, so that the pool is used up by the service, if at
        // all, and not by the test. Each start time differs, which makes 60 separate sessions.
        List<Thread> senders = [.. Enumerable.Range(0, 60).Select(i => new Thread(() => PostSession(Mia, i, "0.5 1")))];
        senders.ForEach(static sender => sender.Start());
        Thread.Sleep(500);
        long began = Environment.TickCount64;
        using var heard = new SemaphoreSlim(0);
        // Ten small jobs go through the pool one after the other. If forms waiting for the disk
        // held its threads, each job would have to wait for a new thread, and the delays would add
        // up.
        for (int word = 0; word < 10; word++)
        {
            ThreadPool.QueueUserWorkItem(_ => heard.Release());
            heard.Wait();
        }

        long waited = Environment.TickCount64 - began;
        // The lock is released before the senders are joined, because their answers may depend on
        // it.
        work.Rollback();
        senders.ForEach(static sender => sender.Join()); // before anything fails: without a service to ask, they would end all tests
        Assert.That(waited, Is.LessThan(3000)); // no busy machine takes as long, and eight seconds were usual
    }

    [Test]
    public void DeletingReachesAllOfOneDeviceAndNothingElse()
    {
        // Each device leaves two sessions, as the start time tells them apart and a later report
        // of the same one replaces it, then a feedback, an error report and a score. The quotes
        // and SQL in the words have to be stored as mere text. With the score that names no device
        // this makes 4, 4 and 3.
        foreach (string device in new[] { Mia, Tom })
        {
            PostSession(device, 100, "0.5 1");
            PostSession(device, 100, "0.5 1\n9 2000"); // the same session, further on
            PostSession(device, 200, "0.5 1");
            Post("SubmitGameClientFeedback",
                ("json", $$"""{"feedback_type":3,"feedback_words":"'Robert'); DROP TABLE Reports;","device_uniqueIdentifier":"{{device}}"}"""));
            Post("SubmitGameClientFeedback", ("json", $$"""{"feedback_type":20,"feedback_words":null,"device_uniqueIdentifier":"{{device}}"}"""));
            PostScore("run of " + device, device: device);
        }
        PostScore("of an older game");
        Assert.That(service.Store.Counts(), Is.EqualTo((4, 4, 3)));

        string answer = (Post("DeletePrivateData", ("EngineDeviceID", Mia))).Text;
        var result = (DeletePrivateDataResult)JsonCodec.Deserialize(typeof(DeletePrivateDataResult), answer)!;
        Assert.That(result, Is.EqualTo(new DeletePrivateDataResult
        {
            processCompleted = true,
            totalSessionsDeleted = 2,
            totalFeedbacksDeleted = 1,
            totalErrorReportsDeleted = 1,
            totalScoresDeleted = 1,
        }));
        // Tom's rows stay, and so does the score without a device, which belongs to nobody who
        // could ask.
        Assert.That(service.Store.Counts(), Is.EqualTo((2, 2, 2)));
    }

    [Test]
    public void ADatabaseFromBeforeScoresKnewTheirDeviceGoesOn()
    {
        string path = Path.Combine(folder, "old.sqlite");
        // Closed before the store opens the file; without pooling, disposing really lets go of it.
        using (var old = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={path};Pooling=False"))
        {
            old.Open();
            using var command = old.CreateCommand();
            command.CommandText = """
                CREATE TABLE Scores (Identity TEXT PRIMARY KEY, Received INTEGER NOT NULL, Leaderboard TEXT NOT NULL, Points INTEGER NOT NULL,
                    Seconds INTEGER NOT NULL, User TEXT NOT NULL, Entry TEXT NOT NULL);
                INSERT INTO Scores VALUES ('old', 1, 'board', 12, 600, '{}', '');
                """;
            command.ExecuteNonQuery();
        }

        // The first start meets the old table, the second one that was already brought up to date,
        // which must not be changed again. Each round adds one score and deletes it, so both begin
        // with the old score alone.
        for (int start = 0; start < 2; start++)
        {
            var store = new WebStore(path);
            store.Keep(new Score("board", 13, 600, "{}", "", "new", Mia));
            // The tuple is worked out from left to right: two scores on the board, one deleted,
            // one left.
            Assert.That((store.BestOf("board", isRace: false, 0, 10).Total, store.DeleteAllOf(Mia).Scores, store.Counts().Scores), Is.EqualTo((2, 1, 1)));
            store.Close();
        }
    }

    [Test]
    public void AReportSentAgainKeepsItsCode()
    {
        string[] codes = new string[3];
        for (int i = 0; i < codes.Length; i++)
        {
            // The first two reports have the same words and the third has others, so the code must
            // follow from the content and not from the moment of sending.
            codes[i] = (Post(
                "SubmitGameClientFeedback", ("json", $$"""{"feedback_type":1,"feedback_words":"{{(i < 2 ? "More mice" : "Less mice")}}"}"""))).Text;
        }

        Assert.That(codes[0], Does.Match("SUCCESS: FEEDBACK_WRITTEN_TO_DISK.\nUNIQUE_CODE: [A-Z0-9]{8}$"));
        Assert.That((codes[1] == codes[0], codes[2] == codes[0]), Is.EqualTo((true, false)));
    }

    [Test]
    public void NewsComeInTheLanguageThatTheyWereWrittenIn()
    {
        string Ask(string language)
        {
            using var question = new HttpRequestMessage(HttpMethod.Get, $"{service.Address}/LatestNews.txt?language={language}");
            using var answer = client.Send(question);
            return TextOf(answer);
        }

        // Asked before there are any news, so the later answers also show that files written while
        // the service runs are noticed.
        Assert.That(Ask("en"), Is.EqualTo("."));
        Files.WriteText("LatestNews.txt", "The keep is open.");
        Files.WriteText("LatestNews.de.txt", "Die Burg ist offen.");
        // The language becomes part of a file name; one that isn't a plain language gets the
        // common news, not some other file.
        Assert.That((Ask("en"), Ask("de"), Ask("../web")), Is.EqualTo(("The keep is open.", "Die Burg ist offen.", "The keep is open.")));
    }

    [Test]
    public void TheFurthestRunStandsOnTopOfItsList()
    {
        foreach (int rooms in new[] { 3, 12, 7 })
            PostScore($"run {rooms}", rooms);
        PostScore("of two", 99, players: 2);
        // These values must match the leaderboard that PostScore writes, or the page would come
        // from another board. The score of 99 was made by two players and so must not show up
        // here.
        var board = LeaderboardForm.NameOf(
            new(LeaderboardAttackMode.RoomAttack, 0, GameSetupMode.Singleplayer, 1, RulesetID.Version_0_3_6, GameModeID.ClassicEndless));
        // Pages count from 0 and hold two entries, so 12 and 7 fill the first and 3 is left for
        // the second.
        int[] PageOf(int page) => [.. LeaderboardEntryDetailsResponse.GetListOfDetailsFromResponse(
            Post("GetLeaderboardEntries", ("Leaderboard", board), ("Page", $"{page}"), ("EntriesPerPage", "2")).Text).Select(static row => row.score)];
        Assert.That(PageOf(0), Is.EqualTo([12, 7]));
        Assert.That(PageOf(1), Is.EqualTo([3]));
    }
}
