/*
 * Turns a run into bytes and back through one table, fields, that pairs each tag with the way its
 * value is written and read. AddBytesToWriter hands the table to a writer; the reading constructor
 * hands it to a reader, then repairs zero net IDs, converts old versions and only at the end sets
 * hasBeenSet. Values that need more than a plain field have Put and Get methods in pairs, which
 * must keep the same order and widths. Damage surfaces as DamagedDataException, which
 * NewFromUncompressedBytes turns into null.
 */
namespace Cindervale;

public partial class GameStruct
{
    /// <summary>
    /// The number in front of each entry is its tag in saved bytes and must keep its meaning: a
    /// changed or reused number would make existing records read wrongly. Entries with a condition,
    /// such as tag 14 with its Count &gt; 0, are left out when it fails, and reading then leaves
    /// the initial value. Tags 6 and 18 have only a reader: 6 consumes a Stopwatch and drops it, 18
    /// consumes nothing, so records that carry them still read on.
    /// </summary>
    private static readonly RecordFields<GameStruct> fields = new("Error: GameStruct byteArray does not have a case for HeaderByte")
    {
        { 1, static (it, to) => to.Put(it.gameModeID), static (it, from) => it.gameModeID = from.Get<GameModeID>() },
        { 2, static it => ref it.difficultyID, Written.Always },
        { 7, static it => ref it.timestamp_created, Written.Always },
        { 8, static it => ref it.timestamp_lastSaved, Written.Always },
        { 3, static it => ref it.seedFactory_roomCreation },
        { 4, static it => ref it.seedFactory_inventoryItemNames },
        { 5, static it => ref it.currentDungeonRoomNetID },
        { 9, static (it, to) => it.netIDDatabase.AddBytesToWriter(to), static (it, from) => it.netIDDatabase = new(from, it) },
        { 10, static it => ref it.captainPlayerNetID },
        { 11, static it => ref it.playerLimit, Written.Always },
        { 12, static it => ref it.permadeath, Written.Always },
        { 14, static it => it.dict_roomNumbers_roomParams.Count > 0, static (it, to) => it.PutRoomParams(to), static (it, from) => it.GetRoomParams(from) },
        { 15, static it => ref it.gameName!, MaxNameLength },
        { 16, static it => ref it.savefileID },
        { 17, static it => it.screenshotBytes.Length > 0, static (it, to) => it.PutScreenshot(to), static (it, from) => it.GetScreenshot(from) },
        { 19, static it => it.roomNumbersToMakeEnemiesGrowStronger, ushort.MaxValue, static (to, number) => to.Put(number), static from => from.GetUShort() },
        { 20, static it => ref it.gameStructVersion },
        { 21, static it => ref it.gameSetupMode, Written.Always },
        { 22, static it => ref it.seedFactory_levelUpEnemies },
        {
            23, static it => it.enemyLevelUpResults, int.MaxValue, static (to, result) => result.AddBytesToWriter(to),
            static from => new EnemyLevelUpResult(from)
        },
        { 24, static it => ref it.highestPlayerCreatureLevel, Written.Always },
        { 25, static it => ref it.roomNumberEnemiesLastLeveledUpIn, Written.Always },
        { 26, static it => ref it.highestRoomNumberReached },
        { 27, static it => ref it.netID },
        { 28, static it => ref it.numberOfTimesEnemiesHaveLeveledUp },
        // The room parameters keep working without those that are gone.
        {
            29, static it => it.roomSequencesAdded.Count > 0, static (it, to) => PutIDs(to, it.roomSequencesAdded),
            static (it, from) => GetKnownIDs(from, it.roomSequencesAdded)
        },
        { 30, static (it, to) => it.PutVersion(to), static (it, from) => it.GetVersion(from) },
        {
            31, static it => it.acquiredBlessings.Count > 0, static (it, to) => PutIDs(to, it.acquiredBlessings),
            static (it, from) => GetKnownIDs(from, it.acquiredBlessings)
        },
        { 32, static it => it.dict_worldEvents.Count > 0, static (it, to) => it.PutWorldEvents(to), static (it, from) => it.GetWorldEvents(from) },
        { 33, static it => ref it.seedFactory_itemRolling },
        { 34, static it => ref it.healsFromCindervale },
        {
            35, static it => it.WorldEventHasHappened(WorldEventID.HomeRoomRitual), static (it, to) => it.PutShelves(to),
            static (it, from) => it.GetShelves(from)
        },
        {
            36, static it => it.offeringStructs.Count > 0,
            static (it, to) => to.PutList(it.offeringStructs, ushort.MaxValue, static (to, offering) => offering.AddBytesToWriter(to)),
            static (it, from) => it.GetOfferings(from)
        },
        {
            37, static it => it.spawnedBlessings.Count > 0, static (it, to) => PutIDs(to, it.spawnedBlessings),
            static (it, from) => GetKnownIDs(from, it.spawnedBlessings)
        },
        { 39, static it => ref it.seedFactory_playerCreatureCreation },
        { 40, static it => ref it.onlineGameID!, int.MaxValue },
        { 41, static (it, to) => to.Put(it.rulesetID), static (it, from) => it.rulesetID = from.Get<RulesetID>() },
        {
            42, static it => it.backerKittenData != null, static (it, to) => it.backerKittenData!.AddBytesToWriter(to),
            static (it, from) => it.backerKittenData = new(from)
        },
        { 43, static it => ref it.totalKittensSlain },

        // Of old versions.
        { 6, static (_, from) => new Stopwatch(from) },
        { 18, static (_, _) => { } },
    };

    /// <summary>It was read from bytes, up to their proper end.</summary>
    [NotSaved] public readonly bool hasBeenSet;

    /// <summary>Somewhere in its bytes stood something that this version does not know, so the rest may have been misread.</summary>
    [NotSaved] public readonly bool hasMetUnknownTag;

    /// <summary>
    /// Set before the fields are read, so code that is handed this run during reading can already
    /// ask for it.
    /// </summary>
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

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>Reads a run, or logs why it cannot be read and gives null.</summary>
    public static GameStruct? NewFromUncompressedBytes(ReadOnlyMemory<byte> bytes) => NewFromUncompressedBytes(bytes, out _);

    /// <inheritdoc cref="NewFromUncompressedBytes(ReadOnlyMemory{byte})"/>
    /// <param name="bytes">The whole run.</param>
    /// <param name="version">What wrote it, as far as that could be read; a newer one may well have written what we take for damage.</param>
    public static GameStruct? NewFromUncompressedBytes(ReadOnlyMemory<byte> bytes, out ushort version)
    {
        // Made outside the try, because the catch still asks it for the half-read run.
        var reader = new DataReader(bytes);
        version = 0;
        try
        {
            var run = new GameStruct(reader);
            version = run.gameStructVersion;
            // A run that lacks its proper end also comes back here, not as null but with
            // hasBeenSet false; CanBePlayed refuses it.
            return run;
        }
        catch (DamagedDataException exception)
        {
            // An exception skips the constructor's step that puts the outer run back, so the
            // reader still points to the run being read. Its version is known only if tag 20 came
            // before the damage; otherwise this gives 0.
            version = reader.GameStruct?.gameStructVersion ?? 0;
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
        // The reader points to this run while its fields are read. A run nested in another puts
        // the outer one back afterwards, so that the rest of the outer record is read against the
        // right run.
        var outerRun = reader.GameStruct;
        reader.GameStruct = this;
        bool hasEnd = fields.Read(this, reader);
        reader.GameStruct = outerRun;
        // Without the end, the record stays as far as it got: no repair, no conversion, and
        // hasBeenSet remains false.
        if (!hasEnd)
            return;
        // Zero IDs noted while the database was read are mended before the conversion adds gibs
        // and links creatures to them by net ID.
        if (netIDDatabase.errorDuringConstructing_anItemHasNetIDUshortValueZero)
            netIDDatabase.FixItemsWithNetIDZero();
        ConvertFromOldVersion();
        hasMetUnknownTag = reader.HasMetUnknownTag;
        hasBeenSet = true;
    }

    #region Fields with a form of their own

    private void PutRoomParams(DataWriter writer)
    {
        writer.Put((ushort)dict_roomNumbers_roomParams.Count);
        foreach (var (roomNumber, roomParams) in dict_roomNumbers_roomParams)
        {
            writer.Put(roomNumber);
            roomParams.AddBytesToWriter(writer);
        }
    }

    private void GetRoomParams(DataReader reader)
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
        {
            ushort roomNumber = reader.GetUShort();
            // The room number has been read already, so the parameters come next in the bytes. If
            // a number is planned already, for example with two entries for room 5, TryAdd gives
            // false and the whole run is refused rather than one plan silently lost.
            if (!dict_roomNumbers_roomParams.TryAdd(roomNumber, DungeonRoomParams.NewFromReader(reader)))
                throw new DamagedDataException($"Room {roomNumber} is planned twice.");
        }
    }

    private void PutScreenshot(DataWriter writer)
    {
        writer.Put(screenshotWidth);
        writer.Put(screenshotHeight);
        writer.PutBytesWithLength(screenshotBytes);
    }

    /// <summary>
    /// A tuple is evaluated from left to right, so width, height and bytes are read in the order
    /// PutScreenshot writes them. Swapping two elements would break reading.
    /// </summary>
    private void GetScreenshot(DataReader reader) =>
        (screenshotWidth, screenshotHeight, screenshotBytes) = (reader.GetUShort(), reader.GetUShort(), reader.GetBytesWithLength());

    /// <summary>
    /// Three ushorts, then the letter: 1.4.2b is written as 1, 4, 2 and "b". GetVersion uses the
    /// same length limit for the letter, and both must change together.
    /// </summary>
    private void PutVersion(DataWriter writer)
    {
        writer.Put(version_bigNumber);
        writer.Put(version_mediumNumber);
        writer.Put(version_littleNumber);
        writer.CV2_PutString(version_letter, VersionStruct.VersionLetterMaxLength);
    }

    private void GetVersion(DataReader reader) => (version_bigNumber, version_mediumNumber, version_littleNumber, version_letter) =
        (reader.GetUShort(), reader.GetUShort(), reader.GetUShort(), reader.CV2_GetString(VersionStruct.VersionLetterMaxLength));

    /// <summary>
    /// Keys are not written, since each event carries its own id, under which GetWorldEvents files
    /// it again.
    /// </summary>
    private void PutWorldEvents(DataWriter writer)
    {
        writer.Put((ushort)dict_worldEvents.Count);
        foreach (var worldEvent in dict_worldEvents.Values)
            worldEvent.AddBytesToWriter(writer);
    }

    private void GetWorldEvents(DataReader reader)
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
        {
            var worldEvent = WorldEvent.NewFromReader(reader);
            if (!dict_worldEvents.TryAdd(worldEvent.id, worldEvent))
                throw new DamagedDataException($"{worldEvent.id} stands there twice.");
        }
    }

    /// <summary>
    /// No count is written: GetShelves reads exactly TotalKittenShelves, which is 9, so changing
    /// that constant would make existing records misread. Tag 35 calls this only once
    /// HomeRoomRitual has happened.
    /// </summary>
    private void PutShelves(DataWriter writer)
    {
        foreach (var shelf in kittenShelfStructs)
            shelf.AddBytesToWriter(writer);
    }

    private void GetShelves(DataReader reader)
    {
        for (int shelf = 0; shelf < TotalKittenShelves; shelf++)
            kittenShelfStructs[shelf] = KittenShelfStruct.NewFromReader(reader);
    }

    private void GetOfferings(DataReader reader)
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
            AcceptOffering(OfferingStruct.NewFromReader(reader), addToDebugLog: false);
    }

    private static void PutIDs<T>(DataWriter writer, List<T> ids) where T : unmanaged, Enum =>
        writer.PutList(ids, ushort.MaxValue, static (to, id) => to.Put(id));

    /// <summary>
    /// An ID that T does not define is still consumed, so the next one is read from the right
    /// place. With a count of 3 and one unknown ID, two are added and one warning is logged; the
    /// run can still be read, but its next save no longer holds the missing ID.
    /// </summary>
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

    #endregion
}
