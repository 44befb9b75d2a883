namespace Cindervale;

// Where the party is, and how far it has come.
public partial class GameStruct
{
    /// <summary>0 also when there is no room yet.</summary>
    public ushort CurrentRoomNumber => CurrentDungeonRoomStruct?.roomNumber ?? 0;

    public bool DungeonHasBegun => highestRoomNumberReached != 0;

    public ushort HighestRoomNumberReached
    {
        get => highestRoomNumberReached;
        set
        {
            highestRoomNumberReached = value;
            if (value == LeaderboardEntrySubmitter.SpeedrunRoom && game != null && gameSetupMode != GameSetupMode.NetworkCoop
                && gameMode.AllowsMidGameSpeedrunLeaderboardEntries)
            {
                platform.leaderboardEntrySubmitter.SubmitSpeedrunEntry(this, value, (int)TotalSecondsPlayed);
            }
        }
    }

    /// <summary>Some runs have an end. No way leads beyond it, nor back again for those who got there in older versions.</summary>
    public ushort NearestRoomInDungeon(int roomNumber)
    {
        int last = gameMode.GetRoomCapInclusive(difficultyMode) is not 0 and var cap ? Math.Max(cap, CurrentRoomNumber) : ushort.MaxValue;
        return (ushort)Math.Clamp(roomNumber, 0, last);
    }

    /// <summary>The plan of the first room of an area that the run has.</summary>
    public DungeonRoomParams GetFirstDungeonRoomParamsForSequence(DungeonRoomSequenceID sequenceID)
    {
        var first = new DungeonRoomParams { roomNumber = ushort.MaxValue };
        foreach (var plan in dict_roomNumbers_roomParams.Values)
        {
            if (plan.roomSequenceID == sequenceID && plan.roomNumber < first.roomNumber)
                first = plan;
        }

        return first;
    }

    /// <summary>Takes the party's records into a room. Nothing changes when a record is missing on the way.</summary>
    /// <param name="newRoomNetID">Must exist.</param>
    /// <param name="fromRoomNetID">Zero if the party comes from nowhere.</param>
    /// <param name="fromObjectNetID">The corridor or waypoint of that room.</param>
    /// <param name="repositionPlayersOntoSpawnPoint">Else everybody stays where he is, in the other room.</param>
    public void SetCurrentDungeonRoom(NetID newRoomNetID, NetID fromRoomNetID, NetID fromObjectNetID, bool repositionPlayersOntoSpawnPoint)
    {
        if (FaultOfWay(newRoomNetID, fromRoomNetID, fromObjectNetID) is { } fault)
        {
            Log.Error("ERROR: GameStruct.SetCurrentDungeonRoom:\n" + fault);
            return;
        }

        var room = netIDDatabase.GetDungeonRoomStruct(newRoomNetID)!;
        currentDungeonRoomNetID = newRoomNetID;
        room.spawnPointObjectNetID = room.GetAppropriatePlayerSpawnPointNetID(fromObjectNetID);
        var spawnPoint = repositionPlayersOntoSpawnPoint ? netIDDatabase.GetDungeonRoomObjectStruct(room.spawnPointObjectNetID) : null;
        foreach (var player in netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } creature)
                continue;
            creature.parentDungeonRoomNetID = newRoomNetID;
            if (spawnPoint != null)
                creature.CurrentBodyWorldPosition = SpawnVector.ToWorldPositionWithTiltApplied(spawnPoint.spawnVector, room.TiltedAngle);
        }
    }

    private string? FaultOfWay(NetID newRoomNetID, NetID fromRoomNetID, NetID fromObjectNetID)
    {
        if (netIDDatabase.GetDungeonRoomStruct(newRoomNetID) == null)
            return $"DungeonRoom with netID {newRoomNetID} does not exist.";
        if (!fromRoomNetID.HasValue)
            return null;
        if (netIDDatabase.GetDungeonRoomStruct(fromRoomNetID) == null)
            return $"... DungeonRoom fromRoomNetID {fromRoomNetID} does not exist.";
        if (!fromObjectNetID.HasValue)
            return "... fromObjectNetID.ushortValue is 0; this is not allowed";
        return netIDDatabase.GetDungeonRoomObjectStruct(fromObjectNetID) == null ? $"... fromObjectStruct is null (fromObjectNetID: {fromObjectNetID})" : null;
    }
}
