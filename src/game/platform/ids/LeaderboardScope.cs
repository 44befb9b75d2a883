/*
 * Chooses whose scores count: everybody's, those around the user, or friends'.
 */
namespace Cindervale;

public enum LeaderboardScope : byte
{
    Null = 0,
    Global = 1,
    GlobalAroundUser = 2,
    Friends = 3,
}
