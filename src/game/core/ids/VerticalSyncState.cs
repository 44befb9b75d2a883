/*
 * Holds vertical sync as a byte; a default value means Off.
 */
namespace Cindervale;

public enum VerticalSyncState : byte
{
    Off = 0,
    On = 1,
}
