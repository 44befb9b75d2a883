/*
 * Holds the colours of foes against their blows, with FlameWatch as the judge: in a training
 * ground with mixed pairs of kinds, and in whole rooms for a printed table. One test leaves the
 * watch out and drives a single tell by hand. A watch reads the state that a step has left behind,
 * so Look has to follow each step, with the running number of the frame.
 */
namespace Cindervale.Tests;

/// <summary>Whatever players see climb, comes, and nothing else does.</summary>
public sealed class FlameTests : GameTest
{
    /// <summary>
    /// Plays one room for the given seconds and returns what both watches have seen. It stops early
    /// when the room changes or a transition begins, so that no frame of another room is judged.
    /// </summary>
    private (FlameWatch Flames, BehindHeroesWatch BehindHeroes) Watch(string seed, ushort room, InventoryItemID[] weapons, float seconds)
    {
        var steered = FilmTests.Enter(Engine, seed, room, weapons);
        var (flames, behindHeroes) = (new FlameWatch(), new BehindHeroesWatch());
        for (int frame = 0; frame < seconds * 60f && Game.currentGameStruct.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading; frame++)
        {
            // Health is filled up before each step, so that wounds don't add up and cut the film
            // short.
            foreach (var player in Game.activeHumanPlayers)
                player.CreatureStruct!.CurrentHealth = player.CreatureStruct.MaxHealth;
            foreach (var hero in steered)
                hero.Play();
            // The heroes have chosen their input by now; the step carries it out, and only then do
            // both watches look at the same frame.
            Engine.Step();
            flames.Look(frame);
            behindHeroes.Look(frame);
        }

        return (flames, behindHeroes);
    }

    [TestCase(CreatureTemplateID.Enemy_Archer, CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_FireSpitter, CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Conductor, CreatureTemplateID.Enemy_Leaper)]
    public void AFlameOnlyClimbs(CreatureTemplateID one, CreatureTemplateID other)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#........h.........#", "####################");
        // FlameWatch asks the main camera whether a foe is in view and judges only those who are,
        // so the camera has to exist before the first look.
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).creatureStruct;
        // The second kind stands on both sides of the hero at 6 units, the first kind farther off
        // at 12.
        foreach (var (kind, x) in ((CreatureTemplateID, float)[])[(one, 12f), (other, 6f), (other, -6f)])
            ground.AddCreature(kind, ground.CellOf('h').PlusX(x));
        var watch = new FlameWatch();
        // 1800 frames are half a minute at 60 a second.
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.CurrentHealth = hero.MaxHealth;
            Step();
            watch.Look(frame);
        }

        // Without blows there would be little to find fault with, so an empty list counts only
        // after more than ten of them.
        Assert.That(watch.Blows, Is.GreaterThan(10));
        Assert.That(watch.finds.Select(static find => find.Story), Is.Empty);
    }

    /// <summary>However long he has burnt on his way to the first one: else it would begin near the top.</summary>
    [Test]
    public void EachBlowOfARowHasAWholeFlame()
    {
        var ground = new TrainingGround("########", "#....b.#", "########");
        Camera.Main = Make("camera", new Vector2(7f, 2f), new Camera { Size = 6f }).Get<Camera>();
        var tell = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false, isElite: true).body!.tell!;
        tell.StartTell(tell.profile);
        tell.Lasts = 2f;
        tell.GoDark();
        Run(seconds: 0.2f);
        tell.WarnAgain();
        // The time left is set back to half a second before each of the 30 calls, so the tell
        // can't count down to its blow, and the flame shows the height that belongs to that
        // moment.
        for (int frame = 0; frame < 30; frame++)
        {
            (tell.SecondsLeft, tell.GivesWay) = (0.5f, false);
            tell.Frame();
        }

        // Above 0.05 a flame has begun at all; up to 0.3 it still has most of its way to climb,
        // although the foe had been burning before.
        Assert.That(tell.edge!.Risen, Is.InRange(0.05f, 0.3f));
    }

    [Explicit("Prints where the colours of foes say something else than what comes: see docs/creatures.md")]
    [Test]
    public void PrintTableOfFlames()
    {
        // The columns follow the watches: blows and the four faults in the order of
        // FlameWatch.faults, then what BehindHeroesWatch prints. Whoever reorders those faults has
        // to reorder this line too.
        TestContext.Progress.WriteLine("| room | blows | too short | climbs down | wound up without a colour | burns for nothing | behind heroes | a third of him or more | likewise of the great |\n|---|---|---|---|---|---|---|---|---|");
        PrintRooms("quillon 20 Flail", (seed, room, weapons) =>
        {
            var watch = Watch(seed, room, weapons, seconds: 60f);
            return ($"{watch.Flames} {watch.BehindHeroes}", watch.Flames.finds.Select(static find => find.Story).Concat(watch.BehindHeroes.Story));
        });
    }
}
