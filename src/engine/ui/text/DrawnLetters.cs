/*
 * Serves headings and numbers with letters whose shapes come from picture files. The constructor
 * gives each sign a glyph number, which is its index in the list of letters, and only then spreads
 * the kerning table over pairs of those numbers. Measuring needs just these tables; the path of a
 * letter is read from its file when Shape first wants it, and is then kept for all instances.
 * Small letters have no shapes of their own: they point to the glyphs of capitals.
 */
using System.Collections.Concurrent;
using System.Globalization;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// The letters that were drawn for this game: capitals of all alphabets that we write in, figures and signs, for headings and numbers. Each is one path, so
/// that it can be made as sharp in every size as the letters of a typeface.
/// </summary>
internal sealed class DrawnLetters : FontFace
{
    private const float Unit = 0.01f; // a capital is 100 picture units high
    private const int Space = 1; // stands before the letters in the list, behind the missing one

    /// <summary>
    /// The name is that of a picture under letter/. Signs may share a picture, yet each gets a
    /// glyph number of its own. A sign whose picture is not found is left out and stays at glyph 0.
    /// </summary>
    private static readonly (char Sign, string Name)[] signs =
    [
        ('&', "ampersand"), ('\'', "apostrophe"), ('’', "apostrophe"), (':', "colon"),
        (',', "comma"), ('!', "exclamation"), ('-', "minus"), ('−', "minus"), ('–', "en_dash"), ('(', "paren_left"), (')', "paren_right"),
        ('%', "percent"), ('.', "period"), ('+', "plus"), ('?', "question"), ('"', "quote"), (';', "semicolon"), ('/', "slash"), ('×', "times"),
        ('¿', "question_inverted"), ('¡', "exclamation_inverted"), ('«', "guillemet_left"), ('»', "guillemet_right"), ('—', "em_dash"), ('…', "ellipsis"),
        ('„', "quote_low"), ('“', "quote_left"), ('”', "quote_right"), ('№', "numero"), ('•', "bullet"), ('◀', "triangle_left"), ('▶', "triangle_right"),
        ('<', "angle_left"), ('>', "angle_right"),
    ];

    // Capitals beyond A to Z; those that look like a Latin letter share its picture.
    private static readonly (char Sign, string Name)[] capitals =
    [
        ('À', "a_grave"), ('Á', "a_acute"), ('Â', "a_circumflex"), ('Ã', "a_tilde"), ('Ä', "a_diaeresis"), ('Å', "a_ring"), ('Ą', "a_ogonek"), ('Æ', "ae"),
        ('Ç', "c_cedilla"), ('Ć', "c_acute"), ('È', "e_grave"), ('É', "e_acute"),
        ('Ê', "e_circumflex"), ('Ë', "e_diaeresis"), ('Ę', "e_ogonek"), ('Ğ', "g_breve"), ('Ì', "i_grave"), ('Í', "i_acute"),
        ('Î', "i_circumflex"), ('Ï', "i_diaeresis"), ('Ł', "l_stroke"), ('Ñ', "n_tilde"), ('Ń', "n_acute"), ('Ò', "o_grave"),
        ('Ó', "o_acute"), ('Ô', "o_circumflex"), ('Õ', "o_tilde"), ('Ö', "o_diaeresis"), ('Œ', "oe"), ('Ś', "s_acute"), ('Ş', "s_cedilla"),
        ('Ù', "u_grave"), ('Ú', "u_acute"), ('Û', "u_circumflex"), ('Ü', "u_diaeresis"), ('Ÿ', "y_diaeresis"), ('Ź', "z_acute"), ('Ż', "z_dot"),
        ('А', "a"), ('Б', "cyr_be"), ('В', "b"), ('Г', "cyr_ghe"), ('Д', "cyr_de"),
        ('Е', "e"), ('Ё', "e_diaeresis"), ('Ж', "cyr_zhe"), ('З', "cyr_ze"), ('И', "cyr_i"), ('Й', "cyr_short_i"), ('К', "k"),
        ('Л', "cyr_el"), ('М', "m"), ('Н', "h"), ('О', "o"), ('П', "cyr_pe"), ('Р', "p"), ('С', "c"), ('Т', "t"), ('У', "cyr_u"),
        ('Ф', "cyr_ef"), ('Х', "x"), ('Ц', "cyr_tse"), ('Ч', "cyr_che"), ('Ш', "cyr_sha"), ('Щ', "cyr_shcha"), ('Ъ', "cyr_hard_sign"), ('Ы', "cyr_yeru"),
        ('Ь', "cyr_soft_sign"), ('Э', "cyr_e"), ('Ю', "cyr_yu"), ('Я', "cyr_ya"),
    ];

    // Letters that keep the same distances as the first one of their row.
    private static readonly string[] kin =
    [
        "AÀÁÂÃÄÅĄА", "BВ", "CĆÇС", "EÈÉÊËĘЕЁ", "GĞ", "HН", "IÌÍÎÏİ", "KК", "MМ", "NÑŃ", "OÒÓÔÕÖО", "PР", "SŚŞ", "TТ", "UÙÚÛÜ", "XХ", "YŸ", "ZŹŻ", "ИЙ",
    ];

    // First letter, then units and the letters that they are added before.
    private static readonly string[] pairs =
    [
        "A -9 Y -8 UVW -7 T -4 CGOQ 4 AX", "B -6 Y -5 VW -4 TU -3 A", "C -6 U -5 T -4 AVWXY", "D -5 Y -4 AUVW -3 T", "F -6 A -4 J",
        "G -8 Y -7 VW -6 ATU -5 X -3 BDEFHIKLMNPRZ", "J -7 A -6 J -3 CGOQZ", "K 4 AX", "L -8 Y -7 UVW -6 T -3 CGOQ", "N -6 A -5 J", "O -5 Y -4 AUVW -3 T",
        "P -6 A -5 U -4 J", "Q -10 Y -9 VW -8 TU -6 J -5 CGOQ -4 S", "R -7 VY -6 UW -5 T", "S -6 VY -5 ATUW -3 X",
        "T -7 A -6 J -3 CGOQZ", "U -7 A -6 J -3 CGOQZ", "V -8 A -7 J -4 CGOQ -3 SZ 4 VWXY",
        "W -8 A -7 J -4 CGOQ -3 SZ 4 VWXY", "X 4 AX", "Y -9 A -7 J -5 CGOQ -4 S -3 Z 4 VWXY", "Z -3 U", "A -8 Ч -6 Ъ -5 Ф -4 ŒЭ -3 У 4 Æ",
        "B -5 Ч -4 Д -3 ẞЖЗЪЯ", "C -5 Д -4 ÆŒẞФЧ -3 ŁЖЯ", "D -4 Æ -3 ẞ", "F -6 Æ -5 ẞ", "G -4 ẞ -3 Æ", "J -6 Æ -5 ẞ -3 Œ",
        "K -4 Ф 4 Æ", "N -4 Æẞ -3 Œ", "O -6 Д -5 ЖЛ -4 ÆУЧ -3 ẞЗЭЯ", "P -9 ДЛ -7 Æ -5 Ж -4 ẞ -3 ЗУЧЭЯ",
        "Q -3 ŒẞŁ", "S -3 Æẞ", "T -7 ÆДЛ -5 ẞ -3 ŒЯ", "U -6 Æ -5 ẞ -3 Œ", "V -8 Æ -6 ẞ -4 Œ", "W -7 Æ -6 ẞ -4 Œ",
        "X -4 Ф 4 Æ", "Y -8 Æ -6 Œẞ", "ẞ -4 Y -3 ATUVWÆẞ", "Ł -9 V -8 WY -7 T -6 U -3 CGOQŒ", "Б -5 Ч -4 ДT -3 ЖЗЪЯ",
        "Г -8 AЛ -7 Д -3 Я", "Ж -4 Ф", "З -4 ДЧ -3 Ж", "У -10 A -9 ДЛ -6 Ф -5 OЯ -4 C -3 ЗЭ 4 УX", "Ф -7 ДЖЛ -6 УX -5 AЗЭ -4 ЧЯ 4 Ф", "Ъ -8 T -7 ЧЪ -3 ЖЗУЯ",
        "Ь -8 T -7 ЧЪ -3 ЖЗУЯ", "Э -6 Д -5 ЖЛ -4 AXЧ -3 ЗTУЭЯ", "Ю -6 Д -5 Л -4 AЖЧ -3 ЗУXЭЯ",
    ];

    private static readonly ConcurrentDictionary<string, SKPath> shapes = []; // by their files, in picture units

    /// <summary>
    /// From a sign to its index in the letters. Whatever is not in here gets 0, the missing letter,
    /// which has neither width nor shape.
    /// </summary>
    private readonly Dictionary<int, int> glyphs = new() { [' '] = Space, ['\u00a0'] = Space };
    /// <summary>
    /// The index is the glyph number, so entries may only be appended. The first two are the
    /// missing letter and the space; neither has a file.
    /// </summary>
    private readonly List<(string? File, float Advance)> letters = [(null, 0f), (null, 0.34f)];
    /// <summary>
    /// Keyed by glyph numbers, left before right, so that small letters are spaced like their
    /// capitals without entries of their own.
    /// </summary>
    private readonly Dictionary<(int, int), float> kernings = [];

    public DrawnLetters()
    {
        for (char letter = 'A'; letter <= 'Z'; letter++)
        {
            AddLetter(letter, char.ToLowerInvariant(letter).ToString());
            // Reads the number that AddLetter has just stored, so the pictures of A to Z must
            // exist: the indexer throws for a missing key.
            glyphs[char.ToLowerInvariant(letter)] = glyphs[letter];
        }
        for (char figure = '0'; figure <= '9'; figure++)
            AddLetter(figure, figure.ToString());
        foreach (var (sign, name) in signs)
            AddLetter(sign, name);
        foreach (var (sign, name) in capitals)
        {
            AddLetter(sign, name);
            glyphs[char.ToLowerInvariant(sign)] = glyphs[sign];
        }
        AddLetter('ẞ', "s_sharp");
        glyphs['ß'] = glyphs['ẞ'];
        AddLetter('İ', "i_dot");
        glyphs['ı'] = glyphs['I'];
        // Must come after all letters were added, because ReadPairs stores glyph numbers: a letter
        // that is not known yet would be filed as 0.
        foreach (var row in pairs)
            ReadPairs(row.Split(' '));
    }

    /// <summary>Turkish has two letters I, and the small one with a dot belongs to the capital with a dot.</summary>
    public bool DotsCapitalI
    {
        // Both capitals are loaded beforehand and İ is kin of I, so switching changes this one
        // entry and needs no new distances.
        set => glyphs['i'] = glyphs[value ? 'İ' : 'I'];
    }

    // 130 units from line to line.
    public override float Ascent => 1.12f;
    public override float Descent => 0.18f;
    /// <summary>
    /// The font size is the height of a capital: 100 picture units times Unit.
    /// </summary>
    public override float CapHeight => 1f;
    public override float LineGap => 0.1f; // air for accents

    public override int GlyphOf(int sign) => glyphs.GetValueOrDefault(sign);

    public override float Advance(int glyph) => letters[glyph].Advance;

    /// <summary>
    /// Takes signs, not glyph numbers. Pairs that the table does not name, such as those with a
    /// space, get 0.
    /// </summary>
    public override float Kerning(int left, int right) => kernings.GetValueOrDefault((GlyphOf(left), GlyphOf(right)));

    public override SKPath? Shape(int glyph, float pixelSize)
    {
        if (letters[glyph].File is not { } file)
            return null;
        // Works on a copy, because Transform changes a path in place and GlyphAtlas disposes of
        // what it gets, while the cached path must stay in picture units for the next size.
        var shape = new SKPath(shapes.GetOrAdd(file, Read));
        // At 50 pixels the factor is 0.5, which makes a capital 50 pixels high. Nothing is moved,
        // so the picture itself must have its origin on the base line.
        shape.Transform(SKMatrix.CreateScale(pixelSize * Unit, pixelSize * Unit));
        return shape;
    }

    private static SKPath Read(string file)
    {
        // The blank in front keeps attributes that merely end in d, such as id, from matching.
        const string PathStart = " d=\"";
        var text = Pictures.Read(file);
        int start = text.IndexOf(PathStart, StringComparison.Ordinal) + PathStart.Length;
        // Only the first path of a picture is taken, up to its closing quote. Data that cannot be
        // parsed gives an empty path, which GlyphAtlas treats like a blank.
        return SKPath.ParseSvgPathData(text[start..text.IndexOf('"', start)]) ?? new SKPath();
    }

    private void AddLetter(char sign, string name)
    {
        if (Pictures.Find("letter/" + name) is not { } picture)
            return;
        // The count before the Add is the index that the new entry will get, so this has to stay
        // in front of it.
        glyphs[sign] = letters.Count;
        // The frame of the picture sets the advance: 62 units wide means 0.62 of the font size.
        letters.Add((picture.File, picture.Frame.Width * Unit));
    }

    /// <summary>
    /// After the first letter, numbers and letters take turns. In "A -9 Y" the -9 becomes -0.09 of
    /// the font size, for all kin of A before all kin of Y, so À and Ÿ move together as far as A
    /// and Y. If a pair is named twice, the later one counts.
    /// </summary>
    private void ReadPairs(string[] row)
    {
        for (int i = 1; i < row.Length; i += 2)
        {
            float kerning = int.Parse(row[i], CultureInfo.InvariantCulture) * Unit;
            foreach (char left in KinOf(row[0]))
            {
                foreach (char sign in row[i + 1])
                {
                    foreach (char right in KinOf(sign.ToString()))
                        kernings[(GlyphOf(left), GlyphOf(right))] = kerning;
                }
            }
        }
    }

    /// <summary>
    /// Only the first letter of a row stands for its kin: O gives the whole row, but Ö gives just
    /// itself. The pairs therefore have to name first letters to reach the others.
    /// </summary>
    private static string KinOf(string letter) => Array.Find(kin, row => row[0] == letter[0]) ?? letter;
}
