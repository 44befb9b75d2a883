/*
 * Plays a running dungeon to check that a waypoint takes one or two heroes to room 0 and from
 * there back to the room they left. A new game is started and warped from room to room until one
 * has a waypoint; then the heroes are put beside it and interact is requested. The waypoint is
 * looked up anew at each use, in whichever room is current, so a room change must have ended
 * before anything touches it.
 */
namespace Cindervale.Tests;

public sealed class WaypointTests : GameTest
{
    private static GameStruct Dungeon => Game.currentGameStruct;
    private static DungeonRoomObject_Waypoint Waypoint =>
        (DungeonRoomObject_Waypoint)Dungeon.netIDDatabase.GetWaypointStructForRoomNumber(Dungeon.CurrentRoomNumber)!.roomObject!;

    /// <summary>
    /// The right state alone is not enough: the room must also be ready and the fade over, or the
    /// next step would act on a room still changing.
    /// </summary>
    private void Arrive() => Engine.RunUntil(
        static () => Game.dungeonRoom.IsReady && Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    /// <summary>
    /// Returns the first room from 1 upwards that has a waypoint, and leaves the party standing in
    /// it.
    /// </summary>
    private ushort EnterRoomWithWaypoint(int players)
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonAsNewGame(players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, players, Ruleset.Default.ID);
        Arrive();
        Assert.That(Waypoint.CanInteractWith(Game.activeHumanPlayers[0].creature!.creatureStruct), Is.False, "it leads nowhere yet");
        for (ushort room = 1; ; room++)
        {
            Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
                NetID.zero, room, LoadingSpeed.Quick, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
            Arrive();
            if (Dungeon.netIDDatabase.GetWaypointStructForRoomNumber(room) != null)
                return room;
        }
    }

    /// <summary>On its right side: at home somebody stands there whom one could talk to.</summary>
    private void Use(params int[] players)
    {
        // Player 0 is put 0.7 to the side and player 1 0.5, so that two heroes do not share one
        // spot. Only player 0 makes the request, whoever is moved.
        foreach (int player in players)
            Game.activeHumanPlayers[player].creature!.body!.Object.Position = Waypoint.Object.Position + new Vector2(0.7f - 0.2f * player, -0.9f);
        Step();
        Game.activeHumanPlayers[0].creature!.body!.requests.interact = true;
        Step(2);
    }

    [TestCase(1), TestCase(2)]
    public void LeadsThePartyHomeAndBackAgain(int players)
    {
        ushort room = EnterRoomWithWaypoint(players);
        if (players == 2)
        {
            Game.activeHumanPlayers[1].creature!.body!.Object.Position = Waypoint.Object.Position + new Vector2(9f, 0f);
            Use(0);
            Assert.That(Database.gameState_usingWaypoint.IsOnStack, Is.False, "one waits for the other");
        }

        var everybody = Enumerable.Range(0, players).ToArray();
        // Home comes first, since the way back starts at the waypoint of room 0.
        foreach (ushort target in (ReadOnlySpan<ushort>)[0, room])
        {
            Use(everybody);
            Assert.That(Database.gameState_usingWaypoint.IsOnStack);
            Engine.RunUntil(() => Dungeon.CurrentRoomNumber == target);
            Arrive();
            Run(seconds: 0.5f);
            foreach (int player in everybody)
            {
                var body = Game.activeHumanPlayers[player].creature!.body!;
                // Somebody may wait there and press them aside.
                Assert.That(body.IsGrounded && Vector2.Distance(body.Object.Position, Waypoint.Object.Position) < 2f);
            }
        }
    }
}
