namespace Cindervale;

/// <summary>The large menu: pages, rows, tabs.</summary>
public sealed partial class CanvasMenu : CinderBehaviour
{
    public void SlideDownIfActive() => Unfinished.Note("the menu");

    public void HardReset() { }

    /// <summary>Who uses the menu.</summary>
    public Player? CurrentPlayer => currentPlayer;
    public Player? currentPlayer;
    public bool IsShowingAndNotSliding => false;
    public bool CurrentTabIsBrightAndFocused => false;
}
