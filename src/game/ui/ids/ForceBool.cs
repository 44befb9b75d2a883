/*
 * Gives a boolean override three values, so that an unset one inherits instead of forcing false.
 */
namespace Cindervale;

public enum ForceBool : byte
{
    Inherit = 0,
    ForceTrue = 1,
    ForceFalse = 2,
}
