/*
 * Chooses between tier and rarity fixed by room and rolled ones; Null makes both rolls log an
 * error and return null.
 */
namespace Cindervale;

public enum LootScale : byte
{
    Null = 0,
    Gradual = 1,
    Flat = 2,
}
