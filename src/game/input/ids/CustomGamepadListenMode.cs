/*
 * Separates assigning a custom gamepad's controls from testing them; unset means Assigning.
 */
namespace Cindervale;

public enum CustomGamepadListenMode : byte
{
    Assigning = 0,
    Testing = 1,
}
