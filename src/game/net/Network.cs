namespace Cindervale;

/// <summary>Which messages players of an online run send each other, and where the next connection leads.</summary>
public sealed partial class Network : CinderBehaviour
{
    /// <summary>Of the passwords that guard runs.</summary>
    public const int PasswordStringLength = 32;

    public static Network Global { get; internal set; } = null!;

    /// <summary>In milliseconds; -1 without a connection.</summary>
    public int PingOfServer { get; internal set; } = -1;

    /// <summary>What its owner calls it, if it is called anything.</summary>
    public string ServerName { get; internal set; } = "";

    /// <summary>By which the server files the run; that of the last one while there is no connection.</summary>
    public string GameID { get; internal set; } = "";

    public PingUpdater pingUpdater = null!;
    public OnlineGameLoaderJoiner onlineGameLoaderJoiner = null!;
    public AfkDisconnector afkDisconnector = null!;
    public RejoinGameChecker rejoinGameChecker = null!;

    #region The next connection

    /// <summary>A server, or a run on one. <see cref="SetPendingServerStruct"/> chooses it.</summary>
    public IServerStruct? PendingServerStruct_Final { get; private set; }

    public RelayServerStruct? PendingServerStruct_RelayServer => PendingServerStruct_Final as RelayServerStruct;
    public RelayServerStruct? LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH { get; private set; }

    // What players type about the run that they are about to begin or to join.
    public readonly CustomString customString_gameName = new(GameStruct.MaxNameLength) { stringID_header = "Network_GameName" };
    public string suggestedGameName = ""; // follows the language until the player has typed his own
    public readonly CustomString customString_createGame_password = new(PasswordStringLength) { stringID_header = "Network_Password" };
    public readonly CustomString customString_joinGame_password = new(PasswordStringLength) { stringID_header = "Network_Password", isPassword = true };

    public string lastPasswordSentToRelayServer = "";

    /// <summary>He goes back to the run that he was in last.</summary>
    public bool attemptingToRejoinWithSessionID;

    public void SetPendingServerStruct(IServerStruct? server)
    {
        PendingServerStruct_Final = server;
        LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH = server as RelayServerStruct ?? LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH;
    }

    #endregion

    /// <summary>Tells servers of this game from everything else on the net, and versions that do not fit from each other. No secret.</summary>
    public static string RelayServerConnectionKey => "Cindervale 2, playing with friends: v" + Database.CurrentVersion.GetString_XXX(appendLetter: false);
}
