namespace Cindervale;

// The party goes from room to room, and through scenes, in step.

/// <summary>The captain's machine wishes, the server leads; in between, everybody tells how far he is.</summary>
public sealed class NetworkMessage_DungeonRoomTransitionHelper : NetworkMessage<DungeonRoomTransitionDesire>
{
    public const byte Desire_EnterCorridor = 1;
    public const byte Desire_EnterWaypoint = 2;
    public const byte Desire_PlayerHasFadedToBlack = 3;
    public const byte Desire_BeginLoadingRoom = 4;
    public const byte Desire_PlayerFinishedLoadingRoom = 5;
    public const byte Desire_RevealRoom = 6;

    private const float BetweenWishes = 0.333f; // seconds

    private readonly Timer timer_partyCorridor = new();
    private readonly Timer timer_partyWaypoint = new();

    public bool PartyWaypointTimerIsDone => timer_partyWaypoint.IsDone;

    /// <summary>The captain's machine asks for the whole party.</summary>
    public void TellServerPartyShouldStartUsingCorridor(CorridorStruct corridor) => Wish(timer_partyCorridor, Desire_EnterCorridor, corridor.netID);

    /// <inheritdoc cref="TellServerPartyShouldStartUsingCorridor"/>
    public void TellServerPartyShouldStartUsingWaypoint(WaypointStruct waypoint) => Wish(timer_partyWaypoint, Desire_EnterWaypoint, waypoint.netID);

    /// <summary>Those of an evening long ago hold up nobody.</summary>
    public void ForgetWishes()
    {
        timer_partyCorridor.Reset();
        timer_partyWaypoint.Reset();
    }

    private void Wish(Timer timer, byte desire, NetID netID)
    {
        if (!Others.Listen || !device.IsHostOrCaptain || game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue || !timer.IsDone)
            return;
        timer.SetNewDuration(BetweenWishes);
        Others.Hear(this, new(desire, netID: netID));
    }

    protected override void Apply(DungeonRoomTransitionDesire it, GameStruct run)
    {
        var transitioner = game.dungeonRoomTransitioner;
        switch (it.desire)
        {
            case Desire_EnterCorridor when run.netIDDatabase.GetDungeonRoomObjectStruct(it.netID) is CorridorStruct corridor:
                transitioner.GoOnAsSoonAsPossible(corridor.MakePlayersEnterCorridor);
                break;
            case Desire_EnterWaypoint when run.netIDDatabase.GetDungeonRoomObjectStruct(it.netID) is WaypointStruct waypoint:
                transitioner.GoOnAsSoonAsPossible(waypoint.MakePlayersEnterWaypoint);
                break;
            case Desire_EnterCorridor or Desire_EnterWaypoint:
                Log.Warn($"ERROR: NetworkMessage_DungeonRoomTransitionHelper:\nDesire {it.desire}: Failed to get objectStruct.\nnetID: {it.netID}");
                db.gameState_resyncOnlineGameStruct.BeginIfPossible();
                break;
            case Desire_BeginLoadingRoom:
                if (it.fractionBlob is { } blob)
                {
                    run.netIDDatabase.ImportRoomBlob(blob, out string results);
                    foreach (var (creature, position) in blob.creaturePositions)
                        run.netIDDatabase.GetCreatureStruct(creature)?.CurrentBodyWorldPosition = position;
                    transitioner.FollowServerInto(blob.roomStruct);
                    Log.Info("NetworkMessage_DungeonRoomTransitionHelper: case Desire_BeginLoadingRoom: Received fractionBlob. Importing...\n" +
                        $"{blob}\nImportRoomBlob results:\n{results}");
                }

                transitioner.online_receivedFractionBlobFromServer = true;
                break;
            case Desire_RevealRoom:
                transitioner.online_receivedDesireToRevealRoom = true;
                break;
        }
    }
}

public sealed class NetworkMessage_ShowMiniWarning : NetworkMessage<NetworkStruct_Byte_NetID>
{
    protected override void Apply(NetworkStruct_Byte_NetID it, GameStruct run)
    {
        if (run.netIDDatabase.GetPlayerStruct(it.B) is { } player && Enum.IsDefined((MiniWarningType)it.A))
            game.canvas_miniWarnings.ShowWarning((MiniWarningType)it.A, player);
    }
}

public sealed class NetworkMessage_ManageCutscene : NetworkMessage<NetworkStruct_ManageCutscene, NetworkStruct_CutsceneNews>
{
    protected override void Apply(NetworkStruct_CutsceneNews it, GameStruct run)
    {
        switch (it.action)
        {
            case NetworkCutsceneAction.VoteToSkip:
                run.playerNetIDsThatWantToSkipCutscene.Clear();
                run.playerNetIDsThatWantToSkipCutscene.AddRange(it.votesToSkip);
                game.cutscene.OnVotesToSkipChanged();
                break;
            case NetworkCutsceneAction.HurryDialogue:
                if (network.linesAheadOfCaptain > 0)
                    network.linesAheadOfCaptain--;
                else
                    game.dialogueBox.network_hurryUp = true;
                network.waitingToHurryDialogue = false;
                break;
            case NetworkCutsceneAction.ManageCustomData:
                // Each appears as soon as its owner bursts before everybody's eyes.
                foreach (var (_, gib) in it.customData.list_creatureNetIDs_importantGibStructs)
                    run.netIDDatabase.AdoptStruct(gib);
                foreach (var netID in it.customData.creatureNetIDsToSlay)
                {
                    if (run.netIDDatabase.GetCreatureStruct(netID) is { } record && !record.creature.Exists())
                        run.netIDDatabase.RemoveCreatureStruct(netID, removeInventoryItemStructsToo: true, out _); // before the room is built
                }

                break;
            case NetworkCutsceneAction.StartCutscene when run.netIDDatabase.GetDungeonRoomObjectStruct(it.netID) is PedestalStruct pedestal
                && !pedestal.roomObject.Exists():
                pedestal.Accept(run); // its room is still being built here
                break;
            // Two may have asked for the same.
            case NetworkCutsceneAction.StartCutscene when it.sequenceID == ScriptedSequenceID.ActivatePedestalOffering
                || game.CurrentScriptedSequence?.id != it.sequenceID:
                db.GetScriptedSequence(it.sequenceID)?.OnTemplateReceivedMessageToStart(it.netID);
                break;
            case NetworkCutsceneAction.EndCutscene when db.gameState_showingCutscene.IsOnStack:
                game.cutscene.BeginFadingToBlack(CutsceneFinishType.Natural);
                break;
        }
    }
}
