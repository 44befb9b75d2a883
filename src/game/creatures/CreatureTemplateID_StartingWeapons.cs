namespace Cindervale;

public static class CreatureTemplateID_StartingWeapons
{
    /// <summary>With what that kind of enemy fights; Null for those that need no weapon.</summary>
    public static InventoryItemID StartingWeapon(this CreatureTemplateID templateID) => CreatureTemplate.Get(templateID)?.StartingWeapon ?? InventoryItemID.Null;
}
