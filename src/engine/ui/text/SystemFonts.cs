using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// Finds letters that we do not bring along, as players' names may have them, in the fonts of their system. Nothing is read before the first
/// such letter is needed.
/// </summary>
internal static class SystemFonts
{
    private const long SmallestFile = 1_000_000; // bytes; a font with thousands of signs is never smaller, and most others need not be opened

    private static readonly string[] endings = [".ttf", ".ttc", ".otf", ".otc"];

    private const string BestFace = " SC"; // how the name of a face ends that has the Chinese forms
    private static readonly string[] bestFiles = ["CJK", "SourceHanSans", "msyh", "PingFang", "wqy", "Fallback"];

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
        if ((Open(SKFontManager.Default.MatchCharacter(sign), sign) ?? Search(sign)) is { } found)
        {
            opened.Add(found);
            return (found, found.GlyphOf(sign));
        }
        missing.Add(sign >> 8);
        Log.Warn($"No font on this system has the letter U+{sign:X4}; texts that need it stay incomplete.");
        return null;
    }

    private static TypeFace? Search(int sign)
    {
        foreach (var file in files ??= ListFiles())
        {
            if (Open(FromFile(file), sign) is not { } face)
                continue;
            Log.Info($"Letters such as U+{sign:X4} come from {Path.GetFileName(file)}.");
            return face;
        }

        return null;
    }

    /// <summary>One file may hold the same signs as several countries write them.</summary>
    private static SKTypeface? FromFile(string file)
    {
        if (Path.GetExtension(file) is ".ttc" or ".otc")
        {
            for (int i = 0; SKTypeface.FromFile(file, i) is { } face; i++)
            {
                if (face.FamilyName.EndsWith(BestFace, StringComparison.Ordinal))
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
        int at = Array.FindIndex(bestFiles, name => Has(file, name));
        return at < 0 ? bestFiles.Length : at;
    }

    private static bool Has(string file, string name) => Path.GetFileName(file).Contains(name, StringComparison.OrdinalIgnoreCase);
}
