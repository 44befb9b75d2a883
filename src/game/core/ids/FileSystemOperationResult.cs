/*
 * Names how a file operation ended; zero means success, anything else a failure.
 */
namespace Cindervale;

public enum FileSystemOperationResult : byte
{
    Success = 0,
    Error_StorageTypeHasChangedThisSession = 1,
    Error_WriteFailed = 2,
    Error_NoFreeSlot = 3,
}
