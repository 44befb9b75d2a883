using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// The typefaces that we bring along for writings with thousands of signs: "Japanese.ttf" for everything, and "Japanese-Heading.ttf", which only has
/// the letters of our own headings. Nothing is read before the first such letter is needed.
/// </summary>
internal static class ShippedFonts
{
    private static readonly string folder = Path.Combine(Files.ShippedFolder, "fonts");
    private static readonly Dictionary<string, TypeFace?> opened = [];
    private static string[] writings = ["ChineseSimplified", "Japanese", "Korean"];

    /// <summary>The same sign may look different in each writing: that of the player's language comes first.</summary>
    public static void Prefer(string writing)
    {
        if (Array.IndexOf(writings, writing) > 0)
            writings = [writing, .. writings.Where(other => other != writing)];
    }

    public static (TypeFace Face, int Glyph)? Find(int sign, bool isHeavy)
    {
        foreach (var writing in writings)
        {
            if (Find(sign, writing, isHeavy) is { } found)
                return found;
        }

        return null;
    }

    public static (TypeFace Face, int Glyph)? Find(int sign, string writing, bool isHeavy)
    {
        if (isHeavy && Open(writing + "-Heading") is { } heading && heading.GlyphOf(sign) is > 0 and var heavy)
            return (heading, heavy);
        return Open(writing) is { } face && face.GlyphOf(sign) is > 0 and var glyph ? (isHeavy ? face.Fattened : face, glyph) : null;
    }

    public static TypeFace? Open(string name)
    {
        if (opened.TryGetValue(name, out var face))
            return face;
        var file = SKTypeface.FromFile(Path.Combine(folder, name + ".ttf"));
        if (file == null)
            Log.Warn($"The font {name}.ttf is missing: letters that only it has come from other fonts.");
        opened.Add(name, face = file == null ? null : new TypeFace(file));
        return face;
    }
}
