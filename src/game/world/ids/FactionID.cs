/*
 * Numbers the sides; Faction.Get warns about Null and returns null.
 */
namespace Cindervale;

public enum FactionID : byte
{
    Null = 0,
    Light = 1,
    Neutral = 2,
    Dark = 3,
}
