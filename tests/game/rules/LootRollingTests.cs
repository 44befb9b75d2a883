/*
 * Checks what chests and merchants give: that a seed repeats itself, and that rooms and rarities
 * keep within their bounds. A seed changes its state as it is drawn from, so the number and order
 * of draws are part of each result. The tests for bounds take thousands of rolls from a fixed seed
 * and compare the least and the greatest with exact values.
 */
namespace Cindervale.Tests;

public class LootRollingTests : WithRegistry
{
    /// <summary>
    /// Rolls the room first, because tier and rarity depend on it. All three draw from the same
    /// seed, so another order would give other things. A result of "14:1/3" means room 14, tier 1,
    /// rarity 3.
    /// </summary>
    private static string Roll(Ruleset ruleset, SeedFactory seed, LootRollParams loot)
    {
        ushort room = ruleset.RollRoomNumber(seed, loot);
        var tier = ruleset.RollItemTier(seed, loot.luckChance, room, loot.lootSource)!;
        var rarity = ruleset.RollRarity(seed, loot.luckChance, room, loot.lootSource)!;
        return $"{room}:{tier.Number}/{rarity.level}";
    }

    // Room, tier and rarity of the first things that a seed gives. Whoever plays the same seed again must find the same things.
    [TestCase(RulesetID.Version_0_3_6, LootSource.RegularChest, 12, "14:1/3 7:1/3 9:1/2 12:1/1 17:1/1 8:1/3 11:1/3 21:1/1")]
    [TestCase(RulesetID.Version_0_3_6, LootSource.EliteChest, 28, "30:2/6 31:1/5 25:1/6 23:1/4 25:1/6 25:1/5 24:1/3 23:1/4")]
    [TestCase(RulesetID.Version_0_3_6, LootSource.HomeMerchant, 40, "47:2/4 38:2/3 41:2/3 38:2/1 40:1/2 40:2/4 39:2/1 38:2/1")]
    [TestCase(RulesetID.Version_0_2, LootSource.HomeMerchant, 40, "26:1/7 32:2/2 14:1/4 25:1/7 28:1/7 32:2/2 2:1/1 23:1/6")]
    public void ASeedAlwaysGivesTheSameThings(RulesetID rulesetID, LootSource lootSource, int highestRoom, string expected)
    {
        var ruleset = Ruleset.Get(rulesetID);
        var seed = Seed(2024);
        var loot = new LootRollParams(lootSource, (ushort)highestRoom, lovelyLootIsActive: false) { luckChance = 20 };
        // The eight rolls share one seed and follow each other, so one draw more or less in an
        // early roll shifts all that come after it.
        Assert.That(string.Join(' ', Enumerable.Range(0, 8).Select(_ => Roll(ruleset, seed, loot))), Is.EqualTo(expected));
    }

    [TestCase(2, 1, 4, TestName = "early chests never hold what comes from later than room 4")]
    [TestCase(3, 1, 9)]
    [TestCase(9, 9, 14, TestName = "luck and lovely loot don't lift the roof, either")]
    [TestCase(50, 50, 78, TestName = "later there is no roof")]
    public void ChestsStayNearTheHighestRoom(int highestRoom, int from, int to)
    {
        var seed = Seed(1);
        // Lovely loot is active only in the cases from room 9 on. There the least room is the
        // highest room itself, while with 3 as the highest room a chest can still go down to 1.
        var loot = new LootRollParams(LootSource.RegularChest, (ushort)highestRoom, lovelyLootIsActive: highestRoom >= 9) { luckChance = 50 };
        // So many rolls are needed to meet both ends of the range, since the check wants them
        // exactly and not just kept.
        var rooms = Enumerable.Range(0, 20_000).Select(_ => (int)Ruleset.Default.RollRoomNumber(seed, loot)).ToList();
        Assert.That((rooms.Min(), rooms.Max()), Is.EqualTo((from, to)));
    }

    [Test]
    public void GreatRaritiesWaitForLaterRoomsExceptInEliteChests()
    {
        var seed = Seed(1);
        (int, int) Rarities(ushort room, LootSource source)
        {
            // The 100 is the luck chance. With it the least and the greatest level are the same,
            // so each pair below shows how far rarity can go there: in room 4 a regular chest
            // stops at 2 and an elite chest gives 4.
            var levels = Enumerable.Range(0, 5_000).Select(_ => (int)Ruleset.Default.RollRarity(seed, 100, room, source)!.level).ToList();
            return (levels.Min(), levels.Max());
        }

        Assert.That(Rarities(4, LootSource.RegularChest), Is.EqualTo((2, 2))); // with full luck
        Assert.That(Rarities(34, LootSource.HomeMerchant), Is.EqualTo((6, 6)));
        Assert.That(Rarities(4, LootSource.EliteChest), Is.EqualTo((4, 4)));
    }

    [Test]
    public void AForcedRoomDrawsNothing()
    {
        var seed = Seed(1);
        var before = seed.state;
        var loot = new LootRollParams(LootSource.RegularChest, 20, lovelyLootIsActive: true) { luckChance = 50, forceFinalRoomNumber = 7 };
        Assert.That(Ruleset.Default.RollRoomNumber(seed, loot), Is.EqualTo(7));
        // A draw made and then thrown away would give the right room but change all later rolls of
        // the seed, so the state is compared too.
        Assert.That(seed.state, Is.EqualTo(before));
    }
}
