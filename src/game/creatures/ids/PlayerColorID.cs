/*
 * Player colours, one for playing alone and four for coop; zero is Singleplayer_Blue.
 */
namespace Cindervale;

public enum PlayerColorID : byte
{
    Singleplayer_Blue = 0,
    Coop_Green = 1,
    Coop_Blue = 2,
    Coop_Yellow = 3,
    Coop_Purple = 4,
}
