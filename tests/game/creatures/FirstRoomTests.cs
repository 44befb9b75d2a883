/*
 * Plays a new run from a fixed seed, warps to the room under test and sends the hero against its
 * dark foes until they are gone, he is dead or the frames run out. The hero walks by his own AI,
 * while the loop only picks the target and presses attack for him. Arrive has to finish after the
 * entry and again after the warp, since the foes and the hero are looked up in the room that is
 * current then.
 */
namespace Cindervale.Tests;

/// <summary>The whole chain at once: a new run, a room that was grown, foes that fight, and a hero who walks up to them and strikes.</summary>
public sealed class FirstRoomTests : GameTest
{
    /// <summary>
    /// Both conditions are needed: a room can be ready while the picture is still fading.
    /// </summary>
    private static void Arrive(Headless engine) => engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    private static Creature? NearestFoe(Vector2 to)
    {
        Creature? nearest = null;
        foreach (var thing in Game.dungeonRoom.creatureContainer.Children)
        {
            // The pattern demands a body, which is why nearest.body can be read without a check
            // once a foe was chosen.
            if (thing.Get<Creature>() is { IsAlive: true, Faction.IsDark: true, body: { } body } foe &&
                (nearest == null || Vector2.Distance(to, body.CenterPointPosition) < Vector2.Distance(to, nearest.body!.CenterPointPosition)))
            {
                nearest = foe;
            }
        }

        return nearest;
    }

    [TestCase((ushort)1)]
    [TestCase((ushort)2)]
    public void ABeginnerSurvives(ushort roomNumber)
    {
        Game.gameSetup.seed = "vale";
        Game.seedFactory_generic.InitSeedFactory(1);
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Arrive(Engine);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, roomNumber, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive(Engine);

        var player = Game.humanPlayers[0];
        var hero = player.creature!;
        var body = hero.body!;
        player.Enabled = false; // he finds his way as minions do
        Assert.That(NearestFoe(body.CenterPointPosition), Is.Not.Null);
        // At most 3600 frames, a minute at 60 a second. The nearest foe is looked up anew each
        // frame, so the hero turns to the next one as soon as one has fallen, and null ends the
        // loop.
        for (int frame = 0; frame < 60 * 60 && hero.IsAlive && NearestFoe(body.CenterPointPosition) is { body: { } foe }; frame++)
        {
            // The path is renewed twice a second, because foes move and the nearest may have
            // become another.
            if (frame % 30 == 0)
                hero.ai.AStar_BeginNavigatingToSpecificTransform(foe.centerPoint);
            if (frame % 20 == 0 && Vector2.Distance(foe.CenterPointPosition, body.CenterPointPosition) < 1.9f)
            {
                body.FlipTowardsPositionX(foe.CenterPointPosition.X);
                body.requests.attackIsDown = body.requests.attackIsDown_LEGIT = true;
            }

            Step();
        }

        Assert.That(hero.IsAlive);
        Assert.That(NearestFoe(body.CenterPointPosition), Is.Null, "everybody is beaten");
    }
}
