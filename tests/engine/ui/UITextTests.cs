/*
 * Checks how texts are read, measured and broken into lines. RichText.Read is tested by itself,
 * UIText mostly through PreferredWidth and HeightAt, which work without a scene, and TextBlock by
 * the lines that it holds after Write and then Break. Expected sizes come from other texts
 * measured in the same way, so that no letter widths are written down.
 */
namespace Cindervale.Tests;

public sealed class UITextTests : EngineTest
{
    /// <summary>
    /// An expected run is its text, then a colour after ':', an alpha below 1 after '/' and a size
    /// after '@'. Tags count only when closed in order: where &lt;/size&gt; comes while the colour
    /// is still open, it stays text, its opening tag does too, and only the colour applies. An
    /// inner tag wins over an outer one of its kind and keeps what the others set.
    /// </summary>
    [TestCase("a<b", "a<b")]
    [TestCase("<color=#ff0000>red</color> plain", "red:ff0000| plain")]
    [TestCase("<color=\"#ff000000\">hidden</color>", "hidden:ff0000/0")]
    [TestCase("<size=20>big <color=#00ff00>green\nlines</color></size>!", "big @20|green\nlines:00ff00@20|!")]
    [TestCase("<size=9><size=30>A</size>b</size>", "A@30|b@9")]
    [TestCase("<color=red>x</color>", "<color=red>x</color>")]
    [TestCase("<b>x</b>", "<b>x</b>")]
    [TestCase("<color=#ff0000>never closed", "<color=#ff0000>never closed")]
    [TestCase("</size>x<size=>y", "</size>x<size=>y")]
    [TestCase("<size=9><color=#ff0000>x</size></color>", "<size=9>|x</size>:ff0000")]
    [TestCase("<<size=9>x</size>>", "<|x@9|>")]
    public void TagsAreReadAndEverythingElseIsText(string text, string expected)
    {
        var runs = new List<TextRun>();
        RichText.Read(text, runs);
        Assert.That(string.Join('|', runs.Select(run =>
        {
            var color = run.Color is { } given ? $":{given.ToHex()}{(given.A < 1f ? $"/{given.A}" : "")}" : "";
            return $"{text.AsSpan(run.Start, run.Length)}{color}{(run.Size is { } size ? $"@{size}" : "")}";
        })), Is.EqualTo(expected));
    }

    [Test]
    public void PlainWordsHoldNoTagsNoLineBreaksAndHaveAnEnd()
    {
        // Angle brackets become full-width signs, so a name cannot open a tag. The line break, the
        // control sign and the blank shrink to one blank.
        Assert.That(UIText.Plain("<size=99>Mia\n\u0007 & Tom"), Is.EqualTo("＜size=99＞Mia & Tom"));
        // The cat is two chars, so a plain cut at 4 would leave half of a surrogate pair.
        Assert.That(UIText.Plain("Mia😺", longest: 4), Is.EqualTo("Mia"), "half a cat is none");
        Assert.That(UIText.Plain(new string('M', 5000)).Length, Is.EqualTo(UIText.LongestName));
    }

    [Test]
    public void TagsTakeNoRoomAndBlanksKeepTheirs()
    {
        float plain = Width("Potion");
        Assert.That(Width("<color=#ff0000>Po</color>tion"), Is.EqualTo(plain).Within(0.5f)); // the pair at the seam is set without kerning at most
        // Twice the width at 36 means that a text without a size of its own has 18.
        Assert.That(Width("<size=36>Potion</size>"), Is.EqualTo(2 * plain).Within(0.01f));
        Assert.That(Width("  Potion "), Is.EqualTo(plain + 3 * Width(" ")).Within(0.5f));
        Assert.That(Width("Potion\n"), Is.EqualTo(plain));
        Assert.That(Width("AV"), Is.LessThan(Width("A") + Width("V") - 0.5f), "the two letters lean into each other");

        static float Width(string text) => new UIText { Text = text }.PreferredWidth;
    }

    [TestCase("one two three", 0, 1, TestName = "wide enough")]
    [TestCase("one two three", -1, 2, TestName = "a word goes to the next line")]
    [TestCase("one two three        ", -8, 1, TestName = "blanks at the end push nothing down")]
    [TestCase("one\n\nthree", 0, 3, TestName = "an empty line is a line")]
    [TestCase("incomprehensible", -1, 2, TestName = "a word that is too long is cut")]
    [TestCase("猫、犬、鳥、魚、牛", -1, 2, TestName = "lines may break between Chinese signs")]
    public void LinesBreakAtTheWidth(string text, int spare, int lines)
    {
        var block = new UIText { Text = text, Font = UIFont.Regular };
        // The height of one line, taken from the first sign. With a spare of 0 the widest line
        // just fits, and with -1 it is one unit short.
        float line = new UIText { Text = text[..1] }.HeightAt(1000);
        Assert.That(block.HeightAt(block.PreferredWidth + spare), Is.EqualTo(line * lines).Within(0.01f));
    }

    [TestCase("It lasts 45 s.", "It lasts 45 ", "It lasts |45 s.", TestName = "a unit keeps its figure")]
    [TestCase("Her vuruş ölüm, 45 sn sürer.", "Her vuruş ölüm, 45 ", "Her vuruş ölüm, |45 sn sürer.", TestName = "a unit keeps its figure, whatever follows")]
    [TestCase("Menus vivants : non", "Menus vivants ", "Menus |vivants : non", TestName = "a sign keeps its word")]
    [TestCase("Talih %50", "Talih %5", "Talih |%50", TestName = "a sign before its figure begins a line")]
    [TestCase("The server keeps it for a while.", "The server keeps it for a ", "The server keeps it for |a while.",
        TestName = "a short word takes the one before along")]
    [TestCase("猫、犬、鳥、魚、牛", "猫、犬、鳥、魚、", "猫、犬、|鳥、魚、牛", TestName = "a syllable keeps company")]
    [TestCase("猫犬鳥", "猫犬", "猫犬|鳥", TestName = "unless there is too little of it")]
    [TestCase("誰も遊んでいません。一番乗りになれます。", "誰も遊んでいません。一番乗", "誰も遊んでいません。|一番乗りになれます。", TestName = "a sentence begins on its own line")]
    [TestCase("隅のパネルが武器のことを教えてくれます。", "隅のパネルが武器のことを教え", "隅のパネルが武器のことを|教えてくれます。", TestName = "a Japanese word is not torn")]
    public void NothingBeginsALineThatBelongsToTheLastOne(string text, string whatFits, string expected)
    {
        // The width is that of whatFits. For "It lasts 45 s." this has room up to "45 ", which
        // would leave "s." alone below, so the break moves back before the figure. With three
        // signs and room for two, moving back would leave a single one above, so the break stays.
        var block = new TextBlock();
        // Without tags, places in the block are places in the text, so Substring can use First and
        // Count.
        block.Write(text, UIFont.Regular, 20, isRich: false);
        block.Break(new UIText { Text = whatFits, FontSize = 20 }.PreferredWidth, lineSpacing: 1f);
        Assert.That(string.Join('|', block.Lines.ToArray().Select(line => text.Substring(line.First, line.Count))), Is.EqualTo(expected));
    }

    [Test]
    public void BrokenLinesBelowABulletBeginWhereItsWordsDo()
    {
        var block = new TextBlock();
        block.Write("• one two\none two", UIFont.Regular, 20, isRich: false);
        // Both halves break after "one ", which makes four lines. Only the second continues a
        // bullet, and the line break in the text ends its indent.
        block.Break(new UIText { Text = "• one ", FontSize = 20 }.PreferredWidth, lineSpacing: 1f);
        float bullet = new UIText { Text = "• ", FontSize = 20 }.PreferredWidth;
        Assert.That(block.Lines.ToArray().Select(static line => line.Indent), Is.EqualTo([0f, bullet, 0f, 0f]).Within(0.01f));
    }

    /// <summary>
    /// Glyph 0 is what a font shows for a sign it lacks, so none of these letters may be missing in
    /// the three writings.
    /// </summary>
    [Test]
    public void NamesFromElsewhereCanBeReadInEveryWriting([Values("Japanese", "Korean", "ChineseSimplified")] string writing) =>
        Assert.That("Łukasz Šťastný Ğ".Select(sign => UIFont.ForWriting(writing).Letter(sign).Glyph), Has.None.Zero);

    [Test]
    public void OneCallReplacesAFontInAllTexts()
    {
        var box = UIRect.Make("box");
        box.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        box.Object.Add(new UIText { Text = "Kittens" });
        Step();
        float before = box.Width;

        // The text itself is not touched; the Step alone has to bring the new width.
        UIFont.Replace(UIFont.Regular, UIFont.Bold);
        Step();
        float replaced = box.Width;
        // Null takes the replacement back. This comes before the assertions, so that a failure
        // does not leave it in place for other tests.
        UIFont.Replace(UIFont.Regular, null);
        Step();
        Assert.That(replaced, Is.GreaterThan(before + 1f));
        Assert.That(box.Width, Is.EqualTo(before));
    }

    [Test]
    public void ALineIsAsHighAsItsLargestSign()
    {
        float small = new UIText { Text = "x", FontSize = 4 }.HeightAt(100), usual = new UIText { Text = "x" }.HeightAt(100);
        // The first line still holds an x of the usual size; the second has nothing but a small
        // line break.
        Assert.That(new UIText { Text = "x<size=4>\n\n</size>x" }.HeightAt(100), Is.EqualTo(usual + small + usual).Within(0.01f));
    }
}
