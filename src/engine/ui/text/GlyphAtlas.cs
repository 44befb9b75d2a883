using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>Where the pixels of a letter are, and where they belong: so far right of and above its origin on the base line.</summary>
internal sealed record GlyphPixels(Texture Page, Vector2 UvMin, Vector2 UvMax, Box Place)
{
    /// <summary>For blanks.</summary>
    public static readonly GlyphPixels Nothing = new(Texture.White, Vector2.Zero, Vector2.Zero, default);
}

/// <summary>
/// Letters as pixels. Each is drawn once for every size in which it appears, so that it is as sharp as the screen allows, and for four
/// places between two pixels, so that the distances in a word are even.
/// </summary>
internal static class GlyphAtlas
{
    public const int Steps = 4; // to a pixel, for sizes, widths of outlines and places

    private const int PageSize = 1024;
    private const int MostPages = 12; // then sizes have changed so often that most letters are no longer in use

    // By all that Get is asked for, in one number: a key of our own would have to be compiled first.
    private static readonly Dictionary<long, GlyphPixels> known = [];
    private static Atlas atlas = new(PageSize, levels: 1);

    /// <summary>Goes up when all letters were thrown away. Whoever keeps some draws them again.</summary>
    public static int Version { get; private set; }

    /// <summary>All measures in <see cref="Steps"/> of a pixel. With an outline the letter is fattened by that much on all sides.</summary>
    public static GlyphPixels Get(FontFace face, int glyph, int size, int place, int outline)
    {
        long key = (((face.Number << 21 | (long)glyph) << 16 | (long)size) << 2 | (long)place) << 12 | (long)outline;
        if (!known.TryGetValue(key, out var pixels))
            known.Add(key, pixels = Draw(face, glyph, size / (float)Steps, place / (float)Steps, outline / (float)Steps));
        return pixels;
    }

    /// <summary>Makes room if there is little left. Only between two frames.</summary>
    public static void Tidy()
    {
        if (atlas.PageCount <= MostPages)
            return;
        foreach (var page in atlas.Textures)
            page.Free();
        Forget();
    }

    public static void Forget()
    {
        atlas = new Atlas(PageSize, levels: 1);
        known.Clear();
        Version++;
    }

    private static GlyphPixels Draw(FontFace face, int glyph, float size, float place, float outline)
    {
        using var shape = face.Shape(glyph, size);
        if (shape == null || shape.IsEmpty)
            return GlyphPixels.Nothing;
        var bounds = shape.TightBounds;
        int x = (int)MathF.Floor(bounds.Left + place - outline) - 1, y = (int)MathF.Floor(bounds.Top - outline) - 1;
        int width = Math.Min(PageSize, (int)MathF.Ceiling(bounds.Right + place + outline) + 1 - x);
        int height = Math.Min(PageSize, (int)MathF.Ceiling(bounds.Bottom + outline) + 1 - y);

        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        using (var paint = new SKPaint())
        {
            paint.IsAntialias = true;
            paint.Color = 0xffffffff;
            if (outline > 0f)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = outline * 2f;
                paint.StrokeJoin = SKStrokeJoin.Miter; // corners stay as sharp as in all our pictures
                paint.StrokeMiter = 2f;
            }
            canvas.Clear(default(SKColor));
            canvas.Translate(place - x, -y);
            canvas.DrawPath(shape, paint);
        }

        var (page, left, top) = atlas.Place(width, height);
        page.Write(left, top, width, height, MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()));
        var uvMin = new Vector2(left, top) / PageSize;
        return new GlyphPixels(page, uvMin, uvMin + new Vector2(width, height) / PageSize, new Box(new Vector2(x, -y - height), new Vector2(x + width, -y)));
    }
}
