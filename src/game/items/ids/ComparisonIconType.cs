/*
 * Verdicts of a comparison in one byte, with Null as default.
 */
namespace Cindervale;

public enum ComparisonIconType : byte
{
    Null = 0,
    Worse = 1,
    Neutral = 2,
    Better = 3,
    New = 4,
}
