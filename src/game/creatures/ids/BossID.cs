/*
 * Numbers the bosses in one byte, with Null for none.
 */
namespace Cindervale;

public enum BossID : byte
{
    Null = 0,
    Bushido = 1,
    Rozeradu = 2,
    Raven = 3,
    Hydra = 4,
    Wisp = 5,
}
