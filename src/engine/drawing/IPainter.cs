namespace Cindervale.Engine;

/// <summary>The graphics card, as far as the engine needs one. <see cref="NoPainter"/> stands in where there is none.</summary>
internal interface IPainter
{
    /// <summary>Replaces a part of a texture. Pixels are premultiplied, red in the lowest byte, upper row first.</summary>
    void Write(Texture texture, int level, int x, int y, int width, int height, ReadOnlySpan<uint> pixels);

    /// <summary>Gives back what the card holds for a texture.</summary>
    void Free(Texture texture);

    /// <summary>From here on everything goes to this texture, or to the frame for the screen. Without a background it is drawn over what is there.</summary>
    void Begin(RenderTexture? target, Color? background);

    /// <summary>Draws all that the batch has collected; the matrix leads from its units to -1 to 1.</summary>
    void Draw(QuadBatch batch, in Matrix3x2 toView);

    /// <summary>Changes what is in the frame so far, as <see cref="ScreenEffects"/> say.</summary>
    void ApplyScreenEffects();

    /// <summary>Shows the finished frame on the screen.</summary>
    void Show();

    /// <summary>Copies the last finished frame into a texture of any size.</summary>
    void CopyFrame(RenderTexture into);

    /// <summary>Reads a texture, upper row first. False where there are no pixels.</summary>
    bool Read(RenderTexture texture, Span<uint> pixels);
}

internal sealed class NoPainter : IPainter
{
    public void Write(Texture texture, int level, int x, int y, int width, int height, ReadOnlySpan<uint> pixels) { }
    public void Free(Texture texture) { }
    public void Begin(RenderTexture? target, Color? background) { }
    public void Draw(QuadBatch batch, in Matrix3x2 toView) { }
    public void ApplyScreenEffects() { }
    public void Show() { }
    public void CopyFrame(RenderTexture into) { }
    public bool Read(RenderTexture texture, Span<uint> pixels) => false;
}
