/*
 * Tells elite heads from other gib records, which default to Generic.
 */
namespace Cindervale;

public enum GibStructType : byte
{
    Generic = 0,
    EliteHead = 1,
}
