/*
 * Holds the phase of a floating text; an unset field is Null.
 */
namespace Cindervale;

public enum FloatingTextState : byte
{
    Null = 0,
    Enlarging = 1,
    Shrinking = 2,
    Showing = 3,
    FadingOut = 4,
}
