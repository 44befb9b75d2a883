/*
 * Checks that archers around a hero keep out of a fighter's way and change their ground when they
 * shoot or lose their line. Enter builds the room with a hero and two archers, and each test waits
 * for a state of their AI before it measures or moves anybody.
 */
namespace Cindervale.Tests;

/// <summary>Whoever waits around a hero disturbs no fight.</summary>
public sealed class ChangingSpotsTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    /// <summary>
    /// Returns the archers in the order a, b. The sign c is left to the test, as a foe's place or
    /// as a mere spot.
    /// </summary>
    private List<Creature> Enter(params string[] plan)
    {
        ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(plan[0].Length, plan.Length), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foes = "ab".Select(sign => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf(sign), faceWest: true)).ToList();
        foes.ForEach(foe => ground.Arm(foe, InventoryItemID.Weapon_Bow, ElementID.Physical));
        return foes;
    }

    [Test]
    public void WhoeverShootsFromAFewStepsAwayKeepsNoBladeFromAHero()
    {
        const float FewSteps = 4.4f; // units
        var archers = Enter("####################", "#..................#", "#..................#", "#......ab..h..c....#", "####################");
        var axe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('c'), faceWest: true);
        ground.Arm(axe, InventoryItemID.Weapon_Axe, ElementID.Physical);
        // Enter makes them face west, but here the hero is east of them.
        archers.ForEach(archer => archer.body!.FlipTowardsPositionX(hero.body!.CenterPointPosition.X));
        Engine.RunUntil(() => axe.ai.state == CreatureAIState.Pursuing && archers.TrueForAll(static archer => archer.ai.state == CreatureAIState.Pursuing));
        // Moved only once all three pursue, so that the axe bearer has to decide with both archers
        // already close.
        foreach (var archer in archers)
            archer.body!.Object.Position = archer.body.Object.Position with { X = hero.body!.Object.Position.X - FewSteps };
        Step();
        Assert.That(axe.ai.HoldsBack, Is.False);
    }

    [Test]
    public void OneOfSeveralWhoShootLeavesHisGroundAfterAShot()
    {
        const float OtherGround = 1.2f; // units
        var archers = Enter("####################", "#..................#", "#..................#", "#.....h....a...b...#", "####################");
        Creature? shooter = null;
        // The condition also stores whoever shot first, so either archer will do.
        Engine.RunUntil(() => (shooter = archers.Find(static archer => Game.dungeonRoom.projectiles.Any(shot => shot.Owner == archer))) != null);
        var from = shooter!.body!.CenterPointPosition;
        float farthest = 0f;
        for (int i = 0; i < 180; i++)
        {
            Step();
            // The greatest distance counts, so he may come back within the 180 frames.
            farthest = MathF.Max(farthest, Vector2.Distance(from, shooter.body.CenterPointPosition));
        }

        Assert.That(farthest, Is.GreaterThan(OtherGround));
    }

    [Test]
    public void WhoeverLosesHisLineToAHeroOnALedgeSoonShootsFromElsewhere()
    {
        var archers = Enter("####################", "#..................#", "#..................#", "#..................#", "#....c.............#", "#########a..h..b...#", "####################");
        // With the other one gone, the only archer left has to find the new place himself.
        archers[1].ReturnCreatureToPool(reloadingScene: false);
        var archer = archers[0];
        archer.body!.FlipTowardsPositionX(hero.body!.CenterPointPosition.X);
        Engine.RunUntil(() => archer.ai.state == CreatureAIState.Pursuing);
        // From the floor to the top of the ledge, 7 cells to the left and one up; Scale turns
        // cells into units.
        hero.body.Object.Position += (ground.CellOf('c') - ground.CellOf('h')) * DungeonRoom.Scale;
        // Ends a tell begun before the hero was moved, so that the shot awaited below is prepared
        // afterwards.
        archer.ai.StopTell(sendNetworkMessage: true);
        // There is no Assert here: the test rests on this wait and its limit of 1.8 seconds.
        Engine.RunUntil(() => Game.dungeonRoom.projectiles.Any(shot => shot.Owner == archer), 1.8f);
    }
}
