/*
 * Opens a connection to a relay server, introduces the player on it and explains its end.
 * Game.ConnectToRelayServer stores the desired run in device and starts the client; once
 * connected, the client sends a handshake built from that ID, the intention and the options. When
 * the connection ends, the first byte of the last words is the reason and the rest the server's
 * version, and both decide what is forgotten and shown. Messages that are unknown or damaged lead
 * to a disconnect or a resync.
 */
namespace Cindervale;

/// <summary>Says hello, and tells the player how it ends.</summary>
public sealed partial class RelayClient : GameClient
{
    protected override void _OnConnectedToServer()
    {
        ShowProgress(Intention.AlertBoxMessage_Handshaking);
        var options = app.options;
        // && binds before ||, so either a pending rejoin or a listed run that matches the last one
        // is enough. Otherwise the session ID goes out as 0.
        bool comesBack = network.attemptingToRejoinWithSessionID || Server is GameHeartbeat run && run.Matches(options.LastOnlineGame);
        // The key is also kept in Key. It is empty when only saved runs are fetched, new for a
        // host without a desired ID, and otherwise looked up for the desired run.
        var handshake = new NetworkHandshakeStruct(
            app.version.GetString_XXX(appendLetter: false), platform.id, Intention.id, Server.ExistingGameNetID,
            platform.NameForOthers,
            network.customString_gameName.theString, comesBack ? options.currentOnlineGame_sessionID.IntAmount : 0, network.lastPasswordSentToRelayServer,
            game.account.lastUsedHumanPlayerInfos[0], device.desiredOnlineGameID)
        {
            key = Key = IsJustGettingOnlineCoopSavedGames ? []
                : Intention.id == NetworkClientIntentionID.ConnectingAsHost && device.desiredOnlineGameID.Length == 0 ? RunKey.New()
                : OwnOnlineRuns.KeyFor(Server, device.desiredOnlineGameID),
            ownRuns = IsJustGettingOnlineCoopSavedGames ? OwnOnlineRuns.All.ConvertAll(static run => RunKey.HintOf(RunKey.TraceOf(run.key))) : [],
        };
        // Cleared only after comesBack has read it, so that it counts for one handshake.
        network.attemptingToRejoinWithSessionID = false;
        db.gameState_handshakingWithServer.AddToStack();
        Log.Info($"RelayClient._OnConnectedToServer: Sending handshakeStruct to server: {handshake}");
        Send(Network.message_handshakeWithRelayServer, handshake);
    }

    protected override void _OnDisconnectedFromServer(NetworkEnd cause, ReadOnlySpan<byte> lastWords)
    {
        if (!IsConnectingToServer && !IsConnectedToServer)
            return;
        // The attempt may go on over TCP, so the player is told nothing yet and the rejoin data
        // stays.
        if (CanTryTcp)
        {
            Log.Info("RelayClient._OnDisconnectedFromServer: Failed to connect via UDP.");
            return;
        }

        var reason = lastWords.IsEmpty ? DisconnectReason.Null : (DisconnectReason)lastWords[0];
        if (reason is DisconnectReason.InvalidSessionID or DisconnectReason.GameDoesNotExist or DisconnectReason.PartyHasDied)
            app.options.ClearRejoinGameStuff(); // there is nothing to come back to; after a mere silence there still is
        bool isNormalEnd = IsJustGettingOnlineCoopSavedGames && reason == DisconnectReason.FinishedSendingOnlineCoopSavedGames;
        // The run is handed to the loader; returning here skips both the message and the clearing
        // of alerts below.
        if (reason == DisconnectReason.GameIsAlreadyLoaded)
        {
            network.onlineGameLoaderJoiner.BeginLoadingAndJoiningOnlineGame(device.desiredOnlineGameID);
            return;
        }

        if (!isNormalEnd)
        {
            // A reason byte followed by "1.2" gives version "1.2"; a reason byte alone falls back
            // on the version that the server struct names.
            TellHowItEnded(
                cause, reason, hasServerSpoken: !lastWords.IsEmpty, lastWords.Length > 1 ? Encoding.ASCII.GetString(lastWords[1..]) : Server.Version);
        }

        alertBox.ClearAlertsWithID(Intention.AlertID);
    }

    private void TellHowItEnded(NetworkEnd cause, DisconnectReason reason, bool hasServerSpoken, string serverVersion)
    {
        // Text and title both depend on the connection state, which must still be the one from
        // before the end.
        string text = IsConnectedToServer ? GetString("Network_DisconnectedFromServer") + Language.Current.colon + StringConsts.DoubleNewLine : "";
        text += cause.ToSentence();
        if (hasServerSpoken)
            text += StringConsts.NewLine + reason.ToSentence(serverVersion);
        // Fetching saved runs never throws the player back to the title screen.
        bool isInRun = !IsJustGettingOnlineCoopSavedGames && game.IsInOrEnteringRun;
        if (isInRun)
            game.EndWhateverIsOpen(); // a question without a button would keep him from reading it
        new Alert(GetString(IsConnectingToServer ? "DisconnectReason_UnableToConnect" : "COMMON_Disconnected"), text, Alert.GetAction_DismissAlert())
        {
            titleSaysDisconnected = IsConnectedToServer,
            returnToTitleScreenInsteadOfClosing = isInRun,
            FORCE_RETURN_TO_TITLE_SCREEN = isInRun,
        }.ShowAlert();
        AlertBox.disconnectedSound.PlaySoundEffect();
    }

    protected override void OnUnknownMessage(NetworkMessageID messageID)
    {
        Log.Warn($"WARNING: NetworkPeer.OnNetworkReceive:\nMessage not found for messageID {messageID}\nmessageID_byte: {(byte)messageID}");
        new Action_Disconnect(DisconnectReason.InvalidMessageID).ExecuteAction();
    }

    /// <summary>Whatever it said is missing here now: the run is fetched anew. If that one can't be read either, there is nothing more to wait for.</summary>
    protected override void OnDamagedMessage(NetworkMessageID messageID)
    {
        // A damaged sync ends the connection, since asking for another could go on without end.
        if (messageID == Network.message_syncGameStruct.ID)
            new Action_Disconnect(DisconnectReason.InvalidJsonString).ExecuteAction();
        else
            db.gameState_resyncOnlineGameStruct.BeginIfPossible();
    }
}

public sealed partial class Game
{
    /// <summary>To the server that was chosen last.</summary>
    /// <param name="intentionID">What for.</param>
    /// <param name="desiredOnlineGameID">A saved run to go on with.</param>
    public void ConnectToRelayServer(NetworkClientIntentionID intentionID, string desiredOnlineGameID = "")
    {
        // Leaves before anything in device is changed.
        if (network.PendingServerStruct_Final is not { } server)
        {
            Alert.ShowTexts("Network_ServerInfoOutdated", "Network_PleaseRefreshServerList");
            return;
        }

        // Must precede connecting, because the handshake reads it. The default "" also wipes the
        // ID of an earlier call, so a new host gets a new key.
        device.desiredOnlineGameID = desiredOnlineGameID;
        device.currentGameClient = device.relayClient;
        device.relayClient.ConnectToServer(server, network.GetClientIntention(intentionID));
    }
}
