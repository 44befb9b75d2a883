/*
 * Checks that a run survives the trip to bytes and back, that the byte form stays fixed, and what
 * becomes of old or damaged runs. Reading can fail in two ways: NewFromUncompressedBytes returns
 * null, or it returns a run whose CanBePlayed is false. Tests of damage accept or demand one of
 * these, and a run that passes both must also be writable again.
 */
namespace Cindervale.Tests;

public class GameStructTests : WithRegistry
{
    /// <summary>
    /// A fixed clock keeps times from differing between test runs.
    /// </summary>
    [SetUp]
    public void StartClock() => Clock.Reset(1_800_000_000);

    [Test]
    public void ARunComesBackAsItWas()
    {
        var run = SampleRun.With(rooms: 3);
        byte[] bytes = run.Bytes;
        var read = GameStruct.NewFromUncompressedBytes(bytes)!;
        Assert.That(Convert.ToHexString(read.Bytes), Is.EqualTo(Convert.ToHexString(bytes)));
        Assert.That(read.CanBePlayed(VersionStruct.Current), Is.True);
        // Drawing one number from each stream shows that the position was restored as well as the
        // seed. It comes last because drawing moves the streams on.
        Assert.That(read.seedFactory_roomCreation.GetRandomInt(0, 1000), Is.EqualTo(run.seedFactory_roomCreation.GetRandomInt(0, 1000)));
    }

    /// <summary>The backup from before the last save is only taken for runs that cannot go on.</summary>
    [Test]
    public void ARunThatLeadsNowhereCannotBePlayed()
    {
        AssertCannotBePlayed(run => run.currentDungeonRoomNetID = default);
        // Here and in the next case the number does exist but names a room, where a spawn point or
        // a creature is expected. Finding some record under a number is therefore not enough.
        AssertCannotBePlayed(run => run.CurrentDungeonRoomStruct!.spawnPointObjectNetID = run.RoomAt(0).netID);
        AssertCannotBePlayed(run => run.netIDDatabase.GetFirstPlayerStruct()!.creatureNetID = run.RoomAt(0).netID);

        // Each damage gets its own run, so no other can be the cause, and it is judged after a
        // round trip through bytes. The run itself must still be readable.
        static void AssertCannotBePlayed(Action<GameStruct> damage)
        {
            var run = SampleRun.With(rooms: 3);
            damage(run);
            Assert.That(GameStruct.NewFromUncompressedBytes(run.Bytes)!.CanBePlayed(VersionStruct.Current), Is.False);
        }
    }

    /// <summary>Files and other machines rely on the order.</summary>
    [Test]
    public void TheFormIsFixed()
    {
        var stream = new DataWriter();
        // An empty stream's bytes are taken from the writer and put in wherever the run stores a
        // stream. The test thus fixes the run's own layout and leaves that of a stream open.
        stream.Put(new SeedFactory());
        string seed = Convert.ToHexString(stream.Written);
        Assert.That(Convert.ToHexString(new GameStruct { gameModeID = GameModeID.ClassicEndless, difficultyID = DifficultyID.Cuddly }.Bytes), Is.EqualTo(
            "010100" + "0202" + "0700000000" + "0800000000" + "03" + seed + "04" + seed + "09FF" + "0B04" + "0C00" + "1500" + "16" + seed +
            "180100" + "190100" + "1E00000000000000000000" + "21" + seed + "27" + seed + "290000" + "FF"));
    }

    [TestCase(8, 9, true)]
    [TestCase(8, 10, false)]
    [TestCase(9, 15, true)]
    [TestCase(14, 13, false)]
    [TestCase(15, 15, true)]
    [TestCase(5, 6, false)]
    public void OldRunsInNewVersions(int record, int program, bool compatible) => Assert.That(
        new GameStruct { gameStructVersion = (ushort)record }.IsCompatibleWithVersion(new VersionStruct { gameStructVersion = (ushort)program }),
        Is.EqualTo(compatible));

    [TestCase(12, true)]
    [TestCase(13, false)]
    public void KeysOfOldRunsStayInHand(int version, bool converted)
    {
        // Version 12 turns the hero's old key entry into a key gib that he holds. Version 13 is
        // past that conversion, so no gib appears and both values are null.
        var run = SampleRun.With(rooms: 1);
        run.gameStructVersion = (ushort)version;
        var hero = run.netIDDatabase.GetFirstPlayerStruct()!.CreatureStruct!;
        hero.currentTemporaryItemID_DEPRECATED = TemporaryItemID.Key_White;
        run.ConvertFromOldVersion();

        var key = run.netIDDatabase.GetGibStruct(hero.holdingImportantGibNetID);
        Assert.That((key?.id, key?.beingHeldByCreatureNetID), Is.EqualTo(converted ? (GibID.Key_White, hero.netID) : ((GibID?)null, (NetID?)null)));
    }

    [Test]
    public void DamageNeverCrashesAndNeverTakesMuchMemory()
    {
        byte[] bytes = SampleRun.With(rooms: 2).Bytes;
        // A shortened file may give null or an unplayable run; Is.Not.True lets both pass.
        for (int length = 0; length < bytes.Length; length++)
            Assert.That(GameStruct.NewFromUncompressedBytes(bytes.AsMemory(0, length))?.CanBePlayed(VersionStruct.Current), Is.Not.True);

        for (int i = 0; i < bytes.Length; i++)
        {
            byte good = bytes[i];
            foreach (byte wrong in (byte[])[0, 3, 127, 255])
            {
                bytes[i] = wrong;
                long before = GC.GetAllocatedBytesForCurrentThread();
                var read = GameStruct.NewFromUncompressedBytes(bytes);
                // The limit applies to reading alone, because it is checked before the run is
                // tested or written.
                Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(2_000_000), $"byte {i} is {wrong}");
                // Runs that cannot be played are never saved again, so they are not written here.
                if (read?.CanBePlayed(VersionStruct.Current) == true)
                    _ = read.Bytes; // the next save must work
            }

            bytes[i] = good;
        }
    }

    /// <summary>The rock around a room reaches as far as its doors.</summary>
    [Test]
    public void ADoorFarBeyondItsRoomIsDamage()
    {
        var run = SampleRun.With(rooms: 1);
        // Three million units is out of reach for any door, and the whole run is refused with null
        // instead of being returned as unplayable.
        run.netIDDatabase.dungeonRoomObjectStructs.At(0).Value.spawnVector = new Vector2(3e6f, 0f);
        Assert.That(GameStruct.NewFromUncompressedBytes(run.Bytes), Is.Null);
    }

    /// <summary>Only a server keeps runs in a run; a file that goes on like that would end the program.</summary>
    [Test]
    public void RunsDoNotNestForEver()
    {
        // Makes 400,000 bytes. Reading them by unlimited recursion would overflow the stack, which
        // .NET does not let a program catch, so the reader has to stop by itself and return null.
        byte[] bytes = [.. Enumerable.Repeat<byte[]>([9, 3, 1, 0], 100_000).SelectMany(static part => part)];
        Log.Reset();
        Assert.That(GameStruct.NewFromUncompressedBytes(bytes), Is.Null);
    }
}
