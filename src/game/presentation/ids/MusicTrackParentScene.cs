/*
 * Tells two parent scenes apart; a field left unset means MainScene.
 */
namespace Cindervale;

public enum MusicTrackParentScene : byte
{
    MainScene = 0,
    MusicDatabase = 1,
}
