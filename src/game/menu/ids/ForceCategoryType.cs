/*
 * Names the menu pages that can be forced, from broad ones such as Options down to single steps of
 * loading or setup; unset is Null.
 */
namespace Cindervale;

public enum ForceCategoryType : byte
{
    Null = 0,
    Options = 1,
    Play = 2,
    Progress = 3,
    Notes = 4,
    Play2_Singleplayer_LoadSavedGame = 5,
    Play2_CouchCoop_LoadSavedGame = 6,
    OnlineCoop_Join = 7,
    OnlineCoop_Host = 8,
    OnlineCoop_Load = 9,
    GameModeSetup_GameMode = 10,
    GameModeSetup_Difficulty = 11,
}
