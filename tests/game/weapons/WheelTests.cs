/*
 * Lets an elite Outlander throw his boomerangs at a hero and follows them frame by frame. Meet
 * builds a room from one of two plans, a high hall or a low corridor, and places both creatures,
 * the foe without AI. Throw then does what the AI would: it starts the tell, waits and presses
 * once. After that the tests step the engine and read the room's projectiles, the hero's health
 * and Turning.
 */
namespace Cindervale.Tests;

/// <summary>What only the great do with boomerangs.</summary>
public sealed class WheelTests : GameTest
{
    private static readonly string[] hall =
    [
        "####################",
        "#..................#",
        "#..................#",
        "#..................#",
        "#..................#",
        "#......h.e.........#",
        "####################",
    ];

    private static readonly string[] corridor =
    [
        "####################",
        "#......h.e.........#",
        "####################",
    ];

    private (Creature Hero, Creature Great) Meet(string[] plan)
    {
        var ground = new TrainingGround(plan);
        Camera.Main = Make("camera", default, new Camera { Size = GameCamera.DefaultSize }).Get<Camera>()!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var great = ground.AddCreature(CreatureTemplateID.Enemy_Outlander, ground.CellOf('e'), allowAI: false, isElite: true);
        // The camera is made before there is a hero to look at, so it is moved to him here, and a
        // second passes before the test begins.
        Camera.Main.Object.Position = hero.body!.CenterPointPosition;
        Step(60);
        return (hero, great);
    }

    /// <summary>As if another machine led him.</summary>
    private void Throw(Creature great, WayOfTheGreat way = WayOfTheGreat.Feat)
    {
        great.ai.StartTell(sendNetworkMessage: false, wayAsTold: way);
        // The press comes 33 steps, or 0.55 seconds, after the tell. It lasts a single step and is
        // then taken back, so it asks for no second throw.
        Step(33);
        great.body!.requests.attackIsDown = true;
        Step(1);
        great.body.requests.attackIsDown = false;
    }

    /// <summary>
    /// Counts only boomerangs still in the wheel. One that has left it may still be in the room's
    /// list, so the two numbers can differ.
    /// </summary>
    private static int Turning => Game.dungeonRoom.projectiles.Count(static shot => shot is Projectile_Boomerang { IsInWheel: true });

    [Test]
    public void ThreeTurnRoundHimAndComeHomeOneAfterAnother()
    {
        var (hero, great) = Meet(hall);
        var from = great.body!.CenterPointPosition;
        Throw(great);
        Assert.That(Turning, Is.EqualTo(3));
        List<int> home = [];
        int wounds = 0, inAir = 3;
        float highest = 0f;
        for (int frame = 0; frame < 300; frame++)
        {
            uint health = hero.creatureStruct.CurrentHealth;
            Step();
            wounds += hero.creatureStruct.CurrentHealth < health ? 1 : 0;
            foreach (var shot in Game.dungeonRoom.projectiles)
                highest = MathF.Max(highest, shot.Object.Position.Y - from.Y);
            // Notes the frame once for each projectile that has gone since the last look. If two
            // went in frame 90, 90 would be noted twice and the gap between them would be 0.
            for (; inAir > Game.dungeonRoom.projectiles.Count; inAir--)
                home.Add(frame);
        }

        Assert.That(home, Has.Count.EqualTo(3));
        Assert.That((home[1] - home[0], home[2] - home[1]), Is.GreaterThan((15, 15)));
        Assert.That(highest, Is.GreaterThan(3f));
        Assert.That(wounds, Is.EqualTo(1), "he has only stood there");
        Assert.That(great.CurrentWeapon, Is.InstanceOf<BoomerangWeapon>().With.Property(nameof(BoomerangWeapon.IsReady)).True.And.Property(nameof(Weapon.IsBusySwinging)).False);
    }

    [Test]
    public void WhoeverLeapsOverEachOfThemIsUnhurt()
    {
        var (hero, great) = Meet(hall);
        Throw(great);
        uint health = hero.creatureStruct.CurrentHealth;
        int leaps = 0;
        // Ends only when none is in the wheel any more, so the feat has to finish by itself.
        while (Turning > 0)
        {
            var there = hero.body!.CenterPointPosition;
            // He leaps only from the ground, and only for a boomerang that is lower than his
            // centre and less than 2.5 to his right, the side on which the thrower stands. Those
            // passing overhead are left alone.
            if (hero.body.IsGrounded && Game.dungeonRoom.projectiles.Exists(shot => shot.Object.Position.Y < there.Y && shot.Object.Position.X - there.X is > 0f and < 2.5f))
            {
                hero.body.Jump();
                leaps++;
            }

            Step();
        }

        // More than one leap shows that several came by low, so his full health is not owed to
        // boomerangs that never reached him.
        Assert.That(leaps, Is.GreaterThan(1));
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(health));
    }

    [Test]
    public void NothingTurnsOnOnceHeIsSlain()
    {
        var (_, great) = Meet(hall);
        Throw(great);
        Step(30);
        // All three must still be turning here, or the empty room at the end would prove nothing
        // about his death.
        Assert.That(Turning, Is.EqualTo(3));
        great.creatureStruct.CurrentHealth = 0;
        great.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        Step(200);
        Assert.That(Game.dungeonRoom.projectiles, Is.Empty);
    }

    [TestCase(true)]
    [TestCase(false)]
    public void FromAfarOneComesDownFromAsHighAsTheRoomIs(bool isHall)
    {
        var (hero, great) = Meet(isHall ? hall : corridor);
        // Six units further away, for the throw that is meant for a distant hero.
        hero.body!.Object.Position -= new Vector2(6f, 0f);
        Throw(great, WayOfTheGreat.Row);
        uint health = hero.creatureStruct.CurrentHealth;
        float highest = 0f;
        for (int frame = 0; frame < 90; frame++)
        {
            Step();
            foreach (var shot in Game.dungeonRoom.projectiles)
                highest = MathF.Max(highest, shot.Object.Position.Y - great.body!.CenterPointPosition.Y);
        }

        Assert.That(hero.creatureStruct.CurrentHealth, Is.LessThan(health));
        // The throw has to fit under the ceiling: more than 2.5 above the thrower in the hall,
        // less than 1 in the corridor. The hero is struck in both.
        Assert.That(highest, isHall ? Is.GreaterThan(2.5f) : Is.LessThan(1f));
    }

    [Test]
    public void HeDoesItOnlyWhereThereIsRoom()
    {
        Assert.That((HasRoom(hall), HasRoom(corridor)), Is.EqualTo((true, false)));

        // Builds a room of its own on each call. The pattern matches whatever Meet returns and
        // serves only to name both creatures within one expression.
        bool HasRoom(string[] plan) => Meet(plan) is var (hero, great) && great.CurrentWeapon!.HasRoomForFeat(great.body!.CenterPointPosition, hero.body!.CenterPointPosition);
    }
}
