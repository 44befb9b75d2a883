/*
 * Tells regular creatures from extra ones; an unset value means Regular.
 */
namespace Cindervale;

public enum CreatureSpawnType : byte
{
    Regular = 0,
    Extra = 1,
}
