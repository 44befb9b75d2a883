/*
 * Tells four groups of touch controls apart; CreatureTouchAreas.PixelOf turns Null into null.
 */
namespace Cindervale;

public enum TouchscreenOptionArea : byte
{
    Null = 0,
    MovementArrows = 1,
    ActionButtons = 2,
    InteractButtons = 3,
    BottomButtons = 4,
}
