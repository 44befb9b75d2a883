namespace Cindervale;

// Texts by their IDs, in the player's language. Where a translation lacks one, it is in English.
public partial class Database
{
    internal const string UnknownText = "???";

    private static readonly UniqueWarnings unknownTexts = new();

    /// <summary>The last ID that led nowhere.</summary>
    internal static string LastUnknownText { get; set; } = "";

    /// <summary>Stands in for a text that does not exist.</summary>
    public readonly LanguageString nullLanguageString = new("", UnknownText, new LanguageStringGroup(""));

    /// <summary>The text with that ID in the player's language. Also answers before the registries are filled, though not much.</summary>
    public static string TextOf(string stringID) => Global?._GetString(stringID) ?? UnknownText;

    public bool HasString(string stringID) => dict_stringIDs_languageStrings.ContainsKey(stringID);

    public string _GetString(string stringID) => _GetStringForLanguage(stringID, Language.Current);

    public string _GetStringForLanguage(string stringID, Language? language)
    {
        if (!dict_stringIDs_languageStrings.TryGetValue(stringID, out var text))
        {
            unknownTexts.Warn("WARNING: dict_stringIDs_languageStrings does not contain entry for stringID ", stringID);
            LastUnknownText = stringID;
            return UnknownText;
        }
        if (language == null)
            unknownTexts.Warn("WARNING: Database._GetStringForLanguage: language is null. Defaulting to English.", "");
        return text.GetStringForLanguage(language?.id ?? LanguageID.English);
    }

    /// <summary>For those who keep the entry and read its text later, perhaps in another language.</summary>
    public LanguageString GetLanguageString(string stringID)
    {
        if (dict_stringIDs_languageStrings.TryGetValue(stringID, out var text))
            return text;
        unknownTexts.Warn("WARNING: dict_stringIDs_languageStrings does not contain key for ", stringID);
        LastUnknownText = stringID;
        return nullLanguageString;
    }

    public void NullifyNonEnglishStrings()
    {
        foreach (var text in languageStrings)
            text.NullifyNonEnglishString();
    }
}
