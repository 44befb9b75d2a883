namespace Cindervale;

// What follows from tier and rarity together. Ask only combos that exist.
public readonly partial record struct RarityTierCombo
{
    public ItemTier Tier => ItemTier.Get(TierID);
    public Rarity Rarity => Rarity.Get(RarityID);

    public int TotalItemModifiersToRoll => Tier.totalItemModifiersToRoll + Rarity.totalItemModifiersToRoll;

    public uint GetGoldValue(Ruleset ruleset)
    {
        long value = ruleset.GetItemTierGoldValue(TierID) + ruleset.GetRarityGoldValue(RarityID);
        if (comboID > RarityTierComboID.Tier1_Rarity1)
            value += ((int)comboID - 1) * ruleset.RarityTierCombo_GoldValueMultiplier + ruleset.RarityTierCombo_GoldValueAdjustment;
        return (uint)Math.Max(0, value);
    }

    /// <summary>Decides how strong the modifiers of an item may be.</summary>
    public ushort GetPowerLevel(Ruleset ruleset) => (ushort)(ruleset.GetItemTierPowerLevel(TierID) + (int)RarityID - 1);
}
