/*
 * Drives a hero's bow, balls, staff, stun bombs and boomerang in a simulated hall and judges them
 * by the projectiles launched, the health foes lose and the boomerang's return. EnterRoom builds a
 * new ground and hero for each case, and the tests and Shots work on that shared pair. A test
 * places its foes, arms the hero, lets half a second pass and only then sets attack requests on
 * his body. Shots does the arming, waiting and pressing in one call; the boomerang and
 * arm's-length tests write the requests themselves and step the engine.
 */
namespace Cindervale.Tests;

public sealed class RangedWeaponTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    [SetUp]
    public void EnterRoom()
    {
        // The letters are looked up with CellOf, so both must stay in the plan. They stand ten
        // columns apart; a test that needs another distance moves the foe after spawning it.
        ground = TrainingGround.Hall("#..h.........f...#", height: 3);
        Camera.Main = Make("camera", new Vector2(17f, 3f), new Camera { Size = 10f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    /// <summary>
    /// Adds up each rise in the number of projectile records that belong to a creature. A fall adds
    /// nothing, so counts of 1, 2, 1, 2 on successive frames give 1 + 1 + 0 + 1 = 3.
    /// </summary>
    private int Shots(InventoryItemID itemID, ElementID elementID, bool isHeld, float seconds)
    {
        ground.Arm(hero, itemID, elementID);
        Run(seconds: 0.5f);
        int shots = 0, last = 0;
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            var body = hero.body!;
            // Written again before each step, so the button stays down for the whole span. Just
            // one of the two flags below is true: isHeld chooses the hold-to-attack option,
            // otherwise it is a real press.
            body.requests.attackIsDown = true;
            (body.requests.attackIsDown_LEGIT, body.requests.attackIsDown_forHoldToAttackOption) = (!isHeld, isHeld);
            Step();
            int launched = Game.currentGameStruct.netIDDatabase.projectileStructs.Values.Count(static record => record.parentCreatureNetID.HasValue);
            shots += Math.Max(0, launched - last);
            last = launched;
        }

        return shots;
    }

    /// <summary>
    /// The last number is for one second and may be off by one: 5 admits 4 to 6, and the
    /// boomerang's 2 admits 1 to 3.
    /// </summary>
    [TestCase(InventoryItemID.Weapon_Bow, ElementID.Physical, 5)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Fire, 5)]
    [TestCase(InventoryItemID.Weapon_StunBomb, ElementID.Arcane, 3)]
    [TestCase(InventoryItemID.Weapon_Boomerang, ElementID.Physical, 2, TestName = "nobody throws a boomerang that is not back")]
    public void AHeldButtonRepeatsAtAPaceOfItsOwn(InventoryItemID itemID, ElementID elementID, int shots)
    {
        // Without a foe a held stun bomb is not thrown at all, as the next test shows, so the pace
        // can only be measured with one in the hall.
        ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        Assert.That(Shots(itemID, elementID, isHeld: true, seconds: 1f), Is.EqualTo(shots).Within(1));
    }

    [Test]
    public void HeldBombsWaitForSomebodyToStrike() =>
        Assert.That(Shots(InventoryItemID.Weapon_StunBomb, ElementID.Arcane, isHeld: true, seconds: 1f), Is.Zero);

    [Test]
    public void ABowTurnsToItsTargetAndShootsThere()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        // Static, so that the dummy stays in the air where the next line puts it.
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        foe.body.Object.Position = hero.body!.Object.Position + new Vector2(4f, 3f);
        uint before = foe.creatureStruct.CurrentHealth;
        Shots(InventoryItemID.Weapon_Bow, ElementID.Physical, isHeld: false, seconds: 0.6f);
        // The foe hangs 4 across and 3 up, an angle of about 37 degrees, and the range leaves
        // slack on both sides of it.
        Assert.That(hero.CurrentWeapon!.ThisRangedWeapon!.containerToRotateForAutoAim.LocalAngle, Is.InRange(25f, 50f));
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(before));
    }

    [TestCase(InventoryItemID.Weapon_Bow)]
    [TestCase(InventoryItemID.Weapon_Boomerang)]
    [TestCase(InventoryItemID.Weapon_ElementalBall)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff)]
    public void AShotMeetsAFoeAtArmsLength(InventoryItemID itemID)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h'), allowAI: false);
        hero.body!.thisRigidbody.Kind = foe.body!.thisRigidbody.Kind = BodyKind.Static;
        foe.body.Object.Position = hero.body.Object.Position + new Vector2(0.8f, 0f);
        // The first element in the weapon's own row is used, so a case needs to name only the
        // weapon.
        ground.Arm(hero, itemID, WeaponRow.Get(itemID)!.elements[0].elementID);
        Run(seconds: 0.5f);
        hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        Run(seconds: 0.5f);
        Assert.That((foe.IsHurtAndAlive, hero.creatureStruct.HasFullHealth), Is.EqualTo((true, true)));
        Run(seconds: 2f);
        // Asks for boomerangs by type, so other projectiles still in flight do not matter.
        Assert.That(Game.dungeonRoom.projectiles.OfType<Projectile_Boomerang>(), Is.Empty, "and what comes back is back");
    }

    [TestCase(false, 1)]
    [TestCase(true, 2, TestName = "With luck a boomerang flies on to the next foe")]
    public void ABoomerangStrikesAndComesBack(bool isLucky, int victims)
    {
        Creature[] foes = [Add(4f), Add(8f)];
        var weapon = ground.Arm(hero, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        Run(seconds: 0.5f);
        hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        Step();
        // Single throws unless this one step has launched exactly one projectile. Luck is then set
        // on it directly, so chance has no say: without it the boomerang turns back at the foe 4
        // away, with it the one 8 away is struck too.
        var boomerang = (Projectile_Boomerang)Game.dungeonRoom.projectiles.Single();
        boomerang.boomerang_multishot = isLucky;
        Run(seconds: 4f);
        Assert.That((foes.Count(static foe => foe.IsHurtAndAlive), weapon.waitingForBoomerangToReturn), Is.EqualTo((victims, false)));

        Creature Add(float distance)
        {
            var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'), allowAI: false);
            foe.body!.thisRigidbody.Kind = BodyKind.Static;
            foe.body.Object.Position = hero.body!.Object.Position.PlusX(distance);
            return foe;
        }
    }

    [Test]
    public void ABoomerangThatMeetsNobodyComesBackToTheHand()
    {
        var weapon = ground.Arm(hero, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        Run(seconds: 0.5f);
        hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        Run(seconds: 0.5f);
        // Proves that it was really out, or the check after five more seconds would also pass if
        // nothing had been thrown.
        Assert.That(weapon.waitingForBoomerangToReturn);
        Run(seconds: 5f);
        Assert.That((weapon.waitingForBoomerangToReturn, Game.dungeonRoom.projectiles.Count), Is.EqualTo((false, 0)));
    }
}
