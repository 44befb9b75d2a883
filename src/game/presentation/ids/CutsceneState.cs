/*
 * Cutscene passes through these upwards, then returns to Null; without bars it starts at
 * PlayingScriptedSequence.
 */
namespace Cindervale;

public enum CutsceneState : byte
{
    Null = 0,
    RevealingBlackBars = 1,
    PlayingScriptedSequence = 2,
    Ending = 3,
    BlackPause = 4,
    RevealingRoomBeforeEnding = 5,
}
