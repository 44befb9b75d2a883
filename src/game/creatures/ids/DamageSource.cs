/*
 * Where damage came from; there is no Null, so zero means Generic.
 */
namespace Cindervale;

public enum DamageSource : byte
{
    Generic = 0,
    StormCloud = 1,
}
