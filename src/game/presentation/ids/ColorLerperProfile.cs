/*
 * Chooses how a ColorLerper behaves; Cutscene's vote count is given PingPong.
 */
namespace Cindervale;

public enum ColorLerperProfile : byte
{
    DisableSceneObjectOnFinish = 0,
    KeepSceneObjectActiveOnFinish = 1,
    PingPong = 2,
}
