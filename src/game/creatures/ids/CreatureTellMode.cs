/*
 * Whether a tell is showing or fading; zero stands for neither.
 */
namespace Cindervale;

public enum CreatureTellMode : byte
{
    Null = 0,
    Showing = 1,
    FadingOut = 2,
}
