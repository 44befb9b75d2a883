/*
 * Separates world transforms from UI ones; a default value means World.
 */
namespace Cindervale;

public enum TransformScope : byte
{
    World = 0,
    UI = 1,
}
