/*
 * Names the states of a bloat; a fresh field holds Null.
 */
namespace Cindervale;

public enum BloatState : byte
{
    Null = 0,
    Tapping = 1,
    Chirping = 2,
}
