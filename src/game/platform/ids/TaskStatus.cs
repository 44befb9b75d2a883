/*
 * Tells whether a task is completed; Null, the default, says neither.
 */
namespace Cindervale;

public enum TaskStatus : byte
{
    Null = 0,
    NotYetCompleted = 1,
    Completed = 2,
}
