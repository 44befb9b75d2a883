/*
 * Tells a good ending from a bad one; zero is neither.
 */
namespace Cindervale;

public enum IntermissionOutcome : byte
{
    Null = 0,
    Good = 1,
    Bad = 2,
}
