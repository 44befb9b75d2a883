/*
 * Arms a new creature from its template and answers what its death and luck bring. The weapon is
 * filed in the same database as the creature, listed in its inventory and made its main item.
 */
namespace Cindervale;

public partial class CreatureStruct
{
    /// <summary>Gives a new creature what its kind fights with. Null for those that come without.</summary>
    public WeaponStruct? CreateInsertAndEquipStartingWeaponStruct()
    {
        // Both are needed below: the ID marks the weapon's owner, the database files it.
        if (!netID.HasValue || parentNetIDDatabase == null)
        {
            Log.Error("ERROR: CreatureStruct netID is zero");
            return null;
        }

        // A kind without a template, without the flag or with a Null weapon gets nothing, and no
        // error is logged.
        if (CreatureTemplate.Get(creatureTemplateID) is not { spawnStartingWeapon: true, StartingWeapon: not InventoryItemID.Null } template)
            return null;
        Unfinished.Note("starting weapons have names");
        var weapon = (WeaponStruct)InventoryItemStruct.New(template.StartingWeapon);
        weapon.elementID = template.StartingWeaponElement;
        weapon.rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1);
        weapon.droppedFromRoomNumber = 1;
        weapon.parentInventoryNetID = netID;
        parentNetIDDatabase.InsertNewStruct(weapon, NetIDType.Master);
        inventoryStruct.itemNetIDs.Add(weapon.netID);
        inventoryStruct.currentMainItemNetID = weapon.netID;
        return weapon;
    }

    /// <summary>It carries a key.</summary>
    public bool WillDropAnImportantGibOnDeath => gibIDsToSpawnOnDeath.Exists(static id => id is GibID.Key_Yellow or GibID.Key_White);

    /// <summary>
    /// The party's luck is the floor: own 4 and party 10 give 10, own 300 gives 255.
    /// </summary>
    public byte GetBestLuck_EitherPersonalOrParty(byte partyLuck) => (byte)Math.Clamp(AlterantTracker[CoreAttributeID.Luck], partyLuck, byte.MaxValue);
}
