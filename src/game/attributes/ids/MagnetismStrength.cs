/*
 * Grades magnetism; an item modifier keeps the grade as its amount, up to Super.
 */
namespace Cindervale;

public enum MagnetismStrength : byte
{
    Null = 0,
    Minor = 1,
    Strong = 2,
    Super = 3,
}
