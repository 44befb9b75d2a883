namespace Cindervale.Tests;

/// <summary>The great bloat comes at a hero who only stands there in another way with each third of its fight, and meets him.</summary>
public sealed class BoundingTests : GameTest
{
    private const float LeastWarning = 0.4f; // seconds

    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#..........#", "#.....h.e..#", "############"];
    private static readonly string[] step = ["############", "#......e...#", "#..........#", "#..........#", "#.....h#...#", "############"];
    private static readonly string[] passage = ["############", "############", "############", "############", "#.....h.e..#", "############"];

    private Creature hero = null!, foe = null!;

    private void Begin(string[] plan, float health)
    {
        var ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(11f, 6f), new Camera { Size = 9f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        foe = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('e'), isElite: true);
        Step(); // so that it has all of it
        foe.creatureStruct.CurrentHealth = (uint)(foe.creatureStruct.MaxHealth * health);
    }

    private bool Burns => foe.body!.tell is { IsShowing: true };

    private float SideOfHero => MathF.Sign(foe.body!.CenterPointPosition.X - hero.body!.CenterPointPosition.X);

    [Test]
    public void WhoeverStandsBeforeItIsWoundedAndThrown([Values(0.9f, 0.6f, 0.4f)] float health, [Values] bool isInPassage)
    {
        Begin(isInPassage ? passage : hall, health);
        Engine.RunUntil(() => Burns, 20f);
        float since = Clock.Time;
        Engine.RunUntil(() => hero.body!.IsHurled, 3f);
        Assert.That((Clock.Time - since >= LeastWarning, hero.IsHurtAndAlive), Is.EqualTo((true, true)));
    }

    [Test]
    public void WhereItFallsItOnlyThrowsWhoeverStandsAStepBelow()
    {
        Begin(step, health: 0.9f);
        Engine.RunUntil(() => foe.body!.LandedAt > 0f, 3f);
        Assert.That((hero.body!.IsHurled, hero.creatureStruct.HasFullHealth), Is.EqualTo((true, true)));
    }

    [Test]
    public void AfterItsFirstThirdItComesTwiceInOneGo()
    {
        Begin(hall, health: 0.6f);
        Engine.RunUntil(() => Burns, 20f);
        Engine.RunUntil(() => !Burns, 3f);
        float side = SideOfHero, down = Clock.Time;
        Engine.RunUntil(() => Burns, 0.3f);
        float since = Clock.Time;
        Engine.RunUntil(() => !Burns, 3f);
        Assert.That((Clock.Time - since >= LeastWarning, Clock.Time - down < 1.6f, SideOfHero), Is.EqualTo((true, true, -side)));
    }

    [Test]
    public void InItsLastThirdItChargesThroughHim()
    {
        Begin(hall, health: 0.4f);
        float side = SideOfHero, floor = foe.body!.CenterPointPosition.Y, top = floor;
        Engine.RunUntil(() => Burns, 20f);
        Engine.RunUntil(() =>
        {
            top = MathF.Max(top, foe.body!.CenterPointPosition.Y);
            return !Burns;
        }, 3f);
        Assert.That((SideOfHero, top - floor < 1.6f), Is.EqualTo((-side, true)));
    }

    [TestCase(0f, true)]
    [TestCase(5f, false)]
    public void WhenItBurstsItWoundsWhoeverStillStandsInItsRing(float away, bool isWounded)
    {
        Begin(hall, health: 0.2f);
        Engine.RunUntil(() => foe.body!.IsDoingBloatSequence, 20f);
        while (foe.Exists() && !foe.hasBeenSlain)
        {
            hero.body!.Object.Position = foe.body!.Object.Position.PlusX(-1.5f - away);
            Step();
        }

        Assert.That(hero.IsHurtAndAlive, Is.EqualTo(isWounded));
    }
}
