/*
 * Names the caret's phases, numbered so that pauses and fades alternate.
 */
namespace Cindervale;

public enum InputPromptCaretState : byte
{
    Pause0 = 0,
    FadingIn = 1,
    Pause1 = 2,
    FadingOut = 3,
    Pause2 = 4,
}
