/*
 * Builds rooms from a drawn plan, one for each scene in the array at the end.
 * _PopulateStructsWithStuff sets the western corridor and the spawn point, opens the cells that
 * the plan marks, and calls the scene's delegate with a new Stage, whose methods add traps,
 * enemies, chests and the like to the same blob. The doors and the eastern corridor follow; then
 * the blob goes to the run and its creatures get their weapons. The delegates are static lambdas
 * that capture nothing and reach run and blob only through their Stage.
 */
using static Cindervale.CreatureTemplateID;
using static Cindervale.DungeonRoomObjectID;
using static Cindervale.TrapPositionID;

namespace Cindervale;

/// <summary>A scene that is set for a picture. Chance comes from the game's own stream: the run's rooms and items stay as they are.</summary>
/// <param name="roomID">The scene.</param>
/// <param name="top">The row of the highest line.</param>
/// <param name="plan"># is rock, a dot is open; the first column is 0.</param>
/// <param name="eastEnd">Where the way out stands.</param>
/// <param name="stage">Puts things and people into it.</param>
public sealed class DungeonRoomProfile_BullshotRoom(
    DungeonRoomID roomID, int top, string[] plan, Vector2 westDoor, Vector2 eastEnd, Action<DungeonRoomProfile_BullshotRoom.Stage> stage)
    : DungeonRoomProfile(roomID)
{
    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams)
    {
        // The way in is the same for every scene: the corridor at (0, 0), the spawn point at (1,
        // 0). A new plan therefore needs row 0 open at column 1, as the present ones have it.
        blob.AddNumbered(new CorridorStruct(CorridorWest, Vector2.Zero));
        blob.Add(SpawnPoint, 1f, 0f);
        for (int row = 0; row < plan.Length; row++)
        {
            for (int x = 0; x < plan[row].Length; x++)
            {
                // Lines run downwards while y grows upwards, so the row is top minus the index of
                // the line. In ILikeTurtles top is 1: its eighth line is row 1 - 7 = -6, and the
                // dot at column 12 opens (12, -6), where its eastEnd stands. Any character but a
                // dot leaves rock.
                if (plan[row][x] == '.')
                    blob.roomStruct.AddWallVector(new Vector2(x, top - row));
            }
        }

        stage(new Stage(gameStruct, blob, roomParams.roomNumber));
        // Only this door is set to Open; the one at eastEnd keeps the state it is constructed
        // with.
        blob.Add(new DungeonRoomObjectStruct_Door(westDoor) { doorState = DoorState.Open });
        blob.AddNumbered(new CorridorStruct(CorridorEast, eastEnd));
        blob.Add(new DungeonRoomObjectStruct_Door(eastEnd));
        gameStruct.netIDDatabase.ImportRoomBlob(blob, out _);
        // Goes over whatever creatures the blob holds by now, so a stage need not arm the enemies
        // it adds.
        foreach (var creature in blob.creatureStructs)
            creature.CreateInsertAndEquipStartingWeaponStruct();
    }

    public sealed class Stage(GameStruct run, NetworkedRoomStructBlob blob, ushort roomNumber) : CinderClass
    {
        public void Trap(DungeonRoomObjectID id, int x, int y, TrapPositionID position) =>
            blob.Add(TrapStruct.New(id, new Vector2(x, y), position, game.seedFactory_generic));

        public void Enemy(CreatureTemplateID id, int x, int y, bool faceWest, CreatureBodyID body = default)
        {
            // The level is read from the run, so the same scene follows the run's progress and not
            // its own room number.
            var enemy = blob.AddNpc(id, new Vector2(x, y), faceWest);
            (enemy.factionID, enemy.spawnType, enemy.level) = (FactionID.Dark, CreatureSpawnType.Regular, run.roomNumberEnemiesLastLeveledUpIn);
            // If the caller names no body, the enemy keeps what AddNpc gave it.
            if (body != default)
                enemy.creatureBodyID = body;
        }

        public void Chest(int x, int y)
        {
            var loot = new LootRollParams(LootSource.RegularChest, roomNumber, lovelyLootIsActive: false)
            {
                rollWeapons = true,
                forceRarityTierComboID = RarityTierComboID.Tier1_Rarity2,
            };
            // The factory may return null; the scene then goes without this chest.
            if (LootFactory.CreateTreasureChestStructWithRandomItem(run.netIDDatabase, game.seedFactory_generic, new Vector2(x, y), loot) is { } chest)
                blob.Add(chest);
        }

        public void Thing(DungeonRoomObjectID id, int x, int y) => blob.Add(id, x, y);

        /// <summary>
        /// Points to the waypoint of room 0. If the run has none there, the target becomes
        /// NetID.zero.
        /// </summary>
        public void WaypointHome(int x, int y) =>
            blob.AddNumbered(new WaypointStruct(Waypoint, new Vector2(x, y), run.netIDDatabase.GetWaypointStructForRoomNumber(0)?.netID ?? NetID.zero));

        /// <summary>
        /// The ID must have a profile, because the result of Get is used without a test for null.
        /// </summary>
        public void Chamber(LockedAreaID id, int x, int y) => LockedAreaProfile.Get(id)!.CreateLockedArea(new Vector2(x, y), run, blob, out _, out _);
    }

    internal static readonly DungeonRoomProfile_BullshotRoom[] all =
    [
        new(DungeonRoomID.ACurseHasBeenCast, 3,
            [
                "######..######",
                "####.#....####",
                "####....#.####",
                "#.....###..#..",
                "##....###.....",
            ],
            westDoor: new(2f, 0f), eastEnd: new(12f, -6f), static stage =>
            {
                // Positions are cells of the room, not places in the plan. With top = 3, (2, 0) is
                // the third character of the fourth line; the cell above it is rock, as fits a
                // trap on the ceiling.
                stage.Trap(Trap_Spikes, 2, 0, Ceiling);
                stage.Trap(Trap_Spikes, 9, 2, EastBlock);
                stage.Trap(Trap_LightningTrap, 8, 2, Ceiling);
                // Both spinners are centred on cells that the plan leaves as rock. This one is a
                // single block with open cells to its west, to its east and below.
                stage.Trap(Trap_ElementalSpinner_Fire, 11, 0, SpinnerTrap_Center);
                stage.Trap(Trap_ElementalSpinner_Arcane, 1, -1, SpinnerTrap_Center);
                stage.Enemy(Enemy_Zavivu, 9, 2, faceWest: true);
            }),
        new(DungeonRoomID.ILikeTurtles, 1,
            [
                "###..########",
                "#......######",
                "#####....####",
                "#####....####",
                "####...#...##",
                "###..####..##",
                "###.####....#",
                "###########..",
            ],
            westDoor: new(2f, 0f), eastEnd: new(12f, -6f), static stage =>
            {
                stage.Trap(Trap_Spikes, 8, -1, Ceiling);
                // This and the next trap sit on either side of the rock at column 7: EastBlock
                // means the rock east of cell 6, WestBlock the rock west of cell 8.
                stage.Trap(Trap_Spikes, 6, -3, EastBlock);
                stage.Trap(Trap_Spikes, 8, -3, WestBlock);
                stage.Trap(Trap_Spikes, 9, -3, Ceiling);
                stage.Trap(Trap_Spikes, 10, -4, EastBlock);
                stage.Trap(Trap_LightningTrap, 10, -3, Ceiling);
                stage.WaypointHome(8, -5);
                stage.Thing(DungeonRoomObjectID.DemonStatue, 4, -4);
                stage.Chest(7, -2);
                stage.Chest(9, -5);
                stage.Enemy(Enemy_FireSpitter, 8, -3, faceWest: false);
                stage.Enemy(Enemy_Zavivu, 10, -4, faceWest: true);
            }),
        new(DungeonRoomID.KittenSeemsSpooky, 2,
            [
                "##...#.###",
                "##...#.###",
                "#..#......",
                "####.#####",
                "####.#####",
                "####.#####",
            ],
            westDoor: new(1f, 0f), eastEnd: new(12f, -6f), static stage =>
            {
                stage.Trap(Trap_Spikes, 4, 2, EastBlock);
                // Stands in the shaft, one cell wide, that the last three lines open at column 4.
                stage.Trap(Trap_LightningTrap, 4, -1, EastBlock);
                stage.Chamber(LockedAreaID.DarkCorruption, 6, 0);
            }),
        new(DungeonRoomID.YouHaveDied, 0,
            [
                "#...#..#..####",
                "#...........##",
                "###........###",
                "###........###",
                "##.#.##.......",
                "##...##.......",
                "##...#..###...",
                "###....####...",
            ],
            westDoor: new(2f, 0f), eastEnd: new(13f, -7f), static stage =>
            {
                // With top = 0 the first line is row 0 and all others lie below it. (3, -2) is the
                // first open cell of the third line, with rock to its west.
                stage.Trap(Trap_Spikes, 3, -2, WestBlock);
                stage.Trap(Trap_Spikes, 8, 0, WestBlock);
                stage.Trap(Trap_Spikes, 7, -4, WestBlock);
                stage.Trap(Trap_Spikes, 11, -4, Ceiling);
                stage.Trap(Trap_Spikes, 11, -6, WestBlock);
                stage.Trap(Trap_FireTrap, 6, 0, EastBlock);
                stage.Chest(9, -5);
                // This enemy and the next name their bodies, which replace what AddNpc gave them;
                // the two after them keep theirs.
                stage.Enemy(Enemy_FlailKnight, 11, -1, faceWest: true, CreatureBodyID.FlailKnight2);
                stage.Enemy(Enemy_Leaper, 2, -6, faceWest: false, CreatureBodyID.Leaper2);
                stage.Enemy(Enemy_Zavivu, 3, -6, faceWest: false);
                stage.Enemy(Enemy_Zavivu, 12, -5, faceWest: true);
            }),
    ];
}
