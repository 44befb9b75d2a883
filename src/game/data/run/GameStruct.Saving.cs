namespace Cindervale;

public partial class GameStruct
{
    /// <summary>Whether a program with that version can go on with this run.</summary>
    public bool IsCompatibleWithVersion(VersionStruct version)
    {
        int record = gameStructVersion, program = version.gameStructVersion;
        return record is >= 6 and <= 14 && program == record + 1 || record > 8 && record <= program;
    }

    /// <summary>
    /// Whether it may become the run that is played, and then saved over the file it came from. Ask before replacing the present run.
    /// </summary>
    public bool CanBePlayed(VersionStruct version) =>
        hasBeenSet && !hasMetUnknownTag && netIDDatabase.hasFinishedConstructing &&
        gameModeID != GameModeID.Null && Enum.IsDefined(gameModeID) && difficultyID != DifficultyID.Null &&
        netIDDatabase.playerStructs.Count is >= 1 and <= 4 &&
        IsCompatibleWithVersion(version) && HasSomebodySomewhere &&
        !dict_roomNumbers_roomParams.Where(static (plan, i) => plan.Key != i).Any(); // who plans the next area counts the rooms

    /// <summary>For lists of many runs: who plays, and for how long, remains. Such a record is neither played nor saved.</summary>
    public void KeepOnlySummary()
    {
        var heroes = netIDDatabase.playerStructs.Values.Select(static player => player.CreatureStruct).OfType<CreatureStruct>().ToArray();
        netIDDatabase.creatureStructs.Clear();
        foreach (var hero in heroes)
            netIDDatabase.creatureStructs.Add(hero.netID, hero);
        netIDDatabase.inventoryItemStructs.Clear();
        netIDDatabase.dungeonRoomObjectStructs.Clear();
        netIDDatabase.gibStructs.Clear();
        netIDDatabase.projectileStructs.Clear();
    }

    /// <summary>The room in which it goes on must be there, with a place to stand, and so must the heroes.</summary>
    private bool HasSomebodySomewhere =>
        CurrentDungeonRoomStruct is { } room && netIDDatabase.GetSpawnPointStructForRoom(room.netID) != null &&
        (!room.spawnPointObjectNetID.HasValue || netIDDatabase.GetDungeonRoomObjectStruct(room.spawnPointObjectNetID)?.parentDungeonRoomNetID == room.netID) &&
        netIDDatabase.playerStructs.Values.All(static player => player.CreatureStruct != null);

    /// <summary>Brings the records up to date with what happens in the scene, and stamps version and time.</summary>
    public void OnAboutToBeSavedToDisk()
    {
        netIDDatabase.UpdateStructsWithBehaviourValues();
        foreach (var room in netIDDatabase.dungeonRoomStructs.Values)
            _ = room.stopwatch.CurrentTick; // a running stopwatch writes only what was asked for
        netIDDatabase.Vacuum();
        ApplyGameStructVersion();
        SetCurrentTimeAsSaveTime();
    }

    public void ApplyGameStructVersion()
    {
        var version = VersionStruct.Current;
        gameStructVersion = version.gameStructVersion;
        version_bigNumber = version.bigNumber;
        version_mediumNumber = version.mediumNumber;
        version_littleNumber = version.littleNumber;
        version_letter = version.letter;
    }

    public void SetCurrentTimeAsSaveTime() => timestamp_lastSaved = (int)Clock.UnixSeconds;
}
