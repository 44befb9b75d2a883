/*
 * Names a prompt's phases, from Null through fading in and showing to fading out.
 */
namespace Cindervale;

public enum InputPromptState : byte
{
    Null = 0,
    FadingIn = 1,
    Showing = 2,
    ShowingGreenBorder = 3,
    FadingOut = 4,
}
