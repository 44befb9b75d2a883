/*
 * Tells two kinds of explosion apart; Generic is the default value.
 */
namespace Cindervale;

public enum ExplosionType : byte
{
    Generic = 0,
    Bloat = 1,
}
