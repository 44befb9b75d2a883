/*
 * Sorts kitten colours by brightness; unset means Neutral.
 */
namespace Cindervale;

public enum KittenColorBrightness : byte
{
    Neutral = 0,
    Dark = 1,
    Light = 2,
}
