/*
 * Names the low health warning's phases, a shrink and a wait; zero is neither.
 */
namespace Cindervale;

public enum YourHealthIsLowState : byte
{
    Null = 0,
    Shrinking = 1,
    Waiting = 2,
}
