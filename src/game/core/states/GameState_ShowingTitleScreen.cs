/*
 * Begins the title screen afresh if it is hidden when this state becomes current, or prompts for a
 * review if its buttons already show.
 */
namespace Cindervale;

public sealed class GameState_ShowingTitleScreen : GameState
{
    protected override void _OnBecameCurrentState()
    {
        if (!game.titleScreen.Exists())
            return;
        if (!game.titleScreen.IsVisible)
            game.titleScreen.HardResetAndBegin();
        else if (game.titleScreen.IsShowingButtons)
            platform.PromptUserToWriteReview();
    }
}
