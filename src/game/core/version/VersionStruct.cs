namespace Cindervale;

/// <summary>The numbers of a version.</summary>
public sealed class VersionStruct : CinderClass
{
    /// <summary>The version that this program is.</summary>
    public static readonly VersionStruct Current = new() { bigNumber = 1, gameStructVersion = 15, allowInternetGames = true, allowChangingLanguage = true };

    /// <summary>The longest letter that records carry.</summary>
    public const int VersionLetterMaxLength = 3;

    public ushort bigNumber;
    public ushort mediumNumber;
    public ushort littleNumber;
    public string letter = "";

    /// <summary>The form of the saved runs that it writes.</summary>
    public ushort gameStructVersion;

    public bool allowInternetGames;
    public bool allowChangingLanguage;

    public string GetString_NumbersOnly(bool appendLetter) => $"{bigNumber}.{mediumNumber}.{littleNumber}{(appendLetter ? letter : "")}";
    public string GetString_NumbersAndLetter() => GetString_NumbersOnly(true);
    public string GetString_XXXAndExtras(bool appendLetter) => GetString_NumbersOnly(appendLetter);
}
