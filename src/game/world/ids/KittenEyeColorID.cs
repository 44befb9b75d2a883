/*
 * Numbers the eye colours of kittens; zero is DefaultBlue, so a field that nobody sets reads as
 * that.
 */
namespace Cindervale;

public enum KittenEyeColorID : byte
{
    DefaultBlue = 0,
    Sky = 1,
    Teal = 2,
    Aqua = 3,
    Green = 4,
    Lime = 5,
    Olive = 6,
    Yellow = 7,
    Gold = 8,
    Amber = 9,
    Orange = 10,
    Copper = 11,
    Red = 12,
    Rose = 13,
    Pink = 14,
    Violet = 15,
    Lilac = 16,
    Indigo = 17,
    Grey = 18,
    Hazel = 19,
    Brown = 20,
    White = 21,
}
