using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>One sign of a written text. Sizes are those of its face, in canvas units.</summary>
internal struct TextLetter
{
    public FontFace Face;
    public int Glyph;
    public float Size;
    public float Advance;
    public Color? Color;
    public bool IsBlank, EndsLine, StandsAlone; // the last: lines may break beside it, as in Chinese
    public bool StaysWithNext, StaysWithPrevious, EndsClause, IsBullet, IsFigure;

    /// <summary>Japanese words and their endings end with such signs, and seldom begin with them.</summary>
    public bool IsHiragana, EndsWords;
}

/// <param name="Indent">Below a bullet, broken lines begin where its first word does.</param>
internal readonly record struct TextLine(int First, int Count, float Width, float BaseLine, float Indent);

/// <summary>A text as letters with places: written once, then broken into lines for a width.</summary>
internal sealed class TextBlock
{
    private const float Tolerance = 0.05f; // a box as wide as its text must never break it

    private static readonly List<TextRun> runs = [];

    private readonly List<TextLetter> letters = [];
    private readonly List<TextLine> lines = [];
    private FontFace? face; // of an empty text
    private float size;

    public ReadOnlySpan<TextLetter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>Of the longest line, if none is broken.</summary>
    public float FullWidth { get; private set; }

    /// <summary>Of all lines of the last <see cref="Break"/>.</summary>
    public float Height { get; private set; }

    public void Write(string text, UIFont font, int fontSize, bool isRich)
    {
        runs.Clear();
        letters.Clear();
        if (font.IsInCapitals)
            text = text.Replace("ß", "SS", StringComparison.Ordinal); // few have ever seen it as a capital
        if (isRich && text.Contains('<', StringComparison.Ordinal))
            RichText.Read(text, runs);
        else if (text.Length > 0)
            runs.Add(new TextRun(0, text.Length, null, null));

        DrawnLetters? drawn = null;
        foreach (var run in runs)
        {
            drawn = font.DrawnFor(text.AsSpan(run.Start, run.Length));
            if (drawn == null)
                break;
        }

        (face, size) = (drawn ?? font.Main, fontSize);
        foreach (var run in runs)
            Write(text.AsSpan(run.Start, run.Length), run, font, drawn, run.Size ?? fontSize);

        FullWidth = 0f;
        float width = 0f;
        foreach (ref readonly var letter in Letters)
        {
            width = letter.EndsLine ? 0f : width + letter.Advance;
            FullWidth = MathF.Max(FullWidth, width);
        }
    }

    private void Write(ReadOnlySpan<char> text, in TextRun run, UIFont font, DrawnLetters? drawn, int fontSize)
    {
        int previous = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            int sign = rune.Value;
            if (sign < ' ' && sign is not ('\n' or '\t'))
                continue;
            bool isBlank = sign is ' ' or '\n' or '\t' or 0x3000;
            var found = drawn != null ? new FontLetter(drawn, drawn.GlyphOf(isBlank ? ' ' : sign), 1f) : font.Letter(sign is '\n' or '\t' ? ' ' : sign);
            var letter = new TextLetter
            {
                Face = found.Face,
                Glyph = found.Glyph,
                Size = fontSize * found.Scale,
                Color = run.Color,
                IsBlank = isBlank,
                EndsLine = sign == '\n',
                StandsAlone = sign is >= 0x2e80 and < 0xa4d0 or >= 0xf900 and < 0xfb00 or >= 0xfe30 and < 0xff66,
                StaysWithPrevious = sign is '、' or '。' or '，' or '．' or '！' or '？' or '：' or '；' or '）' or '」' or '』' or '】' or '》' or 'ー' or '’'
                    or '”' or '・' or '…' or '々' or ':' or ';' or '!' or '?' or '%' or '»' // the last ones have a blank before them in French
                    or 'ぁ' or 'ぃ' or 'ぅ' or 'ぇ' or 'ぉ' or 'っ' or 'ゃ' or 'ゅ' or 'ょ' or 'ゎ' or 'ァ' or 'ィ' or 'ゥ' or 'ェ' or 'ォ' or 'ッ' or 'ャ' or 'ュ'
                    or 'ョ' or 'ヮ' or 'ヵ' or 'ヶ',
                StaysWithNext = sign is '（' or '「' or '『' or '【' or '《' or '‘' or '“',
                EndsClause = sign is '、' or '。' or '，' or '！' or '？' or '；' or '：' or 'を', // the last one is always an ending
                IsBullet = sign == '•',
                IsFigure = sign is >= '0' and <= '9',
                IsHiragana = sign is >= 'ぁ' and <= 'ゟ',
                EndsWords = sign is >= 'ぁ' and <= 'ゟ' and not ('お' or 'ご'), // they are polite to what follows
            };
            letter.Advance = letter.EndsLine ? 0f : found.Face.Advance(found.Glyph) * letter.Size * (sign == '\t' ? 4f : 1f);
            if (drawn != null && fontSize <= 30 && !isBlank)
                letter.Advance += 0.02f * letter.Size; // small capitals need air
            if (previous > ' ' && sign > ' ')
            {
                ref var before = ref CollectionsMarshal.AsSpan(letters)[^1];
                if (before.Face == letter.Face)
                    before.Advance += letter.Face.Kerning(previous, sign) * letter.Size;
                before.StaysWithPrevious &= previous != '%' || !char.IsAsciiDigit((char)sign); // Turkish writes %50
            }
            letters.Add(letter);
            previous = sign;
        }
    }

    /// <summary>Blanks are never dropped: those at the end of a broken line reach beyond the width.</summary>
    public void Break(float width, float lineSpacing)
    {
        lines.Clear();
        Height = 0f;
        var all = Letters;
        int first = 0, mayBreak = 0;
        float x = 0f, indent = 0f, indentOfBroken = WidthOfBullet(all);
        for (int i = 0; i < all.Length; i++)
        {
            ref readonly var letter = ref all[i];
            if (letter.EndsLine)
            {
                EndLine(first, i + 1, lineSpacing, isBroken: false, indent);
                (first, mayBreak, x) = (i + 1, i + 1, 0f);
                (indent, indentOfBroken) = (0f, WidthOfBullet(all[first..]));
                continue;
            }
            if (i > first && MayBreakBetween(all[i - 1], letter))
                mayBreak = i;
            if (!letter.IsBlank && i > first && x + letter.Advance > width + Tolerance)
            {
                int next = i; // a word longer than a line has to be cut
                if (mayBreak > first)
                    next = KeepCompany(all, first, KeepWord(all, first, KeepUnit(all, first, mayBreak)), width - indentOfBroken);
                EndLine(first, next, lineSpacing, isBroken: true, indent);
                (first, mayBreak, x) = (next, next, indent = indentOfBroken);
                i = next - 1;
                continue;
            }
            x += letter.Advance;
        }

        EndLine(first, all.Length, lineSpacing, isBroken: false, indent);
    }

    /// <summary>With the blanks around it; 0 if the text begins with something else.</summary>
    private static float WidthOfBullet(ReadOnlySpan<TextLetter> text)
    {
        float width = 0f;
        bool hasBullet = false;
        foreach (ref readonly var letter in text)
        {
            if (letter.EndsLine || !letter.IsBlank && (hasBullet || !letter.IsBullet))
                break;
            hasBullet |= letter.IsBullet;
            width += letter.Advance;
        }

        return hasBullet ? width : 0f;
    }

    /// <summary>"45 s" stays together.</summary>
    private static int KeepUnit(ReadOnlySpan<TextLetter> all, int first, int next)
    {
        const int LongestUnit = 3; // letters
        int end = next;
        while (end < all.Length && !all[end].IsBlank)
            end++;
        if (next - first < 2 || !all[next - 1].IsBlank || !all[next - 2].IsFigure || end - next > LongestUnit)
            return next;
        int figure = next - 2;
        while (figure > first && !MayBreakBetween(all[figure - 1], all[figure]))
            figure--;
        return figure > first ? figure : next;
    }

    /// <summary>
    /// Where words have no blanks between them, a line would rather begin with a clause, or where endings give way to the next Japanese word, than within one.
    /// </summary>
    private static int KeepWord(ReadOnlySpan<TextLetter> all, int first, int next)
    {
        const float LeastPart = 0.75f; // of the signs that would fit: the line shall look full
        if (next == first || !all[next].StandsAlone || !all[next - 1].StandsAlone)
            return next;
        for (int i = next; i - first > LeastPart * (next - first); i--)
        {
            ref readonly var before = ref all[i - 1];
            if ((before.EndsClause || before.EndsWords && !all[i].IsHiragana) && MayBreakBetween(before, all[i]))
                return i;
        }

        return next;
    }

    /// <summary>No short word stands alone on the last line.</summary>
    /// <returns>Where the next line begins; as asked if it is not the last one.</returns>
    private static int KeepCompany(ReadOnlySpan<TextLetter> all, int first, int next, float room)
    {
        const int ShortWord = 9, Syllables = 5; // letters
        int end = next;
        bool hasSeveralWords = false;
        for (; end < all.Length && !all[end].EndsLine && room >= 0f; end++)
        {
            hasSeveralWords |= end > next && all[end - 1].IsBlank && !all[end].IsBlank;
            room -= all[end].Advance;
        }

        bool hasBlanks = !all[next].StandsAlone;
        int earlier = hasBlanks ? hasSeveralWords || end - next >= ShortWord ? next : next - 1 : Math.Clamp(end - Syllables, first, next);
        while (earlier > first && !MayBreakBetween(all[earlier - 1], all[earlier]))
            earlier--;
        if (!hasBlanks)
            earlier = KeepWord(all, first, earlier);
        for (int i = earlier; i < next; i++)
            room -= all[i].Advance;
        return earlier > first && room >= 0f ? earlier : next;
    }

    private static bool MayBreakBetween(in TextLetter before, in TextLetter after) =>
        !after.IsBlank && !after.StaysWithPrevious && !before.StaysWithNext && (before.IsBlank || before.StandsAlone || after.StandsAlone);

    private void EndLine(int first, int end, float lineSpacing, bool isBroken, float indent)
    {
        float ascent = 0f, descent = 0f, gap = 0f, width = 0f, blanks = 0f;
        for (int i = first; i < end; i++)
        {
            ref readonly var letter = ref Letters[i];
            ascent = MathF.Max(ascent, letter.Face.Ascent * letter.Size);
            descent = MathF.Max(descent, letter.Face.Descent * letter.Size);
            gap = MathF.Max(gap, letter.Face.LineGap * letter.Size);
            width += letter.Advance;
            blanks = letter.IsBlank ? blanks + letter.Advance : 0f;
        }

        if (first == end && letters.Count > 0)
            (ascent, descent) = (letters[^1].Face.Ascent * letters[^1].Size, letters[^1].Face.Descent * letters[^1].Size);
        else if (first == end)
            (ascent, descent) = (face!.Ascent * size, face.Descent * size);
        if (lines.Count > 0)
            Height += (ascent + descent) * (lineSpacing - 1f) + gap;
        lines.Add(new TextLine(first, end - first, isBroken ? width - blanks : width, Height + ascent, indent));
        Height += ascent + descent;
    }
}
