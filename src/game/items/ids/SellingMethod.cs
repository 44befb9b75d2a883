/*
 * Tells single sales from bulk ones; an unset value reads as Single.
 */
namespace Cindervale;

public enum SellingMethod : byte
{
    Single = 0,
    Bulk = 1,
}
