/*
 * Which of two ends a squish is moving towards; zero means neither.
 */
namespace Cindervale;

public enum SquisherState : byte
{
    Null = 0,
    GoingToA = 1,
    GoingToB = 2,
}
