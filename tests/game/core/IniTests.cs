/*
 * Tests how settings are read and written as ini text, and how command line arguments become keys
 * and values. Ini keeps its entries by section for writing, but answers look-ups by key alone.
 * Most of the tests go through Read, which parses a string instead of a file.
 */
namespace Cindervale.Tests;

public class IniTests
{
    /// <summary>
    /// Holds one oddity a line: a key before any section, a comment, a second equals sign, an empty
    /// value, a repeated key and a line without a sign.
    /// </summary>
    private const string Text = """
        lonely = 1
        [ Sound ]
        # music = 3
        Music = 0.5 = half
        Empty =
        music = 9
        no sign
        ;odd = yes

        [Screen]
        Width = 300
        """;

    private static Ini Read(string text, bool lowercase = true) => new(null, false, lowercase, text);

    [Test]
    public void ReadsWhatPeopleWrite()
    {
        // The value runs from the first equals sign to the end of the line, and the first of two
        // equal keys wins, so music isn't 9. A semicolon starts no comment here.
        var ini = Read(Text.ReplaceLineEndings("\r\n"));
        Assert.That(ini.KeysAndValues, Is.EqualTo(new Dictionary<string, string>
        {
            ["lonely"] = "1",
            ["music"] = "0.5 = half",
            ["empty"] = "",
            [";odd"] = "yes",
            ["width"] = "300",
        }));
        // An empty value counts as none, so GetInt falls back to 7. GetByte keeps the low eight
        // bits: 300 - 256 = 44.
        Assert.That((ini.GetString("MUSIC"), ini.GetInt("empty", 7), ini.GetByte("Width"), ini.ContainsValueForKey("Empty")),
            Is.EqualTo(("0.5 = half", 7, (byte)44, false)));
    }

    [Test]
    public void WritesSectionsAndKeepsTheCommandLineOut()
    {
        var ini = Read("[a]\nx = 1\n[empty]\n[b]\ny = 2\n");
        // Imported and set values can be looked up, but z and w belong to no section and stay out
        // of the text. x is in the file already, so its new value 5 is written. The empty section
        // is dropped.
        ini.Import(new Dictionary<string, string> { ["x"] = "5", ["z"] = "6" });
        ini.SetKeyAndValue("w", "7");
        Assert.That((ini.GetInt("x", 0), ini.GetInt("z", 0), ini.GetInt("w", 0)), Is.EqualTo((5, 6, 7)));
        Assert.That(ini.ContentsAsString, Is.EqualTo("[ A ]\nx = 5\n\n[ B ]\ny = 2"));
    }

    /// <summary>A pasted name with a line break must not switch on a setting.</summary>
    [Test]
    public void AValueStaysInItsLine()
    {
        var ini = new Ini();
        ini.AddEntry("PLAYER", new IniEntry("name", "Tom"));
        // The second entry replaces the first, and its line break becomes one space. Were both
        // written, reading would give plain Tom, since the first key wins.
        ini.AddEntry("PLAYER", new IniEntry("name", "Tom\r\ncheats = 1"));
        var read = Read(ini.ContentsAsString);
        Assert.That(read.KeysAndValues, Is.EqualTo(new Dictionary<string, string> { ["name"] = "Tom cheats = 1" }));
    }

    [Test]
    public void CommandLine()
    {
        var importer = new CommandLineArgumentImporter();
        List<string> logged = [];
        Log.Reset();
        Log.Written += message => logged.Add(message.Text);
        // A switch followed by another switch, or by nothing, gets the value true. Otherwise it
        // takes the next argument, spaces included. The word stray follows a value already taken
        // and the lone dash has no name, so both are skipped.
        importer.ImportArguments(["-VerboseStartup", "-name", "Old Tom", "stray", "-", "-ApiKey", "s3cret", "-last"]);
        Log.Reset();

        Assert.That(importer.arguments, Is.EqualTo(new Dictionary<string, string>
        {
            ["verbosestartup"] = "true",
            ["name"] = "Old Tom",
            ["apikey"] = "s3cret",
            ["last"] = "true",
        }));
        Assert.That(importer.SkippedAnArgument, Is.True);
        Assert.That(string.Join('\n', logged), Does.Not.Contain("s3cret"));
    }
}
