/*
 * Checks the helpers that turn numbers, names, sentences and markup into the text the player or
 * the log shows. The tests stand alone and share no state: each gives an input to one helper and
 * compares the exact result. The rows of cases serve as the description of the rules, so a changed
 * row means changed text on screen.
 */
using System.Text;

namespace Cindervale.Tests;

public class TextTests
{
    [TestCase(999, "999")]
    [TestCase(1000, "1,000")]
    [TestCase(123456789, "123,456,789")]
    [TestCase(-1234, "-1,234")]
    [TestCase(-123, "-123")]
    public void NumbersComeInGroups(int number, string text) => Assert.That(NumberFormatter.FormatNumber(number), Is.EqualTo(text));

    /// <summary>
    /// 3725 is 1 × 3600 + 2 × 60 + 5. Hours run on past 24 and may take three digits: 360,123 is
    /// 100 hours and 123 seconds.
    /// </summary>
    [TestCase(0, "00:00:00")]
    [TestCase(3725, "01:02:05")]
    [TestCase(360_123, "100:02:03")]
    public void Durations(int seconds, string text) => Assert.That(seconds.ToHoursMinutesSeconds(), Is.EqualTo(text));

    /// <summary>
    /// The star takes as little as it can: "abcxabc" gives "-x-", where a greedy match would
    /// swallow the x and leave a single "-". It may span blanks, as in "a a c".
    /// </summary>
    [TestCase("abcxabc", "a*c", "-x-")]
    [TestCase("abbc abc", "a?c", "abbc abc")]
    [TestCase("abc abc", "a?c", "- -")]
    [TestCase("a a c", "a*c", "-")]
    public void Wildcards(string text, string find, string result) =>
        Assert.That(new StringBuilder(text).WildcardReplace(find, "-").ToString(), Is.EqualTo(result));

    [Test]
    public void ColourTagsComeOffAgain()
    {
        // 0.5 of 255 is 127.5, which comes out as 80 in hex.
        var text = new StringBuilder("Ember".WrapAsRed() + " " + "Axe".WrapWithColor(new Color(1f, 0.5f, 0f)));
        Assert.That(text.ToString(), Is.EqualTo("<color=#ff7a6a>Ember</color> <color=#FF8000>Axe</color>"));
        Assert.That(text.StripColorTags().ToString(), Is.EqualTo("Ember Axe"));
    }

    /// <summary>
    /// A word wholly in capitals keeps them, while "bEE" is lowered to "Bee". The apostrophe does
    /// not begin a new word, so it is "D'or".
    /// </summary>
    [TestCase("the old TONGS", "The Old TONGS")]
    [TestCase("élan d'or, a bEE", "Élan D'or, A Bee")]
    public void Titles(string text, string title) => Assert.That(text.ToTitleCase(), Is.EqualTo(title));

    [Test]
    public void StackTracesForgetWhereTheSourceLies()
    {
        // The path and line number go, a line without them stays, and the result ends in a line
        // break even though the input has none.
        string trace = "   at Cindervale.Game.Frame() in /home/somebody/Game.cs:line 3\nthe rest";
        Assert.That(trace.ToPrettyStackTrace(), Is.EqualTo("   at CV2.Game.Frame()\nthe rest\n"));
    }

    [Test]
    public void LongSentencesBreakInTheMiddle()
    {
        // Ten words make 59 characters; the sixth blank becomes the break, leaving 35 and 23.
        string[] words = [.. Enumerable.Repeat("meow!", 10)];
        Assert.That(new Sentence(string.Join(' ', words)).theString,
            Is.EqualTo("meow! meow! meow! meow! meow! meow!\nmeow! meow! meow! meow!"));
        Assert.That(new Sentence(new string('a', 30) + " " + new string('b', 30)).theString, Does.Not.Contain("\n"));
    }

    /// <summary>
    /// "273" must give None: a number is not accepted as the value of a key.
    /// </summary>
    [TestCase("uparrow", KeyCode.Up)]
    [TestCase("hyperspace", KeyCode.None)]
    [TestCase("pageup", KeyCode.PageUp)]
    [TestCase("273", KeyCode.None)]
    [TestCase("", KeyCode.None)]
    public void KeysByName(string name, KeyCode key) => Assert.That(name.ToKeyCode(), Is.EqualTo(key));

    /// <summary>
    /// A line with several edition tags has to suit them all, so "[keyboard][mobile]" vanishes
    /// although its neighbour for desktop stays. Image tags are dropped from the text.
    /// </summary>
    [TestCase("[desktop]Jump\n[ios]Tap\n[keyboard][mobile]Both\nRun", "Jump\nRun", TestName = "lines for other editions vanish")]
    [TestCase("[exclude_keyboard]Tap\n[exclude_mobile]Type[image_01]", "Type", TestName = "and so do those that leave us out")]
    [TestCase("Old\n\n\n\n[dim]New[/dim]", "Old\n\n<color=#a48fbb>New</color>", TestName = "gaps are small")]
    [TestCase("[h1]Two[/h1]\n[b]Cats[/b]\n\nMeow", "<size=17><color=#00c0ff>Two</color></size>\n<color=#ffd98a>Cats</color>\n<size=12>\n</size>Meow",
        TestName = "headers have their first part close by")]
    public void Markup(string written, string shown) => Assert.That(BBCode.ParseAsIngameText(written), Is.EqualTo(shown));
}
