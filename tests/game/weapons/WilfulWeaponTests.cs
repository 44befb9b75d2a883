/*
 * Tests weapons that carry on by themselves after a press: the flail, the scythe, the staff and
 * the saw of a flyer. A test usually calls Take to arm the hero and AddFoe to put a passive foe at
 * an exact distance, then Press, and lets CountHits step the engine and count the wounds. Take and
 * AddFoe also let time pass, so their order is part of each test. EnterRoom makes a new ground and
 * hero for each case, and the helpers share them.
 */
namespace Cindervale.Tests;

/// <summary>Weapons that move by themselves once they have begun.</summary>
public sealed class WilfulWeaponTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private CreatureBody Body => hero.body!;

    [SetUp]
    public void EnterRoom()
    {
        ground = TrainingGround.Hall("#..h.......f....#", height: 4);
        Camera.Main = Make("camera", new Vector2(17f, 4f), new Camera { Size = 10f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    private Creature AddFoe(float distance, CreatureTemplateID kind = CreatureTemplateID.Enemy_CrescentWarrior)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('f'), allowAI: false);
        // The cell is only where the foe appears; the distance is measured from where the hero
        // stands now, in units and not in cells.
        foe.body!.Object.Position = Body.Object.Position + new Vector2(distance, 0f);
        Run(seconds: 0.3f);
        return foe;
    }

    private void Take(InventoryItemID itemID, ElementID elementID = ElementID.Physical)
    {
        ground.Arm(hero, itemID, elementID);
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// Only sets the request; nothing happens before the next step. Whether the button stays down
    /// is a separate flag, which CountHits writes.
    /// </summary>
    private void Press() => Body.requests.attackIsDown = Body.requests.attackIsDown_LEGIT = true;

    /// <summary>How often somebody is hurt while nobody presses anything.</summary>
    private int CountHits(Creature victim, float seconds, bool isHeld = false)
    {
        int hits = 0;
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            var record = victim.creatureStruct;
            // Filled up before each step, so the victim outlives any number of wounds that do not
            // kill at once, and each step counts as one hit at most.
            uint before = record.CurrentHealth = record.MaxHealth;
            // Written on each step, also when false, so a call without isHeld lets go of the
            // button.
            Body.requests.attackIsHeld = isHeld;
            Step();
            hits += record.CurrentHealth < before ? 1 : 0;
        }

        return hits;
    }

    [Test]
    public void AFlailCirclesAsLongAsItIsHeldAndComesBack()
    {
        Take(InventoryItemID.Weapon_Flail);
        var foe = AddFoe(distance: 4.8f); // only the ball strikes, and it circles far out
        var chain = (WeaponStruct_Flail)hero.CurrentWeapon!.itemStruct!;

        Press();
        int hits = CountHits(foe, seconds: 4.25f, isHeld: true); // five turns; in the first the chain is too short
        Assert.That((hits, chain.IsFullyExtended), Is.EqualTo((4, true)));

        // Nobody holds the button now, so the chain has 2.2 seconds to come in, down to length 0.
        CountHits(foe, seconds: 2.2f);
        Assert.That((chain.chainLength, chain.state, hero.CurrentWeapon.IsBusySwinging), Is.EqualTo((0f, FlailState.Null, false)));
    }

    /// <summary>Whoever leaps all the time does not whirl it any faster.</summary>
    [Test]
    public void AFlailGoesByItsOwnTurnsAndNotByThoseOfItsOwner()
    {
        Take(InventoryItemID.Weapon_Flail);
        var foe = AddFoe(distance: 4.4f);
        Press();
        CountHits(foe, seconds: 1.7f, isHeld: true);
        int hits = 0;
        for (int turn = 0; turn < 10; turn++)
        {
            // The owner turns ten times in about 3.4 seconds, while the flail needs about 0.85 for
            // a turn of its own. Four hits therefore mean that it kept its own pace.
            Body.spinner.Spin();
            hits += CountHits(foe, seconds: 0.34f, isHeld: true);
        }

        Assert.That(hits, Is.EqualTo(4)); // in 3.4 seconds
    }

    /// <summary>He drinks and walks on with the chain out.</summary>
    [Test]
    public void AFlailThatWasHiddenStrikesNobodyOnTheWay()
    {
        Take(InventoryItemID.Weapon_Flail);
        var foe = AddFoe(distance: 7f);
        // The foe stands 7 away, in the middle of the 14 units between the two points. A ball that
        // swept from its old place to the new one would pass right through him.
        var (from, to) = (Body.Object.Position, Body.Object.Position + new Vector2(14f, 0f));
        CountHits(foe, seconds: 2f, isHeld: true);
        for (int i = 0; i < 14; i++)
        {
            hero.CurrentWeapon!.HideWeapon();
            (from, to) = (to, from);
            Body.Object.Position = from;
            Step();
            hero.CurrentWeapon.BecomeVisibleAgain();
            // 0.06 seconds are four steps, enough to show a blow left over from the jump.
            Assert.That(CountHits(foe, seconds: 0.06f, isHeld: true), Is.Zero);
        }
    }

    [Test]
    public void AScytheLeapsToItsVictimAndStrikesItOnce()
    {
        Take(InventoryItemID.Weapon_Scythe);
        var foe = AddFoe(distance: 7f);

        Press();
        Assert.That(CountHits(foe, seconds: 1f), Is.EqualTo(1));
        // He started 7 away and has to land within reach of the victim, not inside him and not
        // beyond.
        Assert.That(foe.body!.Object.Position.X - Body.Object.Position.X, Is.EqualTo(1.25f).Within(0.4f));

        // Whoever stands in its owner is no target for a leap, one blow after the other.
        for (int i = 0; i < 2; i++)
        {
            foe.body.Object.Position = Body.Object.Position - new Vector2(0.1f, 0f);
            Press();
            Assert.That(CountHits(foe, seconds: 1f), Is.EqualTo(1), $"blow {i}");
        }
    }

    [Test]
    public void AScytheThatIsPutAwayForgetsItsLeap()
    {
        Take(InventoryItemID.Weapon_Scythe);
        AddFoe(distance: 7f);
        Press();
        // One step is enough to begin the leap and too short to finish it, so the change of weapon
        // falls in the middle.
        Step();
        Take(InventoryItemID.Weapon_Axe);
        // Measured with the axe in hand, so only what happens after the scythe is taken up again
        // counts. A remembered leap would carry him towards the foe.
        float stands = Body.Object.Position.X;
        Take(InventoryItemID.Weapon_Scythe);
        Assert.That(Body.Object.Position.X, Is.EqualTo(stands).Within(0.1f));
    }

    [Test]
    public void AStaffShootsAtTheEndOfItsStrokeAndCountsItOnce()
    {
        Take(InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        AddFoe(distance: 8f);
        var journal = hero.creatureStruct.Journal;
        ushort room = hero.creatureStruct.ParentDungeonRoomStruct!.roomNumber;

        Press();
        Run(seconds: 0.15f);
        // No shot after 0.15 seconds but one after 0.25: it leaves late in the stroke, not at the
        // press.
        Assert.That(Waves, Is.Zero);
        Run(seconds: 0.1f);
        Assert.That(Waves, Is.EqualTo(1));

        Press(); // late in the stroke: one more follows
        Run(seconds: 0.4f);
        // The journal must show two attacks for two waves; counting both the stroke and its shot
        // would give four.
        Assert.That((Waves, journal.GetPage(room).attacksLaunched), Is.EqualTo((2, 2u)));
    }

    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu)]
    public void FoesKnowHowToUseThem(CreatureTemplateID kind)
    {
        ground.AddCreature(kind, ground.CellOf('f'));
        // CountHits keeps the hero alive for the whole 20 seconds. Two hits at least rule out a
        // single lucky one, and 20 at most allow one a second on average.
        Assert.That(CountHits(hero, seconds: 20f), Is.InRange(2, 20));
    }

    /// <summary>
    /// Counts each projectile in the room, whoever has launched it.
    /// </summary>
    private static int Waves => Game.Global.dungeonRoom.projectiles.Count;

    [Test]
    public void TheSawOfAFlyerCutsAndThrowsItBack()
    {
        Take(InventoryItemID.Weapon_Axe);
        // Without AI the flyer does not attack of its own accord, so the one wound comes from the
        // saw it carries.
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('f'), allowAI: false);
        Assert.That(flyer.CurrentWeapon, Is.Not.Null);
        flyer.body!.Object.Position = Body.Object.Position + new Vector2(1.6f, 0.2f);

        Assert.That(CountHits(hero, seconds: 0.6f), Is.EqualTo(1)); // it glows first
        // It began 1.6 to the right of the hero, so more than 1.9 means that the touch has pushed
        // it away.
        Assert.That(flyer.body.Object.Position.X, Is.GreaterThan(Body.Object.Position.X + 1.9f));
    }
}
