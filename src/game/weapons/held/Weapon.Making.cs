namespace Cindervale;

// Weapons that nobody holds wait in the game's pool, one list for each kind.
public abstract partial class Weapon
{
    /// <summary>A live weapon for a record. Null for what is no thing of its own, as the lady's wand.</summary>
    public static Weapon? CreateWeaponFromStruct(WeaponStruct weaponStruct)
    {
        if (!game.weaponPool.TryGetValue(weaponStruct.itemID, out var idle))
            game.weaponPool.Add(weaponStruct.itemID, idle = new FreeList<Weapon>());
        var weapon = idle.Take() ?? WeaponRow.Get(weaponStruct.itemID)?.Build(game.weaponPoolContainer);
        if (weapon == null)
            return null;

        weapon.itemStruct = weaponStruct;
        weapon.Enabled = true;
        weapon.EnableAppropriateElementContainer();
        return weapon;
    }

    public override void ReturnToPool()
    {
        creature = null;
        itemStruct = null;
        previousNearestCreature = previousNearestCreature_secondary = null;
        Object.Active = false;
        Object.SetParent(game.weaponPoolContainer, keepWorldPlacement: false);
        game.weaponPool[itemID].Return(this);
    }

    /// <summary>A new weapon of this kind, for nobody yet.</summary>
    public WeaponStruct NewWeaponStruct(byte nameIndex, RarityTierCombo rarityTierCombo, ElementID elementID, ushort roomNumber)
    {
        var record = row.NewWeaponStruct();
        record.nameIndex = nameIndex;
        record.rarityTierCombo = rarityTierCombo;
        record.droppedFromRoomNumber = roomNumber;
        record.elementID = elementID;
        return record;
    }
}

public sealed partial class Game
{
    internal readonly Dictionary<InventoryItemID, FreeList<Weapon>> weaponPool = [];

    internal SceneObject weaponPoolContainer => field ??= new SceneObject("IdleWeapons", Object, active: false);
}
