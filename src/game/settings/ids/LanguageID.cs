namespace Cindervale;

/// <summary>The names are also the file names of the translations.</summary>
public enum LanguageID : byte
{
    Null = 0,
    English = 1,
    Spanish = 2,
    French = 3,
    Polish = 4,
    Japanese = 5,
    ChineseSimplified = 6,
    German = 7,
    Russian = 8,
    Italian = 9,
    Korean = 10,
    Turkish = 11,
    Finnish = 12,
    PTBR = 13,
}
