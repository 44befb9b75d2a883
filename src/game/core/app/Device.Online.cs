namespace Cindervale;

// The part that this machine plays in an online run, and the change between playing here and playing with other machines.
public sealed partial class Device
{
    /// <summary>Connected to an online run, or serving one.</summary>
    public bool isOnline;

    public RelayClient relayClient = null!;
    public GameClient? currentGameClient;
    public GameServer? currentGameServer;

    /// <summary>How the next connection is tried.</summary>
    public SocketMode socketMode = SocketMode.UDP;
    public SocketMode lastSuccessfulSocketMode;

    /// <summary>The run that the player wants to join.</summary>
    public string desiredOnlineGameID = "";

    public bool online_hasLoadedARoomDuringThisClientSession;
    public bool isWaitingToRestartOnlineGame;

    /// <summary>Things that were used here and wait for the server's word; until then they bear no second press.</summary>
    public readonly HashSet<NetID> objectStructNetIDsWeAreWaitingFor = [];

    public bool IsOnline => isOnline;
    public bool IsOffline => !isOnline;
    public bool IsServer => currentGameServer.Exists();
    public bool IsGameClient => currentGameClient is { Enabled: true };

    /// <summary>One deal at a time.</summary>
    public bool CanBeginOnlineMerchantTransaction =>
        isOnline && !db.gameState_sellingItemToMerchantOnline.IsOnStack && !db.gameState_purchasingItemFromMerchantOnline.IsOnStack;

    public void RemoveOnlineBlockingMerchantGameStates()
    {
        db.gameState_sellingItemToMerchantOnline.RemoveFromStack();
        db.gameState_purchasingItemFromMerchantOnline.RemoveFromStack();
    }

    /// <summary>One of the players here is the captain of the run.</summary>
    public bool IsHostOrCaptain
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.playerStruct is { } record && record.netID == game.currentGameStruct.captainPlayerNetID)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Enemies think on exactly one machine of a run.</summary>
    public bool HasAIAuthority => !isOnline || IsServer || !IsGameClient || IsHostOrCaptain;

    /// <summary>A connection by the carrier costs the player money.</summary>
    public bool CanSendAutomaticAnalyticalData => !IsUsingMobileData || app.options.mobile_sendAnalyticsUsingMobileData.IsEnabled;

    public void OnConnectedToServer() => OnBecameOnline();

    public void OnDisconnectedFromServer()
    {
        Application.RunsInBackground = false;
        OnBecameOffline();
    }

    #region The change. Who owns something that looks different online adds its line to both lists

    private void OnBecameOnline()
    {
        if (!isOnline)
            Log.Info("Device.OnBecameOnline: Device is now online.");
        isOnline = true;
        if (currentGameClient is { IsJustGettingOnlineCoopSavedGames: true })
            return;
        online_hasLoadedARoomDuringThisClientSession = false;
        Network.message_dungeonRoomTransitionHelper.ForgetWishes();
        network.afkDisconnector.OnDeviceBecameOnline();
        network.rejoinGameChecker.Enabled = true; // also after the second loss of an evening
        game.chatPanel.ForgetMessages(); // they were said by others
        db.gameState_retrievingOnlineCoopSavedGames.finished = false; // from now on the server keeps something else
        game.DirtyMerchantCategories();
        game.FollowPauseRule(); // others play on, whatever is open here
        foreach (var player in game.humanPlayers)
            player.OnDeviceBecameOnline();
    }

    private void OnBecameOffline()
    {
        bool wasOnline = isOnline;
        if (isOnline)
            Log.Info($"Device.OnBecameOffline: Device is now offline. Time.timeScale: {Clock.Scale}");
        isOnline = false;
        app.fileSystem.CommitPendingTaskProgressToFileSystem();
        foreach (var player in game.humanPlayers)
            player.OnDeviceBecameOffline();
        db.gameState_handshakingWithServer.RemoveFromStack();
        db.gameState_resyncOnlineGameStruct.RemoveFromStack();
        RemoveOnlineBlockingMerchantGameStates();
        desiredOnlineGameID = "";
        if (currentGameClient is { IsJustGettingOnlineCoopSavedGames: true })
            return;
        network.afkDisconnector.Enabled = false;
        if (wasOnline && game.IsInOrEnteringRun)
        {
            if (!game.currentGameStruct.DungeonHasBegun)
                app.options.ClearRejoinGameStuff(); // nobody keeps a place in a home room
            else
                app.options.RememberThatLineWasLostNow();
            db.gameState_disconnected.AddToStack();
        }

        game.miniPauseMenu.onlineInfoContainer?.UpdateOnlineGameInfo(updateGameName: false, updatePlayers: false, updatePing: false);
        game.DirtyMerchantCategories();
        game.FollowPauseRule();
    }

    private void ForgetOnlineRun()
    {
        socketMode = SocketMode.UDP;
        online_hasLoadedARoomDuringThisClientSession = isWaitingToRestartOnlineGame = false;
        objectStructNetIDsWeAreWaitingFor.Clear();
        desiredOnlineGameID = "";
    }

    #endregion
}
