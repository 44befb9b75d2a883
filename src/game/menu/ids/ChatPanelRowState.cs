/*
 * Tells rows that are fading from the rest; unset means Visible.
 */
namespace Cindervale;

public enum ChatPanelRowState : byte
{
    Visible = 0,
    FadingOut = 1,
}
