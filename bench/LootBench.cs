/*
 * Prints sample loot for ten depths as a table to be read by a person. Run builds the database and
 * a run from the seed, then rolls ten finds for each room number, and Line formats each one. The
 * rolls share one seed factory, so adding or removing a roll can change the finds after it.
 */
using System;
using System.Globalization;
using System.Linq;

namespace Cindervale.Bench;

/// <summary>What a player finds on the way down: read it aloud after changing names, numbers or odds. <c>loot 7</c> shows the finds of seed 7.</summary>
public static class LootBench
{
    private static readonly ushort[] depths = [1, 3, 6, 10, 15, 20, 30, 40, 60, 100];

    public static void Run() => Run(seed: 1);

    public static void Run(int seed)
    {
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
        var run = DungeonSurvey.NewRun(seed);
        foreach (var roomNumber in depths)
        {
            Console.WriteLine($"\nRoom {roomNumber}");
            // Finds 0 to 7 come from regular chests, 8 and 9 from elite ones. Weapons are allowed
            // except in find 5, shields from 4 on, vessels up to 7: find 5 can be a shield or a
            // vessel, find 9 a weapon or a shield.
            for (int i = 0; i < 10; i++)
            {
                var loot = new LootRollParams(i < 8 ? LootSource.RegularChest : LootSource.EliteChest, roomNumber, lovelyLootIsActive: false)
                {
                    rollWeapons = i != 5,
                    rollShields = i >= 4,
                    rollVessels = i < 8,
                };
                // A roll may yield nothing; then its line is missing.
                if (LootFactory.CreateAndInsertRandomItemStruct(run.seedFactory_itemRolling, run.netIDDatabase, loot) is { } item)
                    Console.WriteLine(Line(item));
            }
        }
    }

    private static string Line(InventoryItemStruct item)
    {
        // Simple items show their healing in the column where others show strength.
        uint strength = item is SimpleItemStruct potion ? potion.HealingValue : item.Strength;
        string bonuses = string.Join(
            ", ", item.itemModifiers.Values.Select(static modifier => new System.Text.StringBuilder(modifier.ShortStringForInventoryItem).StripColorTags()));
        // Negative widths align left, positive ones right. A longer text is not cut but pushes the
        // rest of its line along.
        return string.Create(CultureInfo.InvariantCulture,
            $"{item.GetStarsString(false),-8}{item.Name,-34}{strength,5}{item.GetGoldValue(InventoryActionIntention.Buying, false, 0),7} G  " +
            $"{item.FancySubtitle,-38}{bonuses}");
    }
}
