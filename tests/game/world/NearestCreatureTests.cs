/*
 * Tests how the search for the nearest creature weighs distance, facing, sight and an excluded
 * creature. One plan places a close dummy above a ledge and a farther one on the hero's own row,
 * and each case names the dummy to be found.
 */
namespace Cindervale.Tests;

public sealed class NearestCreatureTests : GameTest
{
    // The hero h looks to the east. Nearest to him is a, above the ledge.
    private static readonly string[] plan = ["########", "#.a....#", "###....#", "#.h..b.#", "########"];

    [TestCase(false, false, 'a', TestName = "walls do not matter to everybody")]
    [TestCase(false, true, 'b', TestName = "nobody is seen through a wall")]
    [TestCase(true, false, 'b', TestName = "whoever aims ahead prefers his own height to somebody behind a wall")]
    [TestCase(true, false, 'b', 'b', TestName = "rather than behind a wall, a second throw goes where the first one went")]
    public void TheNearestOneIsFound(bool mustBeInFront, bool requiresLineOfSight, char expected, char excluded = ' ')
    {
        var ground = new TrainingGround(plan);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        hero.body!.FacePositionXImmediately(1000f);
        // The shift of 0.1 puts a, which stands right above the hero, slightly to the east and so
        // in front of him.
        var enemies = "ab".ToDictionary(
            static sign => sign, sign => ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf(sign).PlusX(0.1f), allowAI: false));
        Run(seconds: 0.3f);

        // A blank is no key of the dictionary and gives null, so nobody is excluded. In the last
        // case b is excluded and still found, as exclusion weighs less than the wall before a.
        var found = Get.NearestCreature(
            hero, hero.body.eyePoint.Position, hero.OpposingFaction, mustBeInFront, requiresLineOfSight, enemies.GetValueOrDefault(excluded),
            excludeKittens: true, CreatureList.InRoom, checkUiObstruction: false);
        Assert.That(found, Is.SameAs(enemies[expected]));
    }
}
