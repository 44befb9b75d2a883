/*
 * Steps of a lone player's respawn, numbered in order; zero means none is running.
 */
namespace Cindervale;

public enum SingleplayerRespawnState : byte
{
    Null = 0,
    InitialPause = 1,
    ShowingYouHaveDied = 2,
    MovingCameraToSpawnPosition = 3,
    DoingRespawnAnimation = 4,
}
