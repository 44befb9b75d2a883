/*
 * Ties a version's numbers to its release date and turns them into texts for players. The numbers
 * come from versionStruct, the words around them from the translated strings, and the website
 * members depend on one flag.
 */
namespace Cindervale;

/// <summary>A released version of the game.</summary>
public sealed partial class Version : CinderClass
{
    public VersionStruct versionStruct = new();
    public Date date = new(2000, Month.January, 1);

    /// <summary>The website has a page on what is new in it.</summary>
    public bool hasChangelogURL_cv2;

    public bool HasChangelogURL => hasChangelogURL_cv2;

    public string GetString_XXX(bool appendLetter) => versionStruct.GetString_NumbersOnly(appendLetter);

    /// <summary>
    /// The number appears only where the translated text holds "[number]"; without it the text
    /// comes back unchanged.
    /// </summary>
    public string GetString_vXXX(bool appendLetter) => GetString("Version_vXXX").Replace("[number]", GetString_XXX(appendLetter));

    public string GetString_VersionXXX(bool appendLetter) =>
        GetString("Title_VersionXXX").Replace("[number]", versionStruct.GetString_NumbersOnly(appendLetter));

    public string GetString_VersionXXXAndExtras(bool appendLetter) =>
        GetString("Title_VersionXXX").Replace("[number]", versionStruct.GetString_XXXAndExtras(appendLetter));

    /// <summary>
    /// Null together with ChangelogButtonText. Version 1.0.0 without a letter leads to
    /// "/changelog/1.0.0/".
    /// </summary>
    public string? ChangelogUrl => HasChangelogURL ? Makers.PageOnWebsite($"/changelog/{versionStruct.GetString_NumbersAndLetter()}/") : null;

    public string? ChangelogButtonText => HasChangelogURL ? Makers.ViewOnWebsite : null;
}
