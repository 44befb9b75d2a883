/*
 * Names a notification's phases; after disappearing, a separate one covers shrinking while it is
 * hidden.
 */
namespace Cindervale;

public enum NotificationDivState : byte
{
    Null = 0,
    Appearing = 1,
    Visible = 2,
    Disappearing = 3,
    ShrinkingWhileHidden = 4,
}
