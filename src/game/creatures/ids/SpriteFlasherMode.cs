/*
 * What a sprite flasher is doing: hit colours or fades, with zero for nothing.
 */
namespace Cindervale;

public enum SpriteFlasherMode : byte
{
    Null = 0,
    RedHit = 1,
    FadeOut = 2,
    FadeIn = 3,
    BlueHit = 4,
    PurpleHit = 5,
}
