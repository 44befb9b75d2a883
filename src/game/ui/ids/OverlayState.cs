/*
 * Names an overlay's phases; zero is Hidden, so an unset overlay state reads as not shown.
 */
namespace Cindervale;

public enum OverlayState : byte
{
    Hidden = 0,
    BecomingVisible = 1,
    Visible = 2,
    BecomingHidden = 3,
}
