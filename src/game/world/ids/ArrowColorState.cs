/*
 * Tells a settled arrow colour from a changing one; unset means Showing.
 */
namespace Cindervale;

public enum ArrowColorState : byte
{
    Showing = 0,
    Transitioning = 1,
}
