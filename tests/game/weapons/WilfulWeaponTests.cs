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
        ground = new TrainingGround(
            "#################",
            "#...............#",
            "#...............#",
            "#...............#",
            "#..h.......f....#",
            "#################");
        Camera.Main = Make("camera", new Vector2(17f, 4f), new Camera { Size = 10f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    private Creature AddFoe(float distance, CreatureTemplateID kind = CreatureTemplateID.Enemy_CrescentWarrior)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('f'), allowAI: false);
        foe.body!.Object.Position = Body.Object.Position + new Vector2(distance, 0f);
        Run(seconds: 0.3f);
        return foe;
    }

    private void Take(InventoryItemID itemID, ElementID elementID = ElementID.Physical)
    {
        ground.Arm(hero, itemID, elementID);
        Run(seconds: 0.5f);
    }

    private void Press() => Body.requests.attackIsDown = Body.requests.attackIsDown_LEGIT = true;

    /// <summary>How often somebody is hurt while nobody presses anything.</summary>
    private int CountHits(Creature victim, float seconds, bool isHeld = false)
    {
        int hits = 0;
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            var record = victim.creatureStruct;
            uint before = record.CurrentHealth = record.MaxHealth;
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
        int hits = CountHits(foe, seconds: 2f, isHeld: true);
        Clock.Scale = 0f; // a pause
        hits += CountHits(foe, seconds: 0.2f, isHeld: true);
        Clock.Scale = 1f;
        hits += CountHits(foe, seconds: 2.25f, isHeld: true); // five turns
        Assert.That((hits, chain.IsFullyExtended), Is.EqualTo((5, true)));

        const float Frame = 1f / 60f;
        float wait = 0f;
        for (; chain.chainLength > 0f && wait < 2.2f; wait += Frame)
            CountHits(foe, Frame);
        Assert.That(((Flail)hero.CurrentWeapon).fancyTrail.HasContent, Is.False, "nor does its light stay in the air");
        CountHits(foe, seconds: 2.2f - wait);
        Assert.That((chain.chainLength, chain.state, hero.CurrentWeapon.IsBusySwinging), Is.EqualTo((0f, FlailState.Null, false)));
    }

    [TestCase(0.8f)]
    [TestCase(1.5f)]
    [TestCase(2.5f)]
    [TestCase(4f)]
    [TestCase(-1.5f)]
    public void WhoeverTapsThrowsHisFlailAtWhoeverStandsNear(float distance)
    {
        Body.Object.Position += new Vector2(6f, 0f);
        Take(InventoryItemID.Weapon_Flail);
        var foe = AddFoe(distance);
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        int hits = 0;
        for (int tap = 0; tap < 50; tap++)
        {
            Press();
            hits += CountHits(foe, seconds: 0.2f);
        }

        Assert.That(hits, Is.GreaterThan(8));
    }

    [TestCase(1.8f, 0f, 0.2f)]
    [TestCase(2.5f, 0f, 0.4f)]
    [TestCase(2.5f, 1f, 0.4f)]
    [TestCase(4f, 1.5f, 0.8f)]
    public void AFlailStrikesAsSoonAsItsChainIsLongEnoughAlsoWhoeverStepsIn(float distance, float stepsIn, float seconds)
    {
        Take(InventoryItemID.Weapon_Flail);
        var foe = AddFoe(distance);
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        Body.FacePositionXImmediately(0f);
        Body.FlipTowardsPositionX(foe.body.Object.Position.X); // whoever turns strikes at once

        Press();
        int hits = 0;
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            foe.body.Object.Position -= new Vector2(stepsIn / seconds / 60f, 0f);
            hits += CountHits(foe, seconds: 1f / 60f);
        }

        Assert.That(hits, Is.Positive);
    }

    /// <summary>Also while his ball is somewhere behind him.</summary>
    [TestCase(0.9f)]
    [TestCase(2.2f)]
    public void EachKeyIsSoonAnsweredByABlowOfTheFlail(float distance)
    {
        Take(InventoryItemID.Weapon_Flail);
        var foe = AddFoe(distance);
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        for (int tap = 0; tap < 5; tap++)
        {
            Press();
            Assert.That(CountHits(foe, seconds: 0.25f), Is.EqualTo(1), $"tap {tap}");
            CountHits(foe, seconds: 0.3f);
        }
    }

    [TestCase(0.8f, 9f)]
    [TestCase(1.5f, 4.6f)]
    [TestCase(-1.5f, 1.8f)]
    public void WhoeverHoldsHisFlailMeetsAllWhoStandWithinItsCircle(float distance, float distanceOfOther)
    {
        Body.Object.Position += new Vector2(4f, 0f);
        Take(InventoryItemID.Weapon_Flail);
        var foes = new[] { AddFoe(distance), AddFoe(distanceOfOther) };
        foreach (var foe in foes)
            foe.body!.thisRigidbody.Kind = BodyKind.Static;
        Press();
        CountHits(foes[0], seconds: 2f, isHeld: true); // until the chain is all out
        foes[1].creatureStruct.CurrentHealth = foes[1].creatureStruct.MaxHealth;
        Assert.That(CountHits(foes[0], seconds: 3.4f, isHeld: true), Is.GreaterThanOrEqualTo(2), "in four turns");
        Assert.That(foes[1].creatureStruct.CurrentHealth < foes[1].creatureStruct.MaxHealth, Is.EqualTo(distanceOfOther < 5f));
    }

    [Test]
    public void AScytheLeapsToItsVictimAndStrikesItOnce()
    {
        Take(InventoryItemID.Weapon_Scythe);
        var foe = AddFoe(distance: 7f);

        Press();
        Assert.That(CountHits(foe, seconds: 1f), Is.EqualTo(1));
        Assert.That(foe.body!.Object.Position.X - Body.Object.Position.X, Is.InRange(0.85f, 2.1f)); // and it steps back

        // Near enough to need no leap, one blow after the other.
        for (int i = 0; i < 2; i++)
        {
            foe.body.Object.Position = Body.Object.Position + new Vector2(1.25f, 0f);
            Press();
            Assert.That(CountHits(foe, seconds: 1f), Is.EqualTo(1), $"blow {i}");
        }
    }

    [Test]
    public void AScytheHeldReadyStrikesSoonAfterItsKey()
    {
        Take(InventoryItemID.Weapon_Scythe);
        var foe = AddFoe(distance: 1.5f);
        Press();
        Assert.That(CountHits(foe, seconds: 0.17f), Is.EqualTo(1));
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
        Assert.That(Waves, Is.Zero);
        Run(seconds: 0.1f);
        Assert.That(Waves, Is.EqualTo(1));

        Press(); // late in the stroke: one more follows
        Run(seconds: 0.4f);
        Assert.That((Waves, journal.GetPage(room).attacksLaunched), Is.EqualTo((2, 2u)));
    }

    [Test]
    public void WhoeverStepsBackWhileHeCastsStillMeetsWhomHeMeant()
    {
        Take(InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        var foe = AddFoe(distance: 4f);
        float from = Body.Object.Position.X;
        Press();
        for (int frame = 0; frame < 60; frame++)
        {
            Body.pendingMovementDirection = frame is > 0 and < 20 ? Direction.West : Direction.None;
            Step();
        }

        Assert.That(Body.Object.Position.X, Is.LessThan(from - 0.5f));
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(foe.creatureStruct.MaxHealth));
    }

    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu)]
    public void FoesKnowHowToUseThem(CreatureTemplateID kind)
    {
        ground.AddCreature(kind, ground.CellOf('f'));
        Assert.That(CountHits(hero, seconds: 20f), Is.InRange(2, 20));
    }

    private static int Waves => Game.Global.dungeonRoom.projectiles.Count;

    [Test]
    public void TheSawOfAFlyerCutsAndThrowsItBack()
    {
        Take(InventoryItemID.Weapon_Axe);
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('f'), allowAI: false);
        Assert.That(flyer.CurrentWeapon, Is.Not.Null);
        flyer.body!.Object.Position = Body.Object.Position + new Vector2(1.6f, 0.2f);

        Assert.That(CountHits(hero, seconds: 0.75f), Is.EqualTo(1)); // it glows first
        Assert.That(flyer.body.Object.Position.X, Is.GreaterThan(Body.Object.Position.X + 1.9f));
    }
}
