/*
 * Two ways of collecting a creature; an unset value means InstantAoe.
 */
namespace Cindervale;

public enum CreatureCollectionMethod : byte
{
    InstantAoe = 0,
    PressActionToInteract = 1,
}
