/*
 * Phases of a flail's movement; an unset value is Null.
 */
namespace Cindervale;

public enum FlailState : byte
{
    Null = 0,
    Extending = 1,
    Retracting = 2,
}
