/*
 * Puts one foe and one hero into small rooms drawn as text and checks that the foe's attack gets
 * to where the hero is. Enter builds the room, the camera and both creatures, keeps the hero in a
 * field and returns the foe. The tests then move the hero or hold the foe, and run frames until a
 * condition comes true within a limit. PrintTableOfAims is run by hand instead: it plays whole
 * rooms and lets AimWatch judge them.
 */
namespace Cindervale.Tests;

/// <summary>Whoever winds up means it: his blow comes, to where the hero is.</summary>
public sealed class AimTests : GameTest
{
    private Creature hero = null!;

    private Creature Enter(CreatureTemplateID kind, bool isElite, params string[] plan)
    {
        // The plan needs an 'h' and an 'e', since their cells are where the two are placed.
        var ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(plan[0].Length - 1, plan.Length - 1), new Camera { Size = 9f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        return ground.AddCreature(kind, ground.CellOf('e'), isElite: isElite);
    }

    /// <summary>
    /// The row is the floor level of the foe, who stands in the same column both times. In the
    /// first room the hero has open space below him down to that level; in the second, solid blocks
    /// hold him one cell higher, out of reach.
    /// </summary>
    [TestCase("#.....e..#", true, TestName = "a hero in the air comes down before whoever stands on the same floor")]
    [TestCase("######e..#", false, TestName = "but on his own floor, if that is higher")]
    public void WhoeverLeapsComesDown(string floor, bool isReached)
    {
        var foe = Enter(CreatureTemplateID.Enemy_CrescentWarrior, isElite: false, "##########", "#........#", "#...h....#", floor, "##########");
        // This lifts him off his floor; the frame after it lets the bodies take note before reach
        // is asked for.
        hero.body!.Object.Position += new Vector2(1f, 0.8f);
        Step();
        Assert.That(((MeleeWeapon)foe.CurrentWeapon!).ReachesAfterStep(hero.body, 1.5f), Is.EqualTo(isReached));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void WhoeverWhirlsABallLeapsAfterAHeroWhoHasGoneDown(bool isElite)
    {
        var foe = Enter(CreatureTemplateID.Enemy_FlailKnight, isElite, "############", "#..........#", "#..........#", "#..e.h.....#", "######.....#", "######.....#", "############");
        Engine.RunUntil(() => foe.CurrentWeapon!.IsBusySwinging, 10f);
        // The hero now stands in the pit, rows being counted from the bottom. The foe began on the
        // ledge in row 3, so a centre below row 2 means it has come down after him.
        hero.body!.Object.Position = new Vector2(8f, 1f) * DungeonRoom.Scale;
        Engine.RunUntil(() => foe.body!.CenterPointPosition.Y < 2f * DungeonRoom.Scale, 6f); // perhaps after a feat
    }

    /// <summary>It only stamped on its own side.</summary>
    [Test]
    public void TheGreatBloatComesOverAGapToAHeroInAPassage()
    {
        // The hero's passage has a low ceiling and lies beyond a gap four cells wide; he and the
        // foe start nine cells apart.
        var foe = Enter(CreatureTemplateID.Enemy_Bloat, isElite: true,
            "################", "#..............#", "#..............#", "######.........#", "#...h........e.#", "######....######", "######....######", "######....######", "################");
        Engine.RunUntil(() => MathF.Abs(foe.body!.CenterPointPosition.X - hero.body!.CenterPointPosition.X) < 5f, 18f); // first it lets him come out
    }

    /// <summary>A raised shield, or a hero and a wall.</summary>
    [Test]
    public void NobodyWhomSomethingHoldsHangsInTheAir()
    {
        var foe = Enter(CreatureTemplateID.Enemy_Leaper, isElite: true, "############", "#..........#", "#..........#", "#..........#", "#.h.....e..#", "############");
        Engine.RunUntil(IsInLeap, 15f);
        (foe.body!.thisRigidbody.Velocity, foe.body.thisRigidbody.Kind) = (Vector2.Zero, BodyKind.Kinematic);
        // Kinematic and without speed, the body can neither land nor fall on its own, so the leap
        // has to be given up by the foe itself.
        Engine.RunUntil(() => !foe.ai.Flies, 0.3f);

        bool IsInLeap()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth; // three blows would slay him first
            return foe.ai.Flies && !foe.body!.IsGrounded;
        }
    }

    [Explicit("Prints what comes of the warnings of foes: see docs/creatures.md")]
    [Test]
    public void PrintTableOfAims()
    {
        // After the room, the columns follow the order in AimWatch.ToString; change both together.
        TestContext.Progress.WriteLine("| room | threats | blows | of them in reach | dropped | turned to and fro | looked away | the great did nothing | hits a minute |\n|---|---|---|---|---|---|---|---|---|");
        PrintRooms("sable 7 Grenade", (seed, room, weapons) =>
        {
            var steered = FilmTests.Enter(Engine, seed, room, weapons);
            var watch = new AimWatch();
            for (int frame = 0; frame < 3600 && Game.currentGameStruct.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading; frame++)
            {
                // Healing comes before the step, so anyone below full health after it was hit in
                // this very frame, which is how AimWatch counts hits.
                foreach (var player in Game.activeHumanPlayers)
                    player.CreatureStruct!.CurrentHealth = player.CreatureStruct.MaxHealth;
                foreach (var player in steered)
                    player.Play();
                Engine.Step();
                watch.Look();
            }

            return (watch, watch.story);
        });
    }
}
