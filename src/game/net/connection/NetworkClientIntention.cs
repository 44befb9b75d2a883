/*
 * Ties the purpose of a connection to the alert that players see while it is made. NetworkClient
 * keeps one as its Intention, takes title, text and alert ID from it, and clears the alert by that
 * ID when Disconnect is called. Network holds the three ready-made intentions, and
 * GetClientIntention finds them by ID. Texts are looked up on each read, so they are not fixed
 * when the objects are built.
 */
namespace Cindervale;

/// <summary>Why this machine connects to a server. What is sent with the handshake follows from <see cref="id"/>.</summary>
/// <param name="id">Sent to the server.</param>
/// <param name="alertID">The alert that tells how far it is.</param>
/// <param name="stringID_title">Its title.</param>
/// <param name="stringID_handshaking">What it says when the server has answered.</param>
public sealed class NetworkClientIntention(NetworkClientIntentionID id, AlertID alertID, string stringID_title, string stringID_handshaking) : CinderClass
{
    public NetworkClientIntentionID id { get; } = id;
    public AlertID AlertID { get; } = alertID;

    public string AlertBoxTitle_Connecting => GetString(stringID_title);
    public string AlertBoxMessage_Handshaking => GetString(stringID_handshaking).AddThreeDots();

    public string AlertBoxMessage_Connecting(IServerStruct to)
    {
        // Whoever looks for saved games sees the same text from the first moment on, without the
        // name of a server.
        if (id == NetworkClientIntentionID.GettingOnlineCoopSavedGames)
            return AlertBoxMessage_Handshaking;
        // A run also has a ServerName, so its type is tested first; otherwise the alert would name
        // the server instead of the run.
        var (stringID, name) = to is GameHeartbeat run ? ("Network_ConnectingToGameX", run.name) : ("Network_ConnectingToServerX", to.ServerName);
        return GetString(stringID).Replace("[name]", UIText.Plain(name), StringComparison.Ordinal).AddThreeDots();
    }
}

public sealed partial class Network
{
    public readonly NetworkClientIntention clientIntention_connectingToRelayServerAsHost =
        new(NetworkClientIntentionID.ConnectingAsHost, AlertID.ConnectingToServer, "Play_OnlineCoop", "Network_Handshaking");

    /// <summary>
    /// Shares its alert ID with the host's intention, so clearing the alerts of one clears those of
    /// the other.
    /// </summary>
    public readonly NetworkClientIntention clientIntention_connectingToRelayServerAsClient =
        new(NetworkClientIntentionID.ConnectingAsClient, AlertID.ConnectingToServer, "Network_JoiningGame", "Network_Handshaking");

    public readonly NetworkClientIntention clientIntention_gettingOnlineCoopSavedGames =
        new(NetworkClientIntentionID.GettingOnlineCoopSavedGames, AlertID.RetrievingOnlineCoopSavedGames, "Play_OnlineCoop", "Network_GettingSavedGames");

    /// <summary>
    /// An ID without an intention throws, so a new value of the enum needs its own field and a line
    /// here.
    /// </summary>
    public NetworkClientIntention GetClientIntention(NetworkClientIntentionID id) => id switch
    {
        NetworkClientIntentionID.ConnectingAsHost => clientIntention_connectingToRelayServerAsHost,
        NetworkClientIntentionID.ConnectingAsClient => clientIntention_connectingToRelayServerAsClient,
        NetworkClientIntentionID.GettingOnlineCoopSavedGames => clientIntention_gettingOnlineCoopSavedGames,
        _ => throw new ArgumentOutOfRangeException(nameof(id), id, null),
    };
}
