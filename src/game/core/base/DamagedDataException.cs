namespace Cindervale;

/// <summary>
/// Bytes from a file or another machine make no sense. Whoever started the reading catches it, drops all that was read and tells the player.
/// </summary>
public sealed class DamagedDataException(string message, Exception? cause = null) : Exception(message, cause);
