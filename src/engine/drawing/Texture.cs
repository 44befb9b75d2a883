namespace Cindervale.Engine;

/// <summary>Pixels on the graphics card. Without a card it still knows its size.</summary>
public sealed class Texture(int width, int height) : IShared
{
    public int Width => width;
    public int Height => height;

    /// <summary>What the painter keeps for this texture; nobody else looks inside.</summary>
    internal object? Handle { get; set; }
}
