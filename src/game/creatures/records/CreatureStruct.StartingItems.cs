namespace Cindervale;

// With what a creature begins.
public partial class CreatureStruct
{
    private const InventoryItemID StartingShield = InventoryItemID.Shield_Golden;
    private const RarityTierComboID Plainest = RarityTierComboID.Tier1_Rarity1;

    /// <summary>The weapon of his class, a shield, a few weak potions, and a place to wake up.</summary>
    /// <param name="roomNetID">Where.</param>
    /// <param name="seedFactory_itemNames">Draws for the weapon, then for the shield: a seed always gives the same names.</param>
    /// <param name="netIDDatabase">That of the run.</param>
    public void InsertAndAcquireStartingItemsForPlayer_AndSetSpawnPosition(NetID roomNetID, SeedFactory seedFactory_itemNames, NetIDDatabase netIDDatabase)
    {
        var characterClass = CharacterClass.Get(characterClassID) ?? CharacterClass.Get(CharacterClassID.AxeMaster)!;
        var weapon = NewPlainItem(characterClass.startingWeapon, characterClass.startingWeaponElement, seedFactory_itemNames);
        var shield = NewPlainItem(StartingShield, ElementID.Null, seedFactory_itemNames);

        InventoryItemStruct[] equipment = [.. new[] { weapon, shield }.OfType<InventoryItemStruct>()];
        foreach (var item in equipment)
            netIDDatabase.InsertNewStruct(item, NetIDType.Master);

        var potions = new SimpleItemStruct(new VesselStruct { intensity = VesselIntensity.Weak });
        netIDDatabase.InsertNewStruct(potions, NetIDType.Master);
        AcquireOrEquipInventoryItemStruct(potions, equip: false, transferringFromOtherCreature: false);
        potions.quantity = Ruleset?.Player_InitialPotionQuantity ?? 0;

        parentDungeonRoomNetID = roomNetID;
        if (netIDDatabase.GetSpawnPointStructForRoom(roomNetID) is { } spawnPoint)
            CurrentBodyWorldPosition = Cindervale.SpawnVector.ToWorldPosition(spawnPoint.spawnVector);
        foreach (var item in equipment)
            AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
    }

    /// <summary>Gives a new creature what its kind fights with. Null for those that come without.</summary>
    /// <param name="forcedNetID">Online, the server has numbered it already.</param>
    public WeaponStruct? CreateInsertAndEquipStartingWeaponStruct(NetID forcedNetID = default)
    {
        var template = CreatureTemplate.Get(creatureTemplateID) is { spawnStartingWeapon: true } found ? found : null;
        return CreateInsertAndEquipWeaponStruct(
            template?.StartingWeapon ?? InventoryItemID.Null, template?.StartingWeaponElement ?? ElementID.Null, forcedNetID);
    }

    /// <inheritdoc cref="CreateInsertAndEquipStartingWeaponStruct"/>
    public WeaponStruct? CreateInsertAndEquipWeaponStruct(InventoryItemID itemID, ElementID elementID, NetID forcedNetID)
    {
        if (!netID.HasValue || parentNetIDDatabase == null)
        {
            Log.Error("ERROR: CreatureStruct netID is zero");
            return null;
        }

        // The name comes from the generic stream: one more draw from that of the room would change every later room.
        if (NewPlainItem(itemID, elementID, game?.seedFactory_generic) is not WeaponStruct weapon)
        {
            QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
            return null;
        }

        if (forcedNetID.HasValue)
            weapon.AssignExistingNetID(parentNetIDDatabase, forcedNetID);
        parentNetIDDatabase.InsertNewStruct(weapon, NetIDType.Master);
        if (forcedNetID.HasValue || game == null)
        {
            // Server and machines each make it, and call it the same.
            var seedFactory_name = new SeedFactory();
            seedFactory_name.InitSeedFactory(weapon.netID.ushortValue);
            weapon.nameIndex = InventoryItemProfile.GetRandomNameIndex(itemID, elementID, Plainest, seedFactory_name);
        }

        AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
        return weapon;
    }

    /// <summary>Not filed yet; null for no item.</summary>
    internal static InventoryItemStruct? NewPlainItem(InventoryItemID itemID, ElementID elementID, SeedFactory? seedFactory_names)
    {
        if (itemID == InventoryItemID.Null)
            return null;
        var item = InventoryItemStruct.New(itemID);
        item.rarityTierCombo = new RarityTierCombo(Plainest);
        item.droppedFromRoomNumber = 1;
        if (seedFactory_names != null)
            item.nameIndex = InventoryItemProfile.GetRandomNameIndex(itemID, elementID, Plainest, seedFactory_names);
        if (item is WeaponStruct weapon)
            weapon.elementID = elementID;
        return item;
    }
}
