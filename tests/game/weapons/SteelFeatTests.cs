/*
 * Lets an elite foe perform its feat against a hero in a small hall and checks whether, and how
 * often, he is wounded. Begin places the two and starts the tell; a test then waits for a certain
 * state of the foe's weapon, moves the hero by writing his position, and reads his health. The
 * moment of that move is what is tested: after the foe has shown what he will do, but before the
 * blow lands.
 */
namespace Cindervale.Tests;

/// <summary>What only the great do with a katana or a flail.</summary>
public sealed class SteelFeatTests : GameTest
{
    private static readonly string[] hall =
    [
        "################", "#..............#", "#..............#", "#..............#", "#.....h..b.....#", "################",
    ];

    private (Creature Hero, Creature Foe) Begin(CreatureTemplateID kind, bool allowAI = true)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(16f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('b'), allowAI: allowAI, isElite: true);
        Step(2);
        // The feat is named here rather than left to the foe's choice, so a test knows which
        // attack is coming.
        foe.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Feat);
        return (hero, foe);
    }

    /// <summary>
    /// False while the puppet has no LeapWarning, and also when it has one that is disabled.
    /// </summary>
    private static bool Warns(Creature foe) => foe.body!.puppet!.Object.Get<LeapWarning>() is { Enabled: true };

    [TestCase(0f, true, TestName = "the hammer strikes whoever stays")]
    [TestCase(-2.6f, false, TestName = "and nobody who has left its place")]
    public void Hammer(float leaves, bool strikes)
    {
        var (hero, foe) = Begin(CreatureTemplateID.Enemy_FlailKnight);
        var flail = (Flail)foe.CurrentWeapon!;
        Engine.RunUntil(() => flail.IsBusySwinging && Warns(foe), 5f);
        // At 60 steps a second this is 0.4 seconds into the warning; the hero steps away only
        // then.
        Step(24);
        hero.body!.Object.Position += new Vector2(leaves, 0f);
        Engine.RunUntil(() => flail.IsLimp, 1f);
        // Full health must be the opposite of strikes: true demands a wound, false demands none.
        Assert.That(hero.creatureStruct.HasFullHealth, Is.Not.EqualTo(strikes));
        Step(2);
        Assert.That(Warns(foe), Is.False);
        Engine.RunUntil(() => !flail.IsLimp, 2.5f);
    }

    [Test]
    public void TheCutAlsoStrikesFromAfarWhereAnotherMachineLeadsHim()
    {
        var (hero, foe) = Begin(CreatureTemplateID.Enemy_Bushido, allowAI: false);
        hero.body!.Object.Position -= new Vector2(1f, 0f);
        // Goes online only after Begin, so both creatures are already there and the tell has
        // begun. With the foe's AI off, the test itself announces the blow and presses the button.
        Device.Global.currentGameClient = new SceneObject("client").Add<GameClient>();
        Device.Global.isOnline = true;
        Game.currentGameStruct.captainPlayerNetID = default;
        foe.ai.ExpectBlow(0.6f, isHeld: false);
        // The blow is announced for 0.6 seconds, which is 36 steps, so the press comes one step
        // before it is due.
        Step(35);
        foe.body!.requests.attackIsDown = true;
        Step(12);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.False);
    }

    /// <param name="leaps">Units, as soon as he has flashed; he stays up there.</param>
    /// <param name="comesBack">Before the blade clicks into its sheath, to where he was.</param>
    /// <param name="hasDied">The one who has cut, meanwhile.</param>
    [TestCase(0f, true, false, false, 1, TestName = "the cut through the picture strikes whoever stays on its line, once")]
    [TestCase(2.4f, false, false, false, 0, TestName = "and nobody who has leapt off it, and stays away")]
    [TestCase(2.4f, false, true, false, 1, TestName = "but whoever comes back to where its lines cross")]
    [TestCase(2.4f, false, true, true, 0, TestName = "unless he has slain him before")]
    public void Cut(float leaps, bool strikes, bool comesBack, bool hasDied, int wounds)
    {
        var (hero, foe) = Begin(CreatureTemplateID.Enemy_Bushido);
        var (body, blade) = (hero.body!, (Katana)foe.CurrentWeapon!);
        Engine.RunUntil(() => blade.SecondsUntilBlow != null, 5f);
        var (stood, health, seen) = (body.Object.Position, hero.creatureStruct.CurrentHealth, 0);
        body.Object.Position = stood.PlusY(leaps);
        // The foe starts to the right of the hero, so being more than 1 to his left means that he
        // has passed through.
        Engine.RunUntil(() => foe.body!.CenterPointPosition.X < body.CenterPointPosition.X - 1f, 1f);
        Count();
        Assert.That(seen > 0, Is.EqualTo(strikes));
        // Whoever does not come back is moved 4 aside, so the later blow misses him: in the first
        // case the single wound is the one from the pass.
        body.Object.Position = comesBack ? stood.PlusY(leaps * 0.5f) : body.Object.Position.PlusX(4f);
        if (hasDied)
        {
            // With one point of health left, the blow of 1000 is sure to slay him before the
            // second cut.
            foe.creatureStruct.CurrentHealth = 1;
            foe.creatureStruct.ReceiveDamage(hero, body.CenterPointPosition, new DamageBlob(1000), null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        }

        for (int frame = 0; frame < 60; frame++, Step())
        {
            // Set again each frame, so that nothing carries the hero away from the place where he
            // stood.
            if (comesBack)
                body.Object.Position = stood;
            Count();
        }

        Assert.That(seen, Is.EqualTo(wounds));

        // Counts one wound for each call that finds less health than the call before, however much
        // is lost, so it has to run once per frame. Health of 50, 40, 40, 30 counts as two.
        void Count()
        {
            if (hero.creatureStruct.CurrentHealth < health)
                seen++;
            health = hero.creatureStruct.CurrentHealth;
        }
    }
}
