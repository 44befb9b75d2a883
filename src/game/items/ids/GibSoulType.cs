/*
 * Kinds of soul in one byte; an unset value means Generic.
 */
namespace Cindervale;

public enum GibSoulType : byte
{
    Generic = 0,
    HudSoul = 1,
    SoulGroup = 2,
}
