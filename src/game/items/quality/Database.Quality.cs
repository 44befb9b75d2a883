/*
 * Fills the tables of item tiers, rarities and their pairings, and answers lookups in them.
 * Rebuild_ItemTiers and Rebuild_Rarities each put the same objects into a list and a map;
 * Rebuild_RarityTierCombos then crosses the two lists, so it has to run after both. Nothing is
 * cleared here before the lists are appended to, so a rebuild counts on finding them empty.
 * Lookups by ID go through the maps, while GetRandomRarity goes by position in its list.
 */
namespace Cindervale;

// Tiers and rarities. Draws pick by index.
public partial class Database
{
    public readonly List<ItemTier> itemTiers = [];
    public readonly OrderedMap<ItemTierID, ItemTier> dict_itemTiers = new();
    public readonly List<Rarity> rarities = [];
    public readonly OrderedMap<RarityID, Rarity> dict_rarities = new();
    public readonly OrderedMap<RarityTierComboID, RarityTierCombo> rarityTierCombos = new();
    public readonly List<RarityTierComboID> rarityTierComboIDs = [];

    partial void Rebuild_ItemTiers()
    {
        // ItemTier.All holds the same five rows, and RarityTierCombo takes its tier from there, so
        // a number changed here alone does not reach TotalItemModifiersToRoll.
        itemTiers.AddRange(
        [
            new(ItemTierID.Tier1_Stars,           totalItemModifiersToRoll: 0, "stars", "#f6d600"),
            new(ItemTierID.Tier2_Demonic_Skull,   totalItemModifiersToRoll: 1, "skull", "#d8cbb0"),
            new(ItemTierID.Tier3_Radiant_Diamond, totalItemModifiersToRoll: 1, "diamond", "#7fdcff"),
            new(ItemTierID.Tier4_Royal_Crown,     totalItemModifiersToRoll: 2, "crown", "#ffc145"),
            new(ItemTierID.Tier5_Celestial_Sun,   totalItemModifiersToRoll: 2, "moon", "#cbb8ff"),
        ]);
        foreach (var tier in itemTiers)
            dict_itemTiers.Register(tier.id, tier);
    }

    partial void Rebuild_Rarities()
    {
        rarities.AddRange(
        [
            new(RarityID.Rarity1_Basic,        "#b8b2a6", totalItemModifiersToRoll: 0),
            new(RarityID.Rarity2_Uncommon,     "#7bc558", totalItemModifiersToRoll: 1),
            new(RarityID.Rarity3_Rare,         "#4aa8e8", totalItemModifiersToRoll: 1),
            new(RarityID.Rarity4_Fabled,       "#b06cf0", totalItemModifiersToRoll: 2),
            new(RarityID.Rarity5_Legendary,    "#ff9b2f", totalItemModifiersToRoll: 2),
            new(RarityID.Rarity6_Mythical,     "#ff4f6a", totalItemModifiersToRoll: 3),
            new(RarityID.Rarity7_Otherworldly, "#5ff5d8", totalItemModifiersToRoll: 4),
        ]);
        foreach (var rarity in rarities)
            dict_rarities.Register(rarity.id, rarity);
    }

    partial void Rebuild_RarityTierCombos()
    {
        // Goes tier by tier with seven rarities each, 35 pairings in all: the second tier with the
        // third rarity lands at index 1 * 7 + 2 = 9 of rarityTierComboIDs.
        foreach (var tier in itemTiers)
        {
            foreach (var rarity in rarities)
            {
                var combo = RarityTierCombo.Of(tier.id, rarity.id);
                rarityTierCombos.Register(combo.comboID, combo);
                rarityTierComboIDs.Add(combo.comboID);
            }
        }
    }

    public ItemTier GetItemTierByID(ItemTierID id) => dict_itemTiers[id];
    public Rarity GetRarityByID(RarityID id) => dict_rarities[id];

    /// <summary>Null if either of them belongs to no combo.</summary>
    public RarityTierComboID GetRarityTierComboID(ItemTier tier, Rarity rarity) =>
        RarityTierCombo.Of(tier.id, rarity.id) is var combo && rarityTierCombos.ContainsKey(combo.comboID) ? combo.comboID : RarityTierComboID.Null;

    public RarityTierCombo GetRarityTierCombo(ItemTier tier, Rarity rarity)
    {
        var comboID = GetRarityTierComboID(tier, rarity);
        if (comboID == RarityTierComboID.Null)
            Log.Error($"ERROR: Database.GetRarityTierCombo has returned Null for {tier.id} and {rarity.id}");
        // An unknown pairing is logged above and still yields a combo, built on the Null ID.
        return new(comboID);
    }

    /// <summary>
    /// The number drawn is an index, with no weight for rareness; moving a row in Rebuild_Rarities
    /// changes what the same number yields.
    /// </summary>
    public Rarity GetRandomRarity(SeedFactory seedFactory) => rarities[seedFactory.GetRandomInt(0, rarities.Count)];
}
