/*
 * Measures where a creature holds its weapon, and when an elite one makes its entrance, by
 * stepping a fight against a hero who gets no orders. Both tests refill his health and centre the
 * camera on him before each step, then read the foe's state after it. The first sorts frames into
 * wound up and on guard and demands a clear gap between them; the second checks the order of
 * entrance and threats.
 */
namespace Cindervale.Tests;

/// <summary>A single still picture tells who is about to strike, also without any light around him.</summary>
public sealed class WindUpTests : GameTest
{
    private static readonly string[] hall =
    [
        "####################",
        "#..................#",
        "#..................#",
        "#..................#",
        "#..................#",
        "#....h..e..........#",
        "####################",
    ];

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FireSpitter)]
    [TestCase(CreatureTemplateID.Enemy_Conductor)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    [TestCase(CreatureTemplateID.Enemy_Grenadier)]
    [TestCase(CreatureTemplateID.Enemy_Bandit)]
    public void OnlyWhoeverIsAboutToStrikeHoldsHisWeaponFarAboveOrBehindHim(CreatureTemplateID kind)
    {
        var ground = new TrainingGround(hall);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20;
        var camera = Camera.Main = Make("camera", default, new Camera { Size = GameCamera.DefaultSize }).Get<Camera>()!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('e'));
        List<float> woundUp = [], onGuard = []; // units from his middle
        for (int frame = 0; frame < 1200; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            camera.Object.Position = hero.body!.CenterPointPosition;
            Step();
            // Frames without a body, a tell or a weapon have nothing to measure.
            if (foe is not { body: { tell: { } tell } body, CurrentWeapon: { } weapon })
                continue;
            var way = weapon.look.WorldBounds.Centre - body.CenterPointPosition;
            // Only the last 0.4 seconds before the blow count as wound up. Frames earlier in the
            // tell, during the swing or within half a second after a blow go into neither list.
            if (tell is { Threatens: true, SecondsLeft: < 0.4f } && !weapon.ComesDown)
                woundUp.Add(Away(way));
            else if (!tell.IsShowing && !weapon.IsBusySwinging && tell.SecondsSinceBlow > 0.5f)
                onGuard.Add(Away(way - (body.motion.puppet.Body.Position - body.motion.puppet.Body.Parent!.Position))); // whoever hops takes it along

            // The greater of the height above him and the distance behind him. With the weapon at
            // (1, 0.2) from his middle this gives 1 if he faces west, but 0.2 if he faces east, as
            // it is then in front of him.
            float Away(Vector2 from) => MathF.Max(from.Y, body.IsFacingWest ? from.X : -from.X);
        }

        // The counts matter as much as the distances, since an empty list would satisfy any limit;
        // more than 60 frames are over a second of each pose.
        Assert.That(woundUp, Has.Count.GreaterThan(60).And.All.GreaterThan(0.9f));
        Assert.That(onGuard, Has.Count.GreaterThan(60).And.All.LessThan(0.5f));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void OneOfTheGreatShowsHimselfOnceBeforeHeThreatensAnybody(CreatureTemplateID kind)
    {
        var ground = new TrainingGround(hall);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20;
        var camera = Camera.Main = Make("camera", default, new Camera { Size = GameCamera.DefaultSize }).Get<Camera>()!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var great = ground.AddCreature(kind, ground.CellOf('e') + new Vector2(6f, 0f), isElite: true);
        int entrances = 0, threats = 0;
        bool entered = false;
        for (int frame = 0; frame < 600; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            camera.Object.Position = hero.body!.CenterPointPosition;
            Step();
            bool enters = great.body!.motion.IsSeenToEnter;
            // Compares the values from before this entrance, as entrances++ yields the old count:
            // a second entrance, or any tell in an earlier frame, fails.
            if (enters && !entered)
                Assert.That((entrances++, threats), Is.EqualTo((0, 0)));
            entered = enters;
            // Counts frames in which the tell shows, not separate threats.
            threats += great.body.tell!.IsShowing ? 1 : 0;
        }

        // Had he never entered, the check inside the loop would not have run at all, so the number
        // of entrances is checked once more.
        Assert.That((entrances, threats), Is.EqualTo((1, threats)));
        Assert.That(threats, Is.Positive, "and then he fights");
    }
}
