/*
 * Names the intermission panel's steps; Done is distinct from Null, which is the unset value.
 */
namespace Cindervale;

public enum IntermissionPanelState : byte
{
    Null = 0,
    InitialDelay = 1,
    FadingIn = 2,
    Showing = 3,
    FadingOut = 4,
    Done = 5,
}
