/*
 * Puts an elite creature and a hero into small rooms with pits, niches or a way out, and checks
 * that the creature gets out of such a place and plans no landing in it. Enter builds the room,
 * keeps hero and ground in the fields and returns the body of the great one; his AI then acts by
 * itself while the test steps or waits for a state, a landing or a tell. Heights have a margin of
 * 0.5 units, a quarter of a cell, so that a dip in his gait doesn't pass for a fall.
 */
namespace Cindervale.Tests;

/// <summary>One of the great would fill a pit, and hide a hero in it: so he never stays there.</summary>
public sealed class PitTests : GameTest
{
    private Creature hero = null!;
    private TrainingGround ground = null!;

    private CreatureBody Enter(CreatureTemplateID kind, params string[] floor)
    {
        // Rows run from top to bottom: a ceiling and three open rows, then those of the caller,
        // then a closed bottom. The caller's rows should be 12 wide and hold one h and one e.
        ground = new TrainingGround(["############", "#..........#", "#..........#", "#..........#", .. floor, "############"]);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 9f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        return ground.AddCreature(kind, ground.CellOf('e'), isElite: true).body!;
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, TestName = "he roars a hero out of a pit, and doesn't follow him: with an axe")]
    [TestCase(CreatureTemplateID.Enemy_Bushido, TestName = "likewise with a katana, which would take him there")]
    public void RoarsHeroOutOfPit(CreatureTemplateID kind)
    {
        var great = Enter(kind, "#.e.h......#", "#####..#####");
        Engine.RunUntil(() => great.creature.ai.state == CreatureAIState.Pursuing, 3f);
        // Column 5 is the western half of the pit, one cell below the floor. The hero is put there
        // only once he is being pursued.
        hero.body!.Object.Position = great.Object.Position with { X = 5f * DungeonRoom.Scale } - new Vector2(0f, DungeonRoom.Scale);
        float floor = great.CenterPointPosition.Y, lowest = floor;
        Engine.RunUntil(() =>
        {
            // Noted whenever the condition is asked, as a look at the end would miss one who went
            // in and came out again.
            lowest = MathF.Min(lowest, great.CenterPointPosition.Y);
            return hero.body!.IsHurled;
        }, 6f);
        Engine.RunUntil(() => !hero.body!.IsHurled, 2f);
        Assert.That(lowest, Is.GreaterThan(floor - 0.5f));
        Assert.That(hero.body!.CenterPointPosition.Y, Is.GreaterThan(floor - 0.5f));
        Assert.That(hero.IsHurtAndAlive, Is.False);
    }

    /// <summary>At arm's length of the hero there is none.</summary>
    [Test]
    public void ComesDownWhereThereIsFloor()
    {
        // A shaft four cells deep opens in column 2, from x = 3 to 5. The hero is moved to 2.5,
        // right at its edge, so a landing just before him would be over the shaft.
        var great = Enter(CreatureTemplateID.Enemy_CrescentWarrior, "#h.......e.#", "##.#########", "##.#########", "##.#########", "##.#########");
        hero.body!.Object.Position = hero.body.Object.Position.PlusX(0.5f);
        // The pattern doesn't match null, so Landing has a value when the next line looks for a
        // block one unit beneath it.
        Engine.RunUntil(() => great.creature.ai.Landing is { X: < 7f }, 10f);
        Assert.That(Game.HasBlockOnPoint(great.creature.ai.Landing!.Value.PlusY(-1f)));
    }

    /// <summary>Below a low ceiling he would fall in.</summary>
    [Test]
    public void RushesOverNoPit()
    {
        var great = Enter(CreatureTemplateID.Enemy_CrescentWarrior, "#####......#", "####e..h...#", "#####..#####");
        hero.body!.Object.Position = hero.body.Object.Position.PlusX(-0.5f);
        float floor = great.CenterPointPosition.Y;
        for (int frame = 0; frame < 240; frame++)
        {
            // Filled up before every step, so that the hero outlives all 240 frames, four seconds,
            // and remains someone to rush at.
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            Assert.That(great.CenterPointPosition.Y, Is.GreaterThan(floor - 0.5f));
        }
    }

    [Test]
    public void LeavesPitBeforeHeThreatens()
    {
        var great = Enter(CreatureTemplateID.Enemy_CrescentWarrior, "#...h......#", "#####.e#####");
        Engine.RunUntil(() => great.tell is { Threatens: true }, 6f);
        // If he has already chosen where to land, that place counts; otherwise the one where he is
        // now.
        Assert.That(great.creature.ai.Landing?.Y ?? great.CenterPointPosition.Y, Is.GreaterThan(hero.body!.CenterPointPosition.Y - 0.5f));
    }

    /// <summary>Though a hero bars its mouth, and his boomerang is still out there.</summary>
    [Test]
    public void LeavesNicheAlsoWithAnEmptyHand()
    {
        var great = Enter(CreatureTemplateID.Enemy_Outlander, "#.......####", "#..........#", "#.......h.e#");
        // Set by hand, as no throw comes first.
        great.creature.CurrentWeapon!.WeaponStruct!.waitingForBoomerangToReturn = true;
        // The wait itself is the test: from cell 10 he has to get past the hero in cell 8, the
        // mouth of the niche, within three seconds.
        Engine.RunUntil(() => great.CenterPointPosition.X < hero.body!.CenterPointPosition.X, 3f);
    }

    /// <summary>His way past the hero is already his threat.</summary>
    [Test]
    public void BurnsOnHisWayOutOfNiche()
    {
        var great = Enter(CreatureTemplateID.Enemy_Outlander, "#.......####", "#..........#", "#.......h.e#");
        Engine.RunUntil(() => great.creature.ai.Rushes, 3f);
        // No step lies between this and the start of the rush, so the tell has to show as soon as
        // he sets off.
        Assert.That(great.tell!.IsShowing);
    }

    /// <summary>Whoever went after him would leave the room.</summary>
    [TestCase(CreatureTemplateID.Enemy_Grenadier)]
    [TestCase(CreatureTemplateID.Enemy_Conductor)]
    public void LeavesWayOutBeforeHeThreatens(CreatureTemplateID kind)
    {
        var great = Enter(kind, "#...h...e..#");
        ground.Add(new CorridorStruct(DungeonRoomObjectID.CorridorEast, ground.CellOf('e').PlusX(-1f)));
        Engine.RunUntil(() => great.tell is { Threatens: true }, 8f);
        Assert.That(Game.dungeonRoom.LeadsOut(great.creature.ai.Landing ?? great.CenterPointPosition), Is.False);
    }
}
