/*
 * Tells how a kitten shelf appears; unset means Normal.
 */
namespace Cindervale;

public enum KittenShelfState : byte
{
    Normal = 0,
    Hidden = 1,
    Styled = 2,
    Ghost = 3,
}
