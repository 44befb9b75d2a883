/*
 * Reasons for a neck to turn; zero is already Flinching, not "none".
 */
namespace Cindervale;

public enum NeckRotationMode : byte
{
    Flinching = 0,
    BloatChirping = 1,
    ReturningToNormalPostStun = 2,
}
