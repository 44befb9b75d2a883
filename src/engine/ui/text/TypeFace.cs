using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>A typeface from a font file.</summary>
internal sealed class TypeFace : FontFace
{
    private readonly SKTypeface typeface;
    private readonly bool isFattened;
    private readonly SKFont measuring; // one unit of the font file is one pixel
    private readonly float unit;
    private readonly Dictionary<int, float> advances = [];
    private readonly Dictionary<(int, int), float> kernings = [];
    private readonly byte[]? file; // read as long as there are pairs to ask for
    private readonly HarfBuzzSharp.Font? pairs;
    private readonly HarfBuzzSharp.Buffer pair = new();

    // Only distances: the typeface would also turn "->" into an arrow.
    private static readonly Feature[] plain = [Feature.Parse("liga=0"), Feature.Parse("calt=0"), Feature.Parse("clig=0")];

    /// <summary>
    /// The bytes of the file have to be pinned. Fonts of the system come without them: they serve writings that have no kerning.
    /// </summary>
    public TypeFace(SKTypeface typeface, byte[]? file = null, bool isFattened = false)
    {
        this.isFattened = isFattened;
        this.typeface = typeface;
        unit = 1f / typeface.UnitsPerEm;
        measuring = new SKFont(typeface, typeface.UnitsPerEm) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        measuring.GetFontMetrics(out var metrics);
        Ascent = -metrics.Ascent * unit;
        Descent = metrics.Descent * unit;
        CapHeight = metrics.CapHeight > 0f ? metrics.CapHeight * unit : 0.7f;
        if (file == null)
            return;
        this.file = file;
        using var blob = new Blob(Marshal.UnsafeAddrOfPinnedArrayElement(file, 0), file.Length, MemoryMode.ReadOnly);
        using var face = new Face(blob, 0);
        pairs = new HarfBuzzSharp.Font(face);
        pairs.SetFunctionsOpenType();
    }

    public override float Ascent { get; }
    public override float Descent { get; }
    public override float CapHeight { get; }

    public override int GlyphOf(int sign) => measuring.GetGlyph(sign);

    public override float Advance(int glyph)
    {
        if (!advances.TryGetValue(glyph, out float advance))
            advances.Add(glyph, advance = measuring.MeasureText([(ushort)glyph]) * unit);
        return advance;
    }

    public override float Kerning(int left, int right)
    {
        if (file == null)
            return 0f;
        if (!kernings.TryGetValue((left, right), out float kerning))
            kernings.Add((left, right), kerning = MeasurePair(left, right));
        return kerning;
    }

    /// <summary>The same face for bold texts, where the system has only the plain one.</summary>
    public TypeFace Fattened => field ??= new TypeFace(typeface, isFattened: true);

    public override SKPath? Shape(int glyph, float pixelSize)
    {
        using var font = new SKFont(typeface, pixelSize) { Embolden = isFattened, Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        return font.GetGlyphPath((ushort)glyph);
    }

    private float MeasurePair(int left, int right)
    {
        pair.ClearContents();
        pair.AddCodepoints([left, right]);
        pair.GuessSegmentProperties();
        pairs!.Shape(pair, plain);
        return pair.GetGlyphPositionSpan()[0].XAdvance * unit - Advance(GlyphOf(left));
    }
}
