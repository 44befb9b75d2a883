/*
 * Chooses between taking segments in turn and at random; zero means in turn.
 */
namespace Cindervale;

public enum SegmentSelectionMode : byte
{
    RoundRobin = 0,
    Random = 1,
}
