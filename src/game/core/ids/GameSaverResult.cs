/*
 * Tells how saving went; the default Null is neither success nor failure.
 */
namespace Cindervale;

public enum GameSaverResult : byte
{
    Null = 0,
    SavedOkay = 1,
    ErrorSaving = 2,
}
