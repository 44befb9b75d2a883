/*
 * Cutscene.Begin sets the camera to Cutscene, and ReturnToRoom has it reset.
 */
namespace Cindervale;

public enum GameCameraMode : byte
{
    Default = 0,
    UsingQuasiModalCanvas = 1,
    Cutscene = 2,
}
