/*
 * Plays a hero against an elite bloat and checks its leap, its roll and its bursting: how long
 * each is announced, whom it wounds and whom it only throws. Begin must come first: it builds the
 * chosen room and sets the foe's share of health, on which the attack a test waits for may depend.
 * The tests then run until a state shows, move the hero where he is needed and look at him
 * afterwards.
 */
namespace Cindervale.Tests;

/// <summary>The great bloat comes down beside a hero, and the floor heaves; then it rolls at him.</summary>
public sealed class BoundingTests : GameTest
{
    /// <summary>
    /// The least time between the first sign of an attack and what it does.
    /// </summary>
    private const float LeastWarning = 0.4f; // seconds

    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#..........#", "#.....h.e..#", "############"];
    /// <summary>
    /// The foe starts in the air above a block one cell high, and the hero stands right beside that
    /// block.
    /// </summary>
    private static readonly string[] step = ["############", "#......e...#", "#..........#", "#..........#", "#.....h#...#", "############"];
    /// <summary>
    /// Only one cell high, so there is no room to leap up.
    /// </summary>
    private static readonly string[] passage = ["############", "############", "############", "############", "#.....h.e..#", "############"];

    private Creature hero = null!, foe = null!;

    /// <summary>
    /// Health is a share of MaxHealth, from 0 to 1.
    /// </summary>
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

    /// <summary>
    /// 1 if the foe is to the right of the hero, -1 if to the left, 0 if level with him. A change
    /// of sign shows that it has passed him.
    /// </summary>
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
        // Thrown, but with full health: here the landing does no damage.
        Assert.That((hero.body!.IsHurled, hero.creatureStruct.HasFullHealth), Is.EqualTo((true, true)));
    }

    /// <summary>Through whoever only stands there, and not through whoever leaps when it is gold. After that it can be struck.</summary>
    [Test]
    public void ItRollsPastHimAndLiesOnItsBack([Values] bool leaps)
    {
        Begin(hall, health: 0.9f);
        Engine.RunUntil(() => foe.ai.Rolls, 20f);
        // Waiting for the roll may have cost him health, which would pass for a wound from the
        // roll at the end.
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        // Keeps him on the side where he was: with the foe on his right the sign is 1, and he is
        // put 2 units to its left.
        hero.body!.Object.Position = foe.body!.Object.Position.PlusX(SideOfHero * -2f); // right beside it
        float side = SideOfHero, since = Clock.Time;
        Engine.RunUntil(() => foe.body!.tell is { HasFlashed: true }, 2f);
        Assert.That(Clock.Time - since, Is.GreaterThanOrEqualTo(LeastWarning));
        Engine.Run(seconds: 0.1f); // as long as it takes to press a key
        if (leaps)
            hero.body.SetJumpTrue();
        Engine.RunUntil(() => foe.ai.LiesOnItsBack, 3f);
        // The side changes in both cases, so it always rolls past; only whoever didn't leap is
        // hurt.
        Assert.That((SideOfHero, hero.IsHurtAndAlive), Is.EqualTo((-side, !leaps)));
        Engine.Run(seconds: 1f);
        Assert.That(Burns, Is.False);
    }

    /// <summary>It comes down at the far end of the hall, and all that gets to him is the floor.</summary>
    [Test]
    public void WhoeverLeapsIsOverTheWave([Values] bool leaps)
    {
        Begin(hall, health: 0.9f);
        Engine.RunUntil(() => Burns, 20f);
        while (Burns)
        {
            // He is held 4 units away at his own height until the tell ends, so that the body
            // can't reach him when it comes down.
            hero.body!.Object.Position = foe.body!.Object.Position with { Y = hero.body.Object.Position.Y } + new Vector2(SideOfHero * -4f, 0f);
            Step();
        }

        Engine.Run(seconds: 0.1f);
        if (leaps)
            hero.body!.SetJumpTrue();
        // Long enough for the wave to cover the distance and for a leap to carry him over it.
        Engine.Run(seconds: 0.6f);
        Assert.That(hero.IsHurtAndAlive, Is.EqualTo(!leaps));
    }

    /// <summary>
    /// He stands 1.5 units from its middle in the first case and 6.5 in the second.
    /// </summary>
    [TestCase(0f, true)]
    [TestCase(5f, false)]
    public void WhenItBurstsItWoundsWhoeverStillStandsInItsRing(float away, bool isWounded)
    {
        Begin(hall, health: 0.2f);
        Engine.RunUntil(() => foe.body!.IsDoingBloatSequence, 20f);
        while (foe.Exists() && !foe.hasBeenSlain)
        {
            // Set again in each frame, so that neither walking nor being pushed changes the
            // distance before it bursts.
            hero.body!.Object.Position = foe.body!.Object.Position.PlusX(-1.5f - away);
            Step();
        }

        Assert.That(hero.IsHurtAndAlive, Is.EqualTo(isWounded));
    }
}
