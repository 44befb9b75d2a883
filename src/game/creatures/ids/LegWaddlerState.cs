/*
 * Which of two ends a leg is moving towards; zero means neither.
 */
namespace Cindervale;

public enum LegWaddlerState : byte
{
    Null = 0,
    GoingToA = 1,
    GoingToB = 2,
}
