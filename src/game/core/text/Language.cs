namespace Cindervale;

/// <summary>How a language writes: its punctuation, dates and the room that its texts need.</summary>
public partial class Language : CinderClass
{
    private static readonly Language plain = new();

    public LanguageID id = LanguageID.English;

    /// <summary>How the website calls it.</summary>
    public string phpCode = "";

    /// <summary>With "yyyy", "MM" and "dd".</summary>
    public string dateFormat_YYYYMMDD = "yyyy-MM-dd";

    public string thousandSeparator = ",";
    public string colon = ":";
    public string threeDots = "...";
    public string bulletAndSpace = "• ";
    public string spaceBulletSpace = " • ";
    public string period = ".";
    public string singleSpace = " ";

    /// <summary>Headers may begin each word with a larger letter.</summary>
    public bool usesFancyHeaderSizes = true;

    /// <summary>The language of the player; plain English rules until one is chosen.</summary>
    public static Language Current => Game.Global?.CurrentLanguage ?? plain;

    public bool IsEnglish => id == LanguageID.English;

    /// <summary>What its files are named after.</summary>
    public virtual string IDForFileParsing => id.ToString();

    public virtual string ColonAndSpace => colon + singleSpace;
    public virtual string CommaAndSpace => ", ";
    public virtual string String_LeftCtrlKey => "Left Ctrl";
    public virtual string String_RightCtrlKey => "Right Ctrl";
}
