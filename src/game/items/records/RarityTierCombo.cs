namespace Cindervale;

/// <summary>How good an item is: its tier and, within that, its rarity. Both follow from the number.</summary>
public readonly partial record struct RarityTierCombo(RarityTierComboID comboID)
{
    private const int RaritiesOfTier = 7;

    public bool Exists => comboID != RarityTierComboID.Null;

    public ItemTierID TierID => Exists ? (ItemTierID)(((int)comboID - 1) / RaritiesOfTier + 1) : ItemTierID.Null;
    public RarityID RarityID => Exists ? (RarityID)(((int)comboID - 1) % RaritiesOfTier + 1) : RarityID.Null;

    public static RarityTierCombo Of(ItemTierID tierID, RarityID rarityID) =>
        new((RarityTierComboID)(((int)tierID - 1) * RaritiesOfTier + (int)rarityID));

    public override string ToString() => comboID.ToString();
}
