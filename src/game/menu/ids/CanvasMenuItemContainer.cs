/*
 * Says which container menu items belong in; unset means Default.
 */
namespace Cindervale;

public enum CanvasMenuItemContainer : byte
{
    Default = 0,
    ForNewGame = 1,
}
