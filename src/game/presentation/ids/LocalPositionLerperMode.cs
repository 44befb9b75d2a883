/*
 * Chooses between two modes in one byte; an unset field means Default.
 */
namespace Cindervale;

public enum LocalPositionLerperMode : byte
{
    Default = 0,
    ForChestFakeObject = 1,
}
