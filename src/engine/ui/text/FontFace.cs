using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>Letters of one design. All measures are parts of the font size.</summary>
internal abstract class FontFace
{
    private static long faces;

    /// <summary>Tells it from all others.</summary>
    public readonly long Number = Interlocked.Increment(ref faces);

    /// <summary>Above and below the base line; together the height of a line.</summary>
    public abstract float Ascent { get; }
    public abstract float Descent { get; }

    /// <summary>Added between two lines.</summary>
    public virtual float LineGap => 0f;

    /// <summary>The height of a capital letter.</summary>
    public abstract float CapHeight { get; }

    /// <summary>The number of the letter for a sign; 0 if there is none.</summary>
    public abstract int GlyphOf(int sign);

    public abstract float Advance(int glyph);

    /// <summary>Added between two neighbouring signs.</summary>
    public abstract float Kerning(int left, int right);

    /// <summary>The shape of a letter around its origin on the base line, y down, at a size in pixels. Null for blanks.</summary>
    public abstract SKPath? Shape(int glyph, float pixelSize);
}
