/*
 * Sorts decals into blood, scorch marks and a generic default.
 */
namespace Cindervale;

public enum DecalType : byte
{
    Generic = 0,
    Blood = 1,
    ScorchMark = 2,
}
