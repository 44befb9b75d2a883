/*
 * One byte that picks one of three pivot places, or none with zero.
 */
namespace Cindervale;

public enum TouchAreaPivotStyle : byte
{
    Null = 0,
    Top = 1,
    BottomLeft = 2,
    BottomRight = 3,
}
