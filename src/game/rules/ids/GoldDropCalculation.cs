/*
 * Chooses how gold drops are reckoned; zero is Vanilla_Random, not a Null.
 */
namespace Cindervale;

public enum GoldDropCalculation : byte
{
    Vanilla_Random = 0,
    SpecificAmount = 1,
}
