/*
 * Numbers the compass clockwise, so opposites lie four apart: North 1, South 5.
 */
namespace Cindervale;

public enum Direction : byte
{
    None = 0,
    North = 1,
    NorthEast = 2,
    East = 3,
    SouthEast = 4,
    South = 5,
    SouthWest = 6,
    West = 7,
    NorthWest = 8,
}
