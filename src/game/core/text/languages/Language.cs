namespace Cindervale;

/// <summary>How a language writes: its punctuation, dates, names of keys, and the room that its texts need.</summary>
/// <remarks>What a row leaves out is as in English. The rows stand in <c>Database.Languages.cs</c>.</remarks>
public sealed partial class Language : CinderClass
{
    private static readonly Language plain = new();

    public LanguageID id { get; init; } = LanguageID.English;

    /// <summary>How the option file spells it.</summary>
    public string localSettingsKey { get; init; } = "";

    /// <summary>As players' systems call it, and our pages.</summary>
    public string isoCode { get; init; } = "en";

    /// <summary>How the website calls it.</summary>
    public string phpCode { get; init; } = "en";

    public string nativeName { get; init; } = "";
    public string nativeString_setLanguageToNativeName { get; init; } = "";
    public string nativeString_apply { get; init; } = "";

    /// <summary>Whether its translation is shipped, so that players may choose it. The others can only be downloaded.</summary>
    public bool isActive { get; init; }

    /// <summary>Which of the shipped fonts has its signs, if it is none of the usual alphabets.</summary>
    public string? writing => id is LanguageID.ChineseSimplified or LanguageID.Japanese or LanguageID.Korean ? IDForFileParsing : null;

    /// <summary>Headings and labels in capitals, as this language writes them.</summary>
    public string Capitals(string text) =>
        (id == LanguageID.Turkish ? text.Replace('i', 'İ') : text).Replace('ı', 'I').Replace("ß", "SS", StringComparison.Ordinal).ToUpperInvariant();

    /// <summary>Beyond a to z, for those who type with a pad.</summary>
    public string ownLetters { get; init; } = "";

    /// <summary>Its letters stand in place of a to z, not behind them.</summary>
    public bool hasOwnAlphabet => id is LanguageID.Russian or LanguageID.Japanese;

    #region Punctuation

    public string thousandSeparator { get; init; } = ",";
    public string decimalMark { get; init; } = ".";

    /// <summary>A number, with its sign if it has one, as a share of a hundred.</summary>
    public string Percent(string number) => id switch
    {
        LanguageID.French => number + StringConsts.NonBreakingSpace + "%",
        LanguageID.Turkish when number.AsSpan().IndexOfAnyInRange('0', '9') is >= 0 and var digit => number.Insert(digit, "%"),
        _ => number + "%",
    };

    public string colon { get; init; } = ":";
    public string threeDots { get; init; } = "...";
    public string bulletAndSpace { get; init; } = "• ";
    public string spaceBulletSpace { get; init; } = " • ";
    public string period { get; init; } = ".";
    public string singleSpace { get; init; } = " ";
    public string ColonAndSpace { get => field ?? colon + singleSpace; init; }
    public string CommaAndSpace { get; init; } = ", ";
    public string Parenthesis_Left { get; init; } = "(";
    public string Parenthesis_Right { get; init; } = ")";

    #endregion

    #region Single words

    public string String_CtrlKey { get; init; } = "Ctrl";
    public string String_AltKey { get; init; } = "Alt";
    public string String_CmdKey { get; init; } = "Cmd";
    public string String_LeftCtrlKey { get; init; } = "Left Ctrl";
    public string String_RightCtrlKey { get; init; } = "Right Ctrl";
    public string NativeString_TranslatedBy { get; init; } = "<Language.NativeString_TranslatedBy>";
    public string AdvancedTabName { get => field ?? GetString("COMMON_Advanced"); init; }
    public string String_LeaderboardHeader_TimeElapsed { get => field ?? GetString("Leaderboards_TimeElapsed"); init; }

    /// <summary>Where the usual name is too long for its tab.</summary>
    public (TabID Tab, string Name)[] tabNames { get; init; } = [];

    public string? GetTabNameOverride(TabID tab) => Array.Find(tabNames, row => row.Tab == tab).Name;

    #endregion

    /// <summary>The language of the player; plain English rules until one is chosen.</summary>
    public static Language Current => game?.CurrentLanguage ?? plain;

    public bool IsEnglish => id == LanguageID.English;

    /// <summary>What its files are named after.</summary>
    public string IDForFileParsing => id.ToString();

    public static string IniDir => Path.Combine(Files.ShippedFolder, "texts", "LanguageStrings");
    public string IniBasename => IDForFileParsing + ".ini";
    public string IniUri => Path.Combine(IniDir, IniBasename);
    public string PrivacyPolicyURI => Path.Combine(Files.ShippedFolder, "texts", "pages", "PrivacyPolicies", IDForFileParsing + ".txt");

    /// <summary>Also while it is the one that the player wants to download.</summary>
    public bool CanBeSelected => isActive || (localSettingsKey.HasLength() && localSettingsKey == app?.options?.languageToDownload.Text);

    /// <summary>The language that the option file names, if players can choose it.</summary>
    public static Language? GetLanguage(string? localSettingsKey) =>
        localSettingsKey.HasLength() ? db.languages.Find(language => language.CanBeSelected && language.localSettingsKey == localSettingsKey) : null;

    #region Sentences

    public void AppendSoulsFloatingTextToStringBuilder(StringBuilder text, int amount) =>
        AppendAmount(text, amount, "Soul_PlusOneSoul", "Soul_PlusMultipleSouls");

    private static void AppendAmount(StringBuilder text, int amount, string one, string several)
    {
        int start = text.Length;
        text.Append(GetString(amount == 1 ? one : several));
        if (amount != 1)
            text.Replace("[number]", NumberFormatter.FormatNumber(amount), start, text.Length - start);
    }

    /// <summary>Parts of the sentence that unlocks a weapon, before which a line breaks.</summary>
    public string? weaponUnlockBreaksBefore { get; init; }

    /// <inheritdoc cref="weaponUnlockBreaksBefore"/>
    public string? characterUnlockBreaksBefore { get; init; }

    public void ModifyWeaponUnlockSentenceForQuasiModalCanvas(StringBuilder text) => BreakBefore(text, weaponUnlockBreaksBefore);
    public void ModifyCharacterClassUnlockSentenceForQuasiModalCanvas(StringBuilder text) => BreakBefore(text, characterUnlockBreaksBefore);

    private static void BreakBefore(StringBuilder text, string? words)
    {
        if (words != null)
            text.Replace(words, "\n" + words[1..]);
    }

    #endregion
}
