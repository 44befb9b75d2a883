namespace Cindervale;

/// <summary>Grows dungeons that nobody plays, to look at many rooms at once. Needs the registry, but no scene.</summary>
public static class DungeonSurvey
{
    /// <summary>A run in which nothing has been made yet.</summary>
    public static GameStruct NewRun(
        int seed, GameModeID gameModeID = GameModeID.ClassicEndless, DifficultyID difficultyID = DifficultyID.Feral, int players = 1,
        RulesetID rulesetID = RulesetID.Null)
    {
        var run = new GameStruct { gameModeID = gameModeID, difficultyID = difficultyID, rulesetID = Ruleset.Get(rulesetID).ID };
        run.seedFactory_roomCreation.InitSeedFactory(seed);
        run.seedFactory_itemRolling.InitSeedFactory(seed);
        run.seedFactory_levelUpEnemies.InitSeedFactory(seed);
        for (int i = 0; i < players; i++)
        {
            var player = new PlayerStruct();
            run.netIDDatabase.InsertNewStruct(player, NetIDType.Master);
            var hero = new CreatureStruct { creatureTemplateID = CreatureTemplateID.Custom, factionID = FactionID.Light, parentPlayerNetID = player.netID };
            run.netIDDatabase.InsertNewStruct(hero, NetIDType.Master);
            player.creatureNetID = hero.netID;
        }

        run.gameMode.InitGameModeForGameStruct(run);
        run.gameMode.PopulateGameStructWithRoomSequences(run);
        return run;
    }

    public static DungeonRoomStruct GrowRoom(this GameStruct run, int roomNumber)
    {
        run.CreateRoomStructIfNeeded((ushort)roomNumber, out _, out _);
        return run.netIDDatabase.GetDungeonRoomStructWithRoomNumber((ushort)roomNumber)!;
    }

    /// <summary>The last room that such a run has, if it has one before that number.</summary>
    public static int LastRoom(this GameStruct run, int limit) =>
        run.gameMode.GetRoomCapInclusive(run.difficultyMode) is > 0 and var cap ? Math.Min(cap, limit) : limit;
}
