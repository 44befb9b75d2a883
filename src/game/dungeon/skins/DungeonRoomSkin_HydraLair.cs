/*
 * Adds grates and candles to a room's decals, in two passes over its wall cells that both pass by
 * cells where a room object or an NPC spawns. PlaceCandles draws its pictures from a list that it
 * refills for each cell. All chance comes from the one seedFactory, so the order and number of
 * rolls shape the result.
 */
namespace Cindervale;

/// <summary>Monks have been here: grates in the walls, and candles wherever there was room on the floor.</summary>
public sealed class DungeonRoomSkin_HydraLair(DungeonRoomSkinID id) : DungeonRoomSkin(id)
{
    private const byte GrateChance = 8; // percent, for each cell of a column that has none
    private const byte CandleChance = 28; // percent, for each free piece of floor
    private const int MostCandles = 3;
    private const float CandleDistance = 0.3f;

    private readonly List<DecalID> availableDecalIDs = [];

    public override void CreateDecalDoodadStructsForRoomStruct(
        DungeonRoomStruct room, SeedFactory seedFactory, IReadOnlyList<DungeonRoomObjectStruct> roomObjects, IReadOnlyList<CreatureStruct> creatures)
    {
        float angle = room.TiltedAngle;
        var occupied = new HashSet<Vector2>(roomObjects.Select(static roomObject => roomObject.spawnVector));
        occupied.UnionWith(creatures.Where(static creature => CreatureTemplate.Get(creature.creatureTemplateID) is { isNPC: true })
            .Select(static creature => creature.SpawnVector));

        var columnsWithGrate = new HashSet<float>();
        foreach (var cell in room.wallVectors)
        {
            // The roll stands last, so cells that are ruled out use none up; put earlier, it would
            // shift whatever is rolled later.
            if (occupied.Contains(cell) || columnsWithGrate.Contains(cell.X) || !seedFactory.LuckyRoll(GrateChance))
                continue;
            columnsWithGrate.Add(cell.X);
            room.decalStructs.Add(new DecalStruct(DecalID.HydraLairWallGrate, SpawnVector.ToWorldPositionForDecalDoodad(cell), angle));
        }

        foreach (var cell in room.wallVectors)
        {
            // Only the end of a column passes: a cell with no wall cell at Y - 1. A grate does not
            // keep candles away.
            if (!occupied.Contains(cell) && !room.wallVectors.Contains(cell.PlusY(-1f)) && seedFactory.LuckyRoll(CandleChance))
                PlaceCandles(room, cell, angle, seedFactory);
        }
    }

    private void PlaceCandles(DungeonRoomStruct room, Vector2 cell, float angle, SeedFactory seedFactory)
    {
        ResetDecalIDs();
        float step = seedFactory.GetRandomInt(0, 9) > 4 ? CandleDistance : -CandleDistance; // slightly more often to the west
        // The upper bound is exclusive, hence the + 1: 0 to 3 candles, so even a lucky cell may
        // stay empty.
        int candles = seedFactory.GetRandomInt(0, MostCandles + 1);
        for (int i = 0; i < candles; i++)
        {
            // Drawn without putting back, so no picture comes twice in a cell. With a step of
            // -0.3, three candles stand at 0, -0.3 and -0.6 from the cell's position.
            int index = seedFactory.GetRandomInt(0, availableDecalIDs.Count);
            room.decalStructs.Add(new DecalStruct(availableDecalIDs[index], SpawnVector.ToWorldPosition(cell).PlusX(i * step), angle));
            availableDecalIDs.RemoveAt(index);
        }
    }

    private void ResetDecalIDs()
    {
        availableDecalIDs.Clear();
        for (var candle = DecalID.HydraLairCandle_01; candle <= DecalID.HydraLairCandle_06; candle++)
            availableDecalIDs.Add(candle);
    }
}
