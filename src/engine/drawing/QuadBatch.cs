using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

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

/// <summary>How the stencil takes part in drawing.</summary>
internal enum Stencil : byte
{
    None,
    /// <summary>Leaves no colours; marks the pixels that it covers.</summary>
    Mark,
    /// <summary>Appears only on marked pixels.</summary>
    InsideMarks,

    /// <summary>Only where none did.</summary>
    OutsideMarks,

    /// <summary>The same for a single figure, beside those marks: they last for the whole picture, these until they are wiped away.</summary>
    MarkFigure,
    InsideFigure,
    OutsideFigure,
    WipeFigure,
}

/// <summary>One corner. The flash is a colour laid over the picture, with its strength as alpha.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal record struct QuadVertex(Vector2 Place, Vector2 Uv, uint Color, uint Flash);

/// <summary>Quads that follow each other and go to the card in one call.</summary>
internal struct QuadRun
{
    public Texture Texture;
    public int FirstQuad, Count;
    public bool IsLight;
    public Stencil Stencil;
    public int Clip;
}

/// <summary>
/// Collects quads in the order in which they shall appear, so that they reach the graphics card in few calls. Corners are given in the
/// units of the camera that is being drawn; colours are premultiplied (<see cref="Color.Packed"/>).
/// </summary>
internal sealed partial class QuadBatch(int room = 1024)
{
    private QuadVertex[] vertices = new QuadVertex[4 * room];
    private QuadRun[] runs = new QuadRun[room / 16];
    private int quadCount;
    private int runCount;
    private Box[] clips = new Box[room / 16];
    private int clipCount;
    private int clip = -1;
    private readonly Stack<int> outerClips = new();
    private Stencil stencil;
    private Texture? current; // of the run that the next quad may join without further questions
    private bool currentIsLight;

    /// <summary>Whose picture is being drawn. For widths in pixels and for what faces one camera only.</summary>
    public Camera? Camera { get; private set; }

    public ReadOnlySpan<QuadVertex> Vertices => new(vertices, 0, quadCount * 4);
    public ReadOnlySpan<QuadRun> Runs => new(runs, 0, runCount);
    internal QuadVertex[] VertexArray => vertices;

    /// <summary>The pixels to which a run is limited, y up.</summary>
    public Box ClipOf(in QuadRun run) => clips[run.Clip];

    public void Clear(Camera? camera)
    {
        Camera = camera;
        quadCount = runCount = clipCount = 0;
        clip = -1;
        outerClips.Clear();
        (stencil, current) = (Stencil.None, null);
    }

    /// <summary>A rectangle in local units, placed by a matrix. The uv corners belong to its upper left and lower right.</summary>
    public void Add(in Matrix3x2 place, in Box box, Texture texture, Vector2 uvMin, Vector2 uvMax, uint color, Blend blend = Blend.Normal, uint flash = 0)
    {
        var across = new Vector2(place.M11, place.M12) * box.Width;
        var down = new Vector2(place.M21, place.M22) * -box.Height;
        Add(Vector2.Transform(new Vector2(box.Min.X, box.Max.Y), place), across, down, texture, uvMin, uvMax, color, blend, flash);
    }

    /// <summary>A parallelogram from its upper left corner along two of its edges.</summary>
    public void Add(
        Vector2 corner, Vector2 across, Vector2 down, Texture texture, Vector2 uvMin, Vector2 uvMax, uint color, Blend blend = Blend.Normal, uint flash = 0)
    {
        if (blend == Blend.Additive)
            color &= 0x00ffffff; // premultiplied: what has no alpha covers nothing, and only adds
        var to = Next(texture, blend == Blend.Light);
        to[3] = new QuadVertex(corner + down, new Vector2(uvMin.X, uvMax.Y), color, flash);
        to[2] = new QuadVertex(corner + across + down, uvMax, color, flash);
        to[1] = new QuadVertex(corner + across, new Vector2(uvMax.X, uvMin.Y), color, flash);
        to[0] = new QuadVertex(corner, uvMin, color, flash);
    }

    /// <summary>Any four corners, clockwise from the upper left, each with its own colour.</summary>
    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Texture texture, Vector2 uvMin, Vector2 uvMax,
        uint colorA, uint colorB, uint colorC, uint colorD, Blend blend = Blend.Normal)
    {
        uint kept = blend == Blend.Additive ? 0x00ffffff : uint.MaxValue;
        var to = Next(texture, blend == Blend.Light);
        to[3] = new QuadVertex(d, new Vector2(uvMin.X, uvMax.Y), colorD & kept, 0);
        to[2] = new QuadVertex(c, uvMax, colorC & kept, 0);
        to[1] = new QuadVertex(b, new Vector2(uvMax.X, uvMin.Y), colorB & kept, 0);
        to[0] = new QuadVertex(a, uvMin, colorA & kept, 0);
    }

    /// <summary>Until <see cref="PopClip"/>, nothing appears outside this box (in pixels, y up). Clips nest.</summary>
    public void PushClip(in Box pixels)
    {
        if (clipCount == clips.Length)
            Array.Resize(ref clips, clipCount * 2);
        clips[clipCount] = clip < 0 ? pixels : pixels.Shared(clips[clip]);
        outerClips.Push(clip);
        clip = clipCount++;
        current = null;
    }

    public void PopClip() => (clip, current) = (outerClips.Pop(), null);

    public void Use(Stencil value) => (stencil, current) = (value, null);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Span<QuadVertex> Next(Texture texture, bool isLight)
    {
        if (texture != current || isLight != currentIsLight)
            FindRun(texture, isLight);
        runs[runCount - 1].Count++;
        int first = quadCount++ * 4;
        if (first + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(first, 4);
    }

    private void FindRun(Texture texture, bool isLight)
    {
        (current, currentIsLight) = (texture, isLight);
        if (runCount > 0)
        {
            ref readonly var run = ref runs[runCount - 1];
            if (run.Texture == texture && run.IsLight == isLight && run.Stencil == stencil && run.Clip == clip)
                return;
        }

        if (runCount == runs.Length)
            Array.Resize(ref runs, runCount * 2);
        runs[runCount++] = new QuadRun
        {
            Texture = texture,
            FirstQuad = quadCount,
            IsLight = isLight,
            Stencil = stencil,
            Clip = clip,
        };
    }
}
