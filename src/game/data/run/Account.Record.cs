namespace Cindervale;

public sealed partial class Account
{
    private const byte HeaderByte_HighScoreBoards = 1;
    private const byte HeaderByte_TotalDeaths = 2;
    private const byte HeaderByte_LastOnlineDungeonNameUsed = 3;
    private const byte HeaderByte_SkullTokens = 4;
    private const byte HeaderByte_Retired = 5;
    private const byte HeaderByte_TaskProgress = 6;
    private const byte HeaderByte_LastUsedHumanPlayerInfos = 7;
    private const byte HeaderByte_AccountVersion = 8;
    private const byte HeaderByte_PendingLeaderboardSubmissions = 9;

    public void AddBytesToWriter(DataWriter writer)
    {
        if (highScoreBoards.Count > 0)
        {
            writer.Put(HeaderByte_HighScoreBoards);
            writer.Put((ushort)highScoreBoards.Count);
            foreach (var board in highScoreBoards.Values)
                board.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_TotalDeaths, totalDeaths);
        writer.PutFieldIfSet(HeaderByte_LastOnlineDungeonNameUsed, lastDungeonNameUsed, GameNameMaxLength);
        if (skullTokens.quantity > 0)
        {
            writer.Put(HeaderByte_SkullTokens);
            skullTokens.AddBytesToWriter(writer);
        }

        if (dict_taskProgress.Count > 0)
        {
            writer.Put(HeaderByte_TaskProgress);
            writer.Put((ushort)dict_taskProgress.Count);
            foreach (var progress in dict_taskProgress.Values)
                progress.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_LastUsedHumanPlayerInfos);
        foreach (var info in lastUsedHumanPlayerInfos)
            info.AddBytesToWriter(writer);
        writer.Put(HeaderByte_AccountVersion);
        writer.Put(LatestAccountVersion);
        if (pendingLeaderboardSubmissions.Count > 0)
        {
            writer.Put(HeaderByte_PendingLeaderboardSubmissions);
            writer.Put((ushort)pendingLeaderboardSubmissions.Count);
            foreach (var entry in pendingLeaderboardSubmissions)
                entry.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_Stop);
    }

    public Account(DataReader reader)
    {
        if (!ReadFrom(reader))
            throw new DamagedDataException("The account ends in the middle of a value.");
    }

    /// <summary>Takes over what can be read. False when the bytes end, or stop making sense, inside a value; everything before it is kept.</summary>
    public bool ReadFrom(DataReader reader)
    {
        try
        {
            short previousVersion = 0;
            while (reader.AvailableBytes > 0)
            {
                byte tag = reader.GetByte();
                if (tag == HeaderByte_Stop)
                {
                    if (previousVersion == 0)
                        MigrateFromVersion0();
                    return true;
                }
                ReadField(reader, tag, ref previousVersion);
            }

            return false;
        }
        catch (DamagedDataException)
        {
            return false;
        }
    }

    private void ReadField(DataReader reader, byte tag, ref short previousVersion)
    {
        switch (tag)
        {
            case HeaderByte_HighScoreBoards:
                for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                {
                    var board = new HighScoreBoard(reader);
                    highScoreBoards[board.boardID.AsInt] = board;
                }

                break;
            case HeaderByte_TotalDeaths:
                totalDeaths = reader.GetUInt();
                break;
            case HeaderByte_LastOnlineDungeonNameUsed:
                lastDungeonNameUsed = reader.CV2_GetString(GameNameMaxLength);
                break;
            case HeaderByte_SkullTokens:
                skullTokens = InventoryItemStruct.NewFromReader(reader) as SimpleItemStruct ?? skullTokens;
                break;
            case HeaderByte_TaskProgress:
                for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                {
                    var progress = new TaskProgress(reader);
                    dict_taskProgress[progress.taskID] = progress;
                }

                break;
            case HeaderByte_LastUsedHumanPlayerInfos:
                for (int i = 0; i < TotalHumanPlayerInfos; i++)
                    lastUsedHumanPlayerInfos[i] = LastUsedPlayerInfo.NewFromReader(reader);
                break;
            case HeaderByte_AccountVersion:
                previousVersion = reader.GetShort();
                break;
            case HeaderByte_PendingLeaderboardSubmissions:
                for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                    pendingLeaderboardSubmissions.Add(new LeaderboardEntry(reader));
                Log.Info($"Account: pendingLeaderboardSubmissions.Count: {pendingLeaderboardSubmissions.Count}");
                break;
            case HeaderByte_Retired:
                break;
        }
    }

    /// <summary>The first accounts counted loot by other rules; that progress begins anew.</summary>
    private void MigrateFromVersion0()
    {
        for (var task = TaskID.AcquireLoot_Weapon_Rarity4; task <= TaskID.AcquireLoot_Shield_ItemTier5; task++)
            dict_taskProgress.Remove(task);
    }
}
