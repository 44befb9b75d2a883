/*
 * Four steps of a waddle, up then down, west then east; zero is none.
 */
namespace Cindervale;

public enum WaddlerState : byte
{
    Null = 0,
    GoingUpWest = 1,
    GoingDownWest = 2,
    GoingUpEast = 3,
    GoingDownEast = 4,
}
