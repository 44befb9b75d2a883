/*
 * Tells offline from online, and both from the unset Null.
 */
namespace Cindervale;

public enum ConnectionStatus : byte
{
    Null = 0,
    Offline = 1,
    Online = 2,
}
