/*
 * Has just the value for none, in two bytes.
 */
namespace Cindervale;

public enum EnchantmentID : ushort
{
    Null = 0,
}
