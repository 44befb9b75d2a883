/*
 * Fills the table that gives each strength of potion its adjective and its rarity. VesselStruct
 * looks its intensity up there and falls back to an empty profile.
 */
using static Cindervale.RarityTierComboID;

namespace Cindervale;

/// <summary>How a strength of potions is called, and how rare it is.</summary>
public readonly record struct VesselIntensityProfile(LanguageString? languageString_adjective, RarityTierComboID comboID)
{
    /// <summary>
    /// The placeholder shows for an empty profile, or when the text is missing.
    /// </summary>
    public string Adjective => languageString_adjective?.LocalisedString ?? "<VesselIntensityProfile.Adjective>";
}

public partial class Database
{
    public readonly OrderedMap<VesselIntensity, VesselIntensityProfile> dict_vesselIntensityProfiles = new();

    private void Rebuild_VesselIntensityProfiles()
    {
        // The place in this list decides the strength, counted from 1: the tenth entry becomes
        // intensity 10 with Vessel_Intensity_10 and Tier1_Rarity4. Seventeen entries make
        // intensities 1 to 17, so inserting one shifts all that follow.
        RarityTierComboID[] combos = // from the weakest to the strongest
        [
            Tier1_Rarity1, Tier1_Rarity1, Tier1_Rarity2, Tier1_Rarity2, Tier1_Rarity3, Tier1_Rarity3, Tier1_Rarity3, Tier1_Rarity4, Tier1_Rarity4,
            Tier1_Rarity4, Tier1_Rarity5, Tier1_Rarity5, Tier1_Rarity5, Tier1_Rarity6, Tier1_Rarity6, Tier1_Rarity7, Tier1_Rarity7,
        ];
        for (int i = 0; i < combos.Length; i++)
        {
            dict_vesselIntensityProfiles.Register(
                (VesselIntensity)(i + 1), new VesselIntensityProfile(GetLanguageString($"Vessel_Intensity_{i + 1}"), combos[i]));
        }
    }
}
