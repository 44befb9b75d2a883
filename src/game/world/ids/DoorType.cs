/*
 * Tells special doors from regular ones; unset means Regular.
 */
namespace Cindervale;

public enum DoorType : byte
{
    Regular = 0,
    Special = 1,
}
