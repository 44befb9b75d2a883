/*
 * Holds the phase of a blink; an unset field means Open.
 */
namespace Cindervale;

public enum EyeBlinkMode : byte
{
    Open = 0,
    Closing = 1,
    Opening = 2,
}
