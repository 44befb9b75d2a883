/*
 * Names the text panel's steps: main text, pause, amount, and a last pause.
 */
namespace Cindervale;

public enum GameOverTextPanelState : byte
{
    Null = 0,
    LerpingMainText = 1,
    MidPause = 2,
    LerpingAmount = 3,
    FinalPause = 4,
}
