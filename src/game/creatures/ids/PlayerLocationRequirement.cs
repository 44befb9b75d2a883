namespace Cindervale;

public enum PlayerLocationRequirement : byte
{
    LocalOrRemote = 0,
    LocalOnly = 1,
    RemoteOnly = 2,
}
