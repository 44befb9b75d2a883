/*
 * Tells setting a value from adding to it, in one byte.
 */
namespace Cindervale;

public enum AlterantOperation : byte
{
    Set = 0,
    Add = 1,
}
