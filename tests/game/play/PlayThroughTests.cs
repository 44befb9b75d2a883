/*
 * Plays seeded runs from start to a given room by steering a hero with key presses, and checks
 * what must hold on the way. Begin sets up the run and waits until the hero can move; a
 * SteeredParty then walks on to the room asked for. One test compares the bytes of two equal runs,
 * another follows bag and chests through going back, saving and loading, and a third lets two
 * players share a run. Begin has to come before ReachRoom, as it chooses the seed and the number
 * of players.
 */
namespace Cindervale.Tests;

/// <summary>
/// Whole runs, played with real keys through real rooms. Every exception, logged error, room without a way out and minute without progress is a fault.
/// </summary>
public sealed class PlayThroughTests : GameTest
{
    /// <summary>
    /// The seed has to be set before the dungeon is entered, and devices are handed out before the
    /// wait for the first room to fade in. Health is made unlimited at the end, so a run tests the
    /// way through and not how well the hero fights.
    /// </summary>
    private void Begin(string seed, int players = 1)
    {
        Game.gameSetup.seed = seed;
        Game.gameSetup.EnterDungeonAsNewGame(players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, players, Ruleset.Default.ID);
        Game.HandOutInputDevices();
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.cheats.unlimitedHealth.isEnabled = true;
    }

    private void Play(string seed, int rooms, int helps = 0)
    {
        Begin(seed);
        new SteeredParty(Engine, helps, new SteeredHero(Engine)).ReachRoom(rooms);
    }

    /// <summary>
    /// Reaching room 11 means that ten rooms lie behind him.
    /// </summary>
    [TestCase("ember")]
    [TestCase("kitten")]
    [TestCase("ash")]
    [TestCase("horn")]
    [TestCase("vale")]
    public void TheFirstTenRoomsCanBePlayed(string seed) => Play(seed, rooms: 11);

    /// <summary>Or no failure of the others could be had again.</summary>
    [Test]
    public void TheSameKeysGiveTheSameRun()
    {
        Play("echo", rooms: 4);
        byte[] first = Game.currentGameStruct.Bytes;
        // The engine is stopped and started between the runs, so the second begins as the first
        // did. State carried over from the first run could make the bytes differ for another
        // reason than the keys.
        StopEngine();
        StartEngine();
        StartGame();
        Play("echo", rooms: 4);
        Assert.That(Game.currentGameStruct.Bytes, Is.EqualTo(first));
    }

    /// <summary>He looks into his bag in each room, goes back now and then, and closes the game.</summary>
    [Test]
    public void WhateverAHeroFindsStaysHis()
    {
        Begin("hoard");
        string[] bag = [];
        for (int room = 1; room <= 9; room++)
        {
            new SteeredParty(Engine, 0, new SteeredHero(Engine)).ReachRoom(room);
            // Each entry holds net ID, name and strength, so an item that vanished or changed
            // since the last look fails here, while new finds are allowed.
            Assert.That(Bag(), Is.SupersetOf(bag), $"before room {room}");
            foreach (var key in new[] { KeyCode.I, KeyCode.Up, KeyCode.M, KeyCode.Down, KeyCode.Return, KeyCode.Escape })
            {
                Press(key);
                Run(seconds: 0.5f);
            }

            // The keys may open and close pages, but must leave him in the dungeon, where the next
            // ReachRoom can steer him.
            Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
            bag = Bag();
            // Rooms 3, 6 and 9 go on to the way back, the save and the load.
            if (room % 3 != 0)
                continue;
            string[] chests = Chests();
            GoBackARoom();
            Assert.That(Chests(), Is.EqualTo(chests), $"after room {room}");
            GameSaver.SaveGameImmediately(Game.currentGameStruct, showGameSavedMessage: false);
            Database.gameState_returningToTitleScreen.AddToStack();
            Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
            // Single throws unless there is exactly one saved run, so saving the same run three
            // times must not leave three files.
            Assert.That(Game.LoadSavedGameFromFile(App.Global.fileSystem.SavedGameFiles.Single(), LoadingSpeed.Regular, isQuickRestart: false));
            Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
            Game.cheats.unlimitedHealth.isEnabled = true;
            Assert.That(Bag(), Is.EqualTo(bag), $"loaded in room {room}");
            Assert.That(Chests(), Is.EqualTo(chests), $"loaded in room {room}");
        }

        static string[] Bag() =>
            [.. Game.activeHumanPlayers[0].CreatureStruct!.inventoryStruct.GetAllInventoryItemStructs(Game.currentGameStruct.netIDDatabase)
                .Select(static item => $"{item!.netID} {item.Name} {item.Strength}")];

        static string[] Chests() => [.. Game.currentGameStruct.netIDDatabase.dungeonRoomObjectStructs.Values.OfType<DungeonRoomObjectStruct_TreasureChest>()
            .Select(static chest => $"{chest.netID} {Game.currentGameStruct.netIDDatabase.GetInventoryItemStruct(chest.currentItemNetID)?.Name}")];
    }

    /// <summary>
    /// Puts the hero into the west corridor, 4 units to the left in its own space, and leaves the
    /// change of room to the game. The wait ends when the room number has fallen and the fade is
    /// over.
    /// </summary>
    private void GoBackARoom()
    {
        ushort from = Game.currentGameStruct.CurrentRoomNumber;
        var database = Game.currentGameStruct.netIDDatabase;
        var corridor = database.GetDungeonRoomObjectStructForRoom(Game.currentGameStruct.currentDungeonRoomNetID, DungeonRoomObjectID.CorridorWest)!;
        Game.activeHumanPlayers[0].creature!.body!.Object.Position = corridor.roomObject!.Object.ToWorld(new Vector2(-4f, 0f));
        Engine.RunUntil(() => Game.currentGameStruct.CurrentRoomNumber < from && !Game.dungeonRoomTransitioner.IsActiveOrFading);
    }

    [Test]
    public void TwoPlayersFindTheirWayTogether()
    {
        var pad = Engine.Devices.AttachPad("Xbox Wireless Controller");
        // The pad gets two frames to be noticed before Begin hands out the devices.
        Step(2);
        Begin("twins", players: 2);
        new SteeredParty(Engine, 0, new SteeredHero(Engine), new SteeredHero(Engine, player: 1, pad)).ReachRoom(6);
    }

    [Explicit("Takes some minutes: dotnet test --filter TwoHundredRooms")]
    [TestCase("marathon")]
    [TestCase("claw")]
    [TestCase("lantern")]
    public void TwoHundredRoomsInARow(string seed) => Play(seed, rooms: 200, helps: 20);
}
