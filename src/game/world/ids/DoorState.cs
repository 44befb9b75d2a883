/*
 * Lists a door's states in the order it passes through them.
 */
namespace Cindervale;

public enum DoorState : byte
{
    Null = 0,
    Closed = 1,
    Unlocking = 2,
    Opening = 3,
    Open = 4,
}
