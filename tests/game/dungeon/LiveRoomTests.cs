namespace Cindervale.Tests;

/// <summary>Rooms as they stand in the scene.</summary>
public sealed class LiveRoomTests : GameTest
{
    private static DungeonRoom Room => Game.dungeonRoom;

    private void BeginRun()
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Database.DefaultRuleset.ID);
        Arrive();
    }

    private void Arrive() => Engine.RunUntil(static () => Room.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    private void Enter(ushort roomNumber)
    {
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, roomNumber, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
    }

    [Test]
    public void ARunBeginsInTheHomeRoom()
    {
        BeginRun();
        var hero = Game.activeHumanPlayers[0].creature!;
        Run(seconds: 0.5f);
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
        Assert.That(hero.body!.IsGrounded);
        Assert.That(Vector2.Distance(hero.body.Object.Position, Room.PlayerCreatureSpawnPosition), Is.LessThan(0.3f));
    }
}
