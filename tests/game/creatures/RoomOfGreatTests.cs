/*
 * Checks that figures which overlap on the picture draw apart, or are veiled where there is no
 * room for that. Each test builds a small walled room, sets the main camera and a hero, then puts
 * two foes without AI on top of each other and lets frames pass. The first two measure the overlap
 * with HeapWatch.ShareIn, the third reads veil and order from the SortGroup of each body. As no AI
 * runs, a wind-up has to be begun by hand with StartTell.
 */
namespace Cindervale.Tests;

/// <summary>One of the great is seen alone, and so is whoever burns: nobody small is in his figure.</summary>
public sealed class RoomOfGreatTests : GameTest
{
    /// <summary>
    /// The overlap must lie above this right after the foe is placed and below it half a second
    /// later.
    /// </summary>
    private const float AThird = 1f / 3f;

    [TestCase(CreatureTemplateID.Enemy_Bandit, -0.6f, 0f, TestName = "Before him")]
    [TestCase(CreatureTemplateID.Enemy_Bandit, 0.1f, 0f, TestName = "In him")]
    [TestCase(CreatureTemplateID.Enemy_Bandit, -1f, 1.5f, TestName = "Falling past his face")]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, 0.3f, 2f, TestName = "Flying before his face")]
    public void WhoeverGetsIntoHisFigureIsCarriedOutOfItAtOnce(CreatureTemplateID kind, float aside, float above)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#...h.....e........#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 5f), new Camera { Size = 8f }).Get<Camera>();
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        Run(seconds: 0.3f);
        var small = ground.AddCreature(kind, ground.CellOf('e'), allowAI: false).body!;
        // The offset counts from where the great one stands after 0.3 s, not from the cell. So -1
        // and 1.5 put the small one a unit to the left and one and a half above.
        small.Object.Position = great.Object.Position + new Vector2(aside, above);
        Step();
        // Without this check the last one would also pass if the two had never overlapped.
        Assert.That(HeapWatch.ShareIn(great, small), Is.GreaterThan(AThird), "the test shows something");
        Run(seconds: 0.5f);
        Assert.That(HeapWatch.ShareIn(great, small), Is.LessThan(AThird));
    }

    [Test]
    public void WhoeverBurnsIsAloneInHisOutline()
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#...h..e...........#", "####################");
        Camera.Main = Make("camera", new Vector2(15f, 5f), new Camera { Size = 8f }).Get<Camera>();
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var (striker, friend) = (Add(), Add());
        friend.Object.Position = striker.Object.Position + new Vector2(0.5f, 0f);
        striker.creature.ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        Assert.That(HeapWatch.ShareIn(striker, friend), Is.LessThan(0.1f));
        // They begin 0.5 units apart, so at least another unit must be won within 0.3 s. The
        // absolute value allows either side.
        Assert.That(MathF.Abs(striker.CenterPointPosition.X - friend.CenterPointPosition.X), Is.GreaterThan(1.5f), "units: also his body is out of the way");

        CreatureBody Add() => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('e'), allowAI: false, faceWest: true).body!;
    }

    [Test]
    public void WhoeverCannotGetOutIsAFlatShapeBehindHimUntilHeBurns()
    {
        // The shaft is one cell wide and two deep, with both foes at its bottom, so neither can
        // step aside.
        var ground = new TrainingGround("########", "#......#", "#.h....#", "####.###", "####e###", "########");
        Camera.Main = Make("camera", new Vector2(8f, 5f), new Camera { Size = 8f }).Get<Camera>();
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        var small = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('e'), allowAI: false).body!;
        Run(seconds: 1f);
        Assert.That(Group(small).Veil.A, Is.GreaterThan(0.5f));
        Assert.That(Group(small).SortingOrder, Is.LessThan(Group(great).SortingOrder));

        small.creature.ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        // The veil has to be gone entirely, not just thinner, 0.3 s after the wind-up begins.
        Assert.That(Group(small).Veil.A, Is.Zero, "no threat is hidden");

        static SortGroup Group(CreatureBody body) => body.Object.Get<SortGroup>()!;
    }
}
