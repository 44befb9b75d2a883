/*
 * Picks the bonuses of a new item and their strengths. RollItemModifiers draws kinds from the pool
 * the rules allow and has NewFromRolling make each bonus; that method hands a Dice to the kind,
 * which turns power level, tier and rarity into an amount.
 */
namespace Cindervale;

public sealed partial class ItemModifier
{
    /// <summary>The throws that decide how strong a new bonus is.</summary>
    private readonly struct Dice(RarityTierCombo combo, SeedFactory seedFactory, Ruleset ruleset)
    {
        public RarityTierCombo Combo => combo;
        public Ruleset Ruleset => ruleset;

        /// <summary>The power level of the item.</summary>
        public int P { get; } = combo.GetPowerLevel(ruleset);

        public int Draw(int from, int below) => seedFactory.GetRandomInt(from, below);

        /// <summary>From 1.</summary>
        public int UpTo(int most) => Draw(1, most + 1);

        /// <summary>From 1 to what the power level allows.</summary>
        public int OneOf(List<PowerLevelThreshold> thresholds)
        {
            foreach (var threshold in thresholds)
            {
                // The first entry that reaches P wins, so the list must ascend by power level.
                // With (10, 2) and (20, 4), P = 15 rolls 1 to 4, and P = 21 falls through to 1.
                if (threshold.powerLevel >= P)
                    return UpTo(threshold.amount);
            }

            return UpTo(1);
        }

        public long Share(Vector2 multipliers) => Math.Max(1, (long)seedFactory.GetRandomFloat(multipliers.X * P, multipliers.Y * P));

        public int Multishot()
        {
            var range = ruleset.ItemModifier_Multishot_RarityChanceRanges[combo.RarityID];
            // Draw excludes its upper bound, hence the 1 added after the cap: 95 with an increase
            // of 10 is cut to 100, and 100 can still be rolled.
            return Draw(range.min, Math.Min(range.max + ruleset.ItemModifier_Multishot_ItemTierChanceIncrease[combo.TierID], 100) + 1);
        }
    }
}

public abstract partial class InventoryItemStruct
{
    /// <summary>Gives a new item its bonuses: the better it is, the more.</summary>
    public void RollItemModifiers(SeedFactory seedFactory, Ruleset ruleset, GameMode gameMode)
    {
        int left = rarityTierCombo.TotalItemModifiersToRoll;
        if (left == 0)
            return;
        var candidates = ruleset.RollableItemModifierIDs.Select(ItemModifier.Get).OfType<ItemModifier>()
            .Where(modifier => gameMode.EnemiesDropGold || !modifier.IsRelatedToGold).ToList();
        while (candidates.Count > 0 && left > 0)
        {
            int index = seedFactory.GetRandomInt(0, candidates.Count);
            var candidate = candidates[index];
            candidates.RemoveAt(index);
            // The candidate has already left the pool, so a refusal uses up no bonus and the loop
            // still ends, perhaps with fewer bonuses than planned.
            if (candidate.CanBeAddedTo(this, ruleset) && candidate.NewFromRolling(rarityTierCombo, seedFactory, ruleset) is { } modifier)
            {
                AddOrReplaceItemModifier(modifier);
                left--;
            }
        }
    }
}
