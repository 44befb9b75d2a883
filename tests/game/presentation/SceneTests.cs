/*
 * Plays the game's scripted scenes and checks that the world ends up the same at whatever phase a
 * scene is skipped. Most tests prepare a room, start one scene and hand over to Watch, which
 * presses through the lines, skips at the given phase and waits until the cutscene is inactive.
 * Watch checks what holds after each scene it plays, and the test then checks what its own scene
 * should leave behind. The remaining tests cover a trigger, the question that a key press brings
 * up, and a run that ends in mid-scene.
 */
namespace Cindervale.Tests;

/// <summary>Whoever skips a scene misses words and lights, and nothing else.</summary>
public sealed class SceneTests : GameTest
{
    private static Cutscene Cutscene => Game.cutscene;

    /// <summary>
    /// Starts a run for one player and returns the hero's creature. It waits both for the dungeon
    /// state and for the end of the room transition, and only then hands out input devices, so a
    /// test can press keys as soon as this returns.
    /// </summary>
    private Creature EnterHomeRoom()
    {
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.HandOutInputDevices();
        return Game.GetFirstActiveHumanPlayer()!.creature!;
    }

    /// <summary>Reads every line, up to a phase, and there wants to see no more. Behind the last phase the scene ends by itself.</summary>
    private void Watch(int upToPhase)
    {
        // A round lets at least 0.1 seconds pass, so 2000 rounds give a scene about 200 seconds
        // before it counts as hanging. The loop ends when a fade begins, whether this method asked
        // for it or the scene came to its own end.
        for (int steps = 0; !Cutscene.IsFadingToBlack; steps++)
        {
            Assert.That(steps, Is.LessThan(2000), $"It hangs in phase {Game.CurrentScriptedSequence?.Phase}.");
            // The phase is compared for equality. A phase that comes and goes between two looks is
            // therefore passed over, and the scene is then watched to its end.
            if (Game.CurrentScriptedSequence!.Phase == upToPhase)
            {
                // Lets the phase get going, so that the skip lands in the middle of its work and
                // not at its very start.
                Run(seconds: 0.2f);
                Cutscene.BeginFadingToBlack(CutsceneFinishType.Skip);
            }
            else if (Game.dialogueBox.IsActive || Game.speechBubbleCanvas.SomebodySpeaks)
            {
                Press(KeyCode.Return);
            }

            Run(seconds: 0.1f);
        }

        // The loop stops when the fade begins, but the cutscene is still active then. The results
        // are looked at only when it is over.
        Engine.RunUntil(static () => !Cutscene.IsActive);
        // These four checks hold for any scene: play goes on, the camera is free, and neither a
        // sequence nor a dialogue is left. Callers need to check only what their own scene
        // changes.
        Assert.Multiple(static () =>
        {
            Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
            Assert.That(Game.gameCamera.mode, Is.EqualTo(GameCameraMode.Default));
            Assert.That(Game.CurrentScriptedSequence, Is.Null);
            Assert.That(Game.dialogueBox.IsActive, Is.False);
        });
    }

    /// <summary>
    /// NUnit's Range includes both ends, so this runs eleven times, for phases 0 to 10.
    /// </summary>
    [Test]
    public void TheRitualEndsTheSameWay([Range(0, 10)] int phase)
    {
        EnterHomeRoom();
        var run = Game.currentGameStruct;
        // The start is asserted because Watch reads the phase of the current sequence at once and
        // would fail on null.
        Assert.That(ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomIntro_v2));
        Watch(phase);
        Assert.Multiple(() =>
        {
            Assert.That(run.GetWorldEvent(WorldEventID.HomeRoomRitual).hasHappened);
            // Collects the numbers of shelves whose kitten still has a creature, so a failure
            // names the shelves. A shelf without a kitten gives null and counts as empty.
            Assert.That(Enumerable.Range(0, GameStruct.TotalKittenShelves).Where(shelf => run.GetKittenOfShelf(shelf)?.creature != null), Is.Empty, "kittens");
            Assert.That(run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(run.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_Door>()
                .Select(static door => door.doorState), Is.All.EqualTo(DoorState.Open));
            Assert.That(((DungeonRoomObject_Waypoint)run.netIDDatabase.GetWaypointStructForRoomNumber(0)!.roomObject!).containers[0].Active,
                "The waypoint is as it was.");
            Assert.That(Engine.Find("Orb"), Is.Null, "spells");
        });
    }

    [Test]
    public void ARaidEndsTheSameWay([Range(0, 8)] int phase)
    {
        EnterHomeRoom();
        var run = Game.currentGameStruct;
        // Counted before the raid begins, so that raiders who stay behind show up as a higher
        // number afterwards.
        int residents = run.netIDDatabase.creatureStructs.Count;
        Assert.That(ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomKittenSnatching));
        Watch(phase);
        Assert.Multiple(() =>
        {
            Assert.That(run.GetWorldEvent(WorldEventID.HomeRoomRitual).hasHappened);
            Assert.That(Enumerable.Range(0, GameStruct.TotalKittenShelves).Where(shelf => run.GetKittenOfShelf(shelf)?.creature != null), Is.Empty, "kittens");
            Assert.That(run.netIDDatabase.creatureStructs, Has.Count.EqualTo(residents), "The raiders have left.");
            Assert.That(run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(run.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_Door>()
                .Select(static door => door.doorState), Is.All.EqualTo(DoorState.Open));
        });
    }

    [Test]
    public void ATriggerBeginsItsSceneOnce()
    {
        // The trigger is first placed with the hero elsewhere, then he is put on it, and after the
        // skip a second object is made from the same record. That one must stay quiet, which shows
        // that the record, not the object, keeps what has happened.
        var hero = EnterHomeRoom();
        var run = Game.currentGameStruct;
        var record = new DungeonRoomObjectStruct_GenericTrigger(
            DungeonRoomObjectID.Trigger_HomeRoomKittenSnatching_RozeraduEntrance, new Vector2(1f, -1f), enableTrigger: true)
        {
            parentDungeonRoomNetID = run.currentDungeonRoomNetID,
        };
        run.netIDDatabase.InsertNewStruct(record, NetIDType.Master);
        Game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(record);
        Run(seconds: 0.2f);
        Assert.That(Game.CurrentScriptedSequence, Is.Null, "Nobody is there.");

        // Puts the hero straight onto the trigger's spot instead of walking him there. The short
        // run that follows gives the trigger time to notice him.
        hero.body!.Object.Position = SpawnVector.ToWorldPosition(record.spawnVector);
        Run(seconds: 0.2f);
        Assert.That(Game.CurrentScriptedSequence?.id, Is.EqualTo(ScriptedSequenceID.HomeRoomKittenSnatching));
        Cutscene.BeginFadingToBlack(CutsceneFinishType.Skip);
        Engine.RunUntil(static () => !Cutscene.IsActive);
        Game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(record);
        Run(seconds: 0.2f);
        Assert.That(Game.CurrentScriptedSequence, Is.Null, "Its record remembers.");
    }

    [Test]
    public void ARescueEndsTheSameWay([Range(0, 7)] int phase)
    {
        // Letters in the drawing mark places, and CellOf turns them into cells for the hero and
        // the kitten.
        var ground = TrainingGround.Hall("#.h..k..#");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var kitten = ground.AddCreature(CreatureTemplateID.LockedAreaKitten, ground.CellOf('k')).creatureStruct;
        // Set before the scene begins, because this is the blessing that the players must have
        // received at the end.
        kitten.blessingIDToGrant = BlessingID.Speedy;
        Step(2);
        ScriptedSequenceStarter.Begin(kitten.creature!.body!, ScriptedSequenceID.RescueKittenAndReceiveBlessing);
        Watch(phase);
        Assert.That(Game.currentGameStruct.PlayersHaveReceivedBlessing(BlessingID.Speedy));
        Assert.That(kitten.creature, Is.Null, "It has gone home.");
    }

    [Test]
    public void AnOfferingEndsTheSameWay([Range(0, 10)] int phase)
    {
        var ground = TrainingGround.Hall("#.h..p..#", height: 2);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var pedestal = (Pedestal)ground.Add(new PedestalStruct(
            ground.CellOf('p'), new OfferingStruct(OfferingID.Mushroom_Green, CurseID.MagesSpawnInPairs, hasBeenUsed: false), NetID.zero, maskCurse: false));
        Step(2);
        // The pedestal itself begins the scene here. It must be running when this returns, since
        // Watch reads the current sequence straight away.
        pedestal.DoOpeningSequence();
        Watch(phase);
        Step(2);
        Assert.Multiple(() =>
        {
            Assert.That(Game.currentGameStruct.OfferingHasBeenAccepted(OfferingID.Mushroom_Green));
            Assert.That(hero.creatureStruct.debuffs.Keys, Does.Contain(DebuffID.PoisonImmunity), "It was promised for the whole run.");
            Assert.That(hero.body!.Object.ActiveInTree);
            Assert.That(pedestal.fakeObjectContainer.Active, Is.False, "The pedestal is empty.");
            Assert.That(Engine.Find("Orb"), Is.Null);
        });
    }

    [Test]
    public void WhoeverPressesAKeyIsAskedAndTheSceneWaits()
    {
        EnterHomeRoom();
        ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomIntro_v2);
        Run(seconds: 0.5f);
        // Escape is pressed three times: the first asks and stops the clock, the second declines
        // and lets the scene go on, and the third asks again so that E can accept. The clock must
        // run again after either answer.
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(AlertBox.IsShowingAlertWithID(AlertID.PromptToSkipCutscene));
        Assert.That(Clock.Scale, Is.Zero);

        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(Clock.Scale, Is.EqualTo(1f), "He wants to see it after all.");
        Assert.That(Cutscene.IsFadingToBlack, Is.False);

        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Press(KeyCode.E);
        Run(seconds: 0.5f);
        Engine.RunUntil(static () => !Cutscene.IsActive);
        Assert.That(Clock.Scale, Is.EqualTo(1f));
    }

    [Test]
    public void NothingOfASceneIsLeftWhenTheRunEndsInIt()
    {
        EnterHomeRoom();
        ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomIntro_v2);
        Run(seconds: 0.5f);
        // Sends the game back to the title while the scene is still playing, without skipping it
        // first. Leaving the run has to clear both the cutscene and its sequence.
        Database.gameState_returningToTitleScreen.AddToStack();
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        Assert.That((Cutscene.IsActive, Game.CurrentScriptedSequence), Is.EqualTo((false, (ScriptedSequence?)null)));
    }

    private static AlertBox AlertBox => Game.alertBox;
}
