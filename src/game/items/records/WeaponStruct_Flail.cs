namespace Cindervale;

/// <summary>A flail remembers how far its chain has run out.</summary>
public sealed partial class WeaponStruct_Flail() : WeaponStruct(InventoryItemID.Weapon_Flail)
{
    public readonly Timer timer = new();
    public float chainLength;
    public FlailState state;
}
