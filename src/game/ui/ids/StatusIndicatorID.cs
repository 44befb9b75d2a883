/*
 * Identifies a status indicator; stunned is the one status here, and zero means none.
 */
namespace Cindervale;

public enum StatusIndicatorID : byte
{
    Null = 0,
    Stunned = 1,
}
