/*
 * Stages fights between one hero and foes without AI to see how the camera frames a duel with an
 * elite. MeetNobody builds the same hall for each test and puts the hero at 'h'; the letters 'a',
 * 'b' and 'c' are free places for foes. Threaten adds a foe and starts his tell, which is what
 * makes the camera react. The tests then let time run and compare the camera's size or view with
 * the bounds of the fighters. The last one follows the hero instead, when the elite dies upon him.
 */
namespace Cindervale.Tests;

public sealed class GreatDuelTests : GameTest
{
    /// <summary>
    /// Both are 22 cells wide, like the row with the letters; a changed row must keep that width.
    /// </summary>
    private static readonly string rock = new('#', 22), air = $"#{new string('.', 20)}#";
    private TrainingGround ground = null!;
    private CreatureBody hero = null!;

    private static Camera Eye => Game.gameCamera.engineCamera;

    [SetUp]
    public void MeetNobody()
    {
        ground = new TrainingGround(rock, air, air, air, "#.....c...h.a..b.....#", rock);
        // 'a' is two cells to his right, 'b' five to his right and 'c' four to his left, so the
        // foes of the first test stand on both sides of him.
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).body!;
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 0.1f);
    }

    private CreatureBody Threaten(char from, bool isElite)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf(from), allowAI: false, isElite: isElite).body!;
        foe.tell!.StartTell(null);
        return foe;
    }

    /// <summary>It is the event of the room, but nobody is struck by somebody whom he would have seen in any other fight.</summary>
    [Test]
    public void ThePictureComesToADuelAsFarAsItShowsAllWhoStrike()
    {
        // Taken before any foe exists; a smaller size later means that the picture has come
        // nearer.
        float usual = Eye.Size;
        var great = Threaten('a', isElite: true);
        Run(seconds: 2f);
        Assert.That(Eye.Size, Is.LessThan(usual * 0.9f));
        Assert.That(great.IsWithinScreenMargin(200f, checkCentre: true) && hero.IsWithinScreenMargin(200f, checkCentre: true));

        // Two common foes now threaten from outside the pair, and the picture has to give up some
        // of its nearness for their centres.
        var (east, west) = (Threaten('b', isElite: false), Threaten('c', isElite: false));
        Run(seconds: 2f);
        Assert.That(east.IsWithinScreenMargin(0f, checkCentre: true) && west.IsWithinScreenMargin(0f, checkCentre: true));
    }

    /// <summary>In his last third he is half as high as the picture.</summary>
    [Test]
    public void ThePictureHoldsHimFromHisFeetToHisCrestAlsoWhereHeLeaps()
    {
        var great = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('a'), allowAI: false, isElite: true).body!;
        Step();
        // One point of health puts him in his last third, and BreakIfNeeded then acts on it; the
        // growth is checked below, so that the test cannot pass with a foe of usual height.
        great.CreatureStruct.CurrentHealth = 1;
        great.BreakIfNeeded(from: null);
        Run(seconds: 2f);
        great.tell!.StartTell(null);
        Run(seconds: 2f);
        Assert.That(great.motion.TimesGrown, Is.GreaterThan(1.3f));
        // A body thrown up at the root of 2 * fall * height rises by that height: here 3 units.
        great.Leap(new Vector2(0f, MathF.Sqrt(2f * great.Fall * 3f)));
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            var seen = Box.Around(Eye.LooksAt, Eye.VisibleSize);
            // Asked in each of the 60 frames, since a camera that lags behind the leap would be
            // right again at its end.
            Assert.That(seen.Contains(great.HeadWithCrest) && seen.Contains(great.ColliderBounds) && seen.Contains(hero.ColliderBounds), $"in frame {frame}");
        }
    }

    [Test]
    public void ThePictureGoesBackUntilAllOfHimIsSeenWhoThreatensFromFarAbove()
    {
        // The usual height, before the duel brings the picture nearer.
        float height = Eye.VisibleSize.Y;
        var great = Threaten('a', isElite: true);
        Run(seconds: 2f); // he has come in
        // Without this he would fall back to the floor before the camera had answered.
        great.thisRigidbody.Simulated = false;
        // Puts his crest 0.92 of the usual height above the hero's feet. With a height of 10 and a
        // span of 3 he is raised by 9.2 - 3 = 6.2. The usual picture can just hold that; one drawn
        // in by more than a tenth, as in the first test, cannot.
        great.Object.Position = great.Object.Position.PlusY(height * 0.92f - (great.HeadWithCrest.Max.Y - hero.ColliderBounds.Min.Y));
        Run(seconds: 0.8f);
        Assert.That(Eye.View.Contains(great.HeadWithCrest) && Eye.View.Contains(great.ColliderBounds) && Eye.View.Contains(hero.ColliderBounds));
    }

    [Test]
    public void AHeroWhoStandsBeforeTheSlainStepsOutOfHisWay()
    {
        var great = Threaten('a', isElite: true);
        hero.Object.Position = great.Object.Position.PlusX(0.2f);
        // Kept from before his death, as the body may move afterwards.
        float place = great.CenterPointPosition.X;
        great.creature.creatureStruct.CurrentHealth = 0;
        great.creature.SlayOrFallOver(hero.CenterPointPosition, forceZavivuExplosionNow: false);
        Run(seconds: 0.3f);
        // The glider's way is added to the hero's own place. He began 0.2 units from the slain and
        // must be more than 1.2 away, on whichever side.
        Assert.That(MathF.Abs(hero.CenterPointPosition.X + hero.glider.Way.X - place), Is.GreaterThan(1.2f));
        Run(seconds: 2f);
        Assert.That(hero.glider.Way.X, Is.Zero);
    }
}
