/*
 * Decides what the room will hold before any of it is dug. MakePlan settles the kitten chamber
 * first, because the modifiers are chosen with knowledge of it, then the number of enemies, and
 * only then the chests and pedestals, whose rolls read those results. SpawnCellsNeeded turns the
 * finished plan into the number of floors that Carve has to make. The steps that place things
 * later read the same fields, so a change here alters both the size of the room and its contents.
 */
namespace Cindervale;

internal sealed partial class RoomGrower
{
    private const ushort FirstRoomWithKittenChamber = 2;
    private const ushort FirstRoomWithDangerousTraps = 2;

    private bool hasKittenChamber;
    private int monsterDensity;
    private int chests;
    private bool hasWaypoint;
    private bool hasDemonStatue;
    private int pedestals;
    private int backerKittens;
    private bool hasKittenStatue;
    private bool hasBackerSign;
    private bool hasCollectathonGuard;
    /// <summary>
    /// The number of the last room. PlaceDoors takes 0 to mean that there is none.
    /// </summary>
    private ushort roomCap;

    private void MakePlan()
    {
        hasKittenChamber = cheats.forceLockedArea.isEnabled ||
            roomNumber >= FirstRoomWithKittenChamber && gameMode.AllowKittenChambers && ruleset.KittenChamberRoomNumbers.Contains(roomNumber);
        RoomModifier.PopulateRandomRoomModifiersForRoom(room, sf, roomNumber, hasKittenChamber, gameMode, ruleset);
        tiltedAngle = room.TiltedAngle;
        // The walk in CarveAtRandom starts from this cell and counts its floor without adding it.
        // CarveHall clears it again.
        room.AddWallVector(Vector2.Zero);

        monsterDensity = room.FromModifiers(static modifier => modifier.ForceMonsterDensity);
        // A modifier of 1 or more wins over the cheat, and the cheat over the plan.
        if (monsterDensity < 1)
            monsterDensity = cheats.monsterDensity.Decides(out byte density) ? density : plan.totalEnemies;

        chests = RollNumberOfChests();
        // A room without a segment passes this test too; only a segment that refuses a waypoint
        // fails it.
        hasWaypoint = segment is not { CreateRandomWaypoint: false } && !room.HasModifier(static modifier => modifier.NoWaypoint);
        hasDemonStatue = gameMode.RoomsCreateDemonStatues && roomNumber >= ruleset.DemonStatue_MinimumRoomNumber;
        pedestals = RollNumberOfPedestals();
        backerKittens = gameMode.GetNumberOfBackerKittensForRoom(roomNumber);

        var difficulty = run.difficultyMode;
        roomCap = gameMode.GetRoomCapInclusive(difficulty);
        hasKittenStatue = roomNumber >= roomCap && (gameMode.IsKittenCollectathon || difficulty.IsCuddly);
        hasBackerSign = roomNumber >= roomCap && gameMode.IsKittenCollectathon;
        hasCollectathonGuard = roomNumber == 1 && gameMode.IsKittenCollectathon;
    }

    private int RollNumberOfChests()
    {
        int total = roomNumber >= ruleset.MinimumRoomNumberToStartSpawningChests ? 1 : 0;
        foreach (var (roomNumberThreshold, mobCountThreshold, chestIncrement) in ruleset.RoomGeneration_ChestIncrements)
        {
            // Either threshold is enough, and increments add up, so a late room gets its chests
            // even with few enemies.
            if (roomNumber >= roomNumberThreshold || monsterDensity >= mobCountThreshold)
                total += chestIncrement;
        }

        if (room.HasModifier(static modifier => modifier.ExtraChests))
            total += ruleset.RoomMod_ExtraChests_ExtraChestsPerPlayer * players.Length;

        int chestFind = players.Sum(static player => (int)(player.CreatureStruct?.AlterantTracker[CoreAttributeID.ChestFind] ?? 0));
        // From 2 upwards the bonus is drawn between 1 and chestFind: 3 gives 1, 2 or 3. Below that
        // it is added as it is.
        total += chestFind < 2 ? chestFind : sfItem.GetRandomInt(1, chestFind + 1);
        if (total == 0)
            return 0;
        // Luck adds to chests but cannot make the first one. A total of 2, a lucky roll and 3
        // players give (2 + 1) * 3 = 9.
        return (total + (sfItem.LuckyRoll(partyLuck) ? 1 : 0)) * players.Length;
    }

    /// <summary>The longer the party has seen none, the likelier one becomes.</summary>
    private int RollNumberOfPedestals()
    {
        if (!gameMode.AllowPedestals || roomNumber < ruleset.Pedestals_MinimumRoomNumber || hasKittenChamber && !ruleset.AllowPedestalsInKittenChamberRooms ||
            !run.HasCursesAvailableToRoll && !ruleset.Pedestals_SpawnIfNoCursesAreAvailable)
        {
            return 0;
        }

        // Goes back room by room until one had a pedestal. With a party luck of 5, an increase of
        // 10 and two rooms without one since the last, the chance is 25.
        int luck = partyLuck;
        for (int earlier = roomNumber - 1; earlier >= ruleset.Pedestals_MinimumRoomNumber && luck < 100; earlier--)
        {
            if (run.netIDDatabase.GetDungeonRoomStructWithRoomNumber((ushort)earlier) is { } earlierRoom &&
                run.netIDDatabase.DungeonRoomObjectExistsInRoom(earlierRoom.netID, DungeonRoomObjectID.Pedestal))
            {
                break;
            }

            luck += ruleset.Pedestals_SpawnChanceIncreaseIteration;
        }

        // The forced pedestal does not replace the roll, so there can be two.
        int forced = ruleset.ForceSpawnPedestal_LastDigitOfRoomNumbers.Contains((byte)(roomNumber % 10)) ? 1 : 0;
        return forced + (sfItem.LuckyRoll((byte)Math.Min(luck, 100)) ? 1 : 0);
    }

    /// <summary>Every thing needs a floor of its own.</summary>
    private int SpawnCellsNeeded
    {
        get
        {
            int things = chests + pedestals + backerKittens;
            foreach (bool isThere in (ReadOnlySpan<bool>)[plan.isSafeRoom, hasKittenChamber, hasWaypoint, hasDemonStatue, hasKittenStatue,
                hasBackerSign, hasCollectathonGuard])
            {
                things += isThere ? 1 : 0;
            }

            const int Spare = 3;
            // With a factor of 0.5, 9 enemies need floor(4.5) = 4 floors; with 5 things and the
            // spare ones that makes 12, unless the ruleset's minimum is higher.
            int enemies = (int)MathF.Floor(ruleset.RoomGeneration_EnemiesAndBlocksSpaciousFactor * monsterDensity);
            return Math.Max(things + enemies + Spare, ruleset.RoomGeneration_MinimumSpawnPointsRequired);
        }
    }
}
