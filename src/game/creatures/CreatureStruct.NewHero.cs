/*
 * Sets up a hero in two steps. The first creates his record, files it in the player's ID database
 * and links hero and player by their IDs. The second, called on that record, gives him his items
 * and places him in a room. It must come later, because each item stores the hero's netID as its
 * owner.
 */
namespace Cindervale;

// A hero at the beginning of a run.
public partial class CreatureStruct
{
    /// <summary>Files a new hero and ties him to his player. Null if the player has no number yet.</summary>
    public static CreatureStruct? CreateInsertAndLinkNakedCreatureStructForPlayer(
        PlayerStruct playerStruct, CreatureBodyID creatureBodyID, CharacterClassID characterClassID, GameStruct gameStruct)
    {
        // The hero keeps this ID as his parent, so it must exist before he does.
        if (!playerStruct.netID.HasValue)
        {
            Log.Error("ERROR: playerStruct's netID must be assigned before we can create a basic creatureStruct");
            return null;
        }

        var hero = new CreatureStruct
        {
            creatureTemplateID = CreatureTemplateID.Custom,
            creatureBodyID = creatureBodyID,
            characterClassID = characterClassID,
            factionID = FactionID.Light,
            parentPlayerNetID = playerStruct.netID,
            seedFactory_rewards = new SeedFactory(),
        };
        // Filed before linking: the initialiser sets no netID, and the next line reads it for the
        // player.
        playerStruct.parentNetIDDatabase!.InsertNewStruct(hero, NetIDType.Master);
        playerStruct.creatureNetID = hero.netID;
        // Each new hero takes one draw from the game's stream, so the order in which heroes are
        // created decides their reward seeds.
        hero.seedFactory_rewards.InitSeedFactory(gameStruct.seedFactory_playerCreatureCreation.GetRandomInt(int.MinValue, int.MaxValue));
        return hero;
    }

    /// <summary>The weapon of his class, a shield, a few weak potions, and a place to wake up.</summary>
    public void InsertAndAcquireStartingItemsForPlayer_AndSetSpawnPosition(NetID roomNetID, SeedFactory seedFactory_itemNames, NetIDDatabase netIDDatabase)
    {
        Unfinished.Note("starting weapons have names"); // two draws from that stream: weapon, shield
        _ = seedFactory_itemNames;
        // A class that isn't found falls back to AxeMaster's weapon and element.
        var characterClass = CharacterClass.Get(characterClassID) ?? CharacterClass.Get(CharacterClassID.AxeMaster)!;
        if (characterClass.startingWeapon != InventoryItemID.Null)
        {
            var weapon = (WeaponStruct)InventoryItemStruct.New(characterClass.startingWeapon);
            weapon.elementID = characterClass.startingWeaponElement;
            inventoryStruct.currentMainItemNetID = Receive(weapon);
        }

        inventoryStruct.currentShieldNetID = Receive(new ShieldStruct(InventoryItemID.Shield_Golden));
        // Without a ruleset the potions are still filed, with quantity 0.
        Receive(new SimpleItemStruct(new VesselStruct { intensity = VesselIntensity.Weak })
        {
            quantity = Ruleset?.Player_InitialPotionQuantity ?? 0,
        });

        parentDungeonRoomNetID = roomNetID;
        // If the room has no spawn point, the position stays as it was, though the room is already
        // set.
        if (netIDDatabase.GetSpawnPointStructForRoom(roomNetID) is { } spawnPoint)
            CurrentBodyWorldPosition = Cindervale.SpawnVector.ToWorldPosition(spawnPoint.spawnVector);

        // Gives the item its owner and files it before its ID is read for the inventory list. The
        // ID is returned so that the caller can also put the item in a hand.
        NetID Receive(InventoryItemStruct item)
        {
            if (item.UsesRarities)
                item.rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1);
            item.droppedFromRoomNumber = 1;
            item.parentInventoryNetID = netID;
            netIDDatabase.InsertNewStruct(item, NetIDType.Master);
            inventoryStruct.itemNetIDs.Add(item.netID);
            return item.netID;
        }
    }
}
