/*
 * Places a hero in a one-row corridor that opens into a hall and follows how a foe in the hall
 * deals with him. Enter builds the room around the given floor row, keeps the hero in a field and
 * returns the foe's body. A small foe has to hold back in the hall for a while before he goes in,
 * while one of the great is expected to strike soon.
 */
namespace Cindervale.Tests;

/// <summary>A hero in a corridor is let out of it, to where there is room for a fight.</summary>
public sealed class KeepingToStagesTests : GameTest
{
    /// <summary>
    /// Halfway between column 6, the last with rock above the corridor, and column 7, the first of
    /// the hall.
    /// </summary>
    private const float Mouth = 6.5f * DungeonRoom.Scale; // X

    private Creature hero = null!;

    private CreatureBody Enter(bool isElite, string floor)
    {
        var ground = new TrainingGround(["####################", "#######............#", "#######............#", "#######............#", "#######............#", floor, "####################"]);
        Camera.Main = Make("camera", new Vector2(19f, 6f), new Camera { Size = 12f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        return ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite).body!;
    }

    [Test]
    public void WaitsOnTheStageAndComesInAfterAWhile()
    {
        var foe = Enter(isElite: false, "#..h........e......#");
        Engine.RunUntil(() => foe.creature.ai.state == CreatureAIState.Pursuing, 10f);
        float nearest = float.PositiveInfinity;
        // Keeps the smallest X of the whole wait, so that a short step into the corridor is
        // noticed as well.
        for (int i = 0; i < 3 * 60; i++)
        {
            Engine.Step();
            nearest = MathF.Min(nearest, foe.CenterPointPosition.X);
        }

        Assert.That(nearest, Is.GreaterThan(Mouth));
        Engine.RunUntil(() => hero.IsHurtAndAlive, 12f);
        Assert.That(foe.CenterPointPosition.X, Is.LessThan(Mouth));
    }

    [Test]
    public void OneOfTheGreatComesInSoon()
    {
        Enter(isElite: true, "#..h...e...........#");
        Engine.RunUntil(() => hero.IsHurtAndAlive, 6f);
    }
}
