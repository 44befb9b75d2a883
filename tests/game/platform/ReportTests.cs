/*
 * Checks what the game sends to its web service: feedback, error reports, scores, session
 * statistics and requests for deletion. OpenService gives the game a service address and an answer
 * before each test, and the fake network notes each request in sent instead of passing it on. The
 * tests then act as a player would, through keys, pad and options, and compare sent with the alert
 * on the screen. Some build a report directly and look through its JSON, since that is the text
 * that would leave the machine.
 */
namespace Cindervale.Tests;

/// <summary>What leaves this machine for the makers of the game: only what the player wants, and nothing that tells who he is.</summary>
public sealed class ReportTests : GameTest
{
    /// <summary>
    /// Path and form of each request, in the order sent. Answer empties it, so the setup also
    /// clears what an earlier test left.
    /// </summary>
    private readonly List<(string Page, IReadOnlyDictionary<string, string> Form)> sent = [];

    private static FeedbackWindow Window => Game.feedbackWindow;
    /// <summary>
    /// Null while no alert is shown.
    /// </summary>
    private static string? Told => Game.alertBox.currentAlert?.description;

    [SetUp]
    public void OpenService()
    {
        // The address is needed for anything to be sent; tests that want no service empty it
        // again.
        Makers.WebService = "https://example.org";
        Answer("SUCCESS: FEEDBACK_WRITTEN_TO_DISK.\r\nUNIQUE_CODE: K7 <br />");
    }

    /// <summary>
    /// Sets the reply for all requests from now on and forgets those noted so far.
    /// </summary>
    private void Answer(string text)
    {
        sent.Clear();
        Engine.Network.Answer = (address, form) =>
        {
            sent.Add((address.AbsolutePath, form!));
            return text;
        };
    }

    private void Tap(KeyCode key)
    {
        Press(key);
        Step(2);
    }

    /// <summary>
    /// Opens the window, types the words and presses the extra keys, then sends with two presses of
    /// Return. The keys in before must end on the field for the words, because the first Return is
    /// expected to lead from there to the button. The last wait leaves time for the answer to
    /// arrive.
    /// </summary>
    private void WriteAndSend(string words, params KeyCode[] before)
    {
        new Action_FeedbackWindow_Show().ExecuteAction();
        Run(seconds: 0.3f);
        Type(words);
        foreach (var key in before)
            Tap(key);
        Tap(KeyCode.Return);
        Assert.That(sent, Is.Empty, "One press only leads to the button.");
        Tap(KeyCode.Return);
        Run(seconds: 2f);
    }

    [Test]
    public void APlayerWritesSendsAndGetsANumber([Values] bool duringARun)
    {
        if (duringARun)
        {
            Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
            Run(seconds: 5f);
            Tap(KeyCode.Escape); // the pause menu has a button for it
        }

        WriteAndSend("Swans eat wasps");
        Assert.That(sent, Has.Count.EqualTo(1));
        Assert.That(sent[0].Form["json"], Does.Contain("\"feedback_type\":1,\"feedback_words\":\"Swans eat wasps\""));
        // The number is cut out of the line UNIQUE_CODE: K7 <br />. As the closing tags must
        // follow K7 directly, this also shows that the markup of the answer is gone.
        Assert.That(Told, Does.EndWith("Number: K7</color></size>"));
        // Only success empties the words and closes the window; compare WhatDidNotArriveIsKept.
        Assert.That((Window.Words, Database.gameState_usingFeedbackWindow.IsOnStack), Is.EqualTo(("", false)));
    }

    [Test]
    public void APadCanDoItAll()
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step(5);
        // Hides the inherited Press for keys within this test. The steps after it let the game
        // move its selection before the next control.
        void Press(PadControl control)
        {
            pad.Press(control);
            Step(3);
        }

        Press(PadControl.PadDown); // the menus belong to the pad now
        new Action_FeedbackWindow_Show().ExecuteAction();
        Run(seconds: 0.3f);
        // Right changes the kind of message from 1 to the 2 expected at the end, and down goes to
        // the words.
        Press(PadControl.PadRight);
        Press(PadControl.PadDown);
        // The first South opens the screen keyboard, the second types A; right and South type b,
        // and Start closes the keyboard.
        foreach (var control in new[] { PadControl.South, PadControl.South, PadControl.PadRight, PadControl.South, PadControl.Start })
            Press(control);
        Assert.That((Window.Words, Game.screenKeyboard.IsVisible), Is.EqualTo(("Ab", false)));
        // Twice down passes the box for the technical data and reaches the button that sends.
        Press(PadControl.PadDown);
        Press(PadControl.PadDown);
        Press(PadControl.South);
        Run(seconds: 2f);
        Assert.That(sent.Single().Form["json"], Does.Contain("\"feedback_type\":2,\"feedback_words\":\"Ab\""));
    }

    /// <summary>
    /// An answer counts as success only if it says so: both an error and the login page of some
    /// network must be told as failures. Null stands for a game without a service.
    /// </summary>
    [TestCase("ERROR", "couldn't be sent")]
    [TestCase("<html>Log in to this network</html>", "couldn't be sent")]
    [TestCase(null, "knows no address", TestName = "without a service it says so")]
    public void WhatDidNotArriveIsKept(string? answer, string told)
    {
        if (answer == null)
            Makers.WebService = "";
        else
            Answer(answer);
        WriteAndSend("More mice");
        Assert.That(Told, Does.Contain(told));
        // The words stay and the window remains open, so the player can try again without writing
        // anew.
        Assert.That((Window.Words, Database.gameState_usingFeedbackWindow.IsOnStack), Is.EqualTo(("More mice", true)));
    }

    [Test]
    public void AFaultWithoutTechnicalDataIsRefused()
    {
        // Up and left choose the other kind, twice down leads past the words to the box, Return
        // clears it, and up goes back to the words, where WriteAndSend expects to be.
        WriteAndSend("It broke", KeyCode.Up, KeyCode.Left, KeyCode.Down, KeyCode.Down, KeyCode.Return, KeyCode.Up);
        Assert.That((sent.Count, Told), Is.EqualTo((0, "Without the technical data we can't find the fault. Please tick the box.")));
    }

    /// <summary>The service files reports by these members, so none may get lost.</summary>
    [Test]
    public void WithoutTechnicalDataOnlyTheWordsAreTold()
    {
        const string Nothing = """
            {"app_clientVersion":"1.0.0","app_platformID":-1,"app_path":null,"feedback_type":1,"feedback_words":"More mice","language":-1,"user_persona":null,
            "user_accountID":0,"device_uniqueIdentifier":null,"device_localTimestamp":-1,"device_name":null,"device_model":null,"device_operatingSystem":null,
            "device_cpuType":null,"device_cpuMHz":-1,"device_cpuCores":-1,"device_ramMB":-1,"device_gpuName":null,"device_gpuRamMB":-1,
            "device_controllersConnected":null,"screen_width":-1,"screen_height":-1,"screen_refreshRate":-1,"session_secondsElapsed":-1,"account_version":-1,
            "account_totalDeaths":-1,"account_taskProgress":null,"bestHighScore_singleplayer":-1,"bestHighScore_couchCoop_2players":-1,
            "bestHighScore_couchCoop_3players":-1,"bestHighScore_couchCoop_4players":-1,"file_account_base64":null,"file_options_local":null,
            "file_options_synced":null,"file_options_player1":null,"file_options_player2":null,"file_options_player3":null,"file_options_player4":null,
            "fileSystem_savedGameInfos":null,"currentRomp_savedGameInfo":{"savefileID":-1,"gameClientVersion":null,"gameStructVersion":-1,"gameModeID":-1,
            "difficultyModeID":-1,"gameSetupMode":-1,"timestamp_created":-1,"timestamp_lastSaved":-1,"totalPlayers":-1,"highestRoomNumberReached":-1,
            "currentRoomNumber":-1,"numberOfTimesEnemiesHaveLeveledUp":-1,"blessingsReceived":null,"worldEvents":null,"currentRoomModifiers":null,
            "gameStruct_base64":null},"screenshot_base64":null,"outputLog_currentSession":null,"outputLog_previousSession":null}
            """;
        var report = new GameClientFeedback(GameClientFeedbackType.Manual_GeneralFeedback, "More mice", includeDebugData: false);
        // The text above is broken only for reading, so its line ends are removed first. The
        // comparison is exact: a member that is renamed, moved or added fails too. Data held back
        // appears as null or -1, the account ID as 0, and the run as an object of such values.
        Assert.That(report.JsonString, Is.EqualTo(Nothing.ReplaceLineEndings("")));
    }

    [Test]
    public void NobodyCanBeRecognisedByAReport()
    {
        // Each of these is planted below in an option, an argument, a name or the log; the last
        // two belong to the machine itself.
        string[] secrets = ["Archibald", "Brunhilde", "Castle of Clara", "heartbeat of a run",
            "sheet-of-secrets", "key-of-secrets", "open-sesame", "key of a run", Machine.Name, Files.DataFolder];
        // Each value stands behind its switch, as on a real command line.
        Application.Arguments =
        [
            "-password", "open-sesame", "-languagetodownload_googlesheetsapikey", "key-of-secrets", "-currentonlinegame_heartbeat", "heartbeat of a run",
        ];
        App.Global.options.languageToDownload_googleSheetID.SetText("sheet-of-secrets", saveToDisk: false);
        App.Global.options.recentOnlineCoopSessions.SetText("key of a run", saveToDisk: false);
        App.Global.options.currentOnlineGame_heartbeat.SetText("heartbeat of a run", saveToDisk: true);
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, 2, Ruleset.Default.ID);
        Run(seconds: 1f);
        Game.currentGameStruct.gameName = Game.account.lastDungeonNameUsed = "Castle of Clara";
        // Both names are set before the run is saved, so that the saved file holds them as well.
        Game.activeHumanPlayers[0].playerStruct!.SetName("Archibald", createSystemChatMessage: false);
        Game.activeHumanPlayers[1].playerStruct!.SetName("Brunhilde", createSystemChatMessage: false);
        Assert.That(GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false).result, Is.EqualTo(GameSaverResult.SavedOkay));
        // Puts names, machine and folder into the log, which both the report and the score carry.
        Log.Info($"Archibald and Brunhilde play on {Machine.Name} in {Files.DataFolder}.");

        var report = new GameClientFeedback(GameClientFeedbackType.Manual_BugReport, "It broke", includeDebugData: true);
        // Makes sure that there is a run with two players and a saved game to search; otherwise
        // finding no secret would mean little.
        Assert.That((report.currentRomp_savedGameInfo.totalPlayers, report.fileSystem_savedGameInfos!.Count), Is.EqualTo((2, 1)));
        var entry = new LeaderboardEntry();
        // A score is the second way out of the machine, with its own copy of the run and the logs,
        // so it is searched like the report.
        Game.currentGameStruct._PrepareStuffForLeaderboardEntrySubmission(out byte[]? run, out entry.outputLog, out entry.outputLog_previous, out _);
        entry.savedGameBytes = run!;
        string score = LeaderboardForm.Of(entry)["LeaderboardEntry"]!;
        Assert.That(score, Does.Contain("*** and *** play on ***"));
        // Text inside base64 would escape a plain search, so the account and the runs are decoded
        // before they are joined to the rest.
        string all = string.Join('\n',
            report.JsonString,
            score,
            Readable(System.Text.Json.JsonDocument.Parse(score).RootElement.GetProperty("savedGame_base64").GetString()),
            Readable(report.file_account_base64),
            Readable(report.currentRomp_savedGameInfo.gameStruct_base64),
            Readable(report.fileSystem_savedGameInfos[0].gameStruct_base64));
        Assert.That(secrets.Where(secret => all.Contains(secret, StringComparison.OrdinalIgnoreCase)), Is.Empty);
        // Names become ***, the data folder becomes <data>, and the rest of the line stays
        // readable.
        Assert.That(report.outputLog_currentSession, Does.Contain("*** and *** play on *** in <data>"));
        // The names may be removed only from what is sent, not from the run that is still being
        // played.
        Assert.That(Game.activeHumanPlayers[0].playerStruct!.name, Is.EqualTo("Archibald"), "He still has his name here.");

        // Most of these bytes needn't be text: what is not valid UTF-8 becomes a replacement
        // character, while plain names among them stay legible.
        static string Readable(string? base64) => System.Text.Encoding.UTF8.GetString(Convert.FromBase64String(base64!));
    }

    [Test]
    public void ErrorsReportThemselvesOnlyIfThePlayerWantsItAndSeldom()
    {
        // The four texts differ, so a report that is held back can't be explained by a repeated
        // message.
        foreach (string error in new[] { "first", "second", "third", "fourth" })
            ExpectError(error);
        Log.Error("first");
        Run(seconds: 1f);
        Assert.That(sent, Is.Empty, "Nobody was asked.");

        App.Global.options.shareErrorsWithDev.SetEnabled(true, saveToDisk: false);
        Log.Error("second");
        Run(seconds: 10f);
        Log.Error("third");
        Run(seconds: 10f);
        // One report in all: the second error is sent at once, and the third, 10 seconds later, is
        // held back. Comparing with a list of one checks the count and the content together.
        Assert.That(
            sent.Select(static it => it.Form["json"].Contains("\"feedback_type\":20,\"feedback_words\":null", StringComparison.Ordinal)), Is.EqualTo([true]));
        // The fourth error comes about 320 seconds after the second, by which time another report
        // is allowed.
        Run(seconds: 300f);
        Log.Error("fourth");
        Run(seconds: 1f);
        Assert.That(sent, Has.Count.EqualTo(2));
    }

    /// <summary>
    /// Throws once, in the one phase it was made for, and does nothing in the others.
    /// </summary>
    private sealed class Faulty(string phase) : Component
    {
        private bool hasThrown;

        private void Throw(string now)
        {
            if (now != phase || hasThrown)
                return;
            // Set before the throw, or the fault would come back in each later frame.
            hasThrown = true;
            throw new InvalidOperationException("ouch");
        }

        public override void FirstFrame() => Throw("first frame");
        public override void Fixed() => Throw("fixed");
        public override void Frame() => Throw("frame");
        public override void Late() => Throw("late");
        public override void OnNotice(Notice notice) => Throw("notice");
    }

    [Test]
    public void AFaultInAnyPhaseOfAFrameIsToldAndTheRunGoesOn([Values("first frame", "fixed", "frame", "late", "notice")] string phase)
    {
        // The first option is for the message on the screen, the second for the report; both are
        // checked below.
        App.Global.options.showErrorMessages.SetEnabled(true, saveToDisk: false);
        App.Global.options.shareErrorsWithDev.SetEnabled(true, saveToDisk: false);
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        // Waits until the room is open and being played, so that the fault doesn't fall into the
        // loading.
        Engine.RunUntil(
            static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading, withinSeconds: 20f);
        // The fault has to reach the game's own error handling here, instead of ending the test.
        Scene.LetExceptionsThrough = false;
        ExpectError("ouch");
        Make("faulty", default, new Faulty(phase));
        Run(seconds: 0.1f);
        // Only the phase "notice" needs this; the others come by themselves while the engine runs.
        Scene.Tell(Notice.FocusGained);
        Run(seconds: 1f);
        Assert.That(Engine.FindText("Something went wrong"), Is.Not.Null);
        // Filtered by page, so that other requests don't count; exactly one report must remain. It
        // names the exception and the state in which it happened.
        Assert.That(sent.Single(static it => it.Page.EndsWith("Feedback.request", StringComparison.Ordinal)).Form["json"],
            Does.Contain("InvalidOperationException: ouch").And.Contain("GameState_RompingThroughDungeon"));
        // The player is still in the run, not thrown back to the title.
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
    }

    [Test]
    public void TheFirstRoomAsksWhetherTheMakersMayKnow()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        // The alert comes by itself in the first room; nothing here asks for it.
        Engine.RunUntil(static () => Game.alertBox.IsShowingAlertWithID(AlertID.Privacy_PromptingUserToOptIntoSharingAnalytics), withinSeconds: 20f);
        Run(seconds: 0.3f);
        Press(KeyCode.Return);
        Step();
        var options = App.Global.options;
        // One confirmation turns on both ways of sharing and turns off the prompt, so the question
        // isn't put again.
        Assert.That((options.shareAnonymousStatsWithDev.IsEnabled, options.shareErrorsWithDev.IsEnabled, options.promptUserToOptIntoSharingAnalytics.IsEnabled),
            Is.EqualTo((true, true, false)));
        Assert.That((Game.alertBox.currentAlert, Game.GameState), Is.EqualTo(((Alert?)null, (GameState)Database.gameState_rompingThroughDungeon)));
    }

    [Test]
    public void TheSessionIsToldOnlyIfThePlayerWantsIt()
    {
        // Logged before the player agreed, so nothing may be sent yet.
        Session.Global.LogAction(SessionActionID.ReturnedToTitleScreen);
        Run(seconds: 0.2f);
        Assert.That(sent, Is.Empty);

        App.Global.options.shareAnonymousStatsWithDev.SetEnabled(true, saveToDisk: false);
        Session.Global.LogAction(SessionActionID.SlayedEnemy);
        Session.Global.LogAction(SessionActionID.AllPlayersDied);
        Run(seconds: 0.2f);
        // Single also shows that the two actions logged one after the other travel in one request.
        var (page, form) = sent.Single();
        Assert.That((page, form["EngineDeviceID"], form["TotalEnemiesSlayed"], form["TotalGamesEnded"]),
            Is.EqualTo(("/SetClientSessionData.request", Machine.InstallationId, "1", "1")));
        // Each line holds several words, the second being the number of the action. Four are
        // expected although this test logs only three, so the game adds one itself.
        Assert.That(form["Actions"].Split('\n').Select(static line => line.Split(' ')[1]), Is.EqualTo(["1", "2015", "3015", "3007"]));
        // No game was deleted, and such a total is left out instead of being sent as 0.
        Assert.That(form.ContainsKey("TotalGamesDeleted"), Is.False);
    }

    /// <summary>Whoever reads it on a game without a web service is not told of switches that he cannot find.</summary>
    [Test]
    public void ThePageOnPrivacyDescribesThisGame([Values] bool hasService, [Values] bool hasAddress)
    {
        Makers.WebService = hasService ? "https://example.org" : "";
        Makers.ContactEmail = hasAddress ? "us@example.org" : "";
        foreach (var language in Database.languages.Where(static language => language.isActive))
        {
            // Set before the texts are fetched, as page and titles must be in the same language to
            // be compared.
            Game.SetLanguage(language);
            string page = new Action_ViewPrivacyPolicy().Description;
            // A "{{" left in the text would be a placeholder that was not filled in.
            Assert.That(page, Does.Not.Contain("{{").And.Contain(Makers.DeveloperName), language.nativeName);
            // The titles are taken from the menu itself, so a translation that calls a switch by
            // another name on this page fails.
            string[] named = [App.Global.options.sendLeaderboardEntries.Title, new Action_Privacy_PromptToDeleteData().RightPanelTitle];
            Assert.That(named.Select(name => page.Contains(name, StringComparison.Ordinal)), Is.All.EqualTo(hasService), language.nativeName);
            // The quoted word is English, so it is looked for only there. It needs both a service
            // and an address: with one of them missing it must not appear.
            if (language.IsEnglish)
                Assert.That(page.Contains("\"About\"", StringComparison.Ordinal), Is.EqualTo(hasService && hasAddress));
        }
    }

    /// <summary>
    /// One total above zero is enough to list all three, zeros included, with a comma at the
    /// thousands. Success without totals says there was nothing to delete, and an answer that can't
    /// be read counts as failure.
    /// </summary>
    [TestCase("{\"processCompleted\":true,\"totalSessionsDeleted\":1200,\"totalFeedbacksDeleted\":0,\"totalErrorReportsDeleted\":3}",
        "Statistics deleted: 1,200\nMessages deleted: 0\nReports deleted: 3", "checkmark")]
    [TestCase("{\"processCompleted\":true}", "There was nothing to delete.", "checkmark")]
    [TestCase("<html>Log in to this network</html>", "It couldn't be deleted.", "message_wrong")]
    [TestCase("", "It couldn't be deleted.", "message_wrong")]
    public void DeletionTellsWhatReallyHappened(string answer, string told, string sound)
    {
        Answer(answer);
        new Action_Privacy_PromptToDeleteData().ExecuteAction();
        Run(seconds: 0.3f);
        // Confirms the question; only then does the request go out.
        Tap(KeyCode.Return);
        Run(seconds: 0.5f);
        // The ID is the one sent with the session data, by which the service can find what belongs
        // to this installation.
        Assert.That((sent.Single().Page, sent[0].Form["EngineDeviceID"]), Is.EqualTo(("/DeletePrivateData.request", Machine.InstallationId)));
        Assert.That(Told, Does.Contain(told));
        Assert.That(Engine.SoundsPlayed, Does.Contain(sound));
        // The state has to end after a failure too, or the player would be held in it.
        Assert.That(Database.gameState_deletingPrivateData.IsOnStack, Is.False);
    }
}
