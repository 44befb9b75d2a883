namespace Cindervale;

/// <summary>A weapon in somebody's hand.</summary>
public abstract partial class Weapon : InventoryItem
{
    /// <summary>Where projectiles leave it.</summary>
    public SceneObject projectileSpawnPoint = null!;

    public override Weapon ThisWeapon => this;

    /// <summary>Null if there is no such weapon yet.</summary>
    public static Weapon? CreateWeaponFromStruct(WeaponStruct weaponStruct)
    {
        Unfinished.Note($"weapons in the hand ({weaponStruct.itemID})");
        return null;
    }
}
