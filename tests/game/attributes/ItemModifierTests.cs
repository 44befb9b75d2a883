/*
 * Rolls item bonuses many times from fixed seeds and checks their range and number. One test rolls
 * a single modifier a thousand times per row and wants every whole value between the limits to
 * turn up. The other rolls complete sets for shields and axes through all combinations of tier and
 * rarity, and checks how many there are and whether they suit the item.
 */
namespace Cindervale.Tests;

public class ItemModifierTests : WithRegistry
{
    // The power level is that of the tier (1, 20, 30, 40, 50) and one more for each star after the first.
    [TestCase(ItemModifierID.AllResist, RarityTierComboID.Tier1_Rarity1, 1, 3, TestName = "resistance to all: below 1 + 3")]
    [TestCase(ItemModifierID.FireResist, RarityTierComboID.Tier1_Rarity1, 1, 4, TestName = "resistance to one: up to 1 + 3")]
    [TestCase(ItemModifierID.ExtraCritChance, RarityTierComboID.Tier2_Rarity1, 1, 15, TestName = "critical chance: 15 at most")]
    [TestCase(ItemModifierID.ExtraCritDamage, RarityTierComboID.Tier5_Rarity1, 5, 24, TestName = "critical damage: a tenth to a half, cut")]
    [TestCase(ItemModifierID.ExtraMaxHealth, RarityTierComboID.Tier1_Rarity1, 5, 5, TestName = "health: 4 and at least 1")]
    [TestCase(ItemModifierID.ExtraMaxHealth, RarityTierComboID.Tier5_Rarity7, 24, 24, TestName = "health: 4 and 35 % of 56")]
    [TestCase(ItemModifierID.HeartFind, RarityTierComboID.Tier1_Rarity1, 1, 1, TestName = "hearts: an empty range is 1")]
    [TestCase(ItemModifierID.LifestealChance, RarityTierComboID.Tier1_Rarity1, 5, 5, TestName = "lifesteal: 5 at least")]
    [TestCase(ItemModifierID.Multishot_NEW_0_3, RarityTierComboID.Tier5_Rarity7, 20, 50, TestName = "multishot: 20 to 35, and 15 for the tier")]
    [TestCase(ItemModifierID.Knockback, RarityTierComboID.Tier1_Rarity4, 1, 2, TestName = "knockback: not yet the strongest")]
    [TestCase(ItemModifierID.ModifyProjectileSize, RarityTierComboID.Tier1_Rarity1, 1, 5, TestName = "shots: all sizes but the usual one")]
    public void Rolls(ItemModifierID id, RarityTierComboID comboID, int least, int most)
    {
        // An example for the rows: tier 5 with seven stars has level 50 + 6 = 56, and 35 % of that
        // is 19.6, so with the fixed 4 the health bonus is 23.6, rolled as 24.
        var seedFactory = Seed(1);
        var rolled = Enumerable.Range(0, 1000)
            .Select(_ => ItemModifier.Get(id)!.NewFromRolling(new RarityTierCombo(comboID), seedFactory, Ruleset.Default)!.Amount).ToHashSet();
        // Least, greatest and the number of distinct values together show that there are no gaps:
        // 1 to 3 must give three values. Projectile size leaves out the usual size, so 1 to 5
        // gives only four.
        int values = most - least + (id == ItemModifierID.ModifyProjectileSize ? 0 : 1);
        Assert.That((rolled.Min(), rolled.Max(), rolled.Count), Is.EqualTo(((long)least, (long)most, values)));
    }

    [Test]
    public void BetterItemsHaveMoreBonusesThatSuitThem()
    {
        var seedFactory = Seed(4);
        for (int i = 0; i < 1000; i++)
        {
            InventoryItemStruct item = i % 2 == 0 ? new ShieldStruct(InventoryItemID.Shield_Golden) : new WeaponStruct(InventoryItemID.Weapon_Axe);
            // Runs through the combinations 1 to 35. As 35 is odd and the item changes with every
            // step, each combination meets both shield and axe within 70 steps.
            item.rarityTierCombo = new RarityTierCombo((RarityTierComboID)(1 + i % 35));
            item.RollItemModifiers(seedFactory, Ruleset.Default, GameMode.Get(GameModeID.ClassicEndless)!);
            Assert.That(item.itemModifiers, Has.Count.EqualTo(item.rarityTierCombo.TotalItemModifiersToRoll));
            Assert.That(item.itemModifiers.ContainsKey(ItemModifierID.BouncyProjectiles), Is.False, "neither of them shoots");
            // Fails only for a weapon with fire resistance; a shield may have it.
            Assert.That(item.itemModifiers.ContainsKey(ItemModifierID.FireResist) && item.IsWeapon, Is.False);
        }
    }
}
