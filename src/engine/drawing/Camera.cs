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

    /// <summary>What the picture starts with; null draws over what the cameras before it have left.</summary>
    [Copied] public Color? Background;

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

    public Vector2 ToPixel(Vector2 world) => (Vector2.Transform(world, ToView) + Vector2.One) * 0.5f * PixelSize;

    public Vector2 ToWorld(Vector2 pixel)
    {
        var fromCentre = (pixel / PixelSize - new Vector2(0.5f)) * VisibleSize;
        return MeasuresInPixels ? pixel : LooksAt + Vector2.TransformNormal(fromCentre, Matrix3x2.CreateRotation(Object.Angle * MathF.PI / 180f));
    }

    /// <summary>The upright box around all that it shows.</summary>
    public Box View
    {
        get
        {
            var half = VisibleSize * 0.5f;
            return MeasuresInPixels
                ? new Box(Vector2.Zero, half * 2f)
                : new Box(-half, half).Transformed(Matrix3x2.CreateRotation(Object.Angle * MathF.PI / 180f) * Matrix3x2.CreateTranslation(LooksAt));
        }
    }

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
