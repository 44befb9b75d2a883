/*
 * Holds the step a dialogue box is in; an unset field is Null.
 */
namespace Cindervale;

public enum DialogueBoxState : byte
{
    Null = 0,
    Revealing = 1,
    ShowingSentence = 2,
    WaitingForUserInput = 3,
    IsDoneAndUserWantsToProceed = 4,
    FadingOutSentence = 5,
    FadingOutCompletely = 6,
}
