namespace Cindervale;

public static partial class StringConsts
{
    /// <summary>Who presents the game on the title; without a name there is only the paw.</summary>
    public static string DeveloperName { get; set; } = "";

    /// <summary>Stands behind the © on the title.</summary>
    public static string RightsHolder { get; set; } = "";
}
