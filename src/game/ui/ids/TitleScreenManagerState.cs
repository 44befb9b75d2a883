/*
 * Names the title screen's steps in numeric order: loading cleanup, developer credit, letters,
 * ears, and the white circle and overlay. Showing_Done has the highest number.
 */
namespace Cindervale;

public enum TitleScreenManagerState : byte
{
    Null = 0,
    CleanUpLoadingScene = 1,
    DelayBeforeShowing = 2,
    ShowingDeveloperPresents = 3,
    FadingOutDeveloperPresents = 4,
    PauseBeforeShowingLetters = 5,
    RevealingLetters = 6,
    PauseAfterRevealingLetters = 7,
    RevealingEars = 8,
    PauseAfterEars = 9,
    EnlargingWhiteCircle = 10,
    RemovingWhiteOverlay = 11,
    Showing_Done = 12,
}
