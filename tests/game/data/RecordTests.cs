/*
 * Checks that each kind of record survives being written and read, by comparing bytes and not
 * objects. A Kind hides the type of its record behind object, so that one table, AllKinds, can
 * feed all the tests: the round trip, the search for fields that are not written, and the reading
 * of damaged bytes. The old records are checked in one test that looks up the kind by name. Filled
 * supplies records whose fields are set, since an empty one would hide a forgotten field.
 */
namespace Cindervale.Tests;

/// <summary>Everything that a run is made of, in its bytes. A new kind of record is one more row.</summary>
public partial class RecordTests
{
    /// <summary>How to make, write and read one kind of record.</summary>
    public sealed record Kind(string Name, Func<object> Empty, Action<object, DataWriter> Write, Func<DataReader, object> Read)
    {
        /// <summary>
        /// NUnit shows this as the argument of the test; the text that a record makes by itself
        /// would list the delegates too.
        /// </summary>
        public override string ToString() => Name;

        public byte[] Bytes(object record)
        {
            var writer = new DataWriter();
            Write(record, writer);
            return writer.ToArray();
        }
    }

    /// <summary>
    /// Turns typed delegates into ones that take object, which lets different records share an
    /// array. The name is that of T, so T has to be the class itself and not a base of it.
    /// </summary>
    private static Kind Row<T>(Func<T> empty, Action<T, DataWriter> write, Func<DataReader, T> read) where T : notnull =>
        new(typeof(T).Name, () => empty(), (record, writer) => write((T)record, writer), reader => read(reader));

    private static readonly Kind[] kinds =
    [
        Row(() => new CreatureStruct(),          (record, writer) => record.AddBytesToWriter(writer), reader => new CreatureStruct(reader)),
        Row(() => new PlayerStruct(),            (record, writer) => record.AddBytesToWriter(writer), reader => new PlayerStruct(reader, "")),
        Row(() => new ProjectileStruct(),        (record, writer) => record.AddBytesToWriter(writer), reader => new ProjectileStruct(reader)),
        Row(() => new DungeonRoomStruct(1),      (record, writer) => record.AddBytesToWriter(writer), reader => new DungeonRoomStruct(reader)),
        Row(() => new DungeonRoomParams(),       (record, writer) => record.AddBytesToWriter(writer), DungeonRoomParams.NewFromReader),
        Row(() => new EnemyLevelUpResult(),      (record, writer) => record.AddBytesToWriter(writer), reader => new EnemyLevelUpResult(reader)),
        Row(() => new GameStruct(),              (record, writer) => record.AddBytesToWriter(writer), WholeRun),
        Row(() => new LastUsedPlayerInfo(),      (record, writer) => record.AddBytesToWriter(writer), LastUsedPlayerInfo.NewFromReader),
    ];

    /// <summary>A run that ends too early is never written again.</summary>
    private static GameStruct WholeRun(DataReader reader) =>
        new GameStruct(reader) is { hasBeenSet: true } run ? run : throw new DamagedDataException("The end is missing.");

    private static IEnumerable<Kind> AllKinds => [.. kinds, .. kindsOfItemsAndWorld];

    /// <summary>
    /// Bytes that depend on the clock must not differ with how long earlier tests took.
    /// </summary>
    [SetUp]
    public void StartClock() => Clock.Reset(0);

    [TestCaseSource(nameof(AllKinds))]
    public void ComesBackAsItWas(Kind kind)
    {
        byte[] bytes = kind.Bytes(Filled.Record(kind.Empty()));
        var reader = new DataReader(bytes);
        object copy = kind.Read(reader);
        // Equal bytes are not enough: the reader must also have stopped exactly at the end and
        // have known all the tags on its way.
        Assert.That((reader.AvailableBytes, reader.HasMetUnknownTag), Is.EqualTo((0, false)));
        // A field that the writer leaves out is missing on both sides and goes unnoticed here;
        // LosesNoField finds it.
        Assert.That(Convert.ToHexString(kind.Bytes(copy)), Is.EqualTo(Convert.ToHexString(bytes)));
    }

    /// <summary>Each kind with every field that it had in version 0.3.6. What is not read here is lost from the saved games of players.</summary>
    [Test]
    public void OldFilesComeBackAsTheyWere()
    {
        var account = Row(() => new Account(), (record, writer) => record.AddBytesToWriter(writer), static reader =>
        {
            var read = new Account();
            read.ReadFrom(reader);
            return read;
        });
        using var file = new System.IO.StreamReader(typeof(RecordTests).Assembly.GetManifestResourceStream("records-0.3.6")!);
        // A line is a name, a tab and upper-case hex. Without TrimEnd a line break at the end
        // would give an empty last line, for which no kind is found.
        foreach (string[] line in file.ReadToEnd().TrimEnd().Split('\n').Select(static line => line.Split('\t')))
        {
            var kind = AllKinds.Append(account).First(kind => kind.Name == line[0]);
            var reader = new DataReader(Convert.FromHexString(line[1]));
            // The bytes must come back exactly, so a field added to a record has to write nothing
            // as long as it has the value that an old file leaves it with.
            Assert.That(Convert.ToHexString(kind.Bytes(kind.Read(reader))), Is.EqualTo(line[1]), kind.Name);
            Assert.That(reader.HasMetUnknownTag, Is.False, kind.Name);
        }
    }

    [TestCaseSource(nameof(AllKinds))]
    public void LosesNoField(Kind kind)
    {
        byte[] bytes = kind.Bytes(Filled.Record(kind.Empty()));
        // Puts one member at a time back to its empty value in an otherwise full record. If the
        // bytes stay the same, nobody writes that member. This needs Filled to choose values that
        // differ from the empty ones, or a field that is saved would be reported as lost.
        var lost = Filled.SavedMembers(kind.Empty().GetType()).Where(member =>
        {
            object without = Filled.Record(kind.Empty());
            member.Set(without, member.Get(kind.Empty()));
            return kind.Bytes(without).AsSpan().SequenceEqual(bytes);
        });
        Assert.That(lost.Select(member => member.Name), Is.Empty, "fields that need a tag, or the mark [NotSaved]");
    }

    [TestCaseSource(nameof(AllKinds))]
    public void BearsDamage(Kind kind)
    {
        byte[] bytes = kind.Bytes(Filled.Record(kind.Empty()));
        // Cuts the record at each length from 0 to one byte short of the whole.
        for (int length = 0; length < bytes.Length; length++)
            TryToRead(kind, bytes.AsMemory(0, length));

        for (int i = 0; i < bytes.Length; i++)
        {
            byte good = bytes[i];
            foreach (byte wrong in (byte[])[0, 1, 127, 254, 255])
            {
                bytes[i] = wrong;
                TryToRead(kind, bytes);
            }

            // Put back before the next one, so that a single byte is wrong at a time: a record of
            // 10 bytes is read 50 times in this loop.
            bytes[i] = good;
        }
    }

    /// <summary>Either the damage is noticed, or what was read can be written again.</summary>
    private static void TryToRead(Kind kind, ReadOnlyMemory<byte> bytes)
    {
        object record;
        try
        {
            // DamagedDataException is the one way to refuse: any other exception fails the test. A
            // run that ends early counts as refused too, as WholeRun throws the same.
            record = kind.Read(new DataReader(bytes));
        }
        catch (DamagedDataException)
        {
            return;
        }

        byte[] again = kind.Bytes(record);
        // Compared with the second writing and not with the damaged bytes, because reading may
        // drop or change what it met. From then on the form must be stable.
        Assert.That(kind.Bytes(kind.Read(new DataReader(again))), Is.EqualTo(again));
    }
}
