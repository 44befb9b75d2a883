namespace Cindervale;

public static class CreatureTemplateID_StartingWeapons
{
    /// <summary>With what that kind of enemy fights; Null for those that need no weapon.</summary>
    public static InventoryItemID StartingWeapon(this CreatureTemplateID templateID) => templateID switch
    {
        CreatureTemplateID.Enemy_CrescentWarrior or CreatureTemplateID.Enemy_CrescentWarrior_Arcane or CreatureTemplateID.Enemy_CrescentWarrior_Fire
            or CreatureTemplateID.Enemy_CrescentWarrior_Lightning or CreatureTemplateID.Enemy_CrescentWarrior_Poison => InventoryItemID.Weapon_Axe,
        CreatureTemplateID.Enemy_Archer or CreatureTemplateID.Enemy_ArcaneArcher or CreatureTemplateID.Enemy_PoisonArcher => InventoryItemID.Weapon_Bow,
        CreatureTemplateID.Enemy_FireSpitter or CreatureTemplateID.Enemy_PoisonSpitter or CreatureTemplateID.Enemy_ArcaneSpitter =>
            InventoryItemID.Weapon_ElementalBall,
        CreatureTemplateID.Enemy_FlameLord or CreatureTemplateID.Enemy_PoisonLord or CreatureTemplateID.Enemy_ArcaneLord =>
            InventoryItemID.Weapon_ElementalStaff,
        CreatureTemplateID.Enemy_Grenadier or CreatureTemplateID.Enemy_Grenadier_Lightning or CreatureTemplateID.Enemy_Grenadier_Poison =>
            InventoryItemID.Weapon_Grenade,
        CreatureTemplateID.Enemy_Outlander or CreatureTemplateID.Enemy_Outlander_Poison => InventoryItemID.Weapon_Boomerang,
        CreatureTemplateID.Enemy_Bandit => InventoryItemID.Weapon_StunBomb,
        CreatureTemplateID.Enemy_Bushido or CreatureTemplateID.Boss_Bushido => InventoryItemID.Weapon_Katana,
        CreatureTemplateID.Enemy_Conductor => InventoryItemID.Weapon_LightningOrb,
        CreatureTemplateID.Enemy_FlailKnight => InventoryItemID.Weapon_Flail,
        CreatureTemplateID.Enemy_Leaper => InventoryItemID.Weapon_Scythe,
        CreatureTemplateID.Enemy_Zavivu or CreatureTemplateID.Enemy_GoldenZavivu => InventoryItemID.Weapon_Buzzsaw,
        _ => InventoryItemID.Null,
    };
}
