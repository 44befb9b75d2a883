/*
 * Chooses where something spawns; an unset value leaves the position without override.
 */
namespace Cindervale;

public enum SpawnPositionMode : byte
{
    NoOverride = 0,
    UseSpawnPoint = 1,
    CustomWorldPosition = 2,
}
