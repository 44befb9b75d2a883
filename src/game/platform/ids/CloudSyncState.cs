/*
 * Tells whether cloud sync is off, running or done; Platform answers NotEnabled unless overridden.
 */
namespace Cindervale;

public enum CloudSyncState : byte
{
    NotEnabled = 0,
    Enabled_Syncing = 1,
    Enabled_Done = 2,
}
