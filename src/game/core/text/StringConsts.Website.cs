namespace Cindervale;

public static partial class StringConsts
{
    /// <summary>Where the website of the game lives, such as "https://example.org"; empty while there is none.</summary>
    public static string WebsiteAddress { get; set; } = "";

    public static string ViewOnWebsite => GetString("Version_ViewOnWebsite").Replace("[domain]", WebsiteAddress.Explode("//")[^1]);
}
