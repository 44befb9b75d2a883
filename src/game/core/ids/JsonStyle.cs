/*
 * Chooses how JSON is laid out; a default value means Compressed.
 */
namespace Cindervale;

public enum JsonStyle : byte
{
    Compressed = 0,
    Pretty = 1,
}
