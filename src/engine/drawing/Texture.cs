namespace Cindervale.Engine;

/// <summary>Pixels on the graphics card. Without a card it still knows its size.</summary>
public class Texture(int width, int height, int levels = 1) : IShared
{
    /// <summary>One white pixel, for plain areas and ribbons.</summary>
    public static readonly Texture White = new(1, 1);

    public int Width { get; private protected set; } = width;
    public int Height { get; private protected set; } = height;

    /// <summary>How many sizes it holds, each half of the one before; small pictures of large ones stay smooth.</summary>
    internal int Levels => levels;

    /// <summary>What the painter keeps for this texture; nobody else looks inside.</summary>
    internal object? Handle { get; set; }

    /// <summary>Premultiplied pixels, red in the lowest byte, upper row first.</summary>
    public static Texture FromPixels(int width, int height, ReadOnlySpan<uint> pixels)
    {
        var texture = new Texture(width, height);
        texture.Write(0, 0, width, height, pixels);
        return texture;
    }

    /// <summary>Replaces a part, counted from the upper left corner.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<uint> pixels) => Host.Painter.Write(this, 0, x, y, width, height, pixels);

    /// <summary>Frees its memory on the card at once. Drawn afterwards, it is empty.</summary>
    public void Free() => Host.Painter.Free(this);
}

/// <summary>A texture that a <see cref="Camera"/> draws into.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height);
