/*
 * Follows the menu as it slides in, shows and slides out.
 */
namespace Cindervale;

public enum CanvasMenuState : byte
{
    Null = 0,
    SlidingIn = 1,
    Showing = 2,
    SlidingOut = 3,
}
