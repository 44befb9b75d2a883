/*
 * Tells modifier groups in the corner HUD from those in a canvas menu panel.
 */
namespace Cindervale;

public enum ModifierUIGroupID : byte
{
    Null = 0,
    CornerHUD = 1,
    CanvasMenuPanel = 2,
}
