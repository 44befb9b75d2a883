namespace Cindervale.Engine;

public enum Blend : byte
{
    /// <summary>Covers what is behind it as far as it is opaque.</summary>
    Normal,
    /// <summary>Adds its light: glows, embers, flashes.</summary>
    Additive,
    /// <summary>Picture + picture x light: shines only on what is already drawn.</summary>
    Light,
}

/// <summary>
/// Collects quads in the order in which they shall appear and sends them to the graphics card in few calls. Corners are given in the
/// units of the camera or canvas that is being drawn; colours are premultiplied (<see cref="Color.Packed"/>).
/// </summary>
internal sealed class QuadBatch
{
    /// <summary>A rectangle in local units, placed by a matrix. The uv corners belong to its upper left and lower right.</summary>
    public void Add(in Matrix3x2 place, in Box box, Texture texture, Vector2 uvMin, Vector2 uvMax, uint color, Blend blend = Blend.Normal)
    {
        Add(
            Vector2.Transform(new Vector2(box.Min.X, box.Max.Y), place), Vector2.Transform(box.Max, place),
            Vector2.Transform(new Vector2(box.Max.X, box.Min.Y), place), Vector2.Transform(box.Min, place),
            texture, uvMin, uvMax, color, color, color, color, blend);
    }

    /// <summary>Any four corners, clockwise from the upper left, each with its own colour.</summary>
    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Texture texture, Vector2 uvMin, Vector2 uvMax,
        uint colorA, uint colorB, uint colorC, uint colorD, Blend blend = Blend.Normal)
    {
        if (runs.Count == 0 || runs[^1].Texture != texture || runs[^1].Blend != blend)
            runs.Add(new Run(texture, blend, vertices.Count));
        vertices.Add(new Vertex(a, uvMin, colorA));
        vertices.Add(new Vertex(b, new Vector2(uvMax.X, uvMin.Y), colorB));
        vertices.Add(new Vertex(c, uvMax, colorC));
        vertices.Add(new Vertex(d, new Vector2(uvMin.X, uvMax.Y), colorD));
    }

    /// <summary>Until <see cref="PopClip"/>, nothing appears outside this box (in pixels, y up). Clips nest.</summary>
    public void PushClip(in Box pixels) => clips.Push(clips.Count == 0 ? pixels : pixels.Shared(clips.Peek()));

    public void PopClip() => clips.Pop();

    private readonly List<Vertex> vertices = [];
    private readonly List<Run> runs = [];
    private readonly Stack<Box> clips = new();

    private readonly record struct Vertex(Vector2 Place, Vector2 Uv, uint Color);
    private readonly record struct Run(Texture Texture, Blend Blend, int FirstVertex);
}
