/*
 * Tells the panels of the menu apart; an unset value is Null.
 */
namespace Cindervale;

public enum CanvasMenuPanelType : byte
{
    Null = 0,
    LeftPanel = 1,
    RightPanel = 2,
    Loadout = 3,
    Blessings = 4,
    CoreAttributes = 5,
    Journal = 6,
    Leaderboards = 7,
    HighScores = 8,
}
