/*
 * Turns an account into bytes and back through one table of numbered fields, which
 * AddBytesToWriter and ReadFrom share. Collections have a Put and a Get method that must agree on
 * order and width, since the reader finds its place only by consuming exactly what was written.
 * ReadFrom fills the account it is called on, and once all fields are in it uses the version it
 * found to decide whether old progress must go.
 */
namespace Cindervale;

public sealed partial class Account
{
    /// <summary>
    /// Each number is the tag of its field in saved records, so it must keep its meaning and not be
    /// given to another field; 5 is still listed, with a reader that takes nothing. Tag 4 keeps the
    /// present tokens if the item read is not a SimpleItemStruct.
    /// </summary>
    private static readonly RecordFields<Account> fields = new()
    {
        { 1, static it => it.highScoreBoards.Count > 0, static (it, to) => it.PutScores(to), static (it, from) => it.GetScores(from) },
        { 2, static it => ref it.totalDeaths },
        { 3, static it => ref it.lastDungeonNameUsed!, GameNameMaxLength },
        {
            4, static it => it.skullTokens.quantity > 0, static (it, to) => it.skullTokens.AddBytesToWriter(to),
            static (it, from) => it.skullTokens = InventoryItemStruct.NewFromReader(from) as SimpleItemStruct ?? it.skullTokens
        },
        { 6, static it => it.dict_taskProgress.Count > 0, static (it, to) => it.PutProgress(to), static (it, from) => it.GetProgress(from) },
        { 7, static (it, to) => it.PutPlayerInfos(to), static (it, from) => it.GetPlayerInfos(from) },
        { 8, static (_, to) => to.Put(LatestAccountVersion), static (it, from) => it.versionRead = from.GetShort() },
        {
            9, static it => it.pendingLeaderboardSubmissions, ushort.MaxValue, static (to, entry) => entry.AddBytesToWriter(to),
            static from => new LeaderboardEntry(from)
        },

        { 5, static (_, _) => { } }, // of old versions
    };

    /// <summary>
    /// Stays 0 if the record has no tag 8, and ReadFrom takes that for the first version.
    /// </summary>
    [NotSaved] private short versionRead;

    public bool IsOfNewerVersion => versionRead > LatestAccountVersion;

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>Takes over what can be read. False when the bytes end, or stop making sense, before the record does; everything before that is kept.</summary>
    public bool ReadFrom(DataReader reader)
    {
        try
        {
            if (!fields.Read(this, reader))
                return false;
        }
        catch (DamagedDataException)
        {
            return false;
        }

        if (pendingLeaderboardSubmissions.Count > 0)
            Log.Info($"Account: pendingLeaderboardSubmissions.Count: {pendingLeaderboardSubmissions.Count}");
        // Only after all fields: before that, neither the version nor the progress to be removed
        // is certain to have been read.
        if (versionRead == 0)
            MigrateFromVersion0();
        return !reader.HasMetUnknownTag; // whatever stood behind a field of a newer version may have been misread
    }

    private void PutScores(DataWriter writer)
    {
        writer.Put((ushort)highScoreBoards.Count);
        foreach (var board in highScoreBoards.Values)
            board.AddBytesToWriter(writer);
    }

    private void GetScores(DataReader reader)
    {
        // The initializer runs once, so the count is read a single time, as the ushort that
        // PutScores wrote first.
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
        {
            var board = new HighScoreBoard(reader);
            // Filed under the ID it carries itself, so a board with the same ID that is already
            // here is replaced, not merged.
            highScoreBoards[board.boardID.AsInt] = board;
        }
    }

    private void PutProgress(DataWriter writer)
    {
        writer.Put((ushort)dict_taskProgress.Count);
        foreach (var progress in dict_taskProgress.Values)
            progress.AddBytesToWriter(writer);
    }

    private void GetProgress(DataReader reader)
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
        {
            var progress = new TaskProgress(reader);
            dict_taskProgress[progress.taskID] = progress;
        }
    }

    private void PutPlayerInfos(DataWriter writer)
    {
        // No count is written. Both sides rely on TotalHumanPlayerInfos, and with another value
        // than 4 the reader would expect more or fewer entries than older records hold.
        foreach (var info in lastUsedHumanPlayerInfos)
            info.AddBytesToWriter(writer);
    }

    private void GetPlayerInfos(DataReader reader)
    {
        for (int i = 0; i < TotalHumanPlayerInfos; i++)
            lastUsedHumanPlayerInfos[i] = LastUsedPlayerInfo.NewFromReader(reader);
    }

    /// <summary>The first accounts counted loot by other rules; that progress begins anew.</summary>
    private void MigrateFromVersion0()
    {
        // Walks the enum by number, both ends included, so the order of TaskID matters: a task
        // placed between these two would lose its progress here as well.
        for (var task = TaskID.AcquireLoot_Weapon_Rarity4; task <= TaskID.AcquireLoot_Shield_ItemTier5; task++)
            dict_taskProgress.Remove(task);
    }
}
