/*
 * Turns a room number, luck and a loot source into the room, tier and rarity of a found thing.
 * RollRoomNumber settles the room in which the thing counts as dropped; RollItemTier and
 * RollRarity take such a final room number and judge the thing by it. Under LootScale.Gradual both
 * read the same band of gradualCombos and draw nothing, while under LootScale.Flat they roll with
 * luck. The threshold tables are searched from the front for the first entry that is not below the
 * room, so their entries must stay in ascending order.
 */
using static Cindervale.RarityTierComboID;

namespace Cindervale;

// How good a found thing is. The order of the rolls is part of what a seed means: see LootFactory.
public sealed partial class Ruleset
{
    // Up to a room number. A new tier begins above its first rarity.
    private static readonly (ushort lastRoom, RarityTierComboID comboID)[] gradualCombos =
    [
        (2, Tier1_Rarity1), (4, Tier1_Rarity2), (9, Tier1_Rarity3), (14, Tier1_Rarity4), (19, Tier1_Rarity5), (24, Tier1_Rarity6),
        (29, Tier1_Rarity7),
        (34, Tier2_Rarity2), (39, Tier2_Rarity3), (44, Tier2_Rarity4), (49, Tier2_Rarity5), (54, Tier2_Rarity6), (59, Tier2_Rarity7),
        (64, Tier3_Rarity3), (69, Tier3_Rarity4), (74, Tier3_Rarity5), (81, Tier3_Rarity6), (89, Tier3_Rarity7),
        (94, Tier4_Rarity4), (101, Tier4_Rarity5), (110, Tier4_Rarity6), (119, Tier4_Rarity7),
        (129, Tier5_Rarity5), (139, Tier5_Rarity6), (AnyHigher, Tier5_Rarity7),
    ];

    public RarityTierCombo GetDesiredRarityTierComboForRoomNumber_GRADUAL(ushort roomNumber)
    {
        // Stops at the first band that does not end before the room: room 29 still gives
        // Tier1_Rarity7, room 30 gives Tier2_Rarity2. The AnyHigher band ends the search, so it
        // has to stay last.
        int band = 0;
        while (gradualCombos[band].lastRoom < roomNumber)
            band++;
        return new(gradualCombos[band].comboID);
    }

    /// <summary>The latest room from which things may count as dropped.</summary>
    public ushort GetRoomNumberCapForRarityTierCombo(ushort highestRoomNumberReached)
    {
        foreach (var entry in LootRolling_RoomNumberCaps)
        {
            if (entry.roomNumberThreshold >= highestRoomNumberReached)
                return entry.roomNumberCap;
        }

        // Beyond the last threshold there is no cap but the range of the type.
        return ushort.MaxValue;
    }

    public ushort GetRegularChestTopRoomNumberSpread(ushort highestRoomNumberReached)
    {
        foreach (var entry in LootRolling_RegularChestTopRoomNumberSpreads)
        {
            if (entry.roomNumberThreshold >= highestRoomNumberReached)
                return entry.roomNumberSpreadIncrease;
        }

        return 0;
    }

    /// <summary>The room in which a thing counts as dropped.</summary>
    public ushort RollRoomNumber(SeedFactory seedFactory, in LootRollParams loot)
    {
        // Zero means that nothing is forced. A forced room skips the cap as well and draws nothing
        // from the seed.
        if (loot.forceFinalRoomNumber != 0)
            return loot.forceFinalRoomNumber;

        bool isForMerchant = loot.lootSource == LootSource.HomeMerchant;
        var (from, to) = isForMerchant ? GetMerchantRooms(loot.initialRoomNumber) : GetChestRooms(loot.initialRoomNumber);
        // Comes before luck, because RollLuckyRooms chooses its range by the upper end as raised
        // here.
        if (!isForMerchant && loot.lovelyLootIsActive)
            Raise(seedFactory.GetRandomInt(LovelyLoot_RoomNumberIncrease_Min, LovelyLoot_RoomNumberIncrease_Max + 1));
        if ((!isForMerchant || HomeMerchant_LuckImprovesRoomNumbers) && loot.luckChance != 0 && seedFactory.LuckyRoll(loot.luckChance))
            Raise(RollLuckyRooms(seedFactory, to));

        // The upper end must be at least 1, or Math.Clamp below would throw. The cap also keeps
        // the result within a ushort, so the cast at the end loses nothing.
        to = Math.Max(1, Math.Min(to, GetRoomNumberCapForRarityTierCombo(loot.initialRoomNumber)));
        if (isForMerchant && HomeMerchant_ForceMinRoomNumberToOne)
            from = 1;
        from = Math.Clamp(from, 1, to); // what raises both ends may carry the lower one above the cap
        return (ushort)seedFactory.GetRandomInt(from, to + 1);

        // Moves both ends alike, so the range keeps its width: 15 to 25 raised by 4 becomes 19 to
        // 29.
        void Raise(int rooms)
        {
            from += rooms;
            to += rooms;
        }
    }

    private (int from, int to) GetMerchantRooms(ushort highest)
    {
        foreach (var entry in HomeMerchant_RoomNumberSpreads)
        {
            // In early rooms the lower end may fall below 1, which RollRoomNumber mends by
            // clamping: room 1 with a decrease of 2 gives -1, then 1.
            if (entry.roomNumberThreshold >= highest)
                return (highest - entry.roomNumberSpreadDecrease, highest + entry.roomNumberSpreadIncrease);
        }

        return (highest, highest);
    }

    private (int from, int to) GetChestRooms(ushort highest) =>
        (Math.Max(1, highest - REGULAR_CHEST_BOTTOM_ROOM_NUMBER_SPREAD), highest + GetRegularChestTopRoomNumberSpread(highest));

    private int RollLuckyRooms(SeedFactory seedFactory, int to)
    {
        foreach (var entry in Loot_LuckyRolls_ExtraRoomNumberRanges)
        {
            // A maximum below 1 stands for no extra rooms, and then nothing is drawn.
            if (entry.maxRoomNumberThreshold >= to)
                return entry.extraRoomNumber_max < 1 ? 0 : seedFactory.GetRandomInt(entry.extraRoomNumber_min, entry.extraRoomNumber_max);
        }

        return 0;
    }

    public ItemTier? RollItemTier(SeedFactory seedFactory, byte luck, ushort finalRoomNumber, LootSource lootSource)
    {
        switch (LootScale)
        {
            case LootScale.Gradual:
                return GetDesiredRarityTierComboForRoomNumber_GRADUAL(finalRoomNumber).Tier;
            case LootScale.Flat:
                // Rounded up, so that a small share of an early room still gives a spread of 1:
                // 0.1 of room 4 is 0.4, hence 1.
                int spread = (int)RoundedUp(ItemTierRolling_RoomNumberSpreadPercentage * finalRoomNumber);
                // An elite chest takes the nearby room without the coin toss, so it uses one draw
                // fewer than the other sources, which go either way at even odds.
                return lootSource == LootSource.EliteChest || seedFactory.GetRandomInt(0, 2) == 0
                    ? RollItemTierOfNearbyRoom(seedFactory, luck, finalRoomNumber, spread)
                    : RollItemTierFromAllSoFar(seedFactory, luck, finalRoomNumber, spread);
            default:
                Log.Error($"ERROR: Ruleset.RollItemTier: No case for {LootScale}");
                return null;
        }
    }

    private ItemTier RollItemTierOfNearbyRoom(SeedFactory seedFactory, byte luck, ushort roomNumber, int spread)
    {
        // Luck cuts off the rooms below: with room 20 and a spread of 3 the range is 17 to 23, or
        // 20 to 23 when lucky.
        int from = seedFactory.LuckyRoll(luck) ? roomNumber : Math.Max(1, roomNumber - spread);
        return GetFlatTierForRoomNumber(AsRoomNumber(seedFactory.GetRandomInt(from, roomNumber + spread + 1)));
    }

    private ItemTier RollItemTierFromAllSoFar(SeedFactory seedFactory, byte luck, ushort roomNumber, int spread)
    {
        var best = GetFlatTierForRoomNumber(seedFactory.LuckyRoll(luck) ? AsRoomNumber(roomNumber + spread) : roomNumber);
        // Each lucky roll drops the lowest tier still in the running, but the best one always
        // stays. With last at 3, two lucky rolls leave indices 2 and 3 to draw from.
        int first = 0, last = Array.IndexOf(ItemTier.All, best);
        while (first < last && seedFactory.LuckyRoll(luck))
            first++;
        return ItemTier.All[seedFactory.GetRandomInt(first, last + 1)];
    }

    /// <summary>
    /// Holds at the highest ushort, where a bare cast would wrap round to an early room.
    /// </summary>
    private static ushort AsRoomNumber(int number) => (ushort)Math.Min(number, ushort.MaxValue);

    public Rarity? RollRarity(SeedFactory seedFactory, byte luck, ushort finalRoomNumber, LootSource lootSource)
    {
        switch (LootScale)
        {
            case LootScale.Gradual:
                return GetDesiredRarityTierComboForRoomNumber_GRADUAL(finalRoomNumber).Rarity;
            case LootScale.Flat:
                int rolled = RollRarityIndex(seedFactory, luck, lootSource);
                // The rarity is rolled without regard to the room, and only afterwards lowered to
                // what the room allows.
                return Rarity.All[LowerToRoom(rolled, finalRoomNumber, isForEliteChest: lootSource == LootSource.EliteChest)];
            default:
                Log.Error($"ERROR: Ruleset.RollRarity: No case for {LootScale}");
                return null;
        }
    }

    private int RollRarityIndex(SeedFactory seedFactory, byte luck, LootSource lootSource)
    {
        int index = 0;
        if (lootSource == LootSource.EliteChest)
        {
            // Gives 2 or 3, as the upper bound is exclusive. Luck may then turn a 2 into a 3
            // before the common climb begins.
            index = seedFactory.GetRandomInt(2, 4);
            if (index == 2 && seedFactory.LuckyRoll(luck))
                index = 3;
        }

        // Climbs one rarity for each success and ends at the first step where both chances fail.
        // Luck is asked only if the flat chance has failed, so the number of rolls varies with
        // their outcome.
        while (index < Rarity.All.Length - 1 && (seedFactory.LuckyRoll(GetFlatRarityChance(lootSource)) || seedFactory.LuckyRoll(luck)))
            index++;
        return index;
    }

    private byte GetFlatRarityChance(LootSource lootSource)
    {
        switch (lootSource)
        {
            case LootSource.HomeMerchant:
                return LootRolling_FlatRarityChanceIncrease_HomeMerchant;
            case LootSource.EliteChest:
                return LootRolling_FlatRarityChanceIncrease_EliteChest;
            case LootSource.RegularChest:
                return LootRolling_FlatRarityChanceIncrease_RegularChest;
            default:
                // An unknown source is logged and adds no flat chance, but luck can still raise
                // the rarity.
                Log.Error($"ERROR: Ruleset.RollRarity: No case for lootSource {lootSource}");
                return 0;
        }
    }

    /// <summary>Early rooms have no great rarities. What an elite guards is never lowered below the fourth.</summary>
    private int LowerToRoom(int index, ushort roomNumber, bool isForEliteChest)
    {
        int lowest = isForEliteChest ? 3 : 0;
        // Despite its name, roomNumberCap works as the first room that allows the rarity: with 20,
        // room 19 lowers it and room 20 keeps it. The floor only stops the lowering, so an elite
        // index of 2 stays 2.
        while (index > lowest && LootRolling_RarityCaps[Rarity.All[index].id].roomNumberCap > roomNumber)
            index--;
        return index;
    }
}
