using System.Runtime.InteropServices;
using SkiaSharp;
using Svg.Skia;

namespace Cindervale.Engine;

/// <summary>The pixels of one picture on their way from a worker thread to its page, in several sizes, each half of the one before.</summary>
/// <remarks>They lie outside the managed heap, or hundreds of drawings at once would leave it full of holes for good.</remarks>
internal sealed unsafe class PictureRaster
{
    public const int Levels = 3;

    /// <summary>Pixels around the drawing that repeat its edge, so that neither neighbours nor emptiness bleed in at the smallest size.</summary>
    public const int Rim = 1 << Levels - 1;

    private uint* pixels;
    private readonly int[] starts = new int[Levels];

    public int Width { get; }
    public int Height { get; }

    /// <summary>The drawing without its rim.</summary>
    public int InnerWidth { get; }
    public int InnerHeight { get; }

    /// <summary>Bytes in all sizes.</summary>
    public int Size { get; }

    public ReadOnlySpan<uint> Level(int level) => Pixels(level);

    private Span<uint> Pixels(int level) => new(pixels + starts[level], (Width >> level) * (Height >> level));

    /// <summary>Its pixels are gone from here on.</summary>
    public void Return()
    {
        NativeMemory.Free(pixels);
        pixels = null;
    }

    private PictureRaster(Vector2 size)
    {
        InnerWidth = Math.Max(1, (int)MathF.Round(size.X));
        InnerHeight = Math.Max(1, (int)MathF.Round(size.Y));
        Width = InnerWidth + 3 * Rim - 1 & -Rim;
        Height = InnerHeight + 3 * Rim - 1 & -Rim;
        int count = 0;
        for (int level = 0; level < Levels; level++)
        {
            starts[level] = count;
            count += (Width >> level) * (Height >> level);
        }

        Size = count * sizeof(uint);
        pixels = (uint*)NativeMemory.Alloc((nuint)Size);
    }

    /// <summary>Draws the text of a picture at a scale of pixels for each picture unit.</summary>
    public static PictureRaster Draw(string svg, float scale)
    {
        var frame = PictureText.Read(svg).Frame;
        var raster = new PictureRaster(frame.Size * scale);
        try
        {
            raster.DrawText(svg, frame);
        }
        catch
        {
            raster.Return();
            throw;
        }

        raster.ExtendEdges();
        for (int level = 1; level < Levels; level++)
            raster.Halve(level);
        return raster;
    }

    private void DrawText(string svg, in Box frame)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels, Width * sizeof(uint));
        var canvas = surface.Canvas;
        canvas.Clear(default(SKColor));
        canvas.Translate(Rim, Rim);
        canvas.ClipRect(new SKRect(0f, 0f, InnerWidth, InnerHeight));
        // Fills its pixels to the edge, also where the size had to be rounded: tiles must not show gaps.
        canvas.Scale(InnerWidth / frame.Width, InnerHeight / frame.Height);
        canvas.Translate(-frame.Min.X, frame.Max.Y);
        int before = canvas.Save();
        try
        {
            SvgSketch.Draw(svg, canvas);
        }
        catch (Exception failure) when (failure is NotSupportedException or FormatException)
        {
            canvas.RestoreToCount(before);
            canvas.Clear(default(SKColor));
            using var library = new SKSvg();
            canvas.Translate(frame.Min.X, -frame.Max.Y); // it begins at the corner of the frame
            canvas.DrawPicture(library.FromSvg(svg) ?? throw new FormatException("this is no SVG picture"));
        }
    }

    private void ExtendEdges()
    {
        var all = Pixels(0);
        for (int y = Rim; y < Rim + InnerHeight; y++)
        {
            var row = all.Slice(y * Width, Width);
            row[..Rim].Fill(row[Rim]);
            row[(Rim + InnerWidth)..].Fill(row[Rim + InnerWidth - 1]);
        }

        var upper = all.Slice(Rim * Width, Width);
        for (int y = 0; y < Rim; y++)
            upper.CopyTo(all[(y * Width)..]);
        var lower = all.Slice((Rim + InnerHeight - 1) * Width, Width);
        for (int y = Rim + InnerHeight; y < Height; y++)
            lower.CopyTo(all[(y * Width)..]);
    }

    private void Halve(int level)
    {
        var from = Level(level - 1);
        var to = Pixels(level);
        int width = Width >> level, height = Height >> level;
        for (int y = 0; y < height; y++)
        {
            var upper = from.Slice(y * 4 * width, width * 2);
            var lower = from.Slice(y * 4 * width + width * 2, width * 2);
            for (int x = 0; x < width; x++)
                to[y * width + x] = Mean(upper[x * 2], upper[x * 2 + 1], lower[x * 2], lower[x * 2 + 1]);
        }
    }

    /// <summary>All four channels at once, two in each half of the work.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Even = 0x00ff00ff;
        uint even = (a & Even) + (b & Even) + (c & Even) + (d & Even) + 0x00020002;
        uint odd = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + 0x00020002;
        return even >> 2 & Even | (odd >> 2 & Even) << 8;
    }
}
