/*
 * Tells a good import from one whose list counts differ.
 */
namespace Cindervale;

public enum LanguageImportResult : byte
{
    ImportedOkay = 0,
    ListCountMismatch = 1,
}
