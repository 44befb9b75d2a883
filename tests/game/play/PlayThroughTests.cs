namespace Cindervale.Tests;

/// <summary>Whole runs, played with real keys through real rooms. Every exception, logged error, room without a way out and minute without progress is a fault.</summary>
public sealed class PlayThroughTests : GameTest
{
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

    // Foes decide by chance, and the steered hero is no master: what stops him twice in a row is a fault of the room.
    [Retry(2)]
    [TestCase("ember")]
    [TestCase("kitten")]
    [TestCase("ash")]
    [TestCase("horn")]
    [TestCase("vale")]
    public void TheFirstTenRoomsCanBePlayed(string seed) => Play(seed, rooms: 11);

    [Retry(2)]
    [Test]
    public void TwoPlayersFindTheirWayTogether()
    {
        var pad = Engine.Devices.AttachPad("Xbox Wireless Controller");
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
