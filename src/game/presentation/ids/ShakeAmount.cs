/*
 * Chooses between two amounts of shaking, with Regular as the zero default.
 */
namespace Cindervale;

public enum ShakeAmount : byte
{
    Regular = 0,
    StoneOfDazoviz_ZoomedInWithCutscene = 1,
}
