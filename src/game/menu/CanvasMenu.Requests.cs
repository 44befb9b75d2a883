#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// What the player who uses the menu asks of it. The menu answers in its own step and forgets it in its late one.
public sealed partial class CanvasMenu
{
    [Own] public bool tabPrevious, tabNext;
    [Own] public bool moveUp, moveDown;
    [Own] public bool goBack, goForward;
    [Own] public bool confirmSmallA, confirmSmallB;
    [Own] public bool refresh;
    [Own] public bool filters_navigateLeft, filters_navigateRight;

    public bool IsActive => false;
    public bool IsSlidingIn => false;

    /// <summary>The button for it is shown and works now.</summary>
    public bool CanRefresh => false;

    public bool HasCurrentMenuFilter => currentMenuFilter != null;

    /// <summary>What it showed is gone for that player.</summary>
    public bool CurrentPageShouldBeClosed(Player player) => false;

    /// <summary>The page of the inventory that he looked at last.</summary>
    public void ShowInventoryOf(Player player) => Unfinished.Note("the inventory");
}
