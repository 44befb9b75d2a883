/*
 * Chooses between two speeds; without a Null, unset means Regular.
 */
namespace Cindervale;

public enum LoadingSpeed : byte
{
    Regular = 0,
    Quick = 1,
}
