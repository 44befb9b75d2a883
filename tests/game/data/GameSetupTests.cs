/*
 * Starts new runs through the game's setup and checks what arrives in the current run, the save
 * slots and the account. EnterDungeonAsNewGame answers whether a run was begun, and the run's
 * records can be inspected as soon as it returns. Tests that need the dungeon itself let the
 * engine run until it is being played.
 */
namespace Cindervale.Tests;

public class GameSetupTests : GameTest
{
    [Test]
    public void ANewRunIsPlayedFromItsFile()
    {
        // The capital letter and the trailing space must both vanish: the run's stream reports
        // "kitten" as its seed.
        Game.gameSetup.seed = "Kitten "; // as a friend has heard it
        Assert.That(Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID));
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon);
        var run = Game.currentGameStruct;
        Assert.That((run.savefileID, run.TotalPlayers, run.CurrentRoomNumber, run.hasBeenSet), Is.EqualTo(((byte)1, 1, (ushort)0, true)));
        Assert.That(run.seedFactory_roomCreation.initialSeed_string, Is.EqualTo("kitten"));
        Assert.That(Game.lastSavedGameFileLoaded!.NameWithExtension, Is.EqualTo("SavedGame.001.cv2"));
    }

    [Test]
    public void NobodyStandsBeforeTheHomeRoomsDoorOnceTheStoryHasBegun()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        // The room must be ready too, because the door's object in the world is used below.
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && Game.dungeonRoom.IsReady);
        var run = Game.currentGameStruct;
        var door = run.CurrentDungeonRoomStruct!.GetEasternDoorStruct(run.netIDDatabase)!;
        // Shows that something does block the door at first; without this, the check after raising
        // the door would prove nothing.
        Assert.That(Game.HasBlockOnPoint(door.roomObject!.Object.Position));
        run.EnsureHomeRoomDoorIsUp();
        Assert.That((door.doorState, Game.HasBlockOnPoint(door.roomObject.Object.Position)), Is.EqualTo((DoorState.Open, false)));
    }

    [TestCase(true, InventoryItemID.Weapon_Bow)]
    [TestCase(false, InventoryItemID.Weapon_Axe)]
    public void TheNextRunBeginsWithTheHeroesOfTheLast(bool mayBeginWithBows, InventoryItemID weapon)
    {
        // A completed task unlocks the bow. Without it the hero keeps body and class from the last
        // run but carries an axe.
        if (mayBeginWithBows)
            Game.account.dict_taskProgress[TaskID.UnlockWeapon_Bow] = new TaskProgress { taskID = TaskID.UnlockWeapon_Bow, unixTimestamp_dateCompleted = 1 };
        Game.account.lastUsedHumanPlayerInfos[0] = new LastUsedPlayerInfo(CreatureBodyID.Dog, CharacterClassID.BowMaster, "Mia");
        Assert.That(Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID));
        var hero = Game.currentGameStruct.netIDDatabase.GetFirstPlayerStruct()!.CreatureStruct!;
        Assert.That((hero.creatureBodyID, hero.CurrentWeaponStruct!.itemID), Is.EqualTo((CreatureBodyID.Dog, weapon)));

        // The body is changed in the run, not in the account, so the saved info has to be taken
        // from the living hero.
        hero.creatureBodyID = CreatureBodyID.Ghoul;
        Game.account.SaveAndCommitLastUsedHumanPlayerInfos();
        Game.ImportAccountFromFileSystem();
        Assert.That(Game.account.lastUsedHumanPlayerInfos[0], Is.EqualTo(new LastUsedPlayerInfo(CreatureBodyID.Ghoul, hero.characterClassID, "Mia")));
    }

    [Test]
    public void WithoutAFreeSlotThereIsNoRun()
    {
        var files = App.Global.fileSystem;
        // Slots count from 1 to the maximum inclusive. Each gets a single byte, so a run written
        // over one would show in its length.
        for (byte slot = 1; slot <= FileSystem.MaxSavedGames; slot++)
            files.AddOrReplaceFile(new File(File.NameOfSavedGame(slot), FileType.SavedGame, [1]), commitFile: false, out _);
        var before = Game.currentGameStruct;
        Assert.That(Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, 2, Ruleset.Default.ID), Is.False);
        // A refused start must leave the current run in place, as the very same object.
        Assert.That(Game.currentGameStruct, Is.SameAs(before));
        Assert.That(files.SavedGameFiles.Select(static file => file.bytes.Length), Is.All.EqualTo(1), "nobody's run was written over");
    }
}
