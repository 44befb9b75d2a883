using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// Finds letters that we do not bring along, above all Chinese, Japanese and Korean ones, in the fonts of the player's system. Nothing
/// is read before the first such letter is needed.
/// </summary>
internal static class SystemFonts
{
    private static readonly string[] endings = [".ttf", ".ttc", ".otf", ".otc"];

    // Parts of the names of font files that hold many writings, best first.
    private static readonly string[] likely = ["CJK", "SourceHan", "Fallback", "wqy", "Nanum", "msyh", "malgun", "YuGoth", "meiryo", "PingFang", "Hiragino", "AppleSDGothic", "Unicode"];

    private static readonly List<TypeFace> opened = [];
    private static readonly HashSet<int> missing = []; // blocks of 256 signs for which no font was found
    private static List<string>? files;

    public static (TypeFace Face, int Glyph)? Find(int sign)
    {
        foreach (var face in opened)
        {
            if (face.GlyphOf(sign) is > 0 and var glyph)
                return (face, glyph);
        }

        if (missing.Contains(sign >> 8))
            return null;
        if (SKFontManager.Default.MatchCharacter(sign) is { } matched && Open(matched, sign) is { } known)
            return known;
        files ??= ListFiles();
        foreach (var file in files)
        {
            if (SKTypeface.FromFile(file) is { } typeface && Open(typeface, sign) is { } found)
            {
                Log.Info($"Letters such as U+{sign:X4} come from {Path.GetFileName(file)}.");
                return found;
            }
        }

        missing.Add(sign >> 8);
        Log.Warn($"No font on this system has the letter U+{sign:X4}; texts that need it stay incomplete.");
        return null;
    }

    private static (TypeFace, int)? Open(SKTypeface typeface, int sign)
    {
        var face = new TypeFace(typeface);
        if (face.GlyphOf(sign) is not (> 0 and var glyph))
        {
            typeface.Dispose();
            return null;
        }
        opened.Add(face);
        return (face, glyph);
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
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*", options))
            .Where(file => endings.Contains(Path.GetExtension(file), StringComparer.OrdinalIgnoreCase))
            .OrderBy(Rank).ThenBy(file => file, StringComparer.Ordinal)];
    }

    private static int Rank(string file)
    {
        int at = Array.FindIndex(likely, part => Path.GetFileName(file).Contains(part, StringComparison.OrdinalIgnoreCase));
        return at < 0 ? likely.Length : at;
    }
}
