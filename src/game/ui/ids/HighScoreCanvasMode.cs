/*
 * Tells whether the high scores were opened from the menus or at game over.
 */
namespace Cindervale;

public enum HighScoreCanvasMode : byte
{
    Null = 0,
    RegularModeFromMenus = 1,
    GameOverMode = 2,
}
