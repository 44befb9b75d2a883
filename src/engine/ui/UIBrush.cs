namespace Cindervale.Engine;

/// <summary>
/// What the parts of a canvas draw with. It counts in pixels, so that edges and letters can lie on whole ones, cuts everything at the
/// masks, fades it as the groups say, and keeps it for the following frames.
/// </summary>
internal sealed class UIBrush
{
    private const int MostCorners = 16;
    private const float SmallestGlyph = 0.05f, LargestGlyph = 40f; // pixels for a unit
    private const int LookBack = 6; // pieces; each costs the graphics card a call

    /// <summary>Quads with one texture, or something that draws itself.</summary>
    private sealed class Piece
    {
        private QuadBatch? quads;

        /// <summary>Made with the first quad: what draws itself needs none.</summary>
        public QuadBatch Quads => quads ??= new QuadBatch(room: 32);

        public Texture? Texture;
        public UIGraphic? Live;
        public Box Bounds; // of the quads, or the clip
        public float Alpha;

        public void Clear() => quads?.Clear(null);
    }

    private readonly List<Piece> pieces = [];
    private readonly List<Piece> free = [];
    private Matrix3x2 fromWorld, toWorld;
    private bool wantsWholePixels;

    private static readonly Box everywhere = new(new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));

    public float Alpha = 1f;

    /// <summary>Nothing appears outside of these pixels.</summary>
    public Box Clip = everywhere;

    /// <summary>From the units of the element that is being drawn to pixels.</summary>
    public Matrix3x2 ToPixels { get; private set; }

    /// <summary>The element is upright and not mirrored, and its canvas wants edges on whole pixels.</summary>
    public bool IsUpright { get; private set; }
    public bool WantsWholePixels { get; private set; }

    /// <summary>
    /// Pixels for a unit of the element in which letters are made. What grows or shrinks takes one of few sizes and is stretched to
    /// its own, else every frame of a movement would bring letters of its own.
    /// </summary>
    public float GlyphScale { get; private set; }

    /// <summary>The letters need no stretching.</summary>
    public bool HasGlyphScale { get; private set; }

    /// <summary>Pixels for a unit of the canvas.</summary>
    public float CanvasScale { get; private set; }

    /// <summary>Something could not be drawn yet; the canvas tries again in the next frame.</summary>
    public bool IsWaiting { get; private set; }

    public bool IsShut => Clip.Width <= 0f || Clip.Height <= 0f;

    public bool Begin(in Matrix3x2 worldToPixels, float pixelsPerUnit, bool wholePixels)
    {
        for (int i = pieces.Count - 1; i >= 0; i--) // each has the size for what it held, and mostly holds the same again
            free.Add(pieces[i]);
        pieces.Clear();
        IsWaiting = false;
        Alpha = 1f;
        Clip = everywhere;
        fromWorld = worldToPixels;
        CanvasScale = pixelsPerUnit;
        wantsWholePixels = wholePixels;
        return Matrix3x2.Invert(worldToPixels, out toWorld);
    }

    public void Enter(in Matrix3x2 elementToWorld)
    {
        ToPixels = elementToWorld * fromWorld;
        IsUpright = MathF.Abs(ToPixels.M12) < 1e-4f && MathF.Abs(ToPixels.M21) < 1e-4f && ToPixels.M11 > 0f && ToPixels.M22 > 0f;
        WantsWholePixels = wantsWholePixels && IsUpright;

        float scale = new Vector2(ToPixels.M21, ToPixels.M22).Length();
        if (MathF.Abs(scale - CanvasScale) < 0.002f * CanvasScale) // as nearly everything is
        {
            (HasGlyphScale, GlyphScale) = (true, Math.Clamp(scale, SmallestGlyph, LargestGlyph));
            return;
        }

        float growth = MathF.Log(scale / CanvasScale) / MathF.Log(1.25f);
        float step = MathF.Ceiling(growth - 0.01f);
        HasGlyphScale = MathF.Abs(growth - step) < 0.01f;
        GlyphScale = Math.Clamp(HasGlyphScale ? scale : CanvasScale * MathF.Pow(1.25f, step), SmallestGlyph, LargestGlyph);
    }

    /// <summary>Narrows the clip to a box of an element.</summary>
    public void Cut(in Box local, in Matrix3x2 elementToWorld)
    {
        var box = local.Transformed(elementToWorld * fromWorld);
        if (wantsWholePixels)
            box = new Box(Round(box.Min), Round(box.Max));
        Clip = Clip.Shared(box);
    }

    /// <summary>A part of a picture in an upright box, given in units of the element.</summary>
    public void Add(Texture texture, in Box local, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        if (IsUpright)
        {
            var box = new Box(Vector2.Transform(local.Min, ToPixels), Vector2.Transform(local.Max, ToPixels));
            if (WantsWholePixels)
                box = new Box(Round(box.Min), Round(box.Max));
            AddPixels(texture, box, uvMin, uvMax, color);
            return;
        }
        Span<QuadVertex> corners =
        [
            new(new Vector2(local.Min.X, local.Max.Y), uvMin, color, 0),
            new(local.Max, new Vector2(uvMax.X, uvMin.Y), color, 0),
            new(new Vector2(local.Max.X, local.Min.Y), uvMax, color, 0),
            new(local.Min, new Vector2(uvMin.X, uvMax.Y), color, 0),
        ];
        AddShape(texture, corners);
    }

    /// <summary>A part of a picture in an upright box of pixels.</summary>
    public void AddPixels(Texture texture, in Box box, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        var cut = box.Shared(Clip);
        if (cut.Width <= 0f || cut.Height <= 0f)
            return;
        if (cut != box)
        {
            var perPixel = (uvMax - uvMin) / box.Size;
            uvMax -= new Vector2(box.Max.X - cut.Max.X, cut.Min.Y - box.Min.Y) * perPixel;
            uvMin += new Vector2(cut.Min.X - box.Min.X, box.Max.Y - cut.Max.Y) * perPixel;
        }
        var corner = Vector2.Transform(new Vector2(cut.Min.X, cut.Max.Y), toWorld);
        PieceFor(texture, cut)
            .Add(corner, new Vector2(toWorld.M11, toWorld.M12) * cut.Width, new Vector2(toWorld.M21, toWorld.M22) * -cut.Height, texture, uvMin, uvMax, color);
    }

    /// <summary>Any shape without dents, its corners in order and in units of the element.</summary>
    public void AddShape(Texture texture, ReadOnlySpan<QuadVertex> corners)
    {
        Span<QuadVertex> shape = stackalloc QuadVertex[MostCorners];
        Span<QuadVertex> cut = stackalloc QuadVertex[MostCorners];
        int count = corners.Length;
        for (int i = 0; i < count; i++)
            shape[i] = corners[i] with { Place = Vector2.Transform(corners[i].Place, ToPixels) };

        for (int side = 0; side < 4 && count > 0; side++)
        {
            int kept = 0;
            for (int i = 0; i < count; i++)
            {
                var (here, next) = (shape[i], shape[(i + 1) % count]);
                float inside = Inside(here.Place, side), nextInside = Inside(next.Place, side);
                if (inside >= 0f)
                    cut[kept++] = here;
                if (inside >= 0f != nextInside >= 0f)
                {
                    float part = inside / (inside - nextInside);
                    cut[kept++] = here with { Place = Vector2.Lerp(here.Place, next.Place, part), Uv = Vector2.Lerp(here.Uv, next.Uv, part) };
                }
            }
            count = kept;
            var rest = shape;
            shape = cut;
            cut = rest;
        }

        if (count < 3)
            return;
        var bounds = new Box(shape[0].Place, shape[0].Place);
        for (int i = 0; i < count; i++)
        {
            bounds = bounds.With(new Box(shape[i].Place, shape[i].Place));
            shape[i].Place = Vector2.Transform(shape[i].Place, toWorld);
        }

        var quads = PieceFor(texture, bounds);
        for (int i = 1; i + 1 < count; i += 2)
            quads.Add(texture, shape[0], shape[i], shape[i + 1], shape[Math.Min(i + 2, count - 1)]);
    }

    /// <summary>Calls this part in every frame, at this place among the others.</summary>
    public void AddLive(UIGraphic graphic)
    {
        var piece = TakePiece(null, Clip);
        piece.Live = graphic;
        piece.Alpha = Alpha;
    }

    /// <summary>Hands everything over that was drawn since <see cref="Begin"/>.</summary>
    public void Replay(QuadBatch batch)
    {
        foreach (var piece in pieces)
        {
            if (piece.Live == null)
            {
                batch.Add(piece.Quads);
                continue;
            }
            bool isCut = piece.Bounds != everywhere;
            if (isCut)
                batch.PushClip(piece.Bounds);
            piece.Live.DrawLive(batch, piece.Alpha);
            if (isCut)
                batch.PopClip();
        }
    }

    /// <summary>
    /// The quads that these pixels can join. What covers nothing that came after an earlier piece may go back to it: so all rows of a list
    /// share one piece for their frames and one for their letters.
    /// </summary>
    private QuadBatch PieceFor(Texture texture, in Box bounds)
    {
        for (int i = pieces.Count - 1, end = Math.Max(0, pieces.Count - LookBack); i >= end; i--)
        {
            var piece = pieces[i];
            if (piece.Texture == texture)
            {
                piece.Bounds = piece.Bounds.With(bounds);
                return piece.Quads;
            }
            if (piece.Live != null || piece.Bounds.Overlaps(bounds))
                break;
        }

        return TakePiece(texture, bounds).Quads;
    }

    private Piece TakePiece(Texture? texture, in Box bounds)
    {
        var piece = free.Count > 0 ? free[^1] : new Piece();
        if (free.Count > 0)
            free.RemoveAt(free.Count - 1);
        piece.Clear();
        (piece.Texture, piece.Live, piece.Bounds) = (texture, null, bounds);
        pieces.Add(piece);
        return piece;
    }

    /// <summary>How far a point lies on the inner side of one edge of the clip.</summary>
    private float Inside(Vector2 point, int side) => side switch
    {
        0 => point.X - Clip.Min.X,
        1 => Clip.Max.X - point.X,
        2 => point.Y - Clip.Min.Y,
        _ => Clip.Max.Y - point.Y,
    };

    public static Vector2 Round(Vector2 pixel) => new(MathF.Floor(pixel.X + 0.5f), MathF.Floor(pixel.Y + 0.5f));

    public void Wait() => IsWaiting = true;
}
