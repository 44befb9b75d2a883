/*
 * Tells two legs apart; without a Null, a zeroed field means Left.
 */
namespace Cindervale;

public enum LegPosition : byte
{
    Left = 0,
    Right = 1,
}
