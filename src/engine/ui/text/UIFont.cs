namespace Cindervale.Engine;

/// <summary>A sign as a text uses it: the face that has it, and how much larger than the font size that face is set.</summary>
internal readonly record struct FontLetter(FontFace Face, int Glyph, float Scale);

/// <summary>
/// What a text is written in: a chain of typefaces. Each sign comes from the first one that has it; behind all of them stand the fonts of
/// the player's system.
/// </summary>
public sealed class UIFont : IShared
{
    private static readonly Lazy<TypeFace> medium = new(() => InterTypeface.Load("Medium"));
    private static readonly Lazy<TypeFace> bold = new(() => InterTypeface.Load("Bold"));

    /// <summary>For everything that is read.</summary>
    public static readonly UIFont Regular = new("regular", medium);
    public static readonly UIFont Bold = new("bold", bold);

    /// <summary>Our own drawn capitals and figures. A text with a letter that was never drawn is written in bold as a whole.</summary>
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

    /// <summary>
    /// A font of the player's system for "ja", "ko" or "zh". Japanese needs one of its own, since many of its signs look different in Chinese
    /// fonts. Without any it is the regular one.
    /// </summary>
    public static UIFont ForLanguage(string language) => new(language, new Lazy<TypeFace>(() => SystemFonts.ForLanguage(language) ?? medium.Value));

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
        // Beside drawn capitals, which fill their whole size, a typeface has to grow to look as large.
        float scale = drawn == null ? 1f : 1f / main.Value.CapHeight;
        if (main.Value.GlyphOf(sign) is > 0 and var glyph)
            return new FontLetter(main.Value, glyph, scale);
        // These two stand in for real brackets in what players typed. No need to look for an Asian font, which has them wide.
        if (sign is '＜' or '＞')
            return Find(sign - 0xfee0);
        return SystemFonts.Find(sign) is { } found
            ? new FontLetter(main == bold ? found.Face.Fattened : found.Face, found.Glyph, scale)
            : new FontLetter(main.Value, 0, scale);
    }

    public override string ToString() => name;
}
