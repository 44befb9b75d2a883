namespace Cindervale;

public sealed partial class WaypointStruct
{
    public DungeonRoomSequence? Sequence => DungeonRoomSequence.Get(sequenceID);

    public bool LeadsSomewhere => sequenceID != DungeonRoomSequenceID.Null || targetWaypointNetID.HasValue || IsGameModePortal;

    /// <summary>Where its twin stands, or the beginning of its area.</summary>
    public ushort? TargetRoomNumber =>
        ConnectedWaypointStruct?.ParentDungeonRoomStruct is { } room ? room.roomNumber
        : sequenceID != DungeonRoomSequenceID.Null
            && GameStruct?.GetFirstDungeonRoomParamsForSequence(sequenceID) is { roomNumber: not ushort.MaxValue and var first } ? first
        : null;

    /// <summary>
    /// The party vanishes here and appears on the other side. From then on, the waypoint at home leads back to here. The portal takes it along from wherever it
    /// stands, into the first room.
    /// </summary>
    public void MakePlayersEnterWaypoint()
    {
        var run = game.currentGameStruct;
        if (run.PartyHasDiedOrTouchedKittenStatue)
        {
            Log.Warn("WARNING: WaypointStruct.MakePlayersEnterWaypoint: " +
                $"Not entering because party has {(run.PartyHasDied ? "died" : "touched kitten statue")}. Timestamp: {Clock.UnixSeconds}");
            return;
        }

        if (IsGameModePortal)
        {
            game.dungeonRoomTransitioner.LeaveRoom(this, roomNumber: 1);
            return;
        }

        RememberWayBack(run);
        db.gameState_usingWaypoint.RemoveFromStack(); // they may have only just been dropped here
        db.gameState_usingWaypoint.waypointStruct = this;
        db.gameState_usingWaypoint.AddToStack();
    }

    /// <summary>Plans the area behind it if nobody has been there, and lets the home room know where the party comes from.</summary>
    public void RememberWayBack(GameStruct run)
    {
        if (!targetWaypointNetID.HasValue && Sequence is { } area && run.GetFirstDungeonRoomParamsForSequence(sequenceID).roomNumber == ushort.MaxValue)
            area.PopulateRoomParamsForGameStruct(run);
        if (run.CurrentDungeonRoomStruct is { IsHomeRoom: false } && run.netIDDatabase.GetWaypointStructForRoomNumber(0) is { } home)
            home.targetWaypointNetID = netID;
    }
}
