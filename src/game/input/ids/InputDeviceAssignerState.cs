/*
 * Names the assigner's states: none, listening for input, or showing the confirm animation.
 */
namespace Cindervale;

public enum InputDeviceAssignerState : byte
{
    Null = 0,
    ListeningForInput = 1,
    ShowingConfirmAnimation = 2,
}
