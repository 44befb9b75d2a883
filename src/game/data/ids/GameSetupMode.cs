/*
 * Tells solo, couch and network play apart, in one byte.
 */
namespace Cindervale;

public enum GameSetupMode : byte
{
    Null = 0,
    Singleplayer = 1,
    CouchCoop = 2,
    NetworkCoop = 3,
}
