/*
 * Checks the roar of an elite creature: whom it hurls, how far and where to, and what he does
 * before and after it. Most tests order it with RoarIn, step until WillRoar turns false, and then
 * follow the heroes by IsHurled and their places. Until that moment heroes are often put back
 * before every step, or they would drift from the spot that is tested. Where allowAI is false only
 * the roar is at work; elsewhere his AI chooses the moment or the next blow.
 */
namespace Cindervale.Tests;

/// <summary>One of the great who breaks free clears the room around him, and harms nobody by it.</summary>
public sealed class RoarTests : GameTest
{
    private const float TwoCells = 4f; // units

    /// <summary>
    /// The three closed rows at the bottom put its floor as high as in besidePit, where two of them
    /// hold the pit.
    /// </summary>
    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#.....e....#", "############", "############", "############"];
    private static readonly string[] besideWall = ["############", "#..........#", "#..........#", "#.e........#", "############"];
    private static readonly string[] besidePit = ["############", "#..........#", "#..........#", "#.....e....#", "##...#######", "##...#######", "############"];

    /// <summary>
    /// Each case gives the plan, the hero's place as seen from the great one, and the least way he
    /// must be thrown, in units. Beside the wall the great one stands at x = 4 and the hero at 2.1,
    /// with the wall's face at 1, so 3.2 units can only be had to the east, past him.
    /// </summary>
    private static IEnumerable<TestCaseData> Places =>
    [
        new TestCaseData(hall, new Vector2(-1.9f, 0f), TwoCells * 0.8f) { TestName = "beside him" },
        new TestCaseData(hall, new Vector2(0.1f, 2f), TwoCells * 0.8f) { TestName = "above him, in the air" },
        new TestCaseData(besideWall, new Vector2(-1.9f, 0f), TwoCells * 0.8f) { TestName = "over his head, between him and a wall" },
        new TestCaseData(besidePit, new Vector2(-1.9f, 0f), 1.5f) { TestName = "beside a pit" },
    ];

    [TestCaseSource(nameof(Places))]
    public void ThrowsHeroesFarButIntoNoPit(string[] plan, Vector2 fromHim, float least)
    {
        var ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e'), isPlayed: true);
        // Both start in the same cell; ten frames let them settle before the floor is measured.
        Step(10);
        float floor = great.Object.Position.Y;
        var place = great.Object.Position + fromHim;
        great.motion.RoarIn(0f);
        while (great.motion.WillRoar)
        {
            // Place and speed are both reset, as a speed gathered meanwhile would add to the
            // throw.
            hero.body!.Object.Position = place;
            hero.body.thisRigidbody.Velocity = Vector2.Zero;
            Step();
        }

        Run(seconds: 1.2f);
        // Either direction will do. The next line makes sure that it didn't end in the pit, two
        // cells deep.
        Assert.That(MathF.Abs(hero.body!.Object.Position.X - place.X), Is.GreaterThan(least));
        Assert.That(hero.body.Object.Position.Y, Is.GreaterThan(floor - 0.5f));
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(hero.creatureStruct.MaxHealth));
    }

    /// <summary>Heroes fade at what passes them by; but one sees him roar.</summary>
    [Test]
    public void HeStaysWholeWhileNothingStrikesHim()
    {
        var ground = new TrainingGround(hall);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        Step(10);
        great.motion.RoarIn(0f);
        Engine.RunUntil(() => !great.motion.WillRoar, 1f);
        // The blow comes from one unit to the west, right after the roar, and has to be refused.
        Assert.That(great.CreatureStruct.ReceiveDamage(null, great.CenterPointPosition - Vector2.UnitX, new DamageBlob(10), null, default), Is.False);
        // Gives a fade the time to show, if there were one.
        Step(2);
        Assert.That(great.headRenderer!.Tint.A, Is.EqualTo(1f));
    }

    /// <summary>Or he would wait for them, and be struck meanwhile.</summary>
    [Test]
    public void BlowsOutTheFlamesOfSmallOnes()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e').PlusX(-2f));
        // PlusX counts cells here: the small one is in cell 2 and the hero in cell 4, two cells
        // from him and two from where the great one will stand.
        var small = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e').PlusX(-4f));
        // The small one must already threaten before the great one comes, or there would be
        // nothing to blow out.
        Engine.RunUntil(() => small.body!.tell is { Threatens: true });
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: true);
        // These links are set by hand, and OnRoared is called without a roar. No step follows, so
        // the threat has to end within the call.
        hero.duellist = great;
        great.ai.visiblePlayerCreature = hero;
        great.ai.OnRoared();
        Assert.That(small.body!.tell is { Threatens: true }, Is.False);
    }

    [TestCase(1.9f, 1.9f, TestName = "He throws two heroes from one place to two")]
    [TestCase(1.9f, 4.2f, TestName = "He throws no hero through a friend whom he doesn't reach")]
    public void ThrowsHeroesApart(float first, float second)
    {
        var ground = new TrainingGround("################", "#............e.#", "################");
        Camera.Main = Make("camera", new Vector2(20f, 3f), new Camera { Size = 12f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        // ToArray matters: Select runs anew whenever it is enumerated, and would add two more
        // heroes each time.
        var heroes = new[] { first, second }.Select(away => (Away: away, Body: ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e'), isPlayed: true).body!)).ToArray();
        Step(10);
        great.motion.RoarIn(0f);
        while (great.motion.WillRoar)
        {
            // The first number is the hero nearer to him, both to his west; with 1.9 twice they
            // share one spot until the roar.
            foreach (var (away, body) in heroes)
                (body.Object.Position, body.thisRigidbody.Velocity) = (great.Object.Position - new Vector2(away, 0f), Vector2.Zero);
            Step();
        }

        Engine.RunUntil(() => heroes.All(static hero => !hero.Body.IsHurled), 2f);
        // From one spot they must end more than 1.2 apart, whichever way round. Otherwise the
        // first has to remain east of the second by that much, so he can't have flown through him.
        Assert.That(heroes[0].Body.CenterPointPosition.X - heroes[1].Body.CenterPointPosition.X, first == second ? Is.Not.InRange(-1.2f, 1.2f) : Is.GreaterThan(1.2f));
    }

    [Test]
    public void OfTwoHeroesBeforeHimTheOneBehindMakesRoom()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        var front = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e'), isPlayed: true).body!;
        var behind = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('e'), isPlayed: true).body!;
        // Both are put back in each of the 30 frames, 0.3 units apart, so making room can't be
        // read from their places, only from the glider's Aside.
        for (int frame = 0; frame < 30; frame++)
        {
            front.Object.Position = great.Object.Position - new Vector2(3.2f, 0f);
            behind.Object.Position = great.Object.Position - new Vector2(3.5f, 0f);
            Step();
        }

        Assert.That(front.glider.Aside, Is.Zero.Within(0.1f));
        // Negative is west, away from the great one. The one in front keeps his place, at about
        // zero.
        Assert.That(behind.glider.Aside, Is.LessThan(-1.2f));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior), TestCase(CreatureTemplateID.Enemy_Archer)]
    public void WhomeverHeThrowsBackSeesHisNextBlowComeBeforeHeLands(CreatureTemplateID kind)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(kind, ground.CellOf('e'), isElite: true).body!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e') - new Vector2(1f, 0f), isPlayed: true).body!;
        Engine.RunUntil(() => great.creature.ai.state == CreatureAIState.Pursuing, 3f);
        // Has him lose a step before the roar, with his AI left on to choose the blow that
        // follows.
        great.creature.ai.LoseStep(0.1f);
        great.motion.RoarIn(0f);
        Engine.RunUntil(() => !great.motion.WillRoar, 1f);
        // The tell has to appear within 0.4 seconds of the roar, while the hero is still in the
        // air.
        Engine.RunUntil(() => great.tell is { IsShowing: true }, 0.4f);
        Assert.That(hero.IsHurled);
        float began = Clock.Time;
        Engine.RunUntil(() => great.tell is { IsDark: true }, 1.5f);
        // From the first sign to the dark tell the hero needs more than half a second, or the
        // early warning would be of no use to him.
        Assert.That(Clock.Time - began, Is.GreaterThan(0.5f), "he can still answer it");
    }

    /// <summary>He finds no way to strike meanwhile.</summary>
    [TestCase(-1.5f, 0f), TestCase(0.1f, 1.8f)]
    public void NobodyHangsOnHim(float x, float y)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: true).body!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e'), isPlayed: true).body!;
        Engine.RunUntil(() => great.creature.ai.state == CreatureAIState.Pursuing, 3f);
        // Ends when the hero is hurled, or after two seconds without it. No RoarIn here: losing
        // step after step has to bring the AI to roar by itself.
        for (float end = Clock.Time + 2f; Clock.Time < end && !hero.IsHurled;)
        {
            hero.Object.Position = great.Object.Position + new Vector2(x, y);
            hero.thisRigidbody.Velocity = Vector2.Zero;
            // Once the roar is on its way no more lost steps are reported.
            if (!great.motion.WillRoar)
                great.creature.ai.LoseStep(0.1f);
            Step();
        }

        Assert.That(hero.IsHurled);
        Assert.That(hero.creature.IsHurtAndAlive, Is.False);
    }

    /// <summary>
    /// NUnit gives a bool with Values both answers, so this holds for an elite and a common
    /// creature alike.
    /// </summary>
    [Test]
    public void OverAHeroWhoSeesStarsHeRaisesHisWeaponAndStrikesOnceThatOneCanGetAway([Values] bool isGreat)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: isGreat);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e') - new Vector2(2f, 0f), isPlayed: true);
        Engine.RunUntil(() => great.ai.state == CreatureAIState.Pursuing, 3f);
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 2f);
        Engine.RunUntil(() => great.body!.tell is { Threatens: true }, 2f);
        // FreeSinceStun is negative while the stun lasts: the threat begins 0.2 to 0.4 seconds
        // before its end, not at its start.
        Assert.That(hero.FreeSinceStun, Is.InRange(-0.4f, -0.2f));
        // The wrist has to be near the top of his body or above it, so that the weapon is seen
        // raised.
        Assert.That(great.CurrentWeapon!.wrist.Position.Y, Is.GreaterThan(great.body!.ColliderBounds.Max.Y - 0.2f));
        Engine.RunUntil(() => great.body.tell is { IsDark: true }, 2f);
        // The blow waits until the hero has been free for more than 0.44 seconds, time enough to
        // get away.
        Assert.That(hero.FreeSinceStun, Is.GreaterThan(0.44f));
    }
}
