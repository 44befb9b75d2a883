/*
 * Chooses how the chance of a lucky maximum hit is reckoned; 0.2 uses FlatRate.
 */
namespace Cindervale;

public enum LuckyRollCalculation : byte
{
    Null = 0,
    FlatRate = 1,
    Variable = 2,
}
