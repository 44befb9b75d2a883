/*
 * Names camera changes in one byte; a field left unset means Default.
 */
namespace Cindervale;

public enum CameraEvent : byte
{
    Default = 0,
    Reset = 1,
    CutsceneZooming = 2,
    TestingCouchCoopSize = 3,
    CouchCoopResizeFinal = 4,
}
