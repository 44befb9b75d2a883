namespace Cindervale.Desktop;

/// <summary>Gives the hero of the training room weapons, and lets him use them.</summary>
internal sealed class Armoury : Component
{
    private static readonly InventoryItemID[] weapons =
    [
        InventoryItemID.Weapon_Axe, InventoryItemID.Weapon_Katana, InventoryItemID.Weapon_Bow, InventoryItemID.Weapon_ElementalBall, InventoryItemID.Weapon_ElementalStaff,
        InventoryItemID.Weapon_LightningOrb, InventoryItemID.Weapon_StunBomb, InventoryItemID.Weapon_Grenade, InventoryItemID.Weapon_Boomerang,
    ];

    public Creature hero = null!;
    public TrainingGround ground = null!;
    private int weapon;
    private int element; // of those in which there is such a weapon

    public override void FirstFrame() => TakeWeapon();

    // After the body has forgotten the requests of this frame: they are for the next one.
    public override void Late()
    {
        if (!hero.Exists() || hero.body is not { } body)
            return;
        body.attackIsDown = body.attackIsDown_LEGIT = Keys.WentDown(KeyCode.Space);
        body.attackIsHeld = Keys.IsHeld(KeyCode.Space);
        for (int i = 0; i < weapons.Length; i++)
        {
            if (!Keys.WentDown(KeyCode.Digit1 + i))
                continue;
            (weapon, element) = (i, weapon == i ? element + 1 : 0);
            TakeWeapon();
        }
    }

    private void TakeWeapon()
    {
        var elements = WeaponRow.Get(weapons[weapon])!.profile.itemNameElementPairs;
        ground.Arm(hero, weapons[weapon], elements[element % elements.Length].elementID);
    }
}
