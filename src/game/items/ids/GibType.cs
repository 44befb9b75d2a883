/*
 * Sorts gibs into kinds; an unset value counts as Generic.
 */
namespace Cindervale;

public enum GibType : byte
{
    Generic = 0,
    Gold = 1,
    Heart = 2,
    Soul = 3,
    SkullToken = 4,
}
