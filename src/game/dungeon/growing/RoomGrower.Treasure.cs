/*
 * Puts kittens, regular chests, elite chests and pedestals into the room, in the order in which
 * Grow calls the four methods. Elite chests stand on the cells of their elites, so the creatures
 * must be in the blob by then; the others draw a free cell with TakeSpawnableCell. Both kinds of
 * chest go through NewLoot and PlaceChest. Whatever finds a place is marked with MarkPlacedCell
 * before Grow places the traps. False from PlaceKittens or PlaceChests ends Grow before the blob
 * is imported.
 */
namespace Cindervale;

// What the party is here for: kittens, chests and offerings.
internal sealed partial class RoomGrower
{
    private const int WeaponsInEliteChests = 2; // of three; the third holds a shield

    /// <returns>False if the run does not know its kittens.</returns>
    private bool PlaceKittens()
    {
        // Missing kitten data is an error only where kittens are due.
        if (backerKittens == 0)
            return true;
        if (run.backerKittenData is not { } kittens)
        {
            Log.Error("ERROR: DungeonRoomProfile_GenericFillerRoom: backerKittenData is null");
            return false;
        }

        for (int i = 0; i < backerKittens; i++)
        {
            // Pulled with sf before a cell is sought, even if the room turns out full. Swapping
            // the two would change the draws that follow.
            byte number = kittens.PullRandomKittenNumber(sf, run, partyLuck);
            if (TakeSpawnableCell() is not { } cell)
                continue;
            blob.creatureStructs.Add(new CreatureStruct
            {
                creatureTemplateID = CreatureTemplateID.BackerKitten,
                creatureBodyID = CreatureBodyID.Kitten,
                factionID = FactionID.Neutral,
                level = run.roomNumberEnemiesLastLeveledUpIn,
                facingWest = true,
                SpawnVector = cell,
                CurrentBodyWorldPosition = WorldPosition(cell),
                backerKittenNumber = number,
            });
            MarkPlacedCell(cell);
        }

        return true;
    }

    /// <returns>False if nobody knows what they may hold.</returns>
    private bool PlaceChests()
    {
        var served = new HashSet<NetID>();
        for (int i = 0; i < chests; i++)
        {
            if (TakeSpawnableCell() is not { } cell)
                continue;
            // Goes round from the last player to the first: with three players, chests 0 to 3
            // belong to players 2, 1, 0 and 2.
            var player = players[^(1 + i % players.Length)];
            var loot = NewLoot(LootSource.RegularChest, player);
            loot.rollWeapons = loot.rollShields = loot.rollVessels = true;
            switch (ruleset.ChestItemTypeRollerMethod)
            {
                case ChestItemTypeRollerMethod.Vanilla:
                    // Even rooms give weapons only; odd ones keep all three kinds open.
                    if (roomNumber % 2 == 0)
                        loot.rollShields = loot.rollVessels = false;
                    break;
                case ChestItemTypeRollerMethod.DispersedPerPlayer:
                    // Only a player's first chest asks their roller. With two players, the third
                    // chest finds its owner served and keeps all three kinds open.
                    if (!served.Add(player.netID))
                        break;
                    var itemType = player.chestItemTypeRoller.GetItemType(sf);
                    if (itemType is not (InventoryItemType.Weapon or InventoryItemType.Shield or InventoryItemType.INTERNAL_POTION))
                    {
                        Log.Error($"ERROR: _PopulateStructsWithStuff: requiredItemType -- no case for {itemType}");
                        return false;
                    }

                    loot.rollWeapons = itemType == InventoryItemType.Weapon;
                    loot.rollShields = itemType == InventoryItemType.Shield;
                    loot.rollVessels = itemType == InventoryItemType.INTERNAL_POTION;
                    break;
                default:
                    Log.Error($"ERROR: _PopulateStructsWithStuff: No case for {ruleset.ChestItemTypeRollerMethod}");
                    return false;
            }

            PlaceChest(cell, loot);
        }

        return true;
    }

    /// <summary>Beside elites, locked as long as they live. Each player may count on one.</summary>
    private void PlaceEliteChests()
    {
        if (elites == 0 || ruleset.EliteChestSpawnChance == 0)
            return;
        // Added up before the cast and capped: 250 + 10 would otherwise wrap round to 4.
        byte chance = (byte)Math.Min(ruleset.EliteChestSpawnChance + partyLuck, byte.MaxValue);
        var used = new HashSet<Vector2>();
        var waiting = new List<PlayerStruct>();
        byte eliteID = 1;
        foreach (var creature in blob.creatureStructs)
        {
            // Halves go to the even column: elites at 3.5 and 4.5 both come to 4, and only the
            // first of them can have a chest there.
            var cell = new Vector2(MathF.Round(creature.SpawnVector.X), creature.SpawnVector.Y);
            // The roll comes last, so that elites ruled out before it draw nothing from sfItem.
            // With two players, it is skipped until two chests stand, and needed from the third
            // on.
            if (!creature.isElite || used.Contains(cell) || creature.WillDropAnImportantGibOnDeath || players.Length < eliteID && !sfItem.LuckyRoll(chance))
                continue;
            used.Add(cell);
            // Refilled only when empty, so everybody has had a turn before anybody has a second
            // one. A turn is spent even if PlaceChest then returns null.
            if (waiting.Count == 0)
                waiting.AddRange(players);
            bool isWeapon = sfItem.GetRandomInt(0, 3) < WeaponsInEliteChests;
            int index = sf.GetRandomInt(0, waiting.Count);
            // Without players the list stays empty, and the null found here makes a chest that is
            // reserved for nobody.
            var loot = NewLoot(LootSource.EliteChest, waiting.ElementAtOrDefault(index));
            if (waiting.Count > 0)
                waiting.RemoveAt(index);
            loot.rollWeapons = isWeapon;
            loot.rollShields = !isWeapon;
            // Elite and chest share one number, which ties them together. It moves on only when a
            // chest was made, so the numbers have no gaps.
            if (PlaceChest(cell, loot) is { } chest)
                chest.eliteID = creature.eliteID = eliteID++;
        }
    }

    /// <summary>
    /// The luck of the player's creature counts only in a reserved chest; otherwise, or without a
    /// creature, it is the party's.
    /// </summary>
    private LootRollParams NewLoot(LootSource source, PlayerStruct? player)
    {
        // Where everybody sits before one screen, they can sort it out themselves.
        bool isReserved = player != null && run.IsOnlineCoop;
        return new LootRollParams(source, roomNumber, room.HasModifier(static modifier => modifier.LovelyLoot))
        {
            playerNetIDReservation = isReserved ? player!.netID : NetID.zero,
            luckChance = isReserved && player!.CreatureStruct is { } creature ? creature.GetBestLuck_EitherPersonalOrParty(partyLuck) : partyLuck,
        };
    }

    /// <summary>Null if there is nothing to put into it.</summary>
    private DungeonRoomObjectStruct_TreasureChest? PlaceChest(Vector2 cell, in LootRollParams loot)
    {
        // A regular chest's cell has already left the free list and does not return to it, but
        // without a chest it stays unmarked.
        if (LootFactory.CreateTreasureChestStructWithRandomItem(run.netIDDatabase, sfItem, cell, loot) is not { } chest)
            return null;
        MarkPlacedCell(cell);
        return blob.Add(chest);
    }

    private void PlacePedestals()
    {
        var offeringIDs = new List<OfferingID>();
        for (int i = 0; i < pedestals; i++)
        {
            // A full room ends the test before anything is rolled. Each roll is handed the
            // offerings already placed, hence the list must grow after every pedestal.
            if (TakeSpawnableCell() is not { } cell || Pedestal.RollNewPedestalStruct(cell, sfItem, partyLuck, run, offeringIDs) is not { } pedestal)
                continue;
            blob.Add(pedestal);
            offeringIDs.Add(pedestal.offeringStruct.offeringID);
            MarkPlacedCell(cell);
        }
    }
}
