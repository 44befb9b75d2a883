/*
 * Chooses one of three ways to treat an overflowing line; zero is Round.
 */
namespace Cindervale;

public enum LineOverflowMode : byte
{
    Round = 0,
    Shrink = 1,
    Extend = 2,
}
