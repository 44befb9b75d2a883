/*
 * Tells settings that stay local from those that can be synced.
 */
namespace Cindervale;

public enum OptionSyncType : byte
{
    Local = 0,
    Syncable = 1,
}
