/*
 * Names the four phases of a fade; an unset value starts as Hidden.
 */
namespace Cindervale;

public enum FadableState : byte
{
    Hidden = 0,
    FadingIn = 1,
    Showing = 2,
    FadingOut = 3,
}
