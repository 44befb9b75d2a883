namespace Cindervale.Tests;

/// <summary>A hero with each weapon against somebody who stands, who strikes, who shoots and who flies.</summary>
public sealed class SparringTests : GameTest
{
    private static readonly CreatureTemplateID[] foes =
    [
        CreatureTemplateID.Enemy_TrainingDummy, CreatureTemplateID.Enemy_CrescentWarrior, CreatureTemplateID.Enemy_Archer, CreatureTemplateID.Enemy_Zavivu,
    ];

    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_Katana, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_Scythe, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_Flail, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_Bow, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Fire)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff, ElementID.Fire)]
    [TestCase(InventoryItemID.Weapon_LightningOrb, ElementID.Lightning)]
    [TestCase(InventoryItemID.Weapon_StunBomb, ElementID.Arcane)]
    [TestCase(InventoryItemID.Weapon_Grenade, ElementID.Fire)]
    [TestCase(InventoryItemID.Weapon_Boomerang, ElementID.Physical)]
    public void EveryWeaponSlaysEveryKindOfFoe(InventoryItemID itemID, ElementID elementID)
    {
        var ground = TrainingGround.Hall("#..h.........f...#", height: 3);
        Camera.Main = Make("camera", new Vector2(17f, 3f), new Camera { Size = 10f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Arm(hero, itemID, elementID);
        Run(seconds: 0.5f);
        foreach (var kind in foes)
        {
            var foe = ground.AddCreature(kind, ground.CellOf('f'));
            float left = 40f;
            while (foe.Exists() && (left -= 1f / 60f) > 0f)
                Fight(hero, foe);
            Assert.That(foe.Exists(), Is.False, $"{kind} still stands");
        }
    }

    /// <summary>Like a player: turns to the foe, comes as close as the weapon needs, strikes again and again.</summary>
    private void Fight(Creature hero, Creature foe)
    {
        var body = hero.body!;
        float way = foe.body!.CenterPointPosition.X - body.CenterPointPosition.X;
        float reach = hero.CurrentWeapon switch { Flail => 4.8f, MeleeWeapon => 1.2f, _ => 7f };
        body.pendingMovementDirection = MathF.Abs(way) < reach && body.IsFacingX(body.CenterPointPosition.X + way) ? Direction.None
            : way < 0f ? Direction.West
            : Direction.East;
        // Held, a flail circles far out: whoever has come near is struck on its way there and back.
        if (hero.CurrentWeapon is not Flail { IsBusySwinging: true } || MathF.Abs(way) > 4f)
            body.requests.attackIsDown = body.requests.attackIsDown_LEGIT = true;
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        Step();
    }
}
