/*
 * Numbers the elements; Element.Get returns null for Null.
 */
namespace Cindervale;

public enum ElementID : byte
{
    Null = 0,
    Arcane = 1,
    Cold = 2,
    Dark = 3,
    Fire = 4,
    Holy = 5,
    Lightning = 6,
    Physical = 7,
    Poison = 8,
}
