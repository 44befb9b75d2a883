/*
 * Tells a lowered shield from a raised one, with zero for neither.
 */
namespace Cindervale;

public enum ShieldState : byte
{
    Null = 0,
    Lowered = 1,
    Raised = 2,
}
