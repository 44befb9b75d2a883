/*
 * Picks the sound of a sentence; a field left unset means None.
 */
namespace Cindervale;

public enum SentenceSound : byte
{
    None = 0,
    Happy = 1,
    Evil = 2,
}
