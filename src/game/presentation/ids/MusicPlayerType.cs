/*
 * Tells the music player from the ambience player, Music being zero.
 */
namespace Cindervale;

public enum MusicPlayerType : byte
{
    Music = 0,
    Ambience = 1,
}
