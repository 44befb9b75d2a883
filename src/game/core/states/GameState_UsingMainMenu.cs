namespace Cindervale;

public sealed class GameState_UsingMainMenu : GameState
{
    /// <summary>The frame in which the menu closed; the press that closed it opens nothing else.</summary>
    public int frameLastRemoved = -1;

    public override void OnRemovedFromStack()
    {
        game.canvas_screenBounds.FadeOutIfNeeded();
        InputPreventer.PreventInput();
        frameLastRemoved = Clock.FrameNumber;
    }
}
