using System.Reflection;

namespace Cindervale;

/// <summary>
/// Who makes and publishes the game, and where they can be reached: as "makers.ini" says, which lies among the assets and explains each line, or the command
/// line. Whatever is empty isn't there.
/// </summary>
public static class Makers
{
    public static string DeveloperName { get; set; } = "";
    public static string DistributionPartner { get; set; } = "";
    public static string RightsHolder { get; set; } = "";
    public static string TitleIllustrator { get; set; } = "";
    public static string Translators { get; set; } = "";
    public static string ContactEmail { get; set; } = "";
    public static string Website { get; set; } = "";
    public static string WebService { get; set; } = "";
    public static string WebServiceApiKey { get; set; } = "";
    public static string LocalWebService { get; set; } = "";
    public static string IssueTracker { get; set; } = "";
    public static string Store { get; set; } = "";
    public static string StoreName { get; set; } = "";
    public static string Chat { get; set; } = "";
    public static string SocialMedia { get; set; } = "";
    public static string PlayerGroup { get; set; } = "";

    /// <summary>Once the command line has been read.</summary>
    public static void Read()
    {
        var ini = new Ini(Path.Combine(Files.ShippedFolder, "makers.ini"), importCommandLineArguments: true, convertKeysToLowercase: true);
        foreach (var line in typeof(Makers).GetProperties(BindingFlags.Public | BindingFlags.Static))
        {
            if (line.CanWrite)
                line.SetValue(null, ini.GetString(line.Name) ?? "");
        }
    }

    public static string[] TranslatorsOf(Language language)
    {
        const StringSplitOptions Tidy = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;
        string start = language.localSettingsKey + ":";
        string? names = Array.Find(Translators.Split(';', Tidy), line => line.StartsWith(start, StringComparison.Ordinal));
        return names?[start.Length..].Split(',', Tidy) ?? [];
    }

    /// <summary>A page of the website in the player's language.</summary>
    /// <param name="page">With a slash on either side.</param>
    public static string PageOnWebsite(string page) => Website + page + (Language.Current.IsEnglish ? "" : "?" + Language.Current.phpCode);

    public static string ViewOnWebsite => GetString("Version_ViewOnWebsite").Replace("[domain]", Website.Explode("//")[^1]);
}
