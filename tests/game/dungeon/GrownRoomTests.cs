/*
 * Grows dungeons straight from seeds, without a scene, and checks that they repeat exactly, can be
 * walked through and keep the promises of their room kinds. DungeonSurvey.NewRun makes a run and
 * GrowRoom adds rooms to its netIDDatabase, which the tests then query. To get a certain kind of
 * room, a test writes an entry into dict_roomNumbers_roomParams before it grows that number.
 * AssertAllCanBeReached is the common check for walking, and RoomText.Draw gives the pictures for
 * comparisons and failure messages.
 */
using System.Security.Cryptography;
using System.Text;

namespace Cindervale.Tests;

/// <summary>Rooms that come out of the seed. <c>dotnet run -c Release --project bench -- rooms 1-500</c> asks the same of many more.</summary>
public class GrownRoomTests : WithRegistry
{
    /// <summary>
    /// The cases come from the enum, so a new mode is tested as soon as it has a value there.
    /// </summary>
    private static IEnumerable<TestCaseData> Modes() =>
        from mode in Enum.GetValues<GameModeID>()
        where mode != GameModeID.Null
        select new TestCaseData(mode).SetArgDisplayNames(mode.ToString());

    [TestCaseSource(nameof(Modes))]
    public void EveryRoomIsTheSameEachTimeAndCanBeLeft(GameModeID mode)
    {
        foreach (var difficulty in (DifficultyID[])[DifficultyID.Feral, DifficultyID.Cuddly])
        {
            // The mode's number serves as the seed, so the modes don't share one dungeon.
            var run = Grow(seed: (int)mode, mode, difficulty);
            // Both runs are grown from the same inputs and compared as whole byte arrays, so a
            // difference in a field that no picture shows is found too.
            Assert.That(run.Bytes, Is.EqualTo(Grow((int)mode, mode, difficulty).Bytes));
            foreach (var room in run.netIDDatabase.dungeonRoomStructs.Values)
                AssertAllCanBeReached(run, room);
        }

        static GameStruct Grow(int seed, GameModeID mode, DifficultyID difficulty)
        {
            var run = DungeonSurvey.NewRun(seed, mode, difficulty, players: 2);
            for (int number = 0; number <= run.LastRoom(25); number++)
                run.GrowRoom(number);
            return run;
        }
    }

    [Test]
    public void TheLastRoomOfAGentleRunHasAStatueInPlaceOfADoor()
    {
        var run = DungeonSurvey.NewRun(1, difficultyID: DifficultyID.Cuddly);
        run.GrowRoom(0);
        // Asks for room 60 right after room 0, so the growing must cope with a jump over the rooms
        // between.
        var last = run.GrowRoom(60);
        AssertAllCanBeReached(run, last);
        // With no corridor to the east there is nothing to unlock, hence no yellow key may drop
        // either.
        Assert.That(last.GetEasternCorridorStruct(run.netIDDatabase), Is.Null);
        Assert.That(Keys(run, last), Does.Not.Contain(GibID.Key_Yellow));
        Assert.That(run.netIDDatabase.DungeonRoomObjectExistsInRoom(last.netID, DungeonRoomObjectID.KittenStatue));
    }

    [Test]
    public void WhatWaitsInRoomsHasSomethingToGive()
    {
        var run = DungeonSurvey.NewRun(3);
        var hunt = DungeonSurvey.NewRun(3, GameModeID.KittenCollectathon);
        for (int number = 0; number <= 20; number++)
        {
            run.GrowRoom(number);
            hunt.GrowRoom(number);
        }

        var offerings = run.netIDDatabase.dungeonRoomObjectStructs.Values.OfType<PedestalStruct>().Select(static pedestal => pedestal.offeringStruct).ToList();
        // Has.Some also fails on an empty list, which Has.All in the next check would let through.
        Assert.That(offerings, Has.Some.Matches<OfferingStruct>(static offering => offering.curseID != CurseID.Null));
        Assert.That(offerings, Has.All.Matches<OfferingStruct>(static offering => offering.offeringID != OfferingID.Null));

        // Zero means that a creature carries no kitten. The other numbers must match the reward
        // table one to one, without a number used twice or left over.
        var kittens = hunt.netIDDatabase.creatureStructs.Values.Select(static creature => creature.backerKittenNumber)
            .Where(static number => number != 0).ToList();
        Assert.That(kittens, Is.Unique.And.EquivalentTo(hunt.backerKittenData!.dict_kittenNumbers_rewards.Keys));
        // Two empty lists would also be equivalent, so this makes sure that there was something to
        // compare.
        Assert.That(kittens, Is.Not.Empty);
    }

    [TestCase(0)]
    [TestCase(1)]
    [TestCase(2)]
    public void WithFewEnemiesTheKeysAreStillThere(byte enemies)
    {
        // The cheat lives in a shared singleton and would thin out the rooms of later tests, so
        // the finally block switches it off even when an assertion throws.
        Singletons.cheats.monsterDensity.Force(enemies);
        try
        {
            var run = DungeonSurvey.NewRun(3);
            run.GrowRoom(0);
            var room = run.GrowRoom(5);
            // Holds the premise: should seed 3 stop making room 5 a kitten chamber, the test fails
            // here instead of passing on an ordinary room.
            Assert.That(room.isKittenChamber);
            AssertAllCanBeReached(run, room);
        }
        finally
        {
            Singletons.cheats.monsterDensity.isEnabled = false;
        }
    }

    [Test]
    public void SetPiecesFitIntoRooms()
    {
        foreach (var segment in DungeonRoomSegment.All)
        {
            for (int seed = 1; seed <= 5; seed++)
            {
                var run = DungeonSurvey.NewRun(seed);
                run.GrowRoom(0);
                // The entry must be replaced before GrowRoom(1) reads it. The indexer is used
                // because growing room 0 may already have planned room 1.
                run.dict_roomNumbers_roomParams[1] = new(1, DungeonRoomID.GenericRoom, 5, isSafeRoom: false, segment.id, DungeonRoomSequenceID.Sewers);
                AssertAllCanBeReached(run, run.GrowRoom(1));
            }
        }
    }

    /// <summary>
    /// Likewise for many rooms of all rulesets, each as one word. What is new belongs into the lists of a new ruleset: see <see cref="RulesetParams"/>.
    /// </summary>
    [TestCase(RulesetID.Version_0_2, "0A1545DB8613")]
    [TestCase(RulesetID.Version_0_3, "A22191280E34")]
    [TestCase(RulesetID.Version_0_3_1, "A22191280E34")]
    [TestCase(RulesetID.Version_0_3_6, "A22191280E34")]
    public void RulesetsThatWerePlayedNeverChange(RulesetID rulesetID, string expected)
    {
        // Rooms, creatures, items and level-ups go into one text, which is hashed at the end.
        // Three seeds with rooms 0 to 25 make 78 rooms for a ruleset. The order of the appends is
        // part of the hash, so changing it breaks the expected words although no room has changed.
        var text = new StringBuilder();
        for (int seed = 1; seed <= 3; seed++)
        {
            var run = DungeonSurvey.NewRun(seed, rulesetID: rulesetID);
            for (int number = 0; number <= 25; number++)
            {
                var room = run.GrowRoom(number);
                text.Append(room.randomRoomSkinIDOverride).Append(' ').AppendJoin(' ', room.roomModifierIDs).Append('\n')
                    .Append(RoomText.Draw(run.netIDDatabase, room));
            }

            // Levelling comes after the rooms are grown and before the creatures are listed, so
            // the list shows them as they are afterwards.
            run.roomNumbersToMakeEnemiesGrowStronger.Add(10);
            run.LevelUpEnemies(10);
            text.AppendJoin(' ', run.netIDDatabase.creatureStructs.Values.Select(static creature => creature.creatureTemplateID));
            // For an item that is no weapon the cast gives null, and so does the element.
            text.AppendJoin(' ', run.netIDDatabase.inventoryItemStructs.Values.Select(static item => (item.itemID, (item as WeaponStruct)?.elementID)));
            text.AppendJoin(
                ' ', run.enemyLevelUpResults.Select(static result => (result.creatureTemplateID, result.healthIncrease, result.attackPowerIncrease)));
        }

        // Twelve hex digits are the first six bytes of the hash. They tell that something differs
        // but not what: compare the text itself to find out.
        Assert.That(Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())))[..12], Is.EqualTo(expected));
    }

    /// <summary>Players pass seeds on. If this fails, every shared seed means another dungeon: make sure that it is worth it, then copy the new room.</summary>
    [Test]
    public void ASeedMeansTheSameRoomForEver()
    {
        // Rooms 0 and 1 are grown before the one that is drawn, so the picture stands for this
        // order of growing, with no players in the run.
        var run = DungeonSurvey.NewRun(10, players: 0);
        run.GrowRoom(0);
        run.GrowRoom(1);
        Assert.That(RoomText.Draw(run.netIDDatabase, run.GrowRoom(2)), Is.EqualTo("""
            ██████████████████████████
            ████████      ████████████
            ████████    y     ████████
            ██S   /     ████W   ██████
            ██████████ {e   ██████████
            ██████████████      ██████
            ██████████████      | > ██
            ████████████████  ████████
            ██████████████████████████

            """));
    }

    [TestCase(DungeonRoomID.RozeraduBossRoom)]
    [TestCase(DungeonRoomID.HydraBossRoom)]
    public void BossRoomsAreFullOfSpikesButForTheWayThrough(DungeonRoomID kind)
    {
        var run = DungeonSurvey.NewRun(1);
        // Add throws if the number is already planned. It works here because no room of this run
        // has been grown yet.
        run.dict_roomNumbers_roomParams.Add(1, new(1, kind, 0, isSafeRoom: false, default, default));
        var room = run.GrowRoom(1);
        AssertAllCanBeReached(run, room);
        // Exact counts pin the layout: 56 open cells and 21 traps. No trap may lie in the row Y =
        // 2, which is the way through.
        Assert.That(room.wallVectors, Has.Count.EqualTo(56));
        Assert.That(run.netIDDatabase.GetTrapStructsForDungeonRoom(room.netID),
            Has.Count.EqualTo(21).And.None.Matches<TrapStruct>(static trap => trap!.spawnVector.Y == 2f));
    }

    [Test]
    public void ASafeRoomIsOneLongHall()
    {
        var run = DungeonSurvey.NewRun(1);
        run.GrowRoom(0);
        run.dict_roomNumbers_roomParams[1] = new(1, DungeonRoomID.GenericRoom, 0, isSafeRoom: true, default, default);
        var room = run.GrowRoom(1);
        AssertAllCanBeReached(run, room);
        // The open cells use the rows 0 and 1 and no other, so the hall is two cells high over its
        // whole length.
        Assert.That(room.wallVectors.Select(static cell => cell.Y).Distinct(), Is.EquivalentTo([0f, 1f]));
        Assert.That(run.netIDDatabase.GetCreatureStruct(room.netID, CreatureTemplateID.NPC_LadyCindervale), Is.Not.Null);
    }

    [Test]
    public void AllAreasAreSeenBeforeOneComesAgain()
    {
        var run = DungeonSurvey.NewRun(11);
        run.GrowRoom(60);
        int areas = run.roomSequencesAdded.Distinct().Count();
        // There must be more entries than different areas, or no area would have come again and
        // the next check would prove little. With A, B, C, A there are three areas among four
        // entries, and the first three must differ.
        Assert.That(run.roomSequencesAdded, Has.Count.GreaterThan(areas));
        Assert.That(run.roomSequencesAdded.Take(areas), Is.Unique);
        // The plan must hold the numbers 0, 1, 2 and so on, in that order and without a gap.
        Assert.That(run.dict_roomNumbers_roomParams.Keys, Is.EqualTo(Enumerable.Range(0, run.dict_roomNumbers_roomParams.Count)));
    }

    [Test]
    public void PartiesAppearWhereTheyCameIn()
    {
        var run = DungeonSurvey.NewRun(1);
        var (home, first, second) = (run.GrowRoom(0), run.GrowRoom(1), run.GrowRoom(2));
        // Finds an object by kind and returns its netID. Where a room lacks that kind, the test
        // ends here with a null reference.
        NetID Find(DungeonRoomStruct room, DungeonRoomObjectID id) => run.netIDDatabase.GetDungeonRoomObjectStructForRoom(room.netID, id)!.netID;

        // The argument is the object by which the party left the other room. Coming from the west
        // they get the spawn point, coming back they stand at the eastern corridor, and a waypoint
        // leads to a waypoint.
        Assert.That(second.GetAppropriatePlayerSpawnPointNetID(Find(first, DungeonRoomObjectID.CorridorEast)),
            Is.EqualTo(Find(second, DungeonRoomObjectID.SpawnPoint)));
        Assert.That(first.GetAppropriatePlayerSpawnPointNetID(Find(second, DungeonRoomObjectID.CorridorWest)),
            Is.EqualTo(Find(first, DungeonRoomObjectID.CorridorEast)));
        Assert.That(home.GetAppropriatePlayerSpawnPointNetID(Find(first, DungeonRoomObjectID.Waypoint)), Is.EqualTo(Find(home, DungeonRoomObjectID.Waypoint)));
    }

    [Test]
    public void SomebodyFightsWithEveryWeaponAndElementThatARoomMayAskFor()
    {
        // Only main enemies count. A rule that asks for a weapon or element which none of them
        // starts with would fail under its own name.
        var enemies = Array.FindAll(CreatureTemplate.All, static template => template.isMainEnemy);
        foreach (var rule in RoomModifier.All)
        {
            if (rule.ForceWeaponID != InventoryItemID.Null)
                Assert.That(Array.Exists(enemies, enemy => enemy.StartingWeapon == rule.ForceWeaponID), rule.Name);
            if (rule.RequireElement != ElementID.Null)
                Assert.That(Array.Exists(enemies, enemy => enemy.StartingWeaponElement == rule.RequireElement), rule.Name);
        }
    }

    /// <summary>
    /// Returns whatever the room's creatures drop on death, not keys alone, so callers look for the
    /// GibID they mean.
    /// </summary>
    private static IEnumerable<GibID> Keys(GameStruct run, DungeonRoomStruct room) =>
        run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID).SelectMany(static creature => creature.gibIDsToSpawnOnDeath);

    /// <summary>
    /// Fails when the walk finds no way out or when something stays out of reach, and then prints
    /// the room, so that the gap can be seen without growing it again.
    /// </summary>
    private static void AssertAllCanBeReached(GameStruct run, DungeonRoomStruct room)
    {
        var walk = new RoomWalk(run.netIDDatabase, room);
        if (!walk.CanLeave || walk.OutOfReach.Count > 0)
            Assert.Fail($"Room {room.roomNumber}, out of reach: {string.Join(", ", walk.OutOfReach)}\n{RoomText.Draw(run.netIDDatabase, room)}");
    }
}
