namespace Cindervale.Engine;

/// <summary>
/// A drawing that was loaded by name. Its measures and sockets come from the text of its file and are there before, and without, any
/// pixels. 100 picture units are one unit of the world; on a canvas one is one.
/// </summary>
public sealed class Picture : IShared
{
    private PictureText? text;

    internal Picture(string name, string file, Recolouring? recolouring)
    {
        Name = name;
        File = file;
        Recolouring = recolouring;
    }

    /// <summary>Shows a texture of our own making; the pivot is its centre, the size counts in picture units.</summary>
    public Picture(string name, Texture texture, Vector2 size)
    {
        Name = name;
        text = new PictureText(Box.Around(Vector2.Zero, size), []);
        Page = texture;
        UvMax = Vector2.One;
    }

    public string Name { get; }

    /// <summary>The drawing's frame around its pivot, in picture units, y up.</summary>
    public Box Frame => Text.Frame;

    /// <summary>Width and height in world units.</summary>
    public Vector2 WorldSize => Frame.Size / 100f;

    /// <summary>Where another part hangs ("at-head"), in picture units from the pivot, y up; null if this drawing has no such place.</summary>
    public Vector2? Socket(string id) => Text.Sockets.TryGetValue(id, out var place) ? place : null;

    public IReadOnlyDictionary<string, Vector2> Sockets => Text.Sockets;

    /// <summary>Below assets/pictures, without its ending; null for a picture that shows a texture.</summary>
    internal string? File { get; }
    internal Recolouring? Recolouring { get; }

    /// <summary>The same drawing in its own colours; null if these are.</summary>
    internal Picture? Original { get; init; }

    /// <summary>How much larger it is shown than it was drawn.</summary>
    internal float Magnification { get; init; } = 1f;
    internal bool IsAsked { get; set; }

    /// <summary>Null until <see cref="UIBorders"/> has looked them up.</summary>
    internal UIEdges? Borders { get; set; }

    /// <summary>The number of the place where somebody last wanted it in its other colours.</summary>
    internal int LastPlace { get; set; }

    /// <summary>Where the pixels are: a page and a part of it from 0 to 1, upper left corner first. Null until they are there.</summary>
    internal Texture? Page { get; set; }
    internal Vector2 UvMin { get; set; }
    internal Vector2 UvMax { get; set; }

    /// <summary>False while the pixels are still to come; they are asked for by this question.</summary>
    public bool IsReady
    {
        get
        {
            if (Page != null)
                return true;
            Pictures.Want(this);
            return false;
        }
    }

    public override string ToString() => Name;

    private PictureText Text => text ??= Original?.Text ?? Pictures.TextOf(File!);
}
