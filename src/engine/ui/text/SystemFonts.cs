using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// Finds letters that we do not bring along, above all Chinese, Japanese and Korean ones, in the fonts of the player's system. Nothing
/// is read before the first such letter is needed.
/// </summary>
internal static class SystemFonts
{
    private const long SmallestFile = 1_000_000; // bytes; a font with thousands of signs is never smaller, and most others need not be opened

    private static readonly string[] endings = [".ttf", ".ttc", ".otf", ".otc"];

    // A sign that only this language needs, the end of the names of faces that were drawn for it, and parts of the names of its font files,
    // best first.
    private static readonly (string Language, int Sign, string Face, string[] Files)[] languages =
    [
        ("zh", '这', " SC", ["CJK", "SourceHanSans", "msyh", "PingFang", "wqy", "Fallback"]),
        ("ja", 'あ', " JP", ["CJKjp", "SansJP", "YuGoth", "meiryo", "Hiragino", "ipag", "Takao", "VL-Gothic", "CJK"]),
        ("ko", '한', " KR", ["CJKkr", "SansKR", "malgun", "AppleSDGothic", "Nanum", "CJK", "UnDotum"]),
    ];

    private static readonly List<TypeFace> opened = [];
    private static readonly HashSet<int> missing = []; // blocks of 256 signs for which no font was found
    private static List<string>? files;

    /// <summary>The letter from any font that has it; where fonts differ, in its Chinese form.</summary>
    public static (TypeFace Face, int Glyph)? Find(int sign)
    {
        foreach (var face in opened)
        {
            if (face.GlyphOf(sign) is > 0 and var glyph)
                return (face, glyph);
        }

        if (missing.Contains(sign >> 8))
            return null;
        if ((Open(SKFontManager.Default.MatchCharacter(sign), sign) ?? Search(sign, languages[0].Face, static _ => true)) is { } found)
        {
            opened.Add(found);
            return (found, found.GlyphOf(sign));
        }
        missing.Add(sign >> 8);
        Log.Warn($"No font on this system has the letter U+{sign:X4}; texts that need it stay incomplete.");
        return null;
    }

    /// <summary>A font that was made for a language, or at least one that has its letters.</summary>
    public static TypeFace? ForLanguage(string language)
    {
        foreach (var (known, sign, face, names) in languages)
        {
            if (known != language)
                continue;
            var matched = SKFontManager.Default.MatchCharacter(null, [language], sign);
            return Open(matched, sign) ?? Search(sign, face, file => Array.Exists(names, name => Has(file, name))) ?? Find(sign)?.Face;
        }

        return null;
    }

    private static TypeFace? Search(int sign, string faceName, Predicate<string> isWanted)
    {
        foreach (var file in files ??= ListFiles())
        {
            if (!isWanted(file) || Open(FromFile(file, faceName), sign) is not { } face)
                continue;
            Log.Info($"Letters such as U+{sign:X4} come from {Path.GetFileName(file)}.");
            return face;
        }

        return null;
    }

    /// <summary>One file may hold the same signs as several countries write them.</summary>
    private static SKTypeface? FromFile(string file, string faceName)
    {
        if (Path.GetExtension(file) is ".ttc" or ".otc")
        {
            for (int i = 0; SKTypeface.FromFile(file, i) is { } face; i++)
            {
                if (face.FamilyName.EndsWith(faceName, StringComparison.Ordinal))
                    return face;
                face.Dispose();
            }
        }

        return SKTypeface.FromFile(file);
    }

    private static TypeFace? Open(SKTypeface? typeface, int sign)
    {
        if (typeface == null)
            return null;
        var face = new TypeFace(typeface);
        if (face.GlyphOf(sign) > 0)
            return face;
        typeface.Dispose();
        return null;
    }

    private static List<string> ListFiles()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders =
        [
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts), "/usr/share/fonts", "/usr/local/share/fonts",
            Path.Combine(home, ".fonts"), Path.Combine(home, ".local", "share", "fonts"), "/System/Library/Fonts", "/Library/Fonts",
        ];
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return [.. folders.Where(Directory.Exists).Distinct()
            .SelectMany(folder => new DirectoryInfo(folder).EnumerateFiles("*", options))
            .Where(static file => file.Length >= SmallestFile && endings.Contains(file.Extension, StringComparer.OrdinalIgnoreCase))
            .Select(static file => file.FullName)
            .OrderBy(Rank).ThenBy(static file => file, StringComparer.Ordinal)];
    }

    private static int Rank(string file)
    {
        int at = Array.FindIndex(languages[0].Files, name => Has(file, name));
        return at < 0 ? languages[0].Files.Length : at;
    }

    private static bool Has(string file, string name) => Path.GetFileName(file).Contains(name, StringComparison.OrdinalIgnoreCase);
}
