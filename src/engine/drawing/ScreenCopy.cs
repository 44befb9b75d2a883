using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>Pictures of what the player sees: always of the last finished frame, from any code of the main thread.</summary>
public static class ScreenCopy
{
    private const int JpegQuality = 85;

    private static RenderTexture? texture;
    private static int copiedIn = -1;

    /// <summary>Keeps the last finished frame until the next call; costs next to nothing. Without a window it stays empty.</summary>
    public static Texture Take() => Copied();

    /// <summary>The frame that was kept last as a JPEG file, or null without a window. This takes a while.</summary>
    public static byte[]? Jpeg()
    {
        var copy = texture ?? Copied();
        var pixels = new uint[copy.Width * copy.Height];
        if (!Host.Painter.Read(copy, pixels))
            return null;
        using var image = SKImage.FromPixelCopy(
            new SKImageInfo(copy.Width, copy.Height, SKColorType.Rgba8888, SKAlphaType.Opaque), MemoryMarshal.AsBytes(pixels.AsSpan()));
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        return data.ToArray();
    }

    private static RenderTexture Copied()
    {
        int width = Host.Window.Width, height = Host.Window.Height;
        if (texture == null || texture.Width != width || texture.Height != height)
        {
            texture?.Free();
            texture = new RenderTexture(width, height);
            copiedIn = -1;
        }
        if (copiedIn != Clock.FrameNumber)
            Host.Painter.CopyFrame(texture);
        copiedIn = Clock.FrameNumber;
        return texture;
    }
}
