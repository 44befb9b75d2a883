/*
 * Names two potion kinds in one byte; an unset value reads as Regular.
 */
namespace Cindervale;

public enum PotionType : byte
{
    Regular = 0,
    Special = 1,
}
