namespace Cindervale;

// Who is in the room, and where the party stands.
public sealed partial class DungeonRoom
{
    private const int CreaturesPerFrame = 10; // a body has many parts

    /// <summary>The floor at the spawn point.</summary>
    public Vector2 PlayerCreatureSpawnPosition { get; private set; }

    private readonly Queue<CreatureStruct> creaturesToCome = new();

    private void CallCreatures(DungeonRoomStruct room)
    {
        var run = game.currentGameStruct;
        LinkLocalPlayers(run);
        creaturesToCome.Clear();
        foreach (var record in run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID))
        {
            if (!record.creature.Exists() && ShouldStandHere(record, room, run))
                creaturesToCome.Enqueue(record);
        }
    }

    /// <summary>
    /// False while some are left for the next frame. Online, somebody may slay them meanwhile: whoever has no record any more would stand here for ever.
    /// </summary>
    private bool CreateCreatures()
    {
        var database = game.currentGameStruct.netIDDatabase;
        for (int left = CreaturesPerFrame; left > 0 && creaturesToCome.TryDequeue(out var record); left--)
        {
            if (database.GetCreatureStruct(record.netID) == record)
                Creature.InstantiateCreature(record, allowAI);
        }

        return creaturesToCome.Count == 0;
    }

    /// <summary>They joined while the room was built, when nobody was made any more.</summary>
    private static void CreateFriendsWhoCameLate()
    {
        var run = game.currentGameStruct;
        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { } hero && !hero.creature.Exists() && hero.parentDungeonRoomNetID == run.currentDungeonRoomNetID)
                Creature.InstantiateCreature(hero, allowAI: false);
        }
    }

    private static bool ShouldStandHere(CreatureStruct record, DungeonRoomStruct room, GameStruct run) => room.IsHomeRoom
        ? !record.IsKitten || record.kittenStyle != KittenStyle.Default || run.GetKittenShelfStruct(record.tagID).shelfState != KittenShelfState.Hidden
        : !run.PlayersHaveReceivedBlessing(record.blessingIDToGrant); // rescued already

    /// <summary>The first records belong to those who play on this machine.</summary>
    private static void LinkLocalPlayers(GameStruct run)
    {
        if (device.isOnline)
            return;
        var records = run.netIDDatabase.playerStructs;
        for (int i = 0; i < records.Count && i < game.humanPlayers.Count; i++)
        {
            var (record, player) = (records.At(i).Value, game.humanPlayers[i]);
            (player.playerStruct, record.player) = (record, player);
            if (record.CreatureStruct != null)
                player.SetPlayerEnabled(true);
        }
    }

    /// <returns>What is missing, or null when everybody stands.</returns>
    private string? PlacePlayerCreatures(DungeonRoomStruct room)
    {
        if (!spawnPoint.Exists())
            return "spawnPoint is null.";
        PlayerCreatureSpawnPosition = spawnPoint.WorldPositionForPlayerSpawning;
        var database = game.currentGameStruct.netIDDatabase;
        foreach (var player in database.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } record)
                continue;
            if (game.dungeonRoomTransitioner.repositionPlayerCreatures && database.GetDungeonRoomObjectStruct(room.spawnPointObjectNetID) is { } entrance)
            {
                if (entrance.parentDungeonRoomNetID != record.parentDungeonRoomNetID)
                {
                    return $"spawnPointStruct.parentDungeonRoomNetID ({entrance.parentDungeonRoomNetID}) != " +
                        $"creatureStruct.parentDungeonRoomNetID ({record.parentDungeonRoomNetID})";
                }

                if (entrance.roomObject.Exists())
                    record.CurrentBodyWorldPosition = entrance.roomObject.WorldPositionForPlayerSpawning;
            }

            if (!record.creature.Exists())
                continue;
            record.ApplyValuesToCreature(record.creature);
            record.creature.ShowName();
        }

        return null;
    }
}
