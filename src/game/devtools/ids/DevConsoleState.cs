/*
 * Tells hidden, shown and the two fades between them apart.
 */
namespace Cindervale;

public enum DevConsoleState : byte
{
    Hidden = 0,
    FadingIn = 1,
    Showing = 2,
    FadingOut = 3,
}
