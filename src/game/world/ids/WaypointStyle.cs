/*
 * Picks the style of a waypoint in one byte; an unset value is Default.
 */
namespace Cindervale;

public enum WaypointStyle : byte
{
    Default = 0,
    HydraGreen = 1,
    PurpleEvilTemp = 2,
    PurpleGameMode = 3,
}
