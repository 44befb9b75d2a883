/*
 * Numbers what a player is busy with in menus and screens, one byte each, from 0 to 12 without
 * gaps.
 */
namespace Cindervale;

public enum BasicPresence : byte
{
    Null = 0,
    ConfiguringOptions = 1,
    ViewingHighScores = 2,
    ViewingAchievements = 3,
    BrowsingLeaderboards = 4,
    ViewingTitleScreen = 5,
    SelectingNewGame = 6,
    BrowsingSavedGames = 7,
    BrowsingOnlineGames = 8,
    SettingUpOnlineGame = 9,
    ViewingGameInfo = 10,
    ReadingVersionNotes = 11,
    BaskingInGlory = 12,
}
