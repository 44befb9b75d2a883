/*
 * Tells what the right panel of the menu shows. The numbers skip 15, so a mode's value is not
 * always its place in the list.
 */
namespace Cindervale;

public enum CanvasMenuRightPanelMode : byte
{
    Null = 0,
    Generic = 1,
    InventoryItem = 2,
    About = 3,
    Skill = 4,
    LoadSavedGame = 5,
    OnlineDungeonSetup = 6,
    Empty = 7,
    CoreAttributes = 8,
    Blessings = 9,
    Task = 10,
    NewGame = 11,
    ViewLeaderboardEntry = 12,
    Journal = 13,
    Server = 14,
    Account = 16,
    HighScoreContainer = 17,
    GameMode = 18,
}
