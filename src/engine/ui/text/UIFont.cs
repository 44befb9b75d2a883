namespace Cindervale.Engine;

/// <summary>A sign as a text uses it: the face that has it, and how much larger than the font size that face is set.</summary>
internal readonly record struct FontLetter(FontFace Face, int Glyph, float Scale);

/// <summary>
/// What a text is written in: a chain of typefaces. Each sign comes from the first one that has it; behind them stand those that we
/// bring along for Chinese, Japanese and Korean, and behind all of them the fonts of the player's system.
/// </summary>
public sealed class UIFont : IShared
{
    private static readonly Lazy<TypeFace> medium = new(() => InterTypeface.Load("Medium"));
    private static readonly Lazy<TypeFace> bold = new(() => InterTypeface.Load("Bold"));

    /// <summary>For everything that is read.</summary>
    public static readonly UIFont Regular = new("regular", medium);
    public static readonly UIFont Bold = new("bold", bold);

    /// <summary>Our own drawn capitals and figures. A text with a letter that was never drawn is written in one typeface as a whole.</summary>
    public static readonly UIFont Heading = new("heading", bold, new Lazy<DrawnLetters>(() => new DrawnLetters()));

    private readonly string name;
    private readonly Lazy<TypeFace> main;
    private readonly Lazy<DrawnLetters>? drawn;
    private readonly Dictionary<int, FontLetter> letters = [];
    private UIFont? replacement;

    private UIFont(string name, Lazy<TypeFace> main, Lazy<DrawnLetters>? drawn = null)
    {
        this.name = name;
        this.main = main;
        this.drawn = drawn;
    }

    private static string? writing;

    /// <summary>
    /// The writing of the player's language, if it has thousands of signs ("ChineseSimplified", "Japanese", "Korean"): headings are wholly written in it.
    /// In Turkish, a small i belongs to a capital with a dot.
    /// </summary>
    public static void SetWriting(string? newWriting, bool dotsCapitalI)
    {
        Heading.drawn!.Value.DotsCapitalI = dotsCapitalI;
        writing = newWriting;
        if (writing != null)
            ShippedFonts.Prefer(writing);
        foreach (var font in (ReadOnlySpan<UIFont>)[Regular, Bold, Heading])
            font.letters.Clear();
        UIText.MeasureAll();
    }

    /// <summary>A font that also has the plain letters of such a writing.</summary>
    public static UIFont ForWriting(string writing) => new(writing, new Lazy<TypeFace>(() => ShippedFonts.Open(writing) ?? medium.Value));

    /// <summary>All texts in one font are written in another one from now on; null gives them their own back.</summary>
    public static void Replace(UIFont font, UIFont? by)
    {
        if (font.replacement == by)
            return;
        font.replacement = by;
        UIText.MeasureAll();
    }

    internal UIFont Current => replacement ?? this;

    internal FontFace Main => main.Value;

    /// <summary>Its drawn letters know no others.</summary>
    internal bool IsInCapitals => drawn != null;

    /// <summary>The drawn letters, if they have all signs of this text.</summary>
    internal DrawnLetters? DrawnFor(ReadOnlySpan<char> text)
    {
        if (drawn == null)
            return null;
        foreach (char sign in text)
        {
            if (sign >= ' ' && drawn.Value.GlyphOf(sign) == 0)
                return null;
        }

        return drawn.Value;
    }

    internal FontLetter Letter(int sign)
    {
        if (!letters.TryGetValue(sign, out var letter))
            letters.Add(sign, letter = Find(sign));
        return letter;
    }

    private FontLetter Find(int sign)
    {
        bool isHeavy = main == bold;
        if (drawn != null && writing != null && ShippedFonts.Find(sign, writing, isHeavy) is { } own)
            return new FontLetter(own.Face, own.Glyph, 1f / own.Face.CapHeight);
        // Beside drawn capitals, which fill their whole size, a typeface has to grow to look as large.
        float scale = drawn == null ? 1f : 1f / main.Value.CapHeight;
        if (main.Value.GlyphOf(sign) is > 0 and var glyph)
            return new FontLetter(main.Value, glyph, scale);
        // These two stand in for real brackets in what players typed. No need to look for an Asian font, which has them wide.
        if (sign is '＜' or '＞')
            return Find(sign - 0xfee0);
        // The fonts of other writings lack the rarer Latin letters, which names have.
        if (medium.Value.GlyphOf(sign) is > 0 and var usual)
            return new FontLetter(medium.Value, usual, scale);
        if (ShippedFonts.Find(sign, isHeavy) is { } shipped)
            return new FontLetter(shipped.Face, shipped.Glyph, scale);
        return SystemFonts.Find(sign) is { } found
            ? new FontLetter(isHeavy ? found.Face.Fattened : found.Face, found.Glyph, scale)
            : new FontLetter(main.Value, 0, scale);
    }

    public override string ToString() => name;
}
