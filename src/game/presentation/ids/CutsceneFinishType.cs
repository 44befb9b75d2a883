/*
 * Tells sequences how their cutscene ended; Skip also shortens its fades.
 */
namespace Cindervale;

public enum CutsceneFinishType : byte
{
    Natural = 0,
    Skip = 1,
}
