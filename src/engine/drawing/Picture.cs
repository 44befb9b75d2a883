namespace Cindervale.Engine;

/// <summary>
/// A drawing that was loaded by name. Its measures come from the file and are there before, and without, any pixels: units are those of
/// the scene for things of the world (100 picture units are one), and those of the canvas for pictures of the interface.
/// </summary>
public sealed class Picture(string name, Box frame) : IShared
{
    public string Name => name;

    /// <summary>The drawing's frame around its pivot, in picture units, y up.</summary>
    public Box Frame => frame;

    /// <summary>Width and height in world units.</summary>
    public Vector2 WorldSize => frame.Size / 100f;

    /// <summary>Where the pixels are: a page and a part of it from 0 to 1, upper left corner first. The white pixel until it is drawn.</summary>
    public Texture? Page { get; internal set; }
    internal Vector2 UvMin { get; set; }
    internal Vector2 UvMax { get; set; }
    public override string ToString() => name;
}
