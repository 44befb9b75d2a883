/*
 * Pins down how seed texts become numbers and how the streams of draws built on them behave. Most
 * tests go through Seeded, which makes a SeedFactory and must call InitSeedFactory before anything
 * is drawn. The tests then compare the seed, the draws or the record passed through DataWriter and
 * DataReader against fixed values or a twin stream. The JSON tests cover the exact text written
 * and what happens when unreadable text comes in.
 */
namespace Cindervale.Tests;

public class SeedFactoryTests
{
    private static SeedFactory Seeded(string text)
    {
        var stream = new SeedFactory();
        stream.InitSeedFactory(text);
        return stream;
    }

    /// <summary>
    /// Both ends of the rule: "-2147483648" still fits an int and is taken as it stands, while
    /// "abc" is no number and gets its hash.
    /// </summary>
    [TestCase("42", 42)]
    [TestCase("-7", -7)]
    [TestCase("-2147483648", int.MinValue)]
    [TestCase("abc", 1099313834)]
    public void TheSeedOfATextIsTheSameForEver(string text, int seed) => Assert.That(Seeded(text).initialSeed_int, Is.EqualTo(seed));

    /// <summary>
    /// These look like numbers but are hashed, so "042" and "42" are different seeds. 2147483648 is
    /// one more than an int can hold.
    /// </summary>
    [TestCase("042")]
    [TestCase("+42")]
    [TestCase(" 42")]
    [TestCase("-0")]
    [TestCase("2147483648")]
    public void OnlyAPlainNumberCountsAsNumber(string text) => Assert.That(Seeded(text).initialSeed_int, Is.EqualTo(SeedFactory.HashOf(text)));

    /// <summary>Shared seeds and saved runs depend on these numbers: if this fails, the change breaks them.</summary>
    [Test]
    public void DrawsNeverChange()
    {
        var stream = Seeded("kitten");
        int[] drawn = [.. Enumerable.Range(0, 6).Select(_ => stream.GetRandomInt(0, 1000))];
        Assert.That(drawn, Is.EqualTo(new[] { 488, 676, 718, 152, 999, 556 }));
    }

    [Test]
    public void StreamsDoNotDisturbEachOtherAndGoOnAfterReading()
    {
        SeedFactory alone = Seeded("kitten"), mixed = Seeded("kitten"), other = Seeded("hound");
        for (int i = 0; i < 3; i++)
        {
            other.GetRandomPointInsideCircle();
            Assert.That(mixed.GetRandomFloat(0f, 5f), Is.EqualTo(alone.GetRandomFloat(0f, 5f)));
        }

        var writer = new DataWriter();
        writer.Put(mixed);
        var read = new DataReader(writer.ToArray()).GetSeedFactory();
        // Both streams have made three draws by now, so the fourth must agree: the record carries
        // the position in the stream, not just the seed.
        Assert.That(read.GetRandomInt(0, int.MaxValue), Is.EqualTo(alone.GetRandomInt(0, int.MaxValue)));
        Assert.That(read.initialSeed_string, Is.EqualTo("kitten"));
    }

    [Test]
    public void TheWrittenFormIsFixed()
    {
        var stream = new SeedFactory { initialSeed_string = "Miau \"ä\"", initialSeed_int = -5, hasBeenInitialised = true };
        stream.state.s3 = 9;
        Assert.That(stream.JsonString, Is.EqualTo(
            """{"initialSeed_string":"Miau \"ä\"","initialSeed_int":-5,"state":{"s0":0,"s1":0,"s2":0,"s3":9},"hasBeenInitialised":true}"""));
    }

    /// <summary>
    /// A quote takes two characters once escaped in JSON, and the cat takes four bytes in UTF-8 and
    /// two chars in a string, so the length of the text alone does not tell the size of the record.
    /// </summary>
    [TestCase("a", 300)]
    [TestCase("\"", 96)]
    [TestCase("🐱", 120)]
    public void ASeedTextThatIsTooLongStillGivesAReadableRecord(string letter, int times)
    {
        var stream = Seeded(string.Concat(Enumerable.Repeat(letter, times)));
        var writer = new DataWriter();
        writer.Put(stream);
        var read = new DataReader(writer.ToArray()).GetSeedFactory();
        Assert.That(read.GetRandomInt(0, int.MaxValue), Is.EqualTo(stream.GetRandomInt(0, int.MaxValue)));
        // The text may come back shortened, but the draws above must go on unchanged.
        Assert.That(stream.initialSeed_string, Does.StartWith(read.initialSeed_string));
    }

    [TestCase("")]
    [TestCase("null")]
    [TestCase("{\"initialSeed_int\":")]
    [TestCase("{\"initialSeed_int\":99999999999}")]
    public void NonsenseIsDamagedData(string json) =>
        Assert.That(() => SeedFactory.CreateSeedFactoryFromJsonString(json), Throws.TypeOf<DamagedDataException>());
}
