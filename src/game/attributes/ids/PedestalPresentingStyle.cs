/*
 * Picks how a pedestal presents its item, with zero for none.
 */
namespace Cindervale;

public enum PedestalPresentingStyle : byte
{
    None = 0,
    BasicWhite = 1,
    UncommonBlue = 2,
    Rusted = 100,
    Golden = 101,
}
