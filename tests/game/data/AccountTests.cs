/*
 * Checks how an account becomes bytes and comes back, also when those bytes are cut, damaged or
 * laid out as older files were. Read and BytesOf are the two directions, and comparing bytes after
 * a round trip stands in for comparing field by field. The score table test works on the object
 * alone. The deletion test goes through Game's own account and the file system, where only a fresh
 * import shows what was really stored.
 */
namespace Cindervale.Tests;

public class AccountTests : GameTest
{
    private static Account Read(params byte[] bytes)
    {
        var account = new Account();
        account.ReadFrom(new DataReader(bytes));
        return account;
    }

    private static byte[] BytesOf(Account account)
    {
        var writer = new DataWriter();
        account.AddBytesToWriter(writer);
        return writer.ToArray();
    }

    [Test]
    public void ANewOneIsNineBytesInAFileOf64()
    {
        byte[] expected = [7, 255, 255, 255, 255, 8, 5, 0, 255];
        Assert.That(BytesOf(new Account()), Is.EqualTo(expected));
        // The file pads the nine bytes with 55 zeros to reach 64.
        Assert.That(new File(new Account()).bytes, Is.EqualTo(expected.Concat(new byte[55])));
    }

    [Test]
    public void WhatWasReadBeforeTheDamageIsKept()
    {
        var account = new Account { totalDeaths = 7, lastDungeonNameUsed = "Embers" };
        account.AddHighScore(Score(rooms: 12, seconds: 60f), out _);
        account.lastUsedHumanPlayerInfos[1] = new LastUsedPlayerInfo(CreatureBodyID.Dog, CharacterClassID.BowMaster, "Mia");
        byte[] bytes = BytesOf(account);
        Assert.That(BytesOf(Read(bytes)), Is.EqualTo(bytes));

        // Cuts the file after each possible length, from nothing to one byte short. The deaths
        // must then be 0 or 7, never a number put together from half its bytes, and the rest must
        // still be writable.
        for (int length = 0; length < bytes.Length; length++)
        {
            var cut = Read(bytes[..length]);
            Assert.That(cut.totalDeaths, Is.EqualTo(0).Or.EqualTo(7));
            _ = BytesOf(cut);
        }

        Assert.That(Read(bytes[..^12]).BestTotalRoomsCleared, Is.EqualTo(12), "the scores come first");
        for (int i = 0; i < bytes.Length; i++)
        {
            // The good byte is put back after its four wrong values, so just one byte is damaged
            // at a time.
            byte good = bytes[i];
            foreach (byte wrong in (byte[])[0, 6, 127, 255])
            {
                bytes[i] = wrong;
                // The limit covers reading and writing together. A damaged count that made the
                // reader reserve room for itself would show up here as a jump in allocated bytes.
                long before = GC.GetAllocatedBytesForCurrentThread();
                _ = BytesOf(Read(bytes)); // the next save must work
                Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(500_000), $"byte {i} is {wrong}");
            }

            bytes[i] = good;
        }
    }

    [TestCase(false, 1)]
    [TestCase(true, 2)]
    public void TheFirstAccountsCountedLootByOtherRules(bool hasVersion, int kept)
    {
        // The case without a version swaps the last four bytes for a lone 255; in a new account
        // these are 8, 5, 0, 255. One of the two tasks must then be dropped on reading.
        var account = new Account();
        foreach (var task in (TaskID[])[TaskID.UnlockWeapon_Bow, TaskID.AcquireLoot_Shield_ItemTier5])
            account.dict_taskProgress[task] = new TaskProgress { taskID = task, currentValue = 1 };
        byte[] bytes = BytesOf(account);
        if (!hasVersion)
            bytes = [.. bytes[..^4], 255];
        Assert.That(Read(bytes).dict_taskProgress, Has.Count.EqualTo(kept));
    }

    /// <summary>They noted there that a banner was still to come.</summary>
    [Test]
    public void TasksOfOlderFilesAreRead()
    {
        var account = new Account();
        account.dict_taskProgress[TaskID.UnlockWeapon_Bow] = new TaskProgress { taskID = TaskID.UnlockWeapon_Bow, currentValue = 1, unixTimestamp_dateCompleted = 77 };
        byte[] bytes = BytesOf(account);
        // Finds the end of the completion time: 77 is its low byte, written first, and the int is
        // four bytes long. This needs 77 to appear nowhere earlier in the bytes.
        int end = Array.IndexOf(bytes, (byte)77) + sizeof(int);
        byte[] older = [.. bytes[..end], 4, .. bytes[end..]];
        var reader = new DataReader(older);
        var read = new Account();
        read.ReadFrom(reader);
        // The additional 4 must be read without counting as an unknown tag, and must be gone when
        // the account is written again.
        Assert.That((BytesOf(read), reader.HasMetUnknownTag), Is.EqualTo((bytes, false)));
    }

    [Test]
    public void TenScoresStayAndEqualOnesStandBehind()
    {
        var account = new Account();
        var rows = new List<int>();
        // More rooms win, then fewer seconds, and an equal score goes below the one already there.
        // The second (9, 80) therefore lands in row 1, and (5, 70) in row 4, behind (5, 60).
        foreach (var (rooms, seconds) in ((ushort, float)[])[(5, 60f), (9, 90f), (9, 80f), (9, 80f), (5, 70f)])
        {
            account.AddHighScore(Score(rooms, seconds), out int row);
            rows.Add(row);
        }

        Assert.That(rows, Is.EqualTo((int[])[0, 0, 0, 1, 4]));
        for (int i = 0; i < 10; i++)
            account.AddHighScore(Score(1, 1f), out _);
        Assert.That(account.GetHighScoreBoard(Score(1, 1f).BoardID)!.scores, Has.Count.EqualTo(HighScoreBoard.MaximumScores));
    }

    /// <summary>On the gentle difficulty nothing else reaches the account.</summary>
    [Test]
    public void WhatAPlayerDeletesIsGoneAfterTheNextStart()
    {
        var account = Game.account;
        account.AddHighScore(Score(12, 60f), out _);
        account.CommitAccountToDisk();
        Game.currentGameStruct = GameStruct.NewFromUncompressedBytes(new GameStruct { difficultyID = DifficultyID.Cuddly }.Bytes)!;
        account.DeleteHighScores(createNotification: true);
        Game.ImportAccountFromFileSystem();
        // A different object proves that the zero below was read from the file and not left over
        // in memory.
        Assert.That(Game.account, Is.Not.SameAs(account));
        Assert.That(Game.account.BestTotalRoomsCleared, Is.Zero);
    }

    /// <summary>
    /// Mode and player count are fixed, so scores that differ in rooms and seconds share a board.
    /// </summary>
    private static HighScore Score(ushort rooms, float seconds) =>
        new() { gameModeID = GameModeID.ClassicEndless, totalPlayers = 1, totalRoomsCleared = rooms, totalSecondsPlayed = seconds };
}
