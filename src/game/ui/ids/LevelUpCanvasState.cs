/*
 * Names the level-up canvas's phases, from appearing to fading out; zero is none of them.
 */
namespace Cindervale;

public enum LevelUpCanvasState : byte
{
    Null = 0,
    Appearing = 1,
    Visible = 2,
    FadingOut = 3,
}
