/*
 * Tells creature bodies from gibs; an unset value, zero, matches neither.
 */
namespace Cindervale;

public enum WorldPositionFixerType : byte
{
    CreatureBody = 1,
    Gib = 2,
}
