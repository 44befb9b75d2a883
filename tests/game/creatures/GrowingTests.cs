/*
 * Puts one of the great into small rooms drawn as text and measures how much of his face lies
 * inside rock. Three tests bring him to the shape that is measured: one health left and a call to
 * BreakIfNeeded makes him grow, while a threatening tell or a low ceiling changes his pose.
 * ShareInRock turns the face box into a share from 0 to 1 for two of the tests; the others compare
 * boxes with the ceiling or with the hero's face. Each test builds its ground and camera before it
 * adds creatures and steps the game, since faces are read from bodies that have already been
 * posed.
 */
namespace Cindervale.Tests;

/// <summary>One of the great towers over everybody in his last third, and yet fits into the room.</summary>
public sealed class GrowingTests : GameTest
{
    /// <summary>
    /// The second argument is the growth he must exceed: 1.4 where three or more rows are open
    /// above his feet, only 0.9 where a single row is. So in the corridor it is enough that he
    /// keeps about his usual size.
    /// </summary>
    private static IEnumerable<TestCaseData> Places =>
    [
        new TestCaseData((object)new[] { "############", "#..........#", "#..........#", "#..........#", "#.....e....#", "############" }, 1.4f) { TestName = "as large as he gets in a hall" },
        new TestCaseData((object)new[] { "############", "############", "############", "#.....e....#", "############" }, 0.9f) { TestName = "stoops in a corridor" },
        new TestCaseData((object)new[] { "############", "#..........#", "#..........#", "#..........#", "#e.........#", "############" }, 1.4f) { TestName = "stands beside a wall" },
    ];

    [TestCaseSource(nameof(Places))]
    public void HisFaceIsNotInRock(string[] plan, float least)
    {
        var ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        Step();
        // Health is lowered by hand and no blow is struck, so BreakIfNeeded has to be called here;
        // the 3 s after it give the growth time to finish before anything is measured.
        great.CreatureStruct.CurrentHealth = 1;
        great.BreakIfNeeded(from: null);
        Run(seconds: 3f);

        Assert.That(ShareInRock(great.Face!.Value), Is.LessThan(0.33f));
        Assert.That(great.motion.TimesGrown, Is.GreaterThan(least));
    }

    /// <summary>
    /// Samples the centres of a 10 by 10 grid over the box and returns the covered part. Point 23
    /// is column 3, row 2, at 0.35 of the width and 0.25 of the height; 33 covered points of 100
    /// give 0.33, which is no longer less than the limit above.
    /// </summary>
    private static float ShareInRock(Box face)
    {
        const int Points = 10; // in each direction
        return Enumerable.Range(0, Points * Points).Count(i =>
            Physics.IsCovered(face.Min + face.Size * new Vector2(i % Points + 0.5f, i / Points + 0.5f) / Points, Layer.Block)) / (float)(Points * Points);
    }

    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    public void BetweenAHeroAndAWallHeWindsUpBeforeTheWall(CreatureTemplateID kind)
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#.....h...e#", "############");
        Camera.Main = Make("camera", new Vector2(17f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var great = ground.AddCreature(kind, ground.CellOf('e'), isElite: true).body!;
        // Both bodies are pinned relative to this X, so it is measured once, before the loop moves
        // anybody. The ray needs rock within 5 units to his right, or there is no hit to read.
        float wall = Physics.LineCast(great.CenterPointPosition, great.CenterPointPosition.PlusX(5f), Layer.Block_Bitmask).First!.Value.Point.X;
        var inRock = new List<float>();
        for (int frame = 0; frame < 900; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // He is held 0.6 from the wall only while he stands, so a leap is left alone; the hero
            // is held 2.2 further from the wall, which keeps him on the open side.
            if (great.IsGrounded)
                great.Object.Position = great.Object.Position with { X = wall - 0.6f };
            hero.body!.Object.Position = hero.body.Object.Position with { X = wall - 2.8f };
            Step();
            // Only the last 0.4 s of a threat count, when he has taken up the pose of the blow.
            if (great is { IsGrounded: true, tell: { Threatens: true, SecondsLeft: < 0.4f } })
                inRock.Add(ShareInRock(great.Face!.Value));
        }

        // Comes before the average, which would throw on an empty list, and makes sure that he
        // threatened often enough for the average to mean something.
        Assert.That(inRock, Has.Count.GreaterThan(60));
        Assert.That(inRock.Average(), Is.LessThan(0.12f));
    }

    [Test]
    public void UnderALowCeilingHeDrawsInHisHead()
    {
        var ground = new TrainingGround("############", "############", "#.....e....#", "############");
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        Run(seconds: 2f);
        var ceiling = Physics.LineCast(great.CenterPointPosition, great.CenterPointPosition.PlusY(5f), Layer.Block_Bitmask).First!.Value.Point;
        // The crest may reach up to 0.9 into the ceiling; the difference is negative if he stays
        // below it.
        Assert.That(great.HeadWithCrest.Max.Y - ceiling.Y, Is.LessThan(0.9f));
    }

    [Test]
    public void AHeroIsSeenBesideHisFace()
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#..........#", "#h....e....#", "############");
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).body!;
        Step();
        great.CreatureStruct.CurrentHealth = 1;
        great.BreakIfNeeded(from: null);
        Run(seconds: 3f);
        for (int frame = 0; frame < 30; frame++)
        {
            hero.Object.Position = great.Object.Position + new Vector2(1.5f, 0f);
            Step();
        }

        Box face = great.Face!.Value, his = hero.Face!.Value;
        // Right edge of the overlap less its left edge, negative if the faces are apart. With
        // faces from 0 to 3 and from 2.6 to 4.1, 0.4 is shared, less than a third of 1.5.
        Assert.That(MathF.Min(face.Max.X, his.Max.X) - MathF.Max(face.Min.X, his.Min.X), Is.LessThan(his.Width / 3f));
    }
}
