namespace Cindervale;

public static partial class StringConsts
{
    /// <summary>Who presents the game on the title; without a name there is only the paw.</summary>
    public static string DeveloperName { get; set; } = "The Cindervale Team";

    /// <summary>Presents it with them where the game is sold by others: in China.</summary>
    public static string DistributionPartner { get; set; } = "";

    /// <summary>Stands behind the © on the title.</summary>
    public static string RightsHolder { get; set; } = "";
}
