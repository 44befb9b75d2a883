/*
 * Phases of a label's showing; a zeroed byte reads as Null.
 */
namespace Cindervale;

public enum CreatureStatusLabelState : byte
{
    Null = 0,
    DoingIntroAnimation = 1,
    ShowingIdle = 2,
    FadingOut = 3,
}
