/*
 * Pins down the bytes that DataWriter produces and how DataReader deals with lengths that are too
 * long or untrue. The layout test compares a complete hex string, so any change of width, order or
 * byte order shows.
 */
namespace Cindervale.Tests;

public class DataReaderTests
{
    [Test]
    public void ValuesHaveTheirFixedForms()
    {
        var writer = new DataWriter(1);
        writer.Put((byte)1);
        writer.Put(true);
        writer.Put((ushort)0x1234);
        writer.Put(-2);
        writer.Put(1.5f);
        writer.Put(DifficultyID.Feral);
        writer.Put(GameModeID.Null);
        writer.CV2_PutString("äb🐱", 2);
        writer.CV2_PutString(null);
        new NetID(NetIDType.Temp, 0x1234).AddBytesToWriter(writer);
        // Numbers have their lowest byte first: 0x1234 is 3412. Text has four bytes of length,
        // counted in UTF-8 bytes, not characters: cut to two characters it is C3A4 62, hence 3.
        // Null text is written as length 0.
        Assert.That(Convert.ToHexString(writer.Written), Is.EqualTo(
            "01" + "01" + "3412" + "FEFFFFFF" + "0000C03F" + "01" + "0000" + "03000000C3A462" + "00000000" + "013412"));
    }

    [Test]
    public void TextIsCutWhenReadToo()
    {
        var writer = new DataWriter();
        writer.CV2_PutString("Whiskers the Great");
        // Shows that the reader passes over the whole text although it returns only eight
        // characters; otherwise this byte would not come next.
        writer.Put((byte)7);
        var reader = new DataReader(writer.ToArray());
        Assert.That((reader.CV2_GetString(8), reader.GetByte()), Is.EqualTo(("Whiskers", (byte)7)));
    }

    private static readonly TestCaseData[] lies =
    [
        new TestCaseData((object)(Action<DataReader>)(reader => reader.CV2_GetString())).SetArgDisplayNames("text"),
        new TestCaseData((object)(Action<DataReader>)(reader => reader.GetBytesWithLength())).SetArgDisplayNames("bytes"),
        new TestCaseData((object)(Action<DataReader>)(reader => reader.CheckCount(reader.GetInt()))).SetArgDisplayNames("count"),
    ];

    [TestCaseSource(nameof(lies))]
    public void ALyingLengthTakesNoMemory(Action<DataReader> read)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        // The first four bytes are the length 2,147,483,647, with only two bytes behind it. The
        // reader must compare it with what is left before it allocates anything.
        Assert.That(() => read(new DataReader(new byte[] { 255, 255, 255, 127, 1, 2 })), Throws.TypeOf<DamagedDataException>());
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(100_000));
    }
}
