/*
 * Has just the value for none, in two bytes.
 */
namespace Cindervale;

public enum BuffID : ushort
{
    Null = 0,
}
