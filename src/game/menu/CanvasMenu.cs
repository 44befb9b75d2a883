namespace Cindervale;

/// <summary>The large menu: pages, rows, tabs.</summary>
public sealed partial class CanvasMenu : CinderBehaviour
{
    public void SlideDownIfActive() => Unfinished.Note("the menu");

    public void HardReset() { }

    /// <summary>The list of saved games has to be drawn again.</summary>
    public void MakeLoadPageDirty() => game.category_play_load.MakeDirty();

    /// <summary>Who uses the menu.</summary>
    public Player? CurrentPlayer => currentPlayer;
    public Player? currentPlayer;
    public bool IsShowingAndNotSliding => false;
    public bool CurrentTabIsBrightAndFocused => false;
}
