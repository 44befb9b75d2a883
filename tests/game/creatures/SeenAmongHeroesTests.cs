/*
 * Checks that a foe stays visible when heroes stand around or before him. The tests hold bodies in
 * place by writing their positions before each frame, so that only the way they are shown can
 * differ: the overlap that HeapWatch measures, the layer of the heads, or the height in the foe's
 * glider. Where a wind-up is needed, it is either begun by hand with the AI off or awaited from a
 * foe who acts by himself.
 */
namespace Cindervale.Tests;

/// <summary>On a couch, no foe disappears behind the heroes whom he fights.</summary>
public sealed class SeenAmongHeroesTests : GameTest
{
    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#..........#", "#....e.....#", "############"];

    [Test]
    public void TwoHeroesMakeRoomForOneOfTheGreatBetweenThem()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        CreatureBody[] heroes = [ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e').PlusX(-1f), isPlayed: true).body!, ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('e').PlusX(1f), isPlayed: true).body!];
        // Overwritten in each of the 60 frames, so only the last value counts: the heroes have a
        // second to make room.
        float share = 0f;
        for (int frame = 0; frame < 60; frame++)
        {
            // Without this they could simply walk away, and the overlap would vanish for the wrong
            // reason.
            heroes[0].Object.Position = great.Object.Position.PlusX(-1.2f);
            heroes[1].Object.Position = great.Object.Position.PlusX(1.2f);
            Step();
            share = HeapWatch.ShareIn(heroes, great);
        }

        Assert.That(share, Is.LessThan(0.1f));
    }

    [TestCase(0.9f, true, TestName = "The face of whoever burns comes before the body of a hero beside him, but not before his face")]
    [TestCase(3f, false, TestName = "Whoever burns a step away from a hero stays behind him")]
    public void FaceBesideHero(float aside, bool comesForward)
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#....h.....#", "############");
        Camera.Main = Make("camera", new Vector2(6f, 3f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).body!;
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h'), allowAI: false).body!;
        foe.creature.ai.StartTell(sendNetworkMessage: false);
        foe.creature.ai.ExpectBlow(0.4f, isHeld: true);
        bool isForward = false, isNow = false;
        for (int frame = 0; frame < 20; frame++)
        {
            foe.Object.Position = hero.Object.Position.PlusX(aside);
            // Both gliders are set back to zero in each frame, else the two might draw apart
            // sideways and the order of their heads would no longer matter.
            foe.glider.StandsAside = foe.glider.Aside = hero.glider.StandsAside = hero.glider.Aside = 0f;
            Step();
            // Has to be kept before isNow is overwritten, as the check below needs the last frame
            // and this one.
            bool wasForward = isNow;
            isNow = LayerOf(foe) == SortingLayers.BeforeHeroes;
            isForward |= isNow;
            // While the foe's head is lifted, the hero's must be in the same layer. Once it has
            // been down for two frames, the hero's must be down as well. Only the frame in which
            // the foe's head comes down is left out.
            if (isNow || !wasForward) // else perhaps a picture longer
                Assert.That(LayerOf(hero), Is.EqualTo(isNow ? SortingLayers.BeforeHeroes : null));
        }

        Assert.That(isForward, Is.EqualTo(comesForward));

        // A head without a SortGroup, or with one that is switched off, counts as not lifted and
        // gives null.
        static SortingLayer? LayerOf(CreatureBody body) => body.headRenderer!.Object.Get<SortGroup>() is { Enabled: true } head ? head.LiftedTo : null;
    }

    /// <summary>There is no place beside them. Before one hero, he stands on the floor.</summary>
    [TestCase(true, false, 1f, 2.5f)]
    [TestCase(true, true, 0f, 1.2f)]
    [TestCase(false, false, 0f, 0.2f)]
    public void WhoeverWindsUpBetweenTwoHeroesLeapsOverTheirHeadsAndComesDownWithTheBlow(bool isCouch, bool isGreat, float least, float most)
    {
        // The niche is one cell wide, and all of them stand at its bottom, so there is no way out
        // to either side.
        var ground = new TrainingGround("#####", "#...#", "#...#", "#...#", "##.##", "##e##", "#####");
        Camera.Main = Make("camera", new Vector2(5f, 6f), new Camera { Size = 8f }).Get<Camera>();
        List<CreatureBody> heroes = [ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e'), isPlayed: true).body!];
        if (isCouch)
            heroes.Add(ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('e'), isPlayed: true).body!);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: isGreat).body!;
        var place = heroes[0].Object.Position;
        // Burns is true once he has flashed and more than 0.15 s remain, so the height is read
        // while he is still winding up.
        Engine.RunUntil(() => Burns(0.15f));
        Assert.That(foe.glider.Above, Is.InRange(least, most));
        Engine.RunUntil(() => !Burns(0f));
        Assert.That(foe.glider.Above, Is.LessThan(0.2f), "his blow comes from where he is");

        bool Burns(float untilBlow)
        {
            foe.Object.Position = place;
            // Two heroes stand 0.2 units to the left and right of the place, as 0.4 * (0 - 0.5) =
            // -0.2 and 0.4 * (1 - 0.5) = 0.2. A single hero stands at -0.2.
            for (int i = 0; i < heroes.Count; i++)
                heroes[i].Object.Position = place.PlusX(0.4f * (i - 0.5f));
            return foe.tell is { Threatens: true, HasFlashed: true } tell && tell.SecondsLeft > untilBlow;
        }
    }
}
