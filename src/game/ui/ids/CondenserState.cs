/*
 * Names two resting states, full and condensed, and the change in each direction between them.
 */
namespace Cindervale;

public enum CondenserState : byte
{
    Full = 0,
    Condensing = 1,
    Condensed = 2,
    BecomingFull = 3,
}
