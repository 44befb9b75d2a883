/*
 * Sets a hero against an elite knight who does nothing by himself, and checks that weapons go by
 * the drawn figure. Where the figure alone is to count, the collider of the body is switched off,
 * so a wound can only come from what is drawn. The loops put the fighters back in place and renew
 * the request to attack on every frame, since blows and movement would otherwise change the
 * distance under test. Other tests make the knight unhurtable for a while and listen for the sound
 * of a blow in vain, or put a door between the two.
 */
namespace Cindervale.Tests;

/// <summary>What is drawn of a foe decides whether a hero strikes him, and not the body beneath.</summary>
public sealed class BeingTouchedTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!, great = null!;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround(
            "############",
            "#..........#",
            "#..........#",
            "#..h.f..b..#",
            "############");
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 8f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('f'), allowAI: false, isElite: true);
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// Axe, scythe and flail are tried from two units away, the weapons that send something off
    /// from 3.5.
    /// </summary>
    [TestCase(InventoryItemID.Weapon_Axe, 2f)]
    [TestCase(InventoryItemID.Weapon_Scythe, 2f)]
    [TestCase(InventoryItemID.Weapon_Flail, 2f)]
    [TestCase(InventoryItemID.Weapon_Bow, 3.5f)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, 3.5f)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff, 3.5f)]
    [TestCase(InventoryItemID.Weapon_Grenade, 3.5f)]
    public void AFigureWithoutABodyIsStruck(InventoryItemID weapon, float distance)
    {
        // The element comes from the weapon's own row, so each weapon listed in the cases must
        // have one.
        ground.Arm(hero, weapon, WeaponRow.Get(weapon)!.PlainElement);
        var (body, place) = (great.body!, hero.body!.Object.Position.PlusX(distance));
        body.Object.Position = place;
        Step();
        // Switched off only after he has been moved and a step has passed; from here on there is
        // no body left to be hit.
        body.MainCreatureCollider.thisCollider.Enabled = false;
        // Up to 240 frames give slow weapons time for several attempts, and the first wound ends
        // the loop.
        for (int frame = 0; frame < 240 && great.creatureStruct.HasFullHealth; frame++)
        {
            body.Object.Position = place;
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = hero.body.requests.attackIsHeld = true;
            Step();
        }

        Assert.That(great.creatureStruct.HasFullHealth, Is.False);
    }

    /// <summary>What is sent at somebody behind him, too.</summary>
    [TestCase(InventoryItemID.Weapon_Boomerang)]
    [TestCase(InventoryItemID.Weapon_LightningOrb)]
    public void AFigureInTheWayIsStruck(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, WeaponRow.Get(weapon)!.PlainElement);
        var (body, place) = (great.body!, hero.body!.Object.Position.PlusX(3.5f));
        // Somebody farther off gives these weapons another target, with the knight standing in
        // between.
        var behind = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false);
        body.Object.Position = place;
        Step();
        body.MainCreatureCollider.thisCollider.Enabled = false;
        for (int frame = 0; frame < 240 && great.creatureStruct.HasFullHealth; frame++)
        {
            body.Object.Position = place;
            // He is healed on every frame so that he does not die and stays a target behind the
            // knight for the whole time.
            behind.creatureStruct.CurrentHealth = behind.creatureStruct.MaxHealth;
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
            Step();
        }

        Assert.That(great.creatureStruct.HasFullHealth, Is.False);
    }

    /// <summary>Between two feathers of his crest there is only air, though his picture is as wide there.</summary>
    [TestCase(0.5f, 0.5f, true)]
    [TestCase(0.02f, 0.02f, false)]
    public void AnArrowStrikesWhatIsDrawn(float along, float up, bool strikes)
    {
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        var head = great.body!.HeadWithCrest;
        great.body.MainCreatureCollider.thisCollider.Enabled = false;
        // The two parts are measured from the lower left corner of the box around head and crest:
        // 0.5 and 0.5 is its middle, 0.02 and 0.02 lies almost in the corner, inside the box but
        // beside the drawing.
        var place = head.Min + head.Size * new Vector2(along, up);
        // Start and end are the same point, so nothing along a path can be touched by accident.
        Assert.That(great.body.TouchedBy(place, place) != null, Is.EqualTo(strikes));
    }

    [TestCase(InventoryItemID.Weapon_Axe)]
    [TestCase(InventoryItemID.Weapon_Boomerang)]
    [TestCase(InventoryItemID.Weapon_ElementalBall)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff)]
    [TestCase(InventoryItemID.Weapon_LightningOrb)]
    public void WhateverMeetsHimInVainRingsOnHim(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, WeaponRow.Get(weapon)!.PlainElement);
        var place = hero.body!.Object.Position.PlusX(2f);
        // He has to be spared throughout the 120 frames, or the first blow would wound him.
        great.Spare(5f);
        for (int frame = 0; frame < 120; frame++)
        {
            great.body!.Object.Position = place;
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
            Step();
        }

        // Both checks are needed: full health alone would also be found if the weapon had missed
        // him, and the sound proves that it met him.
        Assert.That(Engine.SoundsPlayed, Does.Contain("blow_is_stood"));
        Assert.That(great.creatureStruct.HasFullHealth);
    }

    /// <summary>However far his figure leans over it.</summary>
    [TestCase(InventoryItemID.Weapon_Axe)]
    [TestCase(InventoryItemID.Weapon_Scythe)]
    [TestCase(InventoryItemID.Weapon_Flail)]
    [TestCase(InventoryItemID.Weapon_Bow)]
    [TestCase(InventoryItemID.Weapon_Boomerang)]
    [TestCase(InventoryItemID.Weapon_ElementalBall)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff)]
    [TestCase(InventoryItemID.Weapon_LightningOrb)]
    public void NothingReachesHimThroughADoor(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, WeaponRow.Get(weapon)!.PlainElement);
        Vector2 before = hero.body!.Object.Position, behind = before.PlusX(2.4f);
        // The door is 1.3 wide around a point 1.2 from the hero, so it fills the space from 0.55
        // to 1.85 between him and the knight, who stands at 2.4. Its height of 12 leaves no way
        // over it.
        var door = Make("door", before.PlusX(1.2f), new BoxCollider { Size = new Vector2(1.3f, 12f) });
        // The layer is what makes this collider count as something that blocks.
        door.Layer = Layer.Block;
        // Nothing ends this loop early; the knight must be whole after all 240 frames, with both
        // held on their own side of the door.
        for (int frame = 0; frame < 240; frame++)
        {
            (hero.body.Object.Position, great.body!.Object.Position) = (before, behind);
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = hero.body.requests.attackIsHeld = true;
            Step();
        }

        Assert.That(great.creatureStruct.HasFullHealth);
    }

    [Test]
    public void AWaveRingsOnceOnEachOfTwoWhoStandTogether()
    {
        ground.Arm(hero, InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        var other = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false, isElite: true);
        var place = hero.body!.Object.Position.PlusX(4f);
        great.Spare(9f);
        other.Spare(9f);
        for (int frame = 0; frame < 120; frame++)
        {
            (great.body!.Object.Position, other.body!.Object.Position) = (place, place.PlusX(0.5f));
            // The attack is asked for during the first three frames only, so that one wave is
            // sent; the remaining frames let it pass over both.
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = frame < 3;
            Step();
        }

        // The wave overlaps them for more than a moment, yet each may ring once only. Two sounds
        // mean one for each.
        Assert.That(Engine.SoundsPlayed.Count(static sound => sound == "blow_is_stood"), Is.EqualTo(2));
    }
}
