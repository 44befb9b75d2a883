using System.Buffers;
using SkiaSharp;
using Svg.Skia;

namespace Cindervale.Engine;

/// <summary>The pixels of one picture on their way from a worker thread to its page, in several sizes, each half of the one before.</summary>
internal sealed class PictureRaster
{
    public const int Levels = 3;

    /// <summary>Pixels around the drawing that repeat its edge, so that neither neighbours nor emptiness bleed in at the smallest size.</summary>
    public const int Rim = 1 << Levels - 1;

    private readonly uint[] pixels;
    private readonly int[] starts = new int[Levels];

    public int Width { get; }
    public int Height { get; }

    /// <summary>The drawing without its rim.</summary>
    public int InnerWidth { get; }
    public int InnerHeight { get; }

    public ReadOnlySpan<uint> Level(int level) => pixels.AsSpan(starts[level], (Width >> level) * (Height >> level));

    public void Return() => ArrayPool<uint>.Shared.Return(pixels);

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

        pixels = ArrayPool<uint>.Shared.Rent(count);
    }

    /// <summary>Draws the text of a picture at a scale of pixels for each picture unit.</summary>
    public static unsafe PictureRaster Draw(string svg, float scale)
    {
        var frame = PictureText.Read(svg).Frame;
        var raster = new PictureRaster(frame.Size * scale);
        fixed (uint* first = raster.pixels)
        {
            using var surface = SKSurface.Create(
                new SKImageInfo(raster.Width, raster.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (IntPtr)first, raster.Width * 4);
            var canvas = surface.Canvas;
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(Rim, Rim);
            canvas.ClipRect(new SKRect(0f, 0f, raster.InnerWidth, raster.InnerHeight));
            // Fills its pixels to the edge, also where the size had to be rounded: tiles must not show gaps.
            canvas.Scale(raster.InnerWidth / frame.Width, raster.InnerHeight / frame.Height);
            canvas.Translate(-frame.Min.X, frame.Max.Y);
            DrawText(svg, frame, canvas);
        }

        raster.ExtendEdges();
        for (int level = 1; level < Levels; level++)
            raster.Halve(level);
        return raster;
    }

    private static void DrawText(string svg, in Box frame, SKCanvas canvas)
    {
        int before = canvas.Save();
        try
        {
            SvgSketch.Draw(svg, canvas);
        }
        catch (Exception failure) when (failure is NotSupportedException or FormatException)
        {
            canvas.RestoreToCount(before);
            canvas.Clear(SKColors.Transparent);
            using var library = new SKSvg();
            canvas.Translate(frame.Min.X, -frame.Max.Y); // it begins at the corner of the frame
            canvas.DrawPicture(library.FromSvg(svg) ?? throw new FormatException("this is no SVG picture"));
        }
    }

    private void ExtendEdges()
    {
        var all = pixels.AsSpan(0, Width * Height);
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
        var to = pixels.AsSpan(starts[level]);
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
