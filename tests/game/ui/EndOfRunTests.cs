/*
 * Plays runs to their end, or out of them, and checks what the player then sees and what the
 * account keeps. Play starts a run for one player and returns once the room can be played; Die
 * needs such a run, because it kills the first player's creature. Tests of the last screen either
 * die that way or call youHaveDied directly with chosen figures, then wait for its state to become
 * Visible. Where something must outlast the program, RestartProgram comes between the deed and the
 * check.
 */
namespace Cindervale.Tests;

/// <summary>Pausing a run, leaving it, and dying in it.</summary>
public sealed class EndOfRunTests : GameTest
{
    private static MiniPauseMenu Menu => Game.miniPauseMenu;

    private void Play()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Game.HandOutInputDevices();
        WaitForRoom();
    }

    private void WaitForRoom()
    {
        // The game state alone is not enough, since the transition between rooms may still be
        // fading when it is reached.
        Engine.RunUntil(
            static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading, withinSeconds: 20f);
        Step(2);
    }

    /// <summary>
    /// Setting the health to zero is followed by an explicit call that fells the hero, so the death
    /// does not wait for a blow. One step then lets the game react; the last screen is not yet
    /// Visible when this returns.
    /// </summary>
    private void Die()
    {
        var hero = Game.activeHumanPlayers[0].creature!;
        hero.creatureStruct.CurrentHealth = 0;
        hero.SlayOrFallOver(Vector2.Zero, forceZavivuExplosionNow: false);
        Step();
    }

    [Test]
    public void WhoeverMakesTheWindowSmallerInTheOptionsComesBackToAWholePause()
    {
        Play();
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Options).ExecuteAction();
        Run(seconds: 0.5f);
        Engine.Window.SetMode(new ScreenMode(1000, 600, 60), fullScreen: false);
        Run(seconds: 0.5f);
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        // The panel is found two levels above the first button, so a change in the menu's nesting
        // breaks this line. Only its top and bottom are compared with the new height of 600.
        var panel = Menu.buttons[0].panelRect.Object.Parent!.Parent!.Get<UIRect>()!.PixelBox;
        Assert.That((panel.Min.Y >= 0f, panel.Max.Y <= 600f), Is.EqualTo((true, true)), $"{panel.Min} to {panel.Max}");
    }

    [Test]
    public void FiveRunsFollowEachOtherWithOneButton([Values("key", "pad", "mouse")] string device)
    {
        var pad = device == "pad" ? Engine.Devices.AttachPad("Pad") : null;
        Step(5);
        // The number of presses is left open: Confirm repeats until a game has been set up.
        Engine.RunUntil(() =>
        {
            Confirm(); // through the intro, the title and the menu
            return Game.currentGameStruct.hasBeenSet;
        });
        for (int i = 1; i <= 5; i++)
        {
            WaitForRoom();
            Die();
            // This press comes too early on purpose. If it were taken, the game would already have
            // left the game over screen and the next line would fail.
            Confirm();
            Assert.That(Game.GameState, Is.EqualTo(Database.gameState_gameOverScreen), "a press before the figures are there does nothing");
            Engine.RunUntil(static () => Game.youHaveDied.State == YouHaveDiedState.Visible, withinSeconds: 20f);
            Confirm();
            Engine.RunUntil(static () => Game.GameState == Database.gameState_viewingHighScoreCanvas);
            Assert.That(App.Global.fileSystem.SavedGameFiles, Is.Empty, "a run that has ended is not played again");
            // Deaths and scores add up over the runs: after the third, both must be 3. A run
            // counted twice or not at all shows up in its own round.
            Assert.That((Game.account.totalDeaths, Game.account.highScoreBoards.At(0).Value.scores.Count), Is.EqualTo(((uint)i, i)));
            Run(seconds: 0.8f); // a button that moves is hard to hit
            Confirm();
            Engine.RunUntil(static () => Game.GameState == Database.gameState_quickRestart);
        }

        // Presses the one button of the device under test. The mouse looks for "Again" first, then
        // "Start", then "Play", and clicks the first it finds; if none is shown it falls back on
        // the Return key.
        void Confirm()
        {
            if (pad != null)
            {
                pad.Press(PadControl.South);
            }
            else if (device == "key"
                || (Engine.FindText("Again") ?? Engine.FindText("Start") ?? Engine.FindText("Play")) is not { } button)
            {
                Press(KeyCode.Return); // the intro and the room have no buttons
            }
            else
            {
                Click(button.Text);
            }

            Step(2);
        }
    }

    /// <summary>
    /// The index picks the words, so friends who receive the same number read the same line. 250
    /// stands for a number this program has no words for, and the general line must appear instead
    /// of an error.
    /// </summary>
    [TestCase(3, "QUITE DEAD")]
    [TestCase(250, "YOU HAVE DIED", TestName = "also if the server knows other words")]
    public void FriendsReadTheSameLastWords(byte index, string words)
    {
        Play();
        Device.Global.OnConnectedToServer();
        // The struct has to be filled before the canvas begins to show, as the words come from its
        // index.
        Game.youHaveDied.online_youHaveDiedStruct = new(0, 0, 0f, deadStringIndex: index, restartGame_uniqueInt: 1, GameOverEvent.PartyDied);
        Game.youHaveDied.BeginShowingCanvas(duration: 0.1f, newRespawning: true, GameOverEvent.PartyDied);
        Run(seconds: 0.2f);
        Assert.That(Engine.Texts, Does.Contain(words));
    }

    /// <summary>However soon.</summary>
    [Test]
    public void WhoLeavesAfterDyingHasNotDiedForNothing()
    {
        Play();
        Die();
        // Only the single step in Die lies between the death and the restart, so the death must
        // have been recorded by then and not when the last screen appears.
        RestartProgram();
        Assert.That(Database.GetTask(TaskID.GameOver_1000Deaths)!.CurrentValue, Is.EqualTo(1));
    }

    [Test]
    public void WhatWasOnlyTriedIsForgotten()
    {
        // A trial changes the account like any run while it lasts. Both the tokens set by hand and
        // the death must be gone after the restart.
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        WaitForRoom();
        Game.account.skullTokens.quantity = 5;
        Die();
        RestartProgram();
        Assert.That((Game.account.totalDeaths, Game.account.skullTokens.quantity), Is.EqualTo((0, 0)));
    }

    [Test]
    public void WhoeverDiesReadsThatHisRecordsCouldNotBeWritten()
    {
        Play();
        string records = App.Global.fileSystem.GetFullPathAndFilenameForFile(new File(Game.account));
        // A directory now holds the name with ".tmp" at its end, so no file can be written under
        // it and saving the account fails.
        Directory.CreateDirectory(Files.PathOf(records) + ".tmp"); // nothing gets past it
        Die();
        Run(seconds: 2f);
        Assert.That(Engine.Texts, Has.Some.StartsWith("Can't write: "));
    }

    [Test]
    public void WhatIsEarnedOnlineStaysWhenTheLineIsCut()
    {
        Play();
        Device.Global.OnConnectedToServer();
        // The progress is made between connecting and losing the connection, and must be found
        // after the restart.
        Game.account.OnBlockedDamage(GameModeID.ClassicEndless);
        Device.Global.OnDisconnectedFromServer();
        RestartProgram();
        Assert.That(Database.GetTask(TaskID.ShieldMastery)!.CurrentValue, Is.EqualTo(1));
    }

    [Test]
    public void TheNewRunGlowsInItsPlaceAndTheTitleIsOnePressAway()
    {
        Play();
        // Two scores stand on the board beforehand, so the glowing border has wrong rows it could
        // land on. The new run is recognised by its time: 62 seconds read as 00:01:02.
        Game.account.AddHighScore(new HighScore { gameModeID = GameModeID.ClassicEndless, totalPlayers = 1, totalRoomsCleared = 30 }, out _);
        Game.account.AddHighScore(new HighScore { gameModeID = GameModeID.ClassicEndless, totalPlayers = 1, totalRoomsCleared = 10 }, out _);
        Game.youHaveDied.OnPartyDiedOrTouchedStatue(99, 20, 62f, GameOverEvent.PartyDied);
        Engine.RunUntil(static () => Game.youHaveDied.State == YouHaveDiedState.Visible, withinSeconds: 20f);
        Press(KeyCode.Return);
        Run(seconds: 1f);
        var border = Engine.All<UIImage>().Find(static image => image.Object is { Name: "border", ActiveInTree: true }
            && image.Object.Path.Contains(nameof(HighScoreCanvas), StringComparison.Ordinal))!;
        Assert.That(border.Rect.PixelBox.Contains(Engine.FindText("00:01:02")!.Rect.PixelBox.Centre));
        Press(KeyCode.Escape);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        // A stack of one means that the title has replaced the score screen and does not merely
        // lie on top of it.
        Assert.That((Game.TotalGameStatesInStack, Engine.FindText("Again")), Is.EqualTo((1, (UIText?)null)));
    }

    /// <summary>
    /// The mode sets the total, 99 or 9, and the medal follows from how much of it is reached: none
    /// or 8 of 9 gives bronze, 95 of 99 silver, all of them gold.
    /// </summary>
    [TestCase(0, "You brought home no kittens at all.", "medal_bronze")]
    [TestCase(95, "You brought home 95 of 99 kittens.", "medal_silver")]
    [TestCase(99, "All 99 kittens are home.", "medal_gold")]
    [TestCase(8, "You brought home 8 of 9 kittens.", "medal_bronze", GameModeID.ClassicEndless)]
    [TestCase(9, "All 9 kittens are home.", "medal_gold", GameModeID.ClassicEndless)]
    public void TheStatueCountsKittens(int rescued, string words, string sound, GameModeID mode = GameModeID.KittenCollectathon)
    {
        Play();
        Game.currentGameStruct.gameModeID = mode;
        // Shelves and numbered kittens are both filled from the same count, so one body serves
        // both modes. The shelves stop at the length of their array.
        for (int i = 0; i < Math.Min(rescued, GameStruct.TotalKittenShelves); i++)
            Game.currentGameStruct.kittenShelfStructs[i] = new KittenShelfStruct(KittenShelfState.Styled, BlessingID.Null, (sbyte)i);
        Game.currentGameStruct.backerKittenData = new BackerKittenData();
        // The counter is a byte, so rescued must stay below 255; beyond that it would wrap to 0
        // and the loop would not end.
        for (byte number = 1; number <= rescued; number++)
            Game.currentGameStruct.backerKittenData!.backerKittenNumbersRescued.Add(number);
        Game.youHaveDied.OnPartyDiedOrTouchedStatue(3, 4, 62f, GameOverEvent.PartyTouchedStatue);
        // Read right after the end and compared once the screen is visible, to show that the
        // stopwatch stood still in between.
        float played = Game.currentGameStruct.CurrentDungeonRoomStruct!.stopwatch.CurrentTick;
        Engine.RunUntil(static () => Game.youHaveDied.State == YouHaveDiedState.Visible, withinSeconds: 20f);
        Assert.That((Engine.FindText(words) != null, Engine.FindText("00:01:02") != null, Engine.SoundsPlayed.Contains(sound)), Is.EqualTo((true, true, true)));
        Assert.That(Game.account.totalDeaths, Is.Zero);
        Assert.That(Game.currentGameStruct.CurrentDungeonRoomStruct!.stopwatch.CurrentTick, Is.EqualTo(played), "the time in the room ends with the run");
    }

    [Test]
    public void NobodyDiesOfReadingThatARunHasEndedWell()
    {
        Play();
        Game.youHaveDied.OnPartyDiedOrTouchedStatue(3, 59, 62f, GameOverEvent.PartyTouchedStatue);
        var hero = Game.activeHumanPlayers[0].creature!;
        // The blow of 1000 lands after the statue has ended the run, when it must neither kill the
        // hero nor count as a death.
        hero.creatureStruct.ReceiveDamage(null, hero.body!.CenterPointPosition, new DamageBlob(1000, InventoryItemID.Weapon_Axe), null, default);
        Assert.That((hero.IsAlive, Game.account.totalDeaths), Is.EqualTo((true, 0)));
    }

    [Test]
    public void TheLongestLastWordsFitOnASmallScreen()
    {
        Play();
        Screen.Set(new ScreenMode(1024, 768, 60), fullScreen: false);
        Step(2);
        for (int death = 1; death <= 60; death++)
        {
            // The count rises before each showing, so that words which depend on it get measured
            // too. With a duration of 0, one step is enough to bring up the title.
            Game.account.IncreaseTotalDeaths();
            Game.youHaveDied.BeginShowingCanvas(duration: 0f, newRespawning: true, GameOverEvent.PartyDied);
            Step();
            var title = Engine.All<UIText>().Find(
                static text => text.Object.Name == "title" && text.Object.Path.Contains(nameof(YouHaveDied), StringComparison.Ordinal))!;
            Assert.That(title.PreferredWidth, Is.LessThan(title.Rect.Canvas!.Rect.Width), title.Text);
        }
    }

    [Test]
    public void ThePauseMenuStopsTheGameAndLetsItGoOn()
    {
        Play();
        Press(KeyCode.Escape);
        Step(3);
        Assert.That((Menu.IsActive, Clock.Scale), Is.EqualTo((true, 0f)));
        Assert.That(Menu.currentButton, Is.SameAs(Menu.buttons[0]));
        // Up from the first button wraps round to the last.
        Press(KeyCode.Up);
        Step();
        Assert.That(Menu.currentButton, Is.SameAs(Menu.buttons[^1]));
        Press(KeyCode.Escape);
        Step(3);
        Assert.That((Menu.IsActive, Clock.Scale, Game.GameState), Is.EqualTo((false, 1f, (GameState)Database.gameState_rompingThroughDungeon)));
    }

    /// <summary>Keys choose; the mouse only clicks.</summary>
    [Test]
    public void OnlyTheButtonThatAnswersLooksChosen()
    {
        Play();
        Press(KeyCode.Escape);
        Step(3);
        Check(0);
        // The pointer rests on the third button while the first stays chosen. Down then leads to
        // the second; had the pointer moved the choice, it would lead past the third.
        Engine.Devices.Pointer = Menu.buttons[2].panelRect.PixelBox.Centre;
        Step();
        Check(0);
        Press(KeyCode.Down);
        Step();
        Check(1);

        // Border, background and currentButton must agree for each button, so one that merely
        // looks chosen fails as well as one that is chosen without showing it.
        static void Check(int answers) => Assert.That(
            Menu.buttons.Select(static button =>
                (button.focusedBorder.Object.Active, button.backgroundImage.Picture == Pictures.Get("ui/button"), button == Menu.currentButton)),
            Is.EqualTo(Menu.buttons.Select((_, i) => (i == answers, i == answers, i == answers))));
    }

    /// <summary>
    /// Angle brackets in the server's name come out as wide ones, so "&lt;b&gt;" is read as text
    /// and not taken as markup. A ping of 0 is a real measurement and is shown; -1 means there is
    /// none and becomes "??".
    /// </summary>
    [TestCase(0, "＜b＞Keep  »  Ours\n1 of 4 players  •  1 ms")]
    [TestCase(-1, "＜b＞Keep  »  Ours\n1 of 4 players  •  ?? ms", TestName = "while nobody has measured")]
    public void AnOnlineRunSaysWhereItIsPlayed(int ping, string words)
    {
        Play();
        (Network.Global.ServerName, Network.Global.PingOfServer) = ("<b>Keep", ping);
        Game.currentGameStruct.gameName = "Ours";
        Device.Global.OnConnectedToServer();
        Press(KeyCode.Escape);
        Step(3);
        Assert.That(Engine.FindText(words), Is.Not.Null);
        Assert.That(Clock.Scale, Is.EqualTo(1f), "the others play on");
        // The line about the server must go as soon as the connection does, with the menu still
        // open and no step in between.
        Device.Global.OnDisconnectedFromServer();
        Assert.That(Engine.FindText(words), Is.Null);
    }

    [Test]
    public void ARunIsSavedAndLeftByTheMouse()
    {
        Play();
        Press(KeyCode.Escape);
        Step(3);
        ClickAndLetGo("Save");
        Engine.RunUntil(() => Engine.FindText("Your run is saved.") != null);
        ClickAndLetGo("OK");
        Run(seconds: 1f);
        ClickAndLetGo("To the title");
        Run(seconds: 1f);
        Assert.That(Engine.FindText("Leave this run"), Is.Not.Null);
        // The menu and the question both have a button that says "To the title", so the one inside
        // the AlertBox is searched for by its path and clicked by position.
        var answer = Engine.All<Button>().Find(static button => button.Object.Path.Contains("AlertBox", StringComparison.Ordinal)
            && button.VisibleText.Contains("To the title", StringComparison.Ordinal))!;
        Click(answer.panelRect.PixelBox.Centre);
        Step(2);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        Assert.That(Menu.IsActive, Is.False);
    }

    /// <summary>
    /// The three steps let the click finish before the next one begins.
    /// </summary>
    private void ClickAndLetGo(string words)
    {
        Click(words);
        Step(3);
    }
}
