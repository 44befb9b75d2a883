namespace Cindervale.Desktop;

/// <summary>Gives the hero of the training room one weapon after the other. The digits are the game's own: they pick from his selector.</summary>
internal sealed class Armoury : Component
{
    private static readonly InventoryItemID[] weapons =
    [
        InventoryItemID.Weapon_Axe, InventoryItemID.Weapon_Katana, InventoryItemID.Weapon_Scythe, InventoryItemID.Weapon_Flail, InventoryItemID.Weapon_Bow,
        InventoryItemID.Weapon_ElementalBall, InventoryItemID.Weapon_ElementalStaff, InventoryItemID.Weapon_LightningOrb, InventoryItemID.Weapon_StunBomb,
        InventoryItemID.Weapon_Grenade, InventoryItemID.Weapon_Boomerang,
    ];

    public Creature hero = null!;
    public TrainingGround ground = null!;
    private int weapon;
    private int element; // of those in which there is such a weapon

    public override void FirstFrame()
    {
        // In a run, F1 and F2 are theirs.
        Game.Global.controlsPanel.Enabled = false;
        Game.Global.SetInputTaker(InputOrder.DevConsole, null);
        TakeWeapon();
        ground.Give(
            hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1), droppedFromRoomNumber = 20 });
        ground.Give(hero,
            new SimpleItemStruct(new VesselStruct { intensity = VesselIntensity.Strong, extensionID = VesselExtensionID.DistilledSparrow_TempMovementSpeed })
            {
                quantity = 99,
            });
    }

    public override void Frame()
    {
        if (hero.Exists() && Keys.WentDown(KeyCode.V))
            hero.creatureStruct.FindBestHealthPotion()?.ConsumeVessel();
        for (int i = 0; i < weapons.Length; i++)
        {
            if (!Keys.WentDown(KeyCode.F1 + i) || !hero.Exists())
                continue;
            (weapon, element) = (i, weapon == i ? element + 1 : 0);
            TakeWeapon();
        }
    }

    private void TakeWeapon()
    {
        var elements = InventoryItemProfile.Get(weapons[weapon])!.itemNameElementPairs;
        ground.Arm(hero, weapons[weapon], elements[element % elements.Length].elementID);
    }
}
