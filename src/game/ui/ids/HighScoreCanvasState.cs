/*
 * Names the high score canvas's phases; Null takes the place of a separate hidden state.
 */
namespace Cindervale;

public enum HighScoreCanvasState : byte
{
    Null = 0,
    BecomingVisible = 1,
    Visible = 2,
    BecomingHidden = 3,
}
