namespace Cindervale;

public partial class GameStruct
{
    private const byte HeaderByte_GameModeID = 1;
    private const byte HeaderByte_DifficultyModeID = 2;
    private const byte HeaderByte_SeedFactory_RoomCreation = 3;
    private const byte HeaderByte_SeedFactory_InventoryItemNames = 4;
    private const byte HeaderByte_CurrentDungeonRoomNetID = 5;
    private const byte HeaderByte_TotalSecondsPlayedStopwatch_DEPRECATED = 6;
    private const byte HeaderByte_TimestampCreated = 7;
    private const byte HeaderByte_TimestampLastSaved = 8;
    private const byte HeaderByte_NetIDDatabase = 9;
    private const byte HeaderByte_CaptainPlayerNetID = 10;
    private const byte HeaderByte_PlayerLimit = 11;
    private const byte HeaderByte_Permadeath = 12;
    private const byte HeaderByte_RoomParamSequence = 14;
    private const byte HeaderByte_GameName = 15;
    private const byte HeaderByte_SavefileID = 16;
    private const byte HeaderByte_ScreenshotData = 17;
    private const byte HeaderByte_IntermissionResults_DEPRECATED = 18;
    private const byte HeaderByte_RoomNumbersToMakeEnemiesGrowStronger = 19;
    private const byte HeaderByte_GameStructVersion = 20;
    private const byte HeaderByte_GameSetupMode = 21;
    private const byte HeaderByte_SeedFactory_LevelUpEnemies = 22;
    private const byte HeaderByte_LevelUpEnemyResults = 23;
    private const byte HeaderByte_HighestPlayerCreatureLevel = 24;
    private const byte HeaderByte_RoomNumberEnemiesLastLeveledUpIn = 25;
    private const byte HeaderByte_HighestRoomNumberReached = 26;
    private const byte HeaderByte_NetID = 27;
    private const byte HeaderByte_NumberOfTimesEnemiesHaveLeveledUp = 28;
    private const byte HeaderByte_RoomSequencesAdded = 29;
    private const byte HeaderByte_VersionDetails = 30;
    private const byte HeaderByte_AcquiredBlessings = 31;
    private const byte HeaderByte_WorldEvents = 32;
    private const byte HeaderByte_SeedFactory_ItemRolling = 33;
    private const byte HeaderByte_Journal_HealsFromCindervale = 34;
    private const byte HeaderByte_KittenShelfStructs = 35;
    private const byte HeaderByte_OfferingStructs = 36;
    private const byte HeaderByte_SpawnedBlessings = 37;
    private const byte HeaderByte_SeedFactory_PlayerCreatureCreation = 39;
    private const byte HeaderByte_OnlineGameID = 40;
    private const byte HeaderByte_RulesetID = 41;
    private const byte HeaderByte_BackerKittenData = 42;
    private const byte HeaderByte_TotalKittensSlain = 43;

    /// <summary>It was read from bytes, up to their proper end.</summary>
    [NotSaved] public readonly bool hasBeenSet;

    /// <summary>Somewhere in its bytes stood something that this version does not know, so the rest may have been misread.</summary>
    [NotSaved] public readonly bool hasMetUnknownTag;

    internal readonly bool isInsideAnotherRun;

    /// <summary>The whole run as bytes.</summary>
    public byte[] Bytes
    {
        get
        {
            var writer = new DataWriter();
            AddBytesToWriter(writer);
            return writer.ToArray();
        }
    }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_GameModeID);
        writer.Put(gameModeID);
        writer.Put(HeaderByte_DifficultyModeID);
        writer.Put(difficultyID);
        writer.Put(HeaderByte_TimestampCreated);
        writer.Put(timestamp_created);
        writer.Put(HeaderByte_TimestampLastSaved);
        writer.Put(timestamp_lastSaved);
        writer.Put(HeaderByte_SeedFactory_RoomCreation);
        writer.Put(seedFactory_roomCreation);
        writer.Put(HeaderByte_SeedFactory_InventoryItemNames);
        writer.Put(seedFactory_inventoryItemNames);
        writer.PutFieldIfSet(HeaderByte_CurrentDungeonRoomNetID, currentDungeonRoomNetID);
        writer.Put(HeaderByte_NetIDDatabase);
        netIDDatabase.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_CaptainPlayerNetID, captainPlayerNetID);
        writer.Put(HeaderByte_PlayerLimit);
        writer.Put(playerLimit);
        writer.Put(HeaderByte_Permadeath);
        writer.Put(permadeath);
        if (dict_roomNumbers_roomParams.Count > 0)
        {
            writer.Put(HeaderByte_RoomParamSequence);
            writer.Put((ushort)dict_roomNumbers_roomParams.Count);
            foreach (var (roomNumber, roomParams) in dict_roomNumbers_roomParams)
            {
                writer.Put(roomNumber);
                roomParams.AddBytesToWriter(writer);
            }
        }

        writer.PutFieldIfSet(HeaderByte_GameName, gameName, MaxNameLength);
        writer.PutFieldIfSet(HeaderByte_SavefileID, savefileID);
        if (screenshotBytes.Length > 0)
        {
            writer.Put(HeaderByte_ScreenshotData);
            writer.Put(screenshotWidth);
            writer.Put(screenshotHeight);
            writer.PutBytesWithLength(screenshotBytes);
        }

        PutList(writer, HeaderByte_RoomNumbersToMakeEnemiesGrowStronger, roomNumbersToMakeEnemiesGrowStronger, static (it, to) => to.Put(it));
        writer.PutFieldIfSet(HeaderByte_GameStructVersion, gameStructVersion);
        writer.Put(HeaderByte_GameSetupMode);
        writer.Put(gameSetupMode);
        writer.Put(HeaderByte_SeedFactory_LevelUpEnemies);
        writer.Put(seedFactory_levelUpEnemies);
        if (enemyLevelUpResults.Count > 0)
        {
            writer.Put(HeaderByte_LevelUpEnemyResults);
            writer.Put(enemyLevelUpResults.Count);
            foreach (var result in enemyLevelUpResults)
                result.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_HighestPlayerCreatureLevel);
        writer.Put(highestPlayerCreatureLevel);
        writer.Put(HeaderByte_RoomNumberEnemiesLastLeveledUpIn);
        writer.Put(roomNumberEnemiesLastLeveledUpIn);
        writer.PutFieldIfSet(HeaderByte_HighestRoomNumberReached, highestRoomNumberReached);
        writer.PutFieldIfSet(HeaderByte_NetID, netID);
        writer.PutFieldIfSet(HeaderByte_NumberOfTimesEnemiesHaveLeveledUp, numberOfTimesEnemiesHaveLeveledUp);
        PutList(writer, HeaderByte_RoomSequencesAdded, roomSequencesAdded, static (it, to) => to.Put(it));
        writer.Put(HeaderByte_VersionDetails);
        writer.Put(version_bigNumber);
        writer.Put(version_mediumNumber);
        writer.Put(version_littleNumber);
        writer.CV2_PutString(version_letter, VersionStruct.VersionLetterMaxLength);
        PutList(writer, HeaderByte_AcquiredBlessings, acquiredBlessings, static (it, to) => to.Put(it));
        PutList(writer, HeaderByte_WorldEvents, [.. dict_worldEvents.Values], static (it, to) => it.AddBytesToWriter(to));
        writer.Put(HeaderByte_SeedFactory_ItemRolling);
        writer.Put(seedFactory_itemRolling);
        writer.PutFieldIfSet(HeaderByte_Journal_HealsFromCindervale, healsFromCindervale);
        if (WorldEventHasHappened(WorldEventID.HomeRoomRitual))
        {
            writer.Put(HeaderByte_KittenShelfStructs);
            foreach (var shelf in kittenShelfStructs)
                shelf.AddBytesToWriter(writer);
        }

        PutList(writer, HeaderByte_OfferingStructs, offeringStructs, static (it, to) => it.AddBytesToWriter(to));
        PutList(writer, HeaderByte_SpawnedBlessings, spawnedBlessings, static (it, to) => to.Put(it));
        writer.Put(HeaderByte_SeedFactory_PlayerCreatureCreation);
        writer.Put(seedFactory_playerCreatureCreation);
        writer.PutFieldIfSet(HeaderByte_OnlineGameID, onlineGameID, int.MaxValue);
        writer.Put(HeaderByte_RulesetID);
        writer.Put(rulesetID);
        if (backerKittenData != null)
        {
            writer.Put(HeaderByte_BackerKittenData);
            backerKittenData.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_TotalKittensSlain, totalKittensSlain);
        writer.Put(HeaderByte_Stop);
    }

    private static void PutList<T>(DataWriter writer, byte tag, List<T> list, Action<T, DataWriter> put)
    {
        if (list.Count == 0)
            return;
        writer.Put(tag);
        writer.Put((ushort)list.Count);
        foreach (var entry in list)
            put(entry, writer);
    }

    /// <summary>Reads a run, or logs why it cannot be read and gives null.</summary>
    public static GameStruct? NewFromUncompressedBytes(ReadOnlyMemory<byte> bytes)
    {
        try
        {
            return new GameStruct(new DataReader(bytes));
        }
        catch (DamagedDataException exception)
        {
            Log.Warn("WARNING: GameStruct.NewFromUncompressedBytes: Failed to create new GameStruct from reader.\n" +
                $"Exception type: {exception.GetType().Name}\nException: {exception.Message}");
            return null;
        }
    }

    /// <exception cref="DamagedDataException">Something cannot be read.</exception>
    public GameStruct(DataReader reader) : this(reader, isInsideAnotherRun: false) { }

    internal GameStruct(DataReader reader, bool isInsideAnotherRun) : this()
    {
        this.isInsideAnotherRun = isInsideAnotherRun;
        while (reader.AvailableBytes > 0)
        {
            byte tag = reader.GetByte();
            switch (tag)
            {
                case 0:
                case HeaderByte_IntermissionResults_DEPRECATED:
                    break;
                case HeaderByte_GameModeID:
                    gameModeID = reader.Get<GameModeID>();
                    break;
                case HeaderByte_DifficultyModeID:
                    difficultyID = reader.GetKnown<DifficultyID>();
                    break;
                case HeaderByte_SeedFactory_RoomCreation:
                    seedFactory_roomCreation = reader.GetSeedFactory();
                    break;
                case HeaderByte_SeedFactory_InventoryItemNames:
                    seedFactory_inventoryItemNames = reader.GetSeedFactory();
                    break;
                case HeaderByte_SeedFactory_LevelUpEnemies:
                    seedFactory_levelUpEnemies = reader.GetSeedFactory();
                    break;
                case HeaderByte_SeedFactory_ItemRolling:
                    seedFactory_itemRolling = reader.GetSeedFactory();
                    break;
                case HeaderByte_SeedFactory_PlayerCreatureCreation:
                    seedFactory_playerCreatureCreation = reader.GetSeedFactory();
                    break;
                case HeaderByte_CurrentDungeonRoomNetID:
                    currentDungeonRoomNetID = reader.GetNetID();
                    break;
                case HeaderByte_CaptainPlayerNetID:
                    captainPlayerNetID = reader.GetNetID();
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_TotalSecondsPlayedStopwatch_DEPRECATED:
                    _ = new Stopwatch(reader);
                    break;
                case HeaderByte_TimestampCreated:
                    timestamp_created = reader.GetInt();
                    break;
                case HeaderByte_TimestampLastSaved:
                    timestamp_lastSaved = reader.GetInt();
                    break;
                case HeaderByte_NetIDDatabase:
                    netIDDatabase = new NetIDDatabase(reader, this);
                    break;
                case HeaderByte_PlayerLimit:
                    playerLimit = reader.GetByte();
                    break;
                case HeaderByte_Permadeath:
                    permadeath = reader.GetBool();
                    break;
                case HeaderByte_RoomParamSequence:
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                        AddOnce(dict_roomNumbers_roomParams, reader.GetUShort(), DungeonRoomParams.NewFromReader(reader));
                    break;
                case HeaderByte_GameName:
                    gameName = reader.CV2_GetString(MaxNameLength);
                    break;
                case HeaderByte_SavefileID:
                    savefileID = reader.GetByte();
                    break;
                case HeaderByte_ScreenshotData:
                    screenshotWidth = reader.GetUShort();
                    screenshotHeight = reader.GetUShort();
                    screenshotBytes = reader.GetBytesWithLength();
                    break;
                case HeaderByte_RoomNumbersToMakeEnemiesGrowStronger:
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                        roomNumbersToMakeEnemiesGrowStronger.Add(reader.GetUShort());
                    break;
                case HeaderByte_GameStructVersion:
                    gameStructVersion = reader.GetUShort();
                    break;
                case HeaderByte_GameSetupMode:
                    gameSetupMode = reader.GetKnown<GameSetupMode>();
                    break;
                case HeaderByte_LevelUpEnemyResults:
                    for (int left = reader.CheckCount(reader.GetInt()); left > 0; left--)
                        enemyLevelUpResults.Add(new EnemyLevelUpResult(reader));
                    break;
                case HeaderByte_HighestPlayerCreatureLevel:
                    highestPlayerCreatureLevel = reader.GetUShort();
                    break;
                case HeaderByte_RoomNumberEnemiesLastLeveledUpIn:
                    roomNumberEnemiesLastLeveledUpIn = reader.GetUShort();
                    break;
                case HeaderByte_HighestRoomNumberReached:
                    highestRoomNumberReached = reader.GetUShort();
                    break;
                case HeaderByte_NumberOfTimesEnemiesHaveLeveledUp:
                    numberOfTimesEnemiesHaveLeveledUp = reader.GetUShort();
                    break;
                case HeaderByte_RoomSequencesAdded:
                    GetKnownIDs(reader, roomSequencesAdded); // the room parameters keep working without those that are gone
                    break;
                case HeaderByte_VersionDetails:
                    version_bigNumber = reader.GetUShort();
                    version_mediumNumber = reader.GetUShort();
                    version_littleNumber = reader.GetUShort();
                    version_letter = reader.CV2_GetString(VersionStruct.VersionLetterMaxLength);
                    break;
                case HeaderByte_AcquiredBlessings:
                    GetKnownIDs(reader, acquiredBlessings);
                    break;
                case HeaderByte_WorldEvents:
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                    {
                        var worldEvent = WorldEvent.NewFromReader(reader);
                        AddOnce(dict_worldEvents, worldEvent.id, worldEvent);
                    }

                    break;
                case HeaderByte_Journal_HealsFromCindervale:
                    healsFromCindervale = reader.GetUShort();
                    break;
                case HeaderByte_KittenShelfStructs:
                    for (int shelf = 0; shelf < TotalKittenShelves; shelf++)
                        kittenShelfStructs[shelf] = KittenShelfStruct.NewFromReader(reader);
                    break;
                case HeaderByte_OfferingStructs:
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                        AcceptOffering(OfferingStruct.NewFromReader(reader), addToDebugLog: false);
                    break;
                case HeaderByte_SpawnedBlessings:
                    GetKnownIDs(reader, spawnedBlessings);
                    break;
                case HeaderByte_OnlineGameID:
                    onlineGameID = reader.CV2_GetString();
                    break;
                case HeaderByte_RulesetID:
                    rulesetID = reader.Get<RulesetID>();
                    break;
                case HeaderByte_BackerKittenData:
                    backerKittenData = new BackerKittenData(reader, this);
                    break;
                case HeaderByte_TotalKittensSlain:
                    totalKittensSlain = reader.GetByte();
                    break;
                case HeaderByte_Stop:
                    if (netIDDatabase.errorDuringConstructing_anItemHasNetIDUshortValueZero)
                        netIDDatabase.FixItemsWithNetIDZero();
                    ConvertFromOldVersion();
                    hasMetUnknownTag = reader.HasMetUnknownTag;
                    hasBeenSet = true;
                    return;
                default:
                    reader.OnUnknownTag($"Error: GameStruct byteArray does not have a case for HeaderByte {tag}");
                    break;
            }
        }
    }

    private static void AddOnce<TKey, TValue>(OrderedMap<TKey, TValue> map, TKey key, TValue value) where TKey : notnull
    {
        if (!map.TryAdd(key, value))
            throw new DamagedDataException($"{key} stands there twice.");
    }

    private static void GetKnownIDs<T>(DataReader reader, List<T> into) where T : unmanaged, Enum
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
        {
            var id = reader.Get<T>();
            if (Enum.IsDefined(id))
                into.Add(id);
            else
                Log.Warn($"WARNING: GameStruct: there is no {typeof(T).Name} {id}; it is left out.");
        }
    }
}
