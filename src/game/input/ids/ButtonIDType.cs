/*
 * Selects one of four button IDs: main, default main or two default alternatives.
 */
namespace Cindervale;

public enum ButtonIDType : byte
{
    MainButtonID = 0,
    DefaultMainButtonID = 1,
    DefaultAltButtonID = 2,
    DefaultAltAltButtonID = 3,
}
