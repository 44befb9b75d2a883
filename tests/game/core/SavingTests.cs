/*
 * Tests that runs are saved, loaded and left without loss, also when the disk fails or a file is
 * damaged. Play writes a small run to a file, loads it, waits until it is being played and then
 * changes it in memory. HealsIn reads the number of heals from the disk, which tells whether that
 * change was saved. Failures are made with real obstacles in the data folder. The later tests
 * follow restarts and repeated returns to the title.
 */
namespace Cindervale.Tests;

public sealed class SavingTests : GameTest
{
    private static FileSystem Saved => App.Global.fileSystem;
    private static Alert? Alert => Game.alertBox.currentAlert;

    /// <summary>A run in a file, loaded and being played.</summary>
    private File Play(string name = "SavedGame.003")
    {
        // The file holds 1 heal, and the run in memory gets 2 once it is being played. So 2 on
        // disk means saved since loading, and 1 means left alone.
        var file = Saved.AddOrReplaceFile(new File(name, FileType.SavedGame, RunWith(heals: 1)), commitFile: true, out _)!;
        Assert.That(Game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false), Is.True);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon);
        Game.currentGameStruct.healsFromCindervale = 2;
        return file;
    }

    private static byte[] RunWith(ushort heals)
    {
        var run = SampleRun.With(rooms: 1);
        // The sample run gets a place in its current room where the hero can appear, and some
        // health, so that it can be played once loaded.
        var spawnPoint = new DungeonRoomObjectStruct(DungeonRoomObjectID.SpawnPoint, new Vector2(1f, 2f))
        {
            parentDungeonRoomNetID = run.currentDungeonRoomNetID,
        };
        run.netIDDatabase.InsertNewStruct(spawnPoint, NetIDType.Master);
        run.netIDDatabase.GetFirstPlayerStruct()!.CreatureStruct!.CurrentHealth = 10;
        run.healsFromCindervale = heals;
        return run.Bytes;
    }

    /// <summary>
    /// A missing file gives -1, which can't be mistaken for a run with 0 heals.
    /// </summary>
    private static int HealsIn(string name) => Files.Read(name) is { } bytes ? GameStruct.NewFromUncompressedBytes(bytes)!.healsFromCindervale : -1;

    [Test]
    public void LookingAwaySavesTheRunAndPausesIt()
    {
        Play();
        // One step after the window has gone, the run must be on disk, the pause menu on top and
        // the clock at zero.
        Engine.Window.IsMinimised = true;
        Engine.Window.HasFocus = false;
        Step();
        Assert.That(HealsIn("SavedGame.003.cv2"), Is.EqualTo(2));
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_usingMiniPauseMenu));
        Assert.That(Clock.Scale, Is.Zero);
    }

    [Test]
    public void ASaveHoldsWhereEverybodyStandsAndHowLongItTook()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon);
        var stopwatch = Game.currentGameStruct.CurrentDungeonRoomStruct!.stopwatch;
        // Without this the home room would add no time, and the check for two seconds would fail.
        stopwatch.IsLocked = false; // time begins to count behind the home room
        stopwatch.StartStopwatch();
        Run(seconds: 2f);
        // The compound assignment moves the hero and also yields the new place. No step follows
        // before the save, so the save has to take the position from the body itself.
        var place = Game.humanPlayers[0].creature!.body!.Object.Position += Vector2.UnitX;
        GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false);
        var saved = GameStruct.NewFromUncompressedBytes(Files.Read("SavedGame.001.cv2")!)!;
        Assert.That(saved.Hero().CurrentBodyWorldPosition, Is.EqualTo(place));
        Assert.That(saved.TotalSecondsPlayed, Is.EqualTo(2f).Within(0.5f));
    }

    [Test]
    public void ABoomerangThatFliesInASavedRunComesBack()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon);
        var run = Game.currentGameStruct.netIDDatabase;
        var weapon = Database.GetWeaponTemplate(InventoryItemID.Weapon_Boomerang)!
            .NewWeaponStruct(0, new RarityTierCombo(RarityTierComboID.Tier1_Rarity1), ElementID.Physical, roomNumber: 1);
        // The weapon has to be known to the database of the run before the hero can be given it.
        run.InsertNewStruct(weapon, NetIDType.Master);
        var hero = Game.humanPlayers[0].creature!;
        hero.creatureStruct.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
        Run(seconds: 0.2f);
        hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        // After these few steps the boomerang is in the air, and that is the moment to be saved.
        Step(3);
        GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false);
        byte[] saved = Files.Read("SavedGame.001.cv2")!;
        Database.gameState_returningToTitleScreen.AddToStack();
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);

        // The bytes read in mid-flight go back into the slot, so the test doesn't depend on
        // whether leaving the run wrote to it.
        var file = Saved.AddOrReplaceFile(new File("SavedGame.001", FileType.SavedGame, saved), commitFile: true, out _)!;
        Game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false);
        var loaded = Game.currentGameStruct.Hero().CurrentWeaponStruct!;
        // Proves that the save did hold a boomerang in flight. Otherwise the last check would pass
        // without anything having returned.
        Assert.That(loaded.waitingForBoomerangToReturn);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon);
        Run(seconds: 2f);
        Assert.That(loaded.waitingForBoomerangToReturn, Is.False);
    }

    [Test]
    public void APowerStarShinesOnWhereTheRunWasLeft()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(
            static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading, withinSeconds: 20f);
        Game.currentGameStruct.GrantDebuffOfOffering(OfferingProfile.Get(OfferingID.PowerStar)!);
        Run(seconds: 0.2f);
        GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false);
        // A new game makes one file, so Single finds the run that has just been saved.
        Game.LoadSavedGameFromFile(Saved.SavedGameFiles.Single(), LoadingSpeed.Regular, isQuickRestart: false);
        Engine.RunUntil(
            static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading, withinSeconds: 20f);
        // Gives the effects a moment to run, so that a star which goes out just after loading
        // would be noticed.
        Run(seconds: 0.2f);
        Assert.That(Game.currentGameStruct.Hero().debuffs.Keys, Does.Contain(DebuffID.PowerStar));
    }

    [Test]
    public void APowerStarIsSpentWhereTheNextRoomIsSaved()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.currentGameStruct.GrantDebuffOfOffering(OfferingProfile.Get(OfferingID.PowerStar)!);
        Run(seconds: 0.2f);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: true, DungeonRoomLoadType.DevCommandWarp);
        // The new room is saved by the time it is being revealed. In that file the star is spent,
        // whereas saving in the room where it was granted keeps it.
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsRevealingRoom);
        var saved = GameStruct.NewFromUncompressedBytes(Files.Read("SavedGame.001.cv2")!)!;
        Assert.That(saved.CurrentRoomNumber, Is.EqualTo(1));
        Assert.That(saved.Hero().debuffs.Keys, Is.Empty);
    }

    [Test]
    public void ClosingTheWindowSavesWhateverMenuIsOpen()
    {
        Play();
        // The main menu now covers the run, so saving can't depend on the dungeon being the
        // current state.
        Database.gameState_usingMainMenu.AddToStack();
        Application.Quit();
        Assert.That(HealsIn("SavedGame.003.cv2"), Is.EqualTo(2));
    }

    [Test]
    public void ClosingTheWindowBetweenTwoRoomsLosesNothing()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.currentGameStruct.Hero().Gold = 77;
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: true, DungeonRoomLoadType.DevCommandWarp);
        // Stops halfway: the old room has been left, and the next is still being made. A save from
        // here must hold the new room number and also the gold earned before.
        Engine.RunUntil(static () => Database.gameState_creatingDungeonRoom.IsOnStack);
        Application.Quit();
        var saved = GameStruct.NewFromUncompressedBytes(Files.Read("SavedGame.001.cv2")!)!;
        Assert.That((saved.CurrentRoomNumber, saved.Hero().Gold), Is.EqualTo((1, 77u)));
    }

    [Test]
    public void APartyThatHasDiedIsNotSaved()
    {
        Play();
        // Room 0 counts as a place of death like any other. The file keeps its 1 heal, so quitting
        // wrote nothing.
        Game.currentGameStruct.partyDiedInRoomNumber = 0;
        Application.Quit();
        Assert.That(HealsIn("SavedGame.003.cv2"), Is.EqualTo(1));
    }

    // The file was copied or renamed: its name counts, not the slot that it says inside.
    [TestCase("SavedGame.005", "SavedGame.005.cv2")]
    [TestCase("SavedGame.copy", "SavedGame.001.cv2")]
    public void EveryFileIsARunOfItsOwn(string name, string savedAs)
    {
        // Slot 5 comes from the name of the file. The name with copy has no number, so that run
        // goes to the lowest free slot, which is 1.
        Play(name);
        Assert.That(GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false).result, Is.EqualTo(GameSaverResult.SavedOkay));
        Assert.That(HealsIn(savedAs), Is.EqualTo(2));
    }

    [Test]
    public void WhoeverHasTooManyRunsReadsWhatHelps()
    {
        // Takes all slots, so that the copy, which has no number of its own, finds none to be
        // saved in.
        for (byte id = 1; id <= FileSystem.MaxSavedGames; id++)
            Saved.AddOrReplaceFile(new File(File.NameOfSavedGame(id), FileType.SavedGame, RunWith(heals: 1)), commitFile: true, out _);
        Play("SavedGame.copy");
        GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false);
        // The advice must appear although the message about saving is switched off, because that
        // switch concerns successful saves.
        Step(2);
        Assert.That(Engine.Texts, Has.Some.Contains("delete one"));
    }

    [Test]
    public void AnotherRunInTheSlotIsNotWrittenOver()
    {
        Play();
        var other = SampleRun.With(rooms: 1);
        // Another time of creation makes this a different run from the one being played.
        other.timestamp_created = 5;
        // Replacing the content would keep the same File, which the run being played may hold.
        // Deleting it first gives the slot a new one.
        Saved.DeleteFile(Saved.GetExistingFile("SavedGame.003"));
        Saved.AddOrReplaceFile(new File("SavedGame.003", FileType.SavedGame, other.Bytes), commitFile: true, out _);
        GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false);
        // The other run keeps its 0 heals in slot 3, and the run being played goes to the free
        // slot 1 with its 2.
        Assert.That((HealsIn("SavedGame.003.cv2"), HealsIn("SavedGame.001.cv2")), Is.EqualTo((0, 2)));
    }

    [Test]
    public void AFailureIsNoSuccess()
    {
        Play();
        Directory.Delete(Files.DataFolder, recursive: true);
        // A plain file where the folder should be makes writing fail, and the folder can't be
        // created again either.
        System.IO.File.WriteAllText(Files.DataFolder, "in the way");
        Assert.That(GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: true),
            Is.EqualTo(new GameSaverOutcome(GameSaverResult.ErrorSaving, FileSystemOperationResult.Error_WriteFailed)));
        // Deleting succeeds when the file is gone already, since the result is what was wanted.
        Assert.That(Saved.DeleteFile(Saved.GetExistingFile("SavedGame.003")), Is.True, "there is nothing left to delete");
    }

    [TestCase(false)]
    [TestCase(true)]
    public void NobodyLeavesARunThatCouldNotBeSaved(bool diskIsBroken)
    {
        Play();
        if (diskIsBroken)
        {
            Directory.Delete(Files.DataFolder, recursive: true);
            System.IO.File.WriteAllText(Files.DataFolder, "in the way");
        }

        new Action_SaveCharactersAndReturnToTitleScreen().ExecuteAction();
        // Waits for an alert that offers an action, not for one that merely tells something.
        Engine.RunUntil(static () => Alert is { actionA: not null });
        // Dismissing one alert may bring up the next, hence the loop. Waving them away isn't
        // consent to lose the run, so with a broken disk the player stays in it.
        while (Alert != null)
            Game.alertBox.DismissCurrentAlert();
        Step(120);
        Assert.That(Game.PlayerIsRompingThroughDungeon, Is.EqualTo(diskIsBroken));
    }

    /// <summary>It decides whether he stays.</summary>
    [TestCase(true, "3 minutes ago")]
    [TestCase(false, "hasn't been saved")]
    public void WhoeverCouldNotSaveIsToldWhenHeLastDid(bool hasEverSaved, string answer)
    {
        // A save is written to this temporary name first. A folder of that name blocks slot 1
        // alone and leaves the rest of the disk usable.
        string blocked = Path.Combine(Files.DataFolder, "SavedGame.001.cv2.tmp");
        // Blocked before the run begins, even its first save fails. In the other case that save
        // succeeds, and the block follows below, where creating a folder that exists does no harm.
        if (!hasEverSaved)
            Directory.CreateDirectory(blocked);
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon);
        Directory.CreateDirectory(blocked);
        // 185 seconds are 3 minutes and 5 seconds, which the alert gives as 3 minutes.
        Run(seconds: 185f);
        Assert.That(Application.CloseWindow(), Is.False);
        Assert.That(Alert?.description, Does.Contain(answer));
    }

    /// <summary>A run that can't be written is left only by whoever has been told so.</summary>
    [Test]
    public void NobodyLosesARunWithoutKnowing(
        [Values("title", "quit", "window")] string way, [Values("disk is full", "folder is gone")] string fault, [Values] bool leaves)
    {
        var file = Play();
        if (fault == "disk is full" && OperatingSystem.IsLinux())
        {
            // On Linux, writing to this device fails as on a full disk, and the link leads the
            // temporary file there. Other systems take the branch below for both faults.
            System.IO.File.CreateSymbolicLink(Path.Combine(Files.DataFolder, "SavedGame.003.cv2.tmp"), "/dev/full");
        }
        else
        {
            Directory.Delete(Files.DataFolder, recursive: true);
            System.IO.File.WriteAllText(Files.DataFolder, "in the way");
        }

        if (way == "window")
        {
            // Closing the window leads straight to the warning. The other two ways first ask
            // whether to leave at all, and that question is answered with Return.
            Assert.That(Application.CloseWindow(), Is.False);
        }
        else
        {
            (way == "title" ? (Action)new Action_PromptToReturnToTitle() : new Action_PromptUserToExitApp(useSingleWordForTitle: false)).ExecuteAction();
            Answer(KeyCode.Return);
        }

        Assert.That(Alert?.id, Is.EqualTo(AlertID.LeavingUnsavedRun));
        Answer(leaves ? KeyCode.Return : KeyCode.Escape);
        Run(seconds: 3f);
        // Leaving for the title ends the run, so the pair is (false, false). Leaving by quit or
        // window gives (true, true), as the run is still there while the program quits. Whoever
        // stays gets (true, false).
        Assert.That((Game.PlayerIsRompingThroughDungeon, Application.IsQuitting), Is.EqualTo((!leaves || way != "title", leaves && way != "title")));

        void Answer(KeyCode key)
        {
            // The alert must be fully on show before the key is pressed. The two steps afterwards
            // let the answer take effect.
            Engine.RunUntil(static () => Game.alertBox.IsShowingFully);
            Press(key);
            Step(2);
        }
    }

    /// <summary>The run stays with the server. What was earned in it is written here, and whoever can't stay is at least told.</summary>
    [Test]
    public void WhatWasEarnedOnlineOutlivesAFullDisk()
    {
        string blocked = Path.Combine(Files.DataFolder, "Account.cv2.tmp");
        Directory.CreateDirectory(blocked);
        Device.Global.isOnline = true;
        Saved.QueueTaskToCommit(Database.list_tasks[0]);
        // Losing the connection tries to write the account. That fails because of the folder, and
        // the player is told on screen.
        Device.Global.OnDisconnectedFromServer();
        Step(5);
        Assert.That(Engine.FindText("Can't write: Account.cv2"), Is.Not.Null);

        // With the way free again, quitting must try once more, so what couldn't be written has to
        // be kept until then.
        Directory.Delete(blocked);
        Application.Quit();
        Assert.That(Files.Exists("Account.cv2"));
    }

    [Test]
    public void TheCrossOfTheWindowTellsWhatWouldBeLostWithoutSaving()
    {
        Play();
        // Without automatic saving the window can't simply save and close, although the disk is
        // fine.
        App.Global.options.autoSave.SetEnabled(false, saveToDisk: false);
        Assert.That(Application.CloseWindow(), Is.False);
        Assert.That(Alert?.description, Does.Contain("What isn't saved will be lost."));
        // The second press counts as consent once the alert can be read, so the test waits for
        // that.
        Engine.RunUntil(static () => Game.alertBox.IsShowingFully);
        Assert.That(Application.CloseWindow(), "pressed again it is an answer");
    }

    [Test]
    public void ADamagedRunChangesNothing()
    {
        // The first 50 bytes of a good run can't be loaded. Nothing was in this slot before, so
        // there is no older run to fall back on.
        byte[] damaged = RunWith(heals: 1)[..50];
        var file = Saved.AddOrReplaceFile(new File("SavedGame.002", FileType.SavedGame, damaged), commitFile: true, out _)!;
        var before = Game.currentGameStruct;
        Assert.That(Game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false), Is.False);
        // The same object must still be in place: the file has to be judged before the current run
        // is replaced.
        Assert.That(Game.currentGameStruct, Is.SameAs(before));
        Assert.That(Game.PlayerIsRompingThroughDungeon, Is.False);
        Assert.That(Alert, Is.Not.Null);
        Assert.That(Files.Read("SavedGame.002.cv2"), Is.EqualTo(damaged));
    }

    [Test]
    public void TheRunFromBeforeTheLastSaveIsBetterThanADamagedOne()
    {
        // A good run has to be on disk first, so that the next write has something to keep as the
        // run from before.
        Files.Write("SavedGame.002.cv2", RunWith(heals: 4));
        var file = Saved.AddOrReplaceFile(new File("SavedGame.002", FileType.SavedGame, [1, 2, 3]), commitFile: true, out _)!;
        Assert.That(Game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false), Is.True);
        Engine.RunUntil(static () => Alert != null);
        // The covering transition must not have begun while the alert waits for its answer, or
        // nobody could read it.
        Assert.That(Game.dungeonRoomTransitioner.Enabled, Is.False, "the alert stands behind the cover");
        Run(seconds: 1f);
        Press(KeyCode.Return);
        Engine.RunUntil(static () => Alert == null && Game.GameState == Database.gameState_rompingThroughDungeon);
        // 4 heals come from the older run. The damaged bytes aren't thrown away but put aside
        // under another name.
        Assert.That(Game.currentGameStruct.healsFromCindervale, Is.EqualTo(4));
        Assert.That(Files.Read("SavedGame.002.cv2.damaged"), Is.EqualTo(new byte[] { 1, 2, 3 }));
    }

    [Test]
    public void AfterAGameOverTheSamePartyBeginsAnew()
    {
        var file = Game.gameSetup.CreateNewGame(GameSetupMode.CouchCoop, totalHumanPlayers: 2, Ruleset.Default.ID)!;
        Game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false);
        // The second player gets a body of his own, so that a restart with fresh characters would
        // show.
        Game.currentGameStruct.netIDDatabase.playerStructs.At(1).Value.CreatureStruct!.creatureBodyID = CreatureBodyID.Kitten;

        var restart = Database.gameState_quickRestart;
        // The party is noted while its run is still there. The file is deleted next, as after a
        // game over, and the restart then works from what was noted.
        restart.PopulateQuickRestartCreatureBlobs();
        Game.DeleteLastSavedGameFileLoaded();
        restart.AddToStack();
        Engine.RunUntil(() => !restart.IsOnStack && Game.GameState == Database.gameState_rompingThroughDungeon);

        Assert.That(Game.TotalHumanPlayers, Is.EqualTo(2));
        Assert.That(Game.currentGameStruct.netIDDatabase.playerStructs.Values.Select(static player => player.CreatureStruct!.creatureBodyID).Last(),
            Is.EqualTo(CreatureBodyID.Kitten));
        // The old file is gone and the new run has made its own, which leaves one.
        Assert.That(Saved.TotalSavedGameFiles, Is.EqualTo(1));
    }

    [Test]
    public void TheBloodOfTheLastRunIsNotInTheNextOne()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        // Puts a puddle into the room itself, so the restart has something visible to clear away.
        Database.decalGroup_bloodPuddles.CreateDecal(DecalID.BloodPuddle_01, Game.humanPlayers[0].creature!.body!.Object.Position, 0f, 1f, out _);

        var restart = Database.gameState_quickRestart;
        restart.PopulateQuickRestartCreatureBlobs();
        restart.AddToStack();
        Engine.RunUntil(() => !restart.IsOnStack && Game.GameState == Database.gameState_rompingThroughDungeon);
        Assert.That(Game.dungeonRoom.instantiatedDecals, Is.Empty);
    }

    [Test]
    public void BloodThatIsSwitchedOffIsStillInTheFile()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        var marks = Game.currentGameStruct.CurrentDungeonRoomStruct!.decalStructs;
        // The mark goes into the data of the room, with no decal made on screen, as when blood
        // isn't drawn. Preparing the save must not take the missing decal as a reason to drop it.
        marks.Add(new DecalStruct { id = DecalID.BloodPuddle_01 });
        Game.currentGameStruct.OnAboutToBeSavedToDisk();
        Assert.That(marks.Exists(static mark => mark.id == DecalID.BloodPuddle_01));
    }

    [Test]
    public void ARestartThatFailsEndsOnTheTitle()
    {
        Play();
        // Without a mode no new run can be set up. The restart must report that and go to the
        // title, instead of staying on the stack for ever.
        Game.currentGameStruct.gameSetupMode = GameSetupMode.Null;
        ExpectError("gameSetupMode is null");
        Database.gameState_quickRestart.AddToStack();
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
    }

    [Test]
    public void TenReturnsFromARunLeaveNothingBehind()
    {
        int objects = 0;
        for (int i = 0; i < 10; i++)
        {
            Play();
            Run(seconds: 0.5f);
            Database.gameState_returningToTitleScreen.AddToStack();
            Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
            // Pools still grow in the first rounds, so the count is taken after the second return.
            // Eight more returns must leave it unchanged.
            if (i == 1)
                objects = TotalComponents; // by now every pool has what it needs
        }
        // Back on the title there is one state on the stack, and no run counts as set.
        Assert.That((Game.TotalGameStatesInStack, Game.currentGameStruct.hasBeenSet), Is.EqualTo((1, false)));
        Assert.That(TotalComponents, Is.EqualTo(objects));
    }
}
