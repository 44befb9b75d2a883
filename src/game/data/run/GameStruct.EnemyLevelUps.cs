namespace Cindervale;

// The dungeon grows stronger: at certain rooms every kind of enemy and trap gains a little, for the rest of the run.
public partial class GameStruct
{
    /// <summary>Rooms 6, 11, 16 and so on if the interval is 5.</summary>
    private bool IsLevelUpRoom(ushort roomNumber) =>
        roomNumber > Ruleset.DungeonGrowsStronger_RoomNumberInterval && (roomNumber - 1) % Ruleset.DungeonGrowsStronger_RoomNumberInterval == 0;

    /// <summary>To be asked before a room is made. It also notes that the time has come.</summary>
    public bool NeedsToLevelUpEnemyCreaturesBeforeLoadingRoomNumber(ushort roomNumber)
    {
        bool followsPlayers = Ruleset.EnemiesLevelUpWithPlayer;
        if (device is { isOnline: true } && !followsPlayers)
            return IsLevelUpRoom(roomNumber); // the server remembers what has happened

        if (!IsLevelUpRoom(roomNumber) || roomNumber < highestRoomNumberReached || roomNumber <= roomNumberEnemiesLastLeveledUpIn)
            return false;
        if (!followsPlayers && !roomNumbersToMakeEnemiesGrowStronger.Contains(roomNumber))
            roomNumbersToMakeEnemiesGrowStronger.Add(roomNumber);
        return roomNumbersToMakeEnemiesGrowStronger.Exists(due => due <= roomNumber);
    }

    /// <summary>All that is due. Each time draws twice for every kind, in the order of the ruleset.</summary>
    public void LevelUpEnemies(ushort roomNumber)
    {
        for (int times = roomNumbersToMakeEnemiesGrowStronger.RemoveAll(due => due <= roomNumber); times > 0; times--)
        {
            foreach (var enemyID in Ruleset.GrowingEnemies)
                AddEnemyLevelUpResult(new EnemyLevelUpResult(enemyID, seedFactory_levelUpEnemies, roomNumber));

            foreach (var group in Ruleset.TrapGroups)
            {
                foreach (var trapID in group.trapIDs)
                    AddEnemyLevelUpResult(new EnemyLevelUpResult(trapID, seedFactory_levelUpEnemies, roomNumber));
            }

            numberOfTimesEnemiesHaveLeveledUp++;
        }

        roomNumberEnemiesLastLeveledUpIn = roomNumber;
    }

    public void AddEnemyLevelUpResult(EnemyLevelUpResult result) => enemyLevelUpResults.Add(result);

    /// <summary>By some rules, enemies grow when the best player does.</summary>
    public void OnPlayerCreatureLeveledUp(CreatureStruct creature)
    {
        if (!Ruleset.EnemiesLevelUpWithPlayer || creature.level <= highestPlayerCreatureLevel)
            return;
        highestPlayerCreatureLevel = creature.level;
        roomNumbersToMakeEnemiesGrowStronger.Add((ushort)(highestRoomNumberReached + 1));
    }

    /// <param name="recalculateAllCreatures">Else only those who are dead.</param>
    public void RecalculateCreatureAlterants(bool recalculateAllCreatures)
    {
        foreach (var creature in netIDDatabase.creatureStructs.Values)
        {
            if (recalculateAllCreatures || !creature.IsAlive)
                creature.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        }
    }
}
