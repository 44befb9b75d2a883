using System.Globalization;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// The letters that were drawn for this game: capitals, figures and a few signs, for headings and numbers. Each is one path, so that it can be
/// made as sharp in every size as the letters of a typeface.
/// </summary>
internal sealed class DrawnLetters : FontFace
{
    private const float Unit = 0.01f; // a capital is 100 picture units high
    private const int Space = 1; // stands before the letters in the list, behind the missing one

    private static readonly (char Sign, string Name)[] signs =
    [
        ('&', "ampersand"), ('\'', "apostrophe"), ('’', "apostrophe"), (':', "colon"), (',', "comma"), ('!', "exclamation"), ('-', "minus"), ('−', "minus"), ('–', "minus"),
        ('(', "paren_left"), (')', "paren_right"), ('%', "percent"), ('.', "period"), ('+', "plus"), ('?', "question"), ('"', "quote"), (';', "semicolon"), ('/', "slash"), ('×', "times"),
    ];

    // First letter, then units and the letters that they are added before.
    private static readonly string[] pairs =
    [
        "A -9 Y -8 UVW -7 T -4 CGOQ 4 AX", "B -6 Y -5 VW -4 TU -3 A", "C -6 U -5 T -4 AVWXY", "D -5 Y -4 AUVW -3 T", "F -6 A -4 J",
        "G -8 Y -7 VW -6 ATU -5 X -3 BDEFHIKLMNPRZ", "J -7 A -6 J -3 CGOQZ", "K 4 AX", "L -8 Y -7 UVW -6 T -3 CGOQ", "N -6 A -5 J", "O -5 Y -4 AUVW -3 T",
        "P -6 A -5 U -4 J", "Q -10 Y -9 VW -8 TU -6 J -5 CGOQ -4 S", "R -7 VY -6 UW -5 T", "S -6 VY -5 ATUW -3 X", "T -7 A -6 J -3 CGOQZ", "U -7 A -6 J -3 CGOQZ",
        "V -8 A -7 J -4 CGOQ -3 SZ 4 VWXY", "W -8 A -7 J -4 CGOQ -3 SZ 4 VWXY", "X 4 AX", "Y -9 A -7 J -5 CGOQ -4 S -3 Z 4 VWXY", "Z -3 U",
    ];

    private readonly Dictionary<int, int> glyphs = new() { [' '] = Space, ['\u00a0'] = Space };
    private readonly List<(string Path, float Advance)> letters = [("", 0f), ("", 0.34f)];
    private readonly Dictionary<(int, int), float> kernings = [];

    public DrawnLetters()
    {
        for (char letter = 'A'; letter <= 'Z'; letter++)
        {
            AddLetter(letter, char.ToLowerInvariant(letter).ToString());
            glyphs[char.ToLowerInvariant(letter)] = glyphs[letter];
        }
        for (char figure = '0'; figure <= '9'; figure++)
            AddLetter(figure, figure.ToString());
        foreach (var (sign, name) in signs)
            AddLetter(sign, name);
        foreach (var row in pairs)
            ReadPairs(row.Split(' '));
    }

    // 130 units from line to line.
    public override float Ascent => 1.12f;
    public override float Descent => 0.18f;
    public override float CapHeight => 1f;

    public override int GlyphOf(int sign) => glyphs.GetValueOrDefault(sign);

    public override float Advance(int glyph) => letters[glyph].Advance;

    public override float Kerning(int left, int right) => kernings.GetValueOrDefault((GlyphOf(left), GlyphOf(right)));

    public override SKPath? Shape(int glyph, float pixelSize)
    {
        if (letters[glyph].Path.Length == 0)
            return null;
        var shape = SKPath.ParseSvgPathData(letters[glyph].Path);
        shape?.Transform(SKMatrix.CreateScale(pixelSize * Unit, pixelSize * Unit));
        return shape;
    }

    private void AddLetter(char sign, string name)
    {
        if (Pictures.Find("letter/" + name) is not { } picture)
            return;
        const string PathStart = " d=\"";
        var text = File.ReadAllText(picture.File!);
        int start = text.IndexOf(PathStart, StringComparison.Ordinal) + PathStart.Length;
        glyphs[sign] = letters.Count;
        letters.Add((text[start..text.IndexOf('"', start)], picture.Frame.Width * Unit));
    }

    private void ReadPairs(string[] row)
    {
        for (int i = 1; i < row.Length; i += 2)
        {
            foreach (char right in row[i + 1])
                kernings[(GlyphOf(row[0][0]), GlyphOf(right))] = int.Parse(row[i], CultureInfo.InvariantCulture) * Unit;
        }
    }
}
