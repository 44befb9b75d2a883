/*
 * Chooses between two ways of shaking, with Regular as the zero default.
 */
namespace Cindervale;

public enum ShakerMode : byte
{
    Regular = 0,
    RampUp = 1,
}
