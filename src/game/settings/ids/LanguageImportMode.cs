/*
 * Selects between setting and verifying the non-English strings in an import.
 */
namespace Cindervale;

public enum LanguageImportMode : byte
{
    SettingNonEnglishStrings = 0,
    VerifyingNonEnglishStrings = 1,
}
