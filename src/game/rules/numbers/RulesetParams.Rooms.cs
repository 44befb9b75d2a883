namespace Cindervale;

// How rooms are filled.
public partial class RulesetParams
{
    // Enemies.
    public byte RoomGeneration_EnemyLimit { get; init; } = 30; // wherever the next table says nothing
    public OrderedMap<ushort, byte> RoomGeneration_EnemiesPerRoom { get; init; } = OneMoreInEachRoom(upTo: 30);
    public float RoomGeneration_MaximumMinorEnemiesDivisionFactor { get; init; } = 0.5f; // for each room number
    public byte RoomGeneration_MaximumMinorEnemiesAllowed { get; init; } = 15;
    public byte RoomGeneration_MinorEnemySpawnChance { get; init; } = 5; // percent, for each free place
    public byte RoomGeneration_EliteSpawnChance { get; init; } = 10; // percent, for each main enemy
    public byte RoomMod_ManyElites_MinimumAmount { get; init; } = 2;
    public byte RoomMod_ManyElites_SpawnChance { get; init; } = 33; // percent, for each one beyond the minimum

    // Chests.
    public ushort MinimumRoomNumberToStartSpawningChests { get; init; } = 2;
    public List<ChestIncrement> RoomGeneration_ChestIncrements { get; init; } = // from room 20, or from 20 enemies: 1 more
        [new(20, 20, 1), new(30, 30, 1)];
    public byte RoomMod_ExtraChests_ExtraChestsPerPlayer { get; init; } = 2;
    public byte EliteChestSpawnChance { get; init; } = 55; // percent, more with luck; 0 for none

    // Statues, pedestals and kittens.
    public ushort DemonStatue_MinimumRoomNumber { get; init; } = 3;
    public ushort Pedestals_MinimumRoomNumber { get; init; } = 3;
    public byte Pedestals_SpawnChanceIncreaseIteration { get; init; } = 20; // percent, for each room without one
    public bool AllowPedestalsInKittenChamberRooms { get; init; }
    public HashSet<byte> ForceSpawnPedestal_LastDigitOfRoomNumbers { get; init; } = [0, 5];
    public bool Pedestals_SpawnIfNoCursesAreAvailable { get; init; }
    public HashSet<ushort> KittenChamberRoomNumbers { get; init; } = [5, 10, 15, 20, 25, 30, 35, 40, 45];
    public bool KittensAreInvulnerable { get; init; } // the difficulty may spare them, too

    // Space.
    public float RoomGeneration_EnemiesAndBlocksSpaciousFactor { get; init; } = 1.5f; // places kept free for each enemy
    public byte RoomGeneration_MinimumSpawnPointsRequired { get; init; } = 10;
    public byte RoomGeneration_StepsPerWalk { get; init; } = 10; // 0 for no walks
}
