/*
 * Names the direction of a lerp in one byte; zero means none.
 */
namespace Cindervale;

public enum LerpPhase : byte
{
    Null = 0,
    AToB = 1,
    BToA = 2,
}
