/*
 * Names the critical error canvas's phases; it has a fade out but no fade in.
 */
namespace Cindervale;

public enum CriticalErrorCanvasState : byte
{
    Null = 0,
    Showing = 1,
    FadingOut = 2,
}
