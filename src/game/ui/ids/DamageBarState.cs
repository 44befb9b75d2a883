/*
 * Names the damage bar's phases: a wait, then the shrinking; zero is neither.
 */
namespace Cindervale;

public enum DamageBarState : byte
{
    Null = 0,
    Waiting = 1,
    Shrinking = 2,
}
