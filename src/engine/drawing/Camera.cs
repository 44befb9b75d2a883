namespace Cindervale.Engine;

/// <summary>
/// Looks at the world from the place of its object, turned with it, and draws what it sees on the screen or into a texture. Pixels
/// are counted from the lower left corner.
/// </summary>
public sealed class Camera : Component
{
    [Copied] private int order;

    /// <summary>The camera that shows the play; the screen effects and the distance of sounds go by it.</summary>
    public static Camera? Main { get; set; }

    /// <summary>Half of the visible height in world units.</summary>
    [Copied] public float Size = 10f;

    /// <summary>It looks so far beside the place of its object, in world units.</summary>
    [Copied] public Vector2 Lean;

    /// <summary>World units are pixels of the screen, with the origin in its lower left corner; place and size of the camera do not count.</summary>
    [Copied] public bool MeasuresInPixels;

    /// <summary>
    /// How many times as wide as they say lines of light are drawn. Who looks from further away than usual sets it, so that they stay as wide on the screen: a
    /// warning counts as much there.
    /// </summary>
    [Copied] public float WidthOfLines = 1f;

    /// <summary>How many times as large as they are figures are drawn that grow (<see cref="SortGroup.GrowsAbout"/>). Nothing but their picture changes.</summary>
    [Copied] public float SizeOfFigures = 1f;

    /// <summary>
    /// 0 to 1: how far the scenery gives way to what happens before it. What is bright or gaudy in it sinks, and what is calm stays as it is.
    /// </summary>
    [Copied] public float Hush;

    /// <summary>The scenery ends with this layer.</summary>
    [Copied] public SortingLayer LastOfScenery;

    /// <summary>For a moment, the picture is two flat shapes, and whatever lies before them. Null for as long as it has all its colours.</summary>
    [Copied] public FlatPicture? Flat;

    /// <summary>What the picture starts with; null draws over what the cameras before it have left.</summary>
    [Copied] public Color? Background;

    /// <summary>It paints only that, and leaves the rest of the picture as it is. Null paints all.</summary>
    [Copied] public PartOfPicture? Part;

    /// <summary>
    /// It paints another <see cref="Part"/> of the same picture, as large as this one does, but looks elsewhere. Whoever asks where a place is seen, or what is seen
    /// there, is answered for both.
    /// </summary>
    public Camera? Beside;

    /// <summary>A bit for each <see cref="SceneObject.Layer"/> that it draws.</summary>
    [Copied] public uint LayerMask = uint.MaxValue;

    /// <summary>Null draws on the screen.</summary>
    [Copied] public RenderTexture? Target;

    /// <summary>
    /// Something lies over its whole picture, so none is painted. Meanwhile the pixels of everything that it could show are fetched, near or far: nothing pops
    /// up later.
    /// </summary>
    public bool IsCovered;

    /// <summary>Lower ones draw first. Those that draw into textures belong before those that show the textures.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            Stage.SortCameras();
        }
    }

    /// <summary>Width and height of its picture in pixels.</summary>
    public Vector2 PixelSize => Target != null ? new(Target.Width, Target.Height) : new(Host.Window.Width, Host.Window.Height);

    /// <summary>Width and height of the part of the world that it shows.</summary>
    public Vector2 VisibleSize
    {
        get
        {
            var pixels = PixelSize;
            return MeasuresInPixels ? pixels : new Vector2(Size * 2f * pixels.X / MathF.Max(1f, pixels.Y), Size * 2f);
        }
    }

    /// <summary>The place in the middle of its picture.</summary>
    public Vector2 LooksAt => Object.Position + Lean;

    public float PixelsPerUnit => MeasuresInPixels ? 1f : PixelSize.Y / (Size * 2f);

    /// <summary>What lies behind the part of another camera is far outside of the screen.</summary>
    public Vector2 ToPixel(Vector2 world)
    {
        var camera = For(world);
        var pixel = camera.ToOwnPixel(world);
        return camera.Part is { } part && part.Beyond(pixel) > 0f ? pixel - part.Inwards * PixelSize.Length() : pixel;
    }

    private Vector2 ToOwnPixel(Vector2 world) => (Vector2.Transform(world, ToView) + Vector2.One) * 0.5f * PixelSize;

    /// <summary>For whoever asks for many places at once, of what this camera alone shows.</summary>
    public Matrix3x2 ToPixels => ToView * Matrix3x2.CreateTranslation(1f, 1f) * Matrix3x2.CreateScale(PixelSize * 0.5f);

    /// <summary>This one or that <see cref="Beside"/> it: whose part shows a place, or is nearer to it.</summary>
    public Camera For(Vector2 world)
    {
        if (Beside is not { Part: { } other } || Part is not { } own)
            return this;
        float here = OutsideBy(world), there = Beside.OutsideBy(world);
        if (here <= 0f && there <= 0f)
            (here, there) = (Vector2.Distance(ToOwnPixel(world), own.Middle), Vector2.Distance(Beside.ToOwnPixel(world), other.Middle));
        return there < here ? Beside : this;
    }

    /// <summary>Whether a place is seen, in any part of the picture.</summary>
    public bool Shows(Vector2 world) => For(world).OutsideBy(world) <= 0f;

    /// <summary>Pixels; 0 if it is in its part.</summary>
    private float OutsideBy(Vector2 world)
    {
        var pixel = ToOwnPixel(world);
        return MathF.Max(Part?.Beyond(pixel) ?? 0f, Vector2.Distance(pixel, Vector2.Clamp(pixel, Vector2.Zero, PixelSize)));
    }

    public Vector2 ToWorld(Vector2 pixel)
    {
        if (Beside is { Part: { } part } && part.Beyond(pixel) < 0f)
            return Beside.ToWorld(pixel);
        var fromCentre = (pixel / PixelSize - new Vector2(0.5f)) * VisibleSize;
        return MeasuresInPixels ? pixel : LooksAt + Vector2.TransformNormal(fromCentre, Matrix3x2.CreateRotation(Object.Angle * MathF.PI / 180f));
    }

    /// <summary>The upright box around all that it shows.</summary>
    public Box View
    {
        get
        {
            var half = VisibleSize * 0.5f;
            var pixels = PixelSize;
            var seen = Part?.BoxIn(pixels) ?? new Box(Vector2.Zero, pixels);
            return MeasuresInPixels
                ? new Box(Vector2.Zero, half * 2f)
                : new Box((seen.Min / pixels * 2f - Vector2.One) * half, (seen.Max / pixels * 2f - Vector2.One) * half).Transformed(Matrix3x2.CreateRotation(Object.Angle * MathF.PI / 180f) * Matrix3x2.CreateTranslation(LooksAt));
        }
    }

    /// <summary>Whether one of them shows something of this layer there, or so near to it; with no camera at all, everything counts as seen.</summary>
    /// <param name="within">Units.</param>
    public static bool AnyShows(Vector2 place, int layer, float within) => Stage.IsInView(place, layer, within);

    internal Box latchedView; // as it was when this frame's visibility was settled

    /// <summary>From the world to -1 to 1, which is the picture from its lower left to its upper right corner.</summary>
    internal Matrix3x2 ToView
    {
        get
        {
            var scale = Matrix3x2.CreateScale(new Vector2(2f) / VisibleSize);
            return MeasuresInPixels
                ? scale * Matrix3x2.CreateTranslation(-1f, -1f)
                : Matrix3x2.CreateTranslation(-LooksAt) * Matrix3x2.CreateRotation(-Object.Angle * MathF.PI / 180f) * scale;
        }
    }

    public override void OnEnabled() => Stage.Join(this);
    public override void OnDisabled() => Stage.Leave(this);
}
