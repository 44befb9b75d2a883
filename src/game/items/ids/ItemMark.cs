/*
 * Marks an item as junk or favourite; an unset value is Null.
 */
namespace Cindervale;

public enum ItemMark : byte
{
    Null = 0,
    Junk = 1,
    Favourite = 2,
}
