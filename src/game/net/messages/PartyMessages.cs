/*
 * Brings this device into a run kept by a server, follows who joins, leaves, returns or leads, and
 * replaces the run when it starts anew or is sent again. The handshake checks the run and loads it
 * at once, or hands it to gameState_restartingOnlineGame if another run is on screen.
 * BeginLoadingGameStructFromConfirmation then notes how to rejoin and calls Game.EnterOnlineRun,
 * which ties the first human player to his record before loading. Later messages change that run
 * through its database and tell of it by PartyNews or in the chat.
 */
namespace Cindervale;

// Who plays along, and the life of the run as a whole.

public sealed class NetworkMessage_SetPlayerName : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_String>
{
    protected override void Apply(NetworkStruct_NetID_String it, GameStruct run) =>
        run.netIDDatabase.GetPlayerStruct(it.A)?.SetName(it.B, createSystemChatMessage: true);
}

public sealed class NetworkMessage_CreateChatMessage : NetworkMessage<ChatPanelMessageStruct>
{
    protected override void Apply(ChatPanelMessageStruct it, GameStruct run) => game.chatPanel.CreateRow(it);
}

/// <summary>The server's welcome.</summary>
public sealed class NetworkMessage_HandshakeWithRelayServer : NetworkMessage<NetworkHandshakeStruct, NetworkConfirmation_OkayToJoinGame>
{
    public override void ProcessReceivedPacket(NetworkPeer recipient, DataReader reader, GameStruct gameStruct)
    {
        // A client that came only for its saved games takes the handshake as the end of the list.
        // Its packet is not read any further, and no run begins.
        if (recipient is GameClient { IsJustGettingOnlineCoopSavedGames: true })
        {
            Log.Info("HANDSHAKE: Finished downloading online co-op saved games. Disconnecting now.");
            db.gameState_retrievingOnlineCoopSavedGames.finished = true;
            new Action_Disconnect(DisconnectReason.Null).ExecuteAction();
            alertBox.ClearAlertsWithID(AlertID.RetrievingOnlineCoopSavedGames);
            return;
        }

        base.ProcessReceivedPacket(recipient, reader, gameStruct);
    }

    protected override void Apply(NetworkConfirmation_OkayToJoinGame it, GameStruct run)
    {
        // Comes first because it throws if the run can't be played; nothing here has been changed
        // by then.
        Prepare(it.gameStruct);
        db.gameState_handshakingWithServer.RemoveFromStack();
        // A run on screen can't be swapped on the spot. The confirmation waits in the game state,
        // and it is set before AddToStack so that the state finds it on entering.
        if (game.IsInOrEnteringRun)
        {
            db.gameState_restartingOnlineGame.confirmation = it;
            db.gameState_restartingOnlineGame.AddToStack();
            return;
        }

        BeginLoadingGameStructFromConfirmation(it);
    }

    /// <summary>What friends do while the room is built here depends on how much health they can have.</summary>
    public static void Prepare(GameStruct run)
    {
        // Both the handshake and NetworkMessage_SyncGameStruct pass through here, so neither can
        // put an unplayable run in place of the current one.
        if (!run.CanBePlayed(VersionStruct.Current))
            throw new DamagedDataException("Nobody can play this run.");
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.Measure();
    }

    /// <summary>The run that the server sent takes the place of whatever was here.</summary>
    public static void BeginLoadingGameStructFromConfirmation(NetworkConfirmation_OkayToJoinGame confirmation)
    {
        // Ends the wait that NetworkMessage_RestartGame began.
        device.isWaitingToRestartOnlineGame = false;
        device.objectStructNetIDsWeAreWaitingFor.Clear(); // what was asked for on the way into the dark gets no answer
        game.highScoreCanvas.HardResetHighScoreCanvas();
        // It may have ended while the screen went dark: that is shown as soon as the room is.
        var end = confirmation.gameStruct.PartyHasDiedOrTouchedKittenStatue ? game.youHaveDied.online_youHaveDiedStruct : default;
        // The struct was copied to "end" just above and is put back after EnterOnlineRun, so
        // nothing that is reset in between can lose it. For a run that goes on, "end" is default,
        // which wipes what an earlier run left behind.
        game.youHaveDied.HideImmediately();

        (network.ServerName, network.GameID) = (device.currentGameClient!.Server.ServerName, confirmation.gameStruct.onlineGameID);
        // Needs the client to be connected still, since server and key are read from it.
        RememberTheWayBack(confirmation.gameStruct, confirmation.sessionID);
        game.EnterOnlineRun(confirmation.gameStruct, confirmation.newPlayerNetID, confirmation.sessionID);
        game.youHaveDied.online_youHaveDiedStruct = end;
    }

    /// <summary>Again in each room: whoever falls out of the run finds back for a few minutes.</summary>
    public static void RememberTheWayBack(GameStruct run, int sessionID)
    {
        if (run.PartyHasDiedOrTouchedKittenStatue)
            return; // nobody comes back to it
        // What is stored here and by the two calls below is what
        // NetworkMessage_PerformYouHaveDiedSequence clears when the run ends: OwnOnlineRuns
        // forgets it, and the options drop the way to rejoin.
        var heartbeat = new GameHeartbeat(
            run, device.currentGameClient!.Server, app.version.GetString_XXX(appendLetter: false), network.lastPasswordSentToRelayServer.HasLength());
        // Set before the heartbeat is handed to the options, and renewed with each call, so the
        // time counts from the latest room.
        heartbeat.timestamp_lastJoined = (int)Clock.UnixSeconds;
        OwnOnlineRuns.Remember(run, device.currentGameClient.Server, device.currentGameClient.Key);
        app.options.RememberOnlineGame(heartbeat, sessionID);
    }
}

public sealed partial class Game
{
    /// <summary>Plays a run that a server keeps, as one of its heroes.</summary>
    internal void EnterOnlineRun(GameStruct run, NetID playerNetID, int sessionID)
    {
        // The bodies of the old run are reached through its own database, so they must go back to
        // their pools before currentGameStruct points to the new run.
        currentGameStruct.netIDDatabase.ReturnBehavioursToPools(returnPlayerCreatures: true);
        currentGameStruct = run;
        Discretion.IntroduceEverybodyIn(run);
        // What belonged to an earlier run on this machine is cleared: this one is no trial and
        // comes from no saved file.
        isTrialRun = false;
        lastSavedGameFileLoaded = null;
        gameSetup.gameSetupMode = run.gameSetupMode;
        if (run.netIDDatabase.GetPlayerStruct(playerNetID) is { } record)
        {
            /// <summary>
            /// Online, one device plays one hero. The loop starts at 1, so the first human player
            /// stays and the others are switched off.
            /// </summary>
            for (int i = 1; i < humanPlayers.Count; i++)
                humanPlayers[i].SetPlayerEnabled(false);
            /// <summary>
            /// Player and record must name each other before the player is enabled, and the input
            /// devices are handed out only after that.
            /// </summary>
            humanPlayers[0].playerStruct = record;
            record.player = humanPlayers[0];
            record.sessionID = sessionID;
            humanPlayers[0].SetPlayerEnabled(true);
            HandOutInputDevices();
            // The server knows nobody's settings; it hears of them as soon as the room is there.
            record.weaponSelectorPrefs = app.options.StoredWeaponSelectorPrefs;
            /// <summary>
            /// The grid has rows times columns slots, so 2 rows of 5 make 10. The preferences must
            /// be in the record first, because the size is read from them, and filling comes last,
            /// when the slots are there.
            /// </summary>
            record.weaponSelectorData.ReinitGridSlotDatas(record.weaponSelectorPrefs.Grid_TotalRows * record.weaponSelectorPrefs.Grid_TotalColumns);
            record.weaponSelectorData.FillIfEmpty(record);
        }

        // Loading comes last, when the heroes are tied to their records.
        OnPlayerHasChosenToStartGame(hardResetHumanPlayers: false);
        _LoadSavedGameFromGameStruct(run, LoadingSpeed.Regular, isQuickRestart: false);
    }
}

public sealed class NetworkMessage_PlayerJoinedGame : NetworkMessage<NetworkStruct_Null, NetworkPlayerJoinedGameStruct>
{
    protected override void Apply(NetworkPlayerJoinedGameStruct it, GameStruct run)
    {
        // The creature is tried only if the player was adopted. A message that comes twice ends
        // here, and is neither announced again nor given a second body.
        if (!run.netIDDatabase.AdoptStruct(it.playerStruct) || !run.netIDDatabase.AdoptStruct(it.creatureStruct))
            return; // he is here already
        // The items follow their owner, so that the NetIDs in his inventory lead to something
        // before a body is made from it.
        foreach (var item in it.itemStructs)
            run.netIDDatabase.AdoptStruct(item);

        // Seen as soon as his machine tells where he stands.
        if (game.PlayerIsRompingThroughDungeon && it.creatureStruct.parentDungeonRoomNetID == run.currentDungeonRoomNetID &&
            Creature.InstantiateCreature(it.creatureStruct, allowAI: false) is { } creature)
        {
            creature.Object.Active = false;
        }

        Discretion.Introduce(it.playerStruct.name);
        string text = PartyNews.TextFor("Network_PlayerXJoined", "[name]", it.playerStruct.name);
        PartyNews.Tell("Network_PlayerConnected_Basic", text, NotificationSystem.colorProfile_default);
        game.miniPauseMenu.onlineInfoContainer?.UpdateOnlineGameInfo(updateGameName: false, updatePlayers: true, updatePing: false);
        // Done after the newcomer's body is made, so that its colliders can be among them.
        run.MakePlayerCollidersIgnorePlayerCollisions();
    }
}

public sealed class NetworkMessage_PlayerReconnected : NetworkMessage<NetworkStruct_Null, NetworkStruct<NetID>>
{
    protected override void Apply(NetworkStruct<NetID> it, GameStruct run)
    {
        if (run.netIDDatabase.GetPlayerStruct(it.A) is not { } player)
        {
            Log.Warn($"WARNING: NetworkMessage_PlayerReconnected >> playerStruct not found for netID {it.A}");
            return;
        }

        // The record is still here because going offline only changes the status; whoever has left
        // was removed, and would end in the warning above.
        player.connectionStatus = ConnectionStatus.Online;
        game.chatPanel.CreateSystemMessage(PartyNews.TextFor("Network_PlayerXReconnected", "[name]", player.name));
    }
}

public sealed class NetworkMessage_PlayerDisconnected : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_Byte>
{
    /// <summary>
    /// Only Left is tested for below, so any other number is treated as going offline.
    /// </summary>
    public const byte WentOffline = 0;
    public const byte Left = 1;

    protected override void Apply(NetworkStruct_NetID_Byte it, GameStruct run)
    {
        // IsRemote keeps a message about this device's own hero from removing him; it is answered
        // with the same warning as an unknown NetID.
        if (run.netIDDatabase.GetPlayerStruct(it.A) is not { IsRemote: true } player) // whoever hears it is still here
        {
            Log.Warn($"WARNING: playerStruct not found for netID {it.A}");
            return;
        }

        // Leaving is final: body, creature, items and player go. Whoever is only offline keeps his
        // records, so that NetworkMessage_PlayerReconnected finds him again.
        if (it.B == Left)
        {
            if (player.CreatureStruct is { } hero)
            {
                // The body goes first, while the record that leads to it is still in the database.
                if (hero.creature.Exists())
                    hero.creature.ReturnCreatureToPool(reloadingScene: false);
                run.netIDDatabase.RemoveCreatureStruct(hero.netID, removeInventoryItemStructsToo: true, out _);
            }

            run.netIDDatabase.RemovePlayerStruct(player.netID);
        }
        else
        {
            player.connectionStatus = ConnectionStatus.Offline;
            // An absent player can't release anything himself, so his hero lets go of what he
            // holds.
            player.CreatureStruct?.LetGoOfEverything();
        }

        // The player's record may be out of the database by now, but this variable still holds it,
        // so the name can be read.
        string text = PartyNews.TextFor(it.B == Left ? "Network_PlayerXLeft" : "Network_PlayerXWentOffline", "[player_name]", player.name);
        PartyNews.Tell("Network_PlayerDisconnected_Basic", text, it.B == Left ? NotificationSystem.colorProfile_grey : NotificationSystem.colorProfile_red);
        game.miniPauseMenu.onlineInfoContainer?.UpdateOnlineGameInfo(updateGameName: false, updatePlayers: true, updatePing: false);
    }
}

internal static class PartyNews
{
    /// <summary>
    /// The blank must be spelled as in the text itself, and the texts differ: some have [name],
    /// others [player_name]. With the wrong one nothing is replaced, and the blank stays visible.
    /// </summary>
    public static string TextFor(string stringID, string blank, string name) =>
        GetString(stringID).Replace(blank, UIText.Plain(name), StringComparison.Ordinal);

    public static void Tell(string stringID_title, string text, NotificationColorProfile color)
    {
        NotificationSystem.CreateNotification(Pictures.Get("icon/account"), GetString(stringID_title), text, color, duration: 5f);
        game.chatPanel.CreateSystemMessage(text);
    }
}

/// <summary>Somebody wants to play again; everybody's countdown begins.</summary>
public sealed class NetworkMessage_RestartGame : NetworkMessage<NetworkStruct_Int_Bool, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run)
    {
        Log.Info("NetworkMessage_RestartGame: Received message. Counting down...");
        // Stays true until BeginLoadingGameStructFromConfirmation takes in the new run.
        device.isWaitingToRestartOnlineGame = true;
        game.highScoreCanvas.Online_RestartGame_BeginCountdownTimer();
    }
}

public sealed class NetworkMessage_StressTesting : NetworkMessage<NetworkStruct_NetID_UInt_Float_Vector2, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

public sealed class NetworkMessage_SetCaptain : NetworkMessage<NetworkStruct_Null, NetworkStruct<NetID>>
{
    protected override void Apply(NetworkStruct<NetID> it, GameStruct run)
    {
        if (run.netIDDatabase.GetPlayerStruct(it.A) is not { } captain)
        {
            Log.Warn($"WARNING: player not found for captainNetID {it.A}");
            return;
        }

        // Stored even when no room is being played, as the return below only spares the creatures.
        run.captainPlayerNetID = it.A;
        game.chatPanel.CreateSystemMessage(PartyNews.TextFor("Multiplayer_PlayerXIsNowTheCaptain", "[player_name]", captain.name));

        // Enemies think on the captain's machine.
        if (!game.PlayerIsRompingThroughDungeon)
            return;
        foreach (var creature in game.AllCreaturesInRoom)
        {
            // The old value is read before it is overwritten, because only a creature whose AI
            // wakes up just now must be given something to do.
            bool wasEnabled = creature.ai.Enabled;
            creature.ai.Enabled = CreatureAI.ShouldBeEnabledForCreature(creature, allowAI: true);
            // Three of the four cases end here: the AI is off now, whether or not it was on
            // before, or it was on and simply carries on. Only from off to on goes further.
            if (!creature.ai.Enabled || wasEnabled)
                continue;
            creature.body!.network_attackIsHeld = false; // whoever led it until now says nothing more: its flail would circle for ever
            creature.ai.BeginPatrollingOrFollowing();
        }
    }
}

public sealed class NetworkMessage_GetOnlineCoopSavedGames : NetworkMessage<NetworkStruct_Null, NetworkStruct_ByteArray>
{
    /// <summary>
    /// One saved game comes with each message, and they pile up until the handshake sets
    /// "finished".
    /// </summary>
    protected override void Apply(NetworkStruct_ByteArray it, GameStruct run) => db.gameState_retrievingOnlineCoopSavedGames.gameStructByteArrays.Add(it.A);
}

public sealed class NetworkMessage_GetLog : NetworkMessage<NetworkStruct_Null, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

/// <summary>Something was missing here; this is the whole run once more.</summary>
public sealed class NetworkMessage_SyncGameStruct : NetworkMessage<NetworkStruct<NetID>, NetworkStruct<GameStruct>>
{
    public override void ProcessReceivedPacket(NetworkPeer recipient, DataReader reader, GameStruct gameStruct)
    {
        // The whole run is taken only while this device is waiting for it; otherwise the packet is
        // dropped unread, and the current run stays.
        if (db.gameState_resyncOnlineGameStruct.IsOnStack)
            base.ProcessReceivedPacket(recipient, reader, gameStruct);
    }

    protected override void Apply(NetworkStruct<GameStruct> it, GameStruct run)
    {
        NetworkMessage_HandshakeWithRelayServer.Prepare(it.A);
        // The message holds the run alone, so the player's NetID and session are taken from the
        // run that is still played here. Without an own player there is nobody to continue as.
        if (run.PlayerStructThatBelongsToThisDevice is not { } player)
            return;
        game.chatPanel.CreateSystemMessage(GetString("Network_Synchronizing").AddThreeDots());
        // Takes the same way as a handshake in the middle of a run: the confirmation is set first,
        // then the state that uses it is entered.
        db.gameState_restartingOnlineGame.confirmation = new(player.netID, it.A, player.sessionID);
        db.gameState_restartingOnlineGame.AddToStack();
    }
}

/// <summary>The party has come to the room that is run for, and its time counts; or the run has ended, and how far it went.</summary>
public sealed class NetworkMessage_SubmitLeaderboardEntries : NetworkMessage<NetworkStruct_Null, NetworkStruct_Int_Int>
{
    protected override void Apply(NetworkStruct_Int_Int it, GameStruct run)
    {
        // it.A is the room and it.B the seconds. A room below 1 or a time of a single second or
        // less is not submitted, and leaves the run untouched.
        if (it.A <= 0 || it.B <= 1)
            return;
        Log.Info($"NetworkMessage_SubmitLeaderboardEntries: Received numbers to submit.\nhighestRoomNumberReached: {it.A}\nseconds: {it.B}");
        // The room may still be on its way, but the run goes along as proof.
        run.highestRoomNumberReached = (ushort)Math.Clamp(it.A, run.highestRoomNumberReached, ushort.MaxValue);
        // The room number in the run can only have grown: with 12 stored, 9 leaves 12, 15 makes 15
        // and 70000 is cut to 65535. An ended run is entered with the room it reached; one still
        // going counts only if the message names exactly SpeedrunRoom.
        if (run.PartyHasDiedOrTouchedKittenStatue)
            platform.leaderboardEntrySubmitter.SubmitRoomAttackEntry(run, it.A, it.B);
        else if (it.A == LeaderboardEntrySubmitter.SpeedrunRoom)
            platform.leaderboardEntrySubmitter.SubmitSpeedrunEntry(run, LeaderboardEntrySubmitter.SpeedrunRoom, it.B);
    }
}
