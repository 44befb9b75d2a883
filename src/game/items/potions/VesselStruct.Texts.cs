/*
 * Puts together the name, flavour and description of a potion from localised texts with marks to
 * fill in. A plain health potion has texts of its own for each intensity, while one with an
 * extension takes its name from there and its adjective from the intensity profile.
 */
namespace Cindervale;

// What players read about a potion.
public sealed partial class VesselStruct
{
    public string Name
    {
        get
        {
            if (VesselExtension is not { } extension)
                return Filled(RegularHealthPotionAdjective, GetString("Vessel_HealthPotion"));
            // A weak potion with an extension goes by its bare name. A plain one gets its
            // adjective at every strength.
            return intensity == VesselIntensity.Weak ? extension.PotionName : Filled(IntensityProfile.Adjective, extension.PotionName);

            static string Filled(string adjective, string potionName) =>
                GetString("Vessel_Adjective_PotionName").Replace("[adjective]", adjective).Replace("[potion_name]", potionName);
        }
    }

    public string RegularHealthPotionAdjective => OfHealthPotion("", nameof(RegularHealthPotionAdjective));
    public string RegularHealthPotionFlavour => OfHealthPotion("_Flavour", nameof(RegularHealthPotionFlavour));

    /// <summary>
    /// Intensity 3 asks for Vessel_HealthPotion_3, or Vessel_HealthPotion_3_Flavour with that
    /// ending. Null has no texts: it is logged under the name of the property that asked, and the
    /// empty string comes back.
    /// </summary>
    private string OfHealthPotion(string ending, string asked)
    {
        if (intensity != VesselIntensity.Null)
            return GetString($"Vessel_HealthPotion_{(int)intensity}{ending}");
        Log.Error($"ERROR: VesselStruct.{asked} does not have case for {(int)intensity}");
        return "";
    }

    /// <summary>"Heals 20 health in 6 seconds", with coloured numbers.</summary>
    public string Description_HealingInfo => GetString("Potion_RecoverXHealthOverYSeconds")
        .Replace("[x]", NumberFormatter.FormatNumber(GetHealingValue(game.CurrentRuleset))).Replace("[y]", $"{HealingDuration}")
        .Replace("[health_color_start]", "<color=#05e500>").Replace("[time_color_start]", "<color=#00d8e6>")
        .Replace("[health_color_stop]", StringConsts.ClosingColorTag).Replace("[time_color_stop]", StringConsts.ClosingColorTag);

    /// <summary>For the pages of the menu: what it heals, and what else it does.</summary>
    public string RightPanelDescription => Header(GetString("Potion_HealingEffect")) + Description_HealingInfo + VesselExtension?.GetDescription(intensity);

    /// <summary>
    /// The tiny line breaks at the end set the gap below the head. VesselExtension uses it too, so
    /// both parts of a panel look alike.
    /// </summary>
    internal static string Header(string text) => $"<size=12><color=#a58fc0>{text.InCapitals()}</color></size><size=2>\n\n\n</size>";
}
