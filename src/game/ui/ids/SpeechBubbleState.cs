/*
 * Names a speech bubble's phases; the pause between sentences has a lower number than the text
 * display.
 */
namespace Cindervale;

public enum SpeechBubbleState : byte
{
    Null = 0,
    Appearing = 1,
    PauseBetweenSentences = 2,
    DisplayingText = 3,
    Idle = 4,
    FadingOut = 5,
}
