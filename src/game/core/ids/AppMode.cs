/*
 * Tells a game client from a headless server; 1 to 3 are unassigned.
 */
namespace Cindervale;

public enum AppMode : byte
{
    RegularGameClient = 0,
    HeadlessServer = 4,
}
