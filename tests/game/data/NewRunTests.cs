/*
 * Plays the records of a new run without the engine: Begin creates one as the setup would, and
 * GoTo adds further rooms in order. On these the tests check that a seed fixes the run, how it
 * starts with and without a quick restart, when enemies grow, and how curses and blessings are
 * kept. Several tests also send the run through its bytes, because the rules must hold after
 * loading too.
 */
namespace Cindervale.Tests;

public class NewRunTests : WithRegistry
{
    [SetUp]
    public void StartClock() => Clock.Reset(1_800_000_000);

    /// <summary>
    /// The order of the calls matters: the empty run gets its mode and seed, then its players, and
    /// only then the dungeon, which places their heroes. One player means single player, more mean
    /// couch co-op.
    /// </summary>
    private static GameStruct Begin(string seed, int players = 2, bool quickRestart = false, GameModeID mode = GameModeID.ClassicEndless)
    {
        var run = new GameStruct();
        run.OnEmptyGameStructCreated(
            players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, RulesetID.Version_0_3_6, mode, DifficultyID.Feral, seed);
        for (int i = 0; i < players; i++)
            run.AddNewPlayer(i, players, default);
        run.OnPlayerWantsToCreateDungeon(quickRestart);
        run.ApplyGameStructVersion();
        return run;
    }

    /// <summary>
    /// Enemies are levelled up before the room's record is created, so that the growth is already
    /// in force for it. A room that exists is not made again, which allows repeated calls.
    /// </summary>
    private static void GoTo(GameStruct run, ushort room)
    {
        if (run.NeedsToLevelUpEnemyCreaturesBeforeLoadingRoomNumber(room))
            run.LevelUpEnemies(room);
        run.CreateRoomStructIfNeeded(room, out _, out _);
    }

    [TestCase("kitten", GameModeID.ClassicEndless)]
    [TestCase("Ёлка \"№ 7\"", GameModeID.KittenCollectathon)]
    [TestCase("-12", GameModeID.WeaponChallenge_Bow)]
    public void TheSameSeedGivesTheSameRun(string seed, GameModeID mode)
    {
        var run = Begin(seed, players: 3, quickRestart: true, mode);
        var twin = Begin(seed, players: 3, quickRestart: true, mode);
        // The third run is written and read again before each room. This shows that nothing the
        // generator depends on lives outside the bytes.
        var loaded = GameStruct.NewFromUncompressedBytes(run.Bytes)!; // saved and loaded before each room
        Assert.That(Convert.ToHexString(loaded.Bytes), Is.EqualTo(Convert.ToHexString(run.Bytes)));
        // Starts at 2 because a quick restart has already made room 1.
        for (ushort room = 2; room <= 12; room++)
        {
            GoTo(run, room);
            GoTo(twin, room);
            loaded = GameStruct.NewFromUncompressedBytes(loaded.Bytes)!;
            Assert.That(loaded.CanBePlayed(VersionStruct.Current));
            GoTo(loaded, room);
        }

        // The twin must match byte for byte, the loaded run only in what Look describes.
        Assert.That(Convert.ToHexString(twin.Bytes), Is.EqualTo(Convert.ToHexString(run.Bytes)));
        Assert.That(Look(loaded), Is.EqualTo(Look(run)));
        // Guards the comparison itself: if Look left out too much, a different seed would look the
        // same.
        Assert.That(Look(Begin("another", players: 3, quickRestart: true, mode)), Is.Not.EqualTo(Look(Begin(seed, players: 3, quickRestart: true, mode))));
    }

    /// <summary>All that a player could tell apart. Numbers of records may differ: after loading, free ones are given out anew.</summary>
    private static string Look(GameStruct run) => string.Join('\n',
        run.netIDDatabase.dungeonRoomStructs.Values.Select(
            room => $"{room.roomNumber} {string.Join(' ', room.roomModifierIDs)}\n{RoomText.Draw(run.netIDDatabase, room)}")
            .Concat(run.enemyLevelUpResults.Select(static result => result.ToString())));

    [Test]
    public void ThePartyWakesUpArmedInTheHomeRoom()
    {
        var run = Begin("kitten");
        Assert.That((run.CurrentRoomNumber, run.highestRoomNumberReached, run.permadeath), Is.EqualTo(((ushort)0, (ushort)0, true)));
        // Both heroes must be armed, belong to the current room and have been moved off the
        // origin.
        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            var hero = player.CreatureStruct!;
            Assert.That(hero.CurrentWeaponStruct, Is.Not.Null);
            Assert.That(hero.CurrentShieldStruct, Is.Not.Null);
            Assert.That(hero.parentDungeonRoomNetID, Is.EqualTo(run.currentDungeonRoomNetID));
            Assert.That(hero.CurrentBodyWorldPosition, Is.Not.EqualTo(Vector2.Zero));
        }
    }

    [Test]
    public void AQuickRestartBeginsInTheFirstRoom()
    {
        var run = Begin("kitten", quickRestart: true);
        var home = run.netIDDatabase.GetDungeonRoomStructWithRoomNumber(0)!;
        Assert.That((run.CurrentRoomNumber, run.WorldEventHasHappened(WorldEventID.HomeRoomRitual)), Is.EqualTo(((ushort)1, true)));
        // A quick restart skips the home room's events: the ritual counts as done, the yellow key
        // is gone and the last shelf, 8, is hidden. The home room itself still exists.
        Assert.That(run.netIDDatabase.GetGibStructForRoom(home.netID, GibID.Key_Yellow), Is.Null);
        Assert.That(run.kittenShelfStructs[8], Is.EqualTo(new KittenShelfStruct(KittenShelfState.Hidden, BlessingID.Null, 8)));
    }

    [Test]
    public void EnemiesGrowAtRooms6And11And16()
    {
        var run = Begin("kitten", players: 1);
        var grownAt = new List<ushort>();
        for (ushort room = 1; room <= 17; room++)
        {
            // Growth is noticed by the list of results getting longer, so a room is noted when
            // going there added any.
            int before = run.enemyLevelUpResults.Count;
            GoTo(run, room);
            if (run.enemyLevelUpResults.Count > before)
                grownAt.Add(room);
        }

        Assert.That(grownAt, Is.EqualTo((ushort[])[6, 11, 16]));
        // Room 17 has been reached by now, so asking for 16 again must not make the enemies grow
        // twice.
        Assert.That(run.NeedsToLevelUpEnemyCreaturesBeforeLoadingRoomNumber(16), Is.False, "back again");
        // Each of the three growths must add as many results as the one at room 6.
        Assert.That(run.enemyLevelUpResults, Has.Count.EqualTo(3 * (run.enemyLevelUpResults.Count(static result => result.roomNumber == 6))));
    }

    [Test]
    public void ByOldRulesEnemiesGrowWithTheBestPlayer()
    {
        var run = Begin("kitten");
        // The old rules are set after the run has begun, so they apply from room 4 onwards.
        run.rulesetID = RulesetID.Version_0_2;
        GoTo(run, 4);
        var hero = run.netIDDatabase.GetFirstPlayerStruct()!.CreatureStruct!;
        // The repeated 3 stands for a second hero event at a level already reached. The best level
        // has risen twice, to 2 and to 3, so two growths are due.
        foreach (ushort level in (ushort[])[2, 3, 3])
        {
            hero.level = level;
            run.OnPlayerCreatureLeveledUp(hero);
        }

        // The growths wait for room 6 and are then made up together, giving 2. Room 11 adds none,
        // because no hero has risen since.
        GoTo(run, 5);
        Assert.That(run.numberOfTimesEnemiesHaveLeveledUp, Is.Zero);
        GoTo(run, 6);
        Assert.That(run.numberOfTimesEnemiesHaveLeveledUp, Is.EqualTo(2));
        GoTo(run, 11);
        Assert.That(run.numberOfTimesEnemiesHaveLeveledUp, Is.EqualTo(2));
    }

    [Test]
    public void CursesStayWithTheRun()
    {
        var run = Begin("kitten");
        var curse = run.RollRandomCurseForPedestal(Seed(1))!;
        // Two offerings bring the same curse. Both count as accepted, but the run lists the curse
        // once.
        run.AcceptOffering(new OfferingStruct(OfferingID.HeartPiece_Small, curse.ID, false), addToDebugLog: true);
        run.AcceptOffering(new OfferingStruct(OfferingID.HeartPiece_Large, curse.ID, false), addToDebugLog: true);

        var read = GameStruct.NewFromUncompressedBytes(run.Bytes)!;
        Assert.That(read.curses, Is.EqualTo((Curse[])[curse]));
        Assert.That(read.OfferingHasBeenAccepted(OfferingID.HeartPiece_Large));
        // An equal seed first drew this curse; now that the run has it, it is left out of the
        // draw.
        Assert.That(read.RollRandomCurseForPedestal(Seed(1)), Is.Not.EqualTo(curse));

        foreach (var other in Curse.All)
            read.AddCurse(other);
        var seed = Seed(1);
        Assert.That(read.RollRandomCurseForPedestal(seed), Is.Null);
        // With no curse left, the stream must not move, or later draws from it would change.
        Assert.That(seed.state, Is.EqualTo(Seed(1).state), "nothing was drawn");
    }

    [Test]
    public void ARescuedKittenGetsItsShelfOnce()
    {
        var run = Begin("kitten", quickRestart: true);
        var blessing = Blessing.Get(BlessingID.Speedy)!;
        // Puts the blessing on shelf 3 beforehand, so that the shelf to expect is known.
        run.kittenShelfStructs[3] = run.kittenShelfStructs[3] with { blessingID = blessing.ID };
        run.ReceiveBlessing(blessing, out var shelf);
        Assert.That(shelf, Is.EqualTo(new KittenShelfStruct(KittenShelfState.Styled, blessing.ID, 3)));
        Assert.That(run.GetKittenOfShelf(3)!.tagID, Is.EqualTo(TagID.Kitten02));
        Assert.That(run.TotalKittensRescued, Is.EqualTo(1));
        // Receiving the blessing again gives the empty shelf and leaves the total at 1.
        run.ReceiveBlessing(blessing, out shelf);
        Assert.That((shelf, run.TotalBlessingsAcquired), Is.EqualTo((KittenShelfStruct.empty, 1)));
    }
}
