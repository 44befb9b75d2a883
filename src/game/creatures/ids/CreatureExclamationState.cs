/*
 * Names the stages of a creature's exclamation, with Null for none.
 */
namespace Cindervale;

public enum CreatureExclamationState : byte
{
    Null = 0,
    Enlarging = 1,
    Showing = 2,
    FadingOut = 3,
}
