/*
 * Hides the screen-bounds canvas and prevents input as the main menu leaves the stack.
 */
namespace Cindervale;

public sealed class GameState_UsingMainMenu : GameState
{
    public override void OnRemovedFromStack()
    {
        game.canvas_screenBounds.Show(false);
        InputPreventer.PreventInput();
    }
}
