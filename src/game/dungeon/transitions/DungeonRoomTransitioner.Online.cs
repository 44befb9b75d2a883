namespace Cindervale;

// With others, the server makes the rooms, and nobody sees one before everybody can.
public sealed partial class DungeonRoomTransitioner
{
    private const float PatienceWithOthers = 3f; // seconds

    /// <summary>The next room has come and is filed.</summary>
    [Own] public bool online_receivedFractionBlobFromServer;

    /// <summary>All have loaded it.</summary>
    [Own] public bool online_receivedDesireToRevealRoom;

    private readonly Timer online_receivedDesireToRevealRoom_timer = new() { useUnscaledTime = true };
    private bool online_toldServerWeHaveFinishedLoadingAndAreReadyToReveal;

    private Callback? wayOn;

    /// <summary>The party leaves, and this machine may be the last one that still opens the room. Then it sees the rest of it at once, and follows.</summary>
    public void GoOnAsSoonAsPossible(Callback go)
    {
        if (state > DungeonRoomTransitionerState.CreatingNewRoomStructIfNeeded)
            wayOn = go;
        else
            go();
    }

    private void GoOnIfOthersHaveLeft()
    {
        var go = wayOn;
        wayOn = null;
        go?.Invoke();
    }

    /// <summary>It alone knows where the party is, and by which door it comes in. What led here on this machine was only the way into the dark.</summary>
    public void FollowServerInto(DungeonRoomStruct room)
    {
        (fromCorridorOrWaypointNetID, toRoomNumber) = (default, room.roomNumber);
        game.currentGameStruct.netIDDatabase.GetDungeonRoomStruct(room.netID)?.spawnPointObjectNetID = room.spawnPointObjectNetID;
    }

    private void ForgetWhatServerSaid() =>
        online_receivedFractionBlobFromServer = online_receivedDesireToRevealRoom = online_toldServerWeHaveFinishedLoadingAndAreReadyToReveal = false;

    /// <summary>The run that the server has sent begins as soon as it is dark.</summary>
    public void FadeToBlackForNewRun()
    {
        if (state != DungeonRoomTransitionerState.FadingToBlack)
            FadeToBlack(IsHidingTheRoomCompletelyBlack ? LoadingSpeed.Quick : LoadingSpeed.Regular);
    }

    private void EnterNewRunIfOneWaits()
    {
        var waiting = db.gameState_restartingOnlineGame;
        if (!waiting.IsOnStack)
            return;
        waiting.RemoveFromStack();
        game.EndWhateverIsOpen();
        db.gameState_usingWaypoint.RemoveFromStack(); // wherever it led
        loadingSpeed = LoadingSpeed.Regular; // it only had to be dark at once
        game.dungeonRoom.EmptyDungeonRoom(returnPlayerCreatures: true);
        NetworkMessage_HandshakeWithRelayServer.BeginLoadingGameStructFromConfirmation(waiting.confirmation);
    }

    /// <summary>Everybody died on the way.</summary>
    private static void EndRunIfServerSaidSo()
    {
        if (device.isOnline && game.youHaveDied.online_youHaveDiedStruct is { restartGame_uniqueInt: not 0 } end)
            game.youHaveDied.OnPartyDiedOrTouchedStatue(end);
    }

    /// <summary>Until then others do not see who has just joined.</summary>
    private void TellWhereWeStand()
    {
        if (device.isOnline && roomLoadType == DungeonRoomLoadType.InitialLoad)
        {
            game.currentGameStruct.RenewDebuffsOfOfferings();
            game.currentGameStruct.PlayerStructThatBelongsToThisDevice?.weaponSelectorPrefs.SendPrefsToServer();
        }

        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } hero && hero.Exists())
                Others.Hear(Network.message_setCreaturePosition, new(hero.NetID, body.Object.Position));
        }

        if (device is { isOnline: true, currentGameClient: not null } && game.currentGameStruct is { PlayerStructThatBelongsToThisDevice: { } own } run)
            NetworkMessage_HandshakeWithRelayServer.RememberTheWayBack(run, own.sessionID);
    }

    private void Tell(byte desire)
    {
        if (game.activeHumanPlayers.Count > 0 && game.activeHumanPlayers[0].playerStruct is { } player)
            Others.Hear(Network.message_dungeonRoomTransitionHelper, new(desire, roomLoadType, player.netID));
    }

    /// <summary>Whoever only joins need not wait, and nobody waits for ever.</summary>
    private bool OthersAreReady()
    {
        if (!online_toldServerWeHaveFinishedLoadingAndAreReadyToReveal)
        {
            online_toldServerWeHaveFinishedLoadingAndAreReadyToReveal = true;
            online_receivedDesireToRevealRoom_timer.SetNewDuration(PatienceWithOthers);
            Tell(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom);
            return roomLoadType == DungeonRoomLoadType.InitialLoad;
        }

        if (online_receivedDesireToRevealRoom || !online_receivedDesireToRevealRoom_timer.IsDone)
            return online_receivedDesireToRevealRoom;
        Log.Info("DungeonRoomTransitioner:\nonline_receivedDesireToRevealRoom is false, " +
            "but online_receivedDesireToRevealRoom_timer is done.\nContinuing with loading the room.");
        return true;
    }
}
