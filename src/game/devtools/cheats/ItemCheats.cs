namespace Cindervale;

/// <summary>Lets developers choose how good new weapons and shields are.</summary>
public static class Cheat_ForceItemRarity
{
    public static bool isEnabled { get; set; }
    public static RarityTierComboID comboID { get; set; } = RarityTierComboID.Tier1_Rarity1;
}
