/*
 * Chooses between two behaviours in one byte, Generic being the zero default.
 */
namespace Cindervale;

public enum AnchoredPositionLerperBehaviour : byte
{
    Generic = 0,
    DialogueBoxArrow = 1,
}
