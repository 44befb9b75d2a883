namespace Cindervale;

/// <summary>This machine's end of a connection to an online run.</summary>
public class GameClient : NetworkClient
{
    /// <summary>Who this player is in the run that it leads to: see <see cref="RunKey"/>.</summary>
    public byte[] Key { get; protected set; } = [];

    /// <summary>It only looks for runs that were saved online; nobody plays through it.</summary>
    public virtual bool IsJustGettingOnlineCoopSavedGames => Intention is { id: NetworkClientIntentionID.GettingOnlineCoopSavedGames };
}
