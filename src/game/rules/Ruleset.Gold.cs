/*
 * Looks up the gold value of items and decides which treasures a slain enemy drops.
 * GetGibTreasureIDsToDrop either draws a number of random treasures or, for specific amounts, lets
 * RollGold pick a sum and BreakIntoTreasures change it into coins. GetMostGoldOf uses the same
 * constants to set a limit for one enemy, so it has to follow when the roll changes.
 */
namespace Cindervale;

// What things are worth, and what the slain leave behind.
public sealed partial class Ruleset
{
    /// <summary>
    /// An unlisted tier has power level 1, while the gold values below fall back to 0.
    /// </summary>
    public ushort GetItemTierPowerLevel(ItemTierID id) => ItemTierPowerLevels.TryGetValue(id, out byte powerLevel) ? powerLevel : (ushort)1;
    public uint GetItemTierGoldValue(ItemTierID id) => ItemTierGoldValues.TryGetValue(id, out uint gold) ? gold : 0;
    public uint GetRarityGoldValue(RarityID id) => RarityGoldValues.TryGetValue(id, out uint gold) ? gold : 0;
    public ushort GetElementGoldValue(ElementID id) => ElementGoldValues.TryGetValue(id, out ushort gold) ? gold : (ushort)0;
    public uint GetGibTreasureGoldValue(GibTreasureID id) => GibTreasureGoldValues.TryGetValue(id, out uint gold) ? gold : 0;

    /// <summary>
    /// Unlisted items keep their value unchanged.
    /// </summary>
    public float GetInventoryItemGoldValueMultiplier(InventoryItemID id) =>
        InventoryItemGoldValueMultipliers.TryGetValue(id, out float multiplier) ? multiplier : 1f;

    /// <summary>One treasure for each entry.</summary>
    public List<GibTreasureID> GetGibTreasureIDsToDrop(
        SeedFactory seedFactory, byte luck, ushort roomNumber, bool enemyIsMinor, bool enemyIsElite, bool moreGoldOnDeath, ushort goldFindAmount)
    {
        switch (GoldDropCalculation)
        {
            case GoldDropCalculation.Vanilla_Random:
                // The upper bound is not drawn: small enemies leave 1 or 2 treasures, others 2 to
                // 4.
                int treasures = enemyIsMinor ? seedFactory.GetRandomInt(1, 3) : seedFactory.GetRandomInt(2, 5);
                if (moreGoldOnDeath)
                    treasures = (int)RoundedUp(RoomMod_Wealth_GoldDropMultiplier * treasures);
                return [.. Enumerable.Repeat(GibTreasureID.Random, treasures)];
            case GoldDropCalculation.SpecificAmount:
                uint gold = RollGold(seedFactory, luck, roomNumber, enemyIsMinor, enemyIsElite);
                if (moreGoldOnDeath)
                    gold = RoundedUp(RoomMod_Wealth_GoldDropMultiplier * gold);
                // Gold find is added after the wealth multiplier and so is not multiplied by it.
                return BreakIntoTreasures(gold + goldFindAmount);
            default:
                Log.Error($"ERROR: Ruleset.GetGibTreasureIDsToDrop: No case for {GoldDropCalculation}");
                return [];
        }
    }

    private uint RollGold(SeedFactory seedFactory, byte luck, ushort roomNumber, bool enemyIsMinor, bool enemyIsElite)
    {
        // Room 1 adds nothing. At 0.5 per room, room 4 would add 1.5, rounded up to 2. Only the
        // top of the range grows; the bottom stays.
        int growth = (int)MathF.Ceiling(GoldPerMob_AdditionPerRoomNumber * (roomNumber - 1));
        // Minor comes first: an enemy that is both minor and elite gets the minor multiplier.
        float kind = enemyIsMinor ? GoldPerMob_MinorEnemyMultiplier : enemyIsElite ? GoldPerMob_EliteEnemyMultiplier : 1f;
        uint from = RoundedUp(kind * GoldPerMob_MinAmount);
        uint to = RoundedUp(kind * (GoldPerMob_InitialTopSpread + growth));

        // Both rolls are always made.
        if (seedFactory.LuckyRoll(luck))
        {
            from = RoundedUp(GoldPerMob_LuckMultiplier * from);
            // A raised bottom may pass the top: 4 to 5 with a multiplier of 1.5 becomes 6 to 6.
            // The second roll then multiplies that lifted top.
            to = Math.Max(from, to);
        }

        if (seedFactory.LuckyRoll(luck))
            to = RoundedUp(GoldPerMob_LuckMultiplier * to);
        // The + 1 lets the top itself be drawn.
        return (uint)seedFactory.GetRandomInt((int)from, (int)to + 1);
    }

    /// <summary>What one enemy can leave behind with all luck, and lose before. Whoever claims more has not found it.</summary>
    public uint GetMostGoldOf(ushort roomNumber)
    {
        // Luck counts twice, because the first roll can lift the top through the bottom and the
        // second multiplies it again. Growth is taken for one room more than in RollGold.
        float most = GoldPerMob_EliteEnemyMultiplier * (GoldPerMob_InitialTopSpread + GoldPerMob_AdditionPerRoomNumber * roomNumber) * GoldPerMob_LuckMultiplier
            * GoldPerMob_LuckMultiplier;
        // Max throws if the table of treasures is empty.
        uint dearest = GibTreasureGoldValues.Values.Max();
        return RoundedUp(RoomMod_Wealth_GoldDropMultiplier * most) + (uint)CoreAttribute_GoldFind_MaxAmount
            + RoomMod_FullPockets_MaxTreasuresDroppedPerMob * dearest;
    }

    /// <summary>Pays in the greatest treasures that fit.</summary>
    internal List<GibTreasureID> BreakIntoTreasures(uint gold)
    {
        var treasures = new List<GibTreasureID>();
        while (gold > 0)
        {
            // Starting at 0 means that a treasure worth 0 is never chosen, so each round lowers
            // the gold and the loop ends. With coins of 1, 5 and 20, 47 gold becomes 20, 20, 5, 1,
            // 1.
            var (greatest, value) = (GibTreasureID.Null, 0u);
            foreach (var (id, worth) in GibTreasureGoldValues)
            {
                if (worth <= gold && worth > value)
                    (greatest, value) = (id, worth);
            }

            if (value == 0)
                break; // no coin is small enough
            treasures.Add(greatest);
            gold -= value;
        }

        return treasures;
    }
}
