/*
 * Numbers the kinds of file; the deprecated options still occupy 2, so that number is taken.
 */
namespace Cindervale;

public enum FileType : byte
{
    Null = 0,
    SavedGame = 1,
    Options_DEPRECATED = 2,
    Account = 3,
    Options_Local = 4,
    Options_Synced = 5,
    Options_Player = 6,
    Options_Player_KeyboardCoop = 7,
    Options_CustomGamepad = 8,
}
