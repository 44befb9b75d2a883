/*
 * Splits buffs into good and bad; with Null, Debuff's IsGood and IsBad are both false.
 */
namespace Cindervale;

public enum BuffGoodness : byte
{
    Null = 0,
    IsGood = 1,
    IsBad = 2,
}
