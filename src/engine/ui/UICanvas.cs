namespace Cindervale.Engine;

public enum UICanvasKind : byte
{
    /// <summary>Fills the picture of its camera and stays before it, wherever that looks.</summary>
    OnCamera,
    /// <summary>Fills the screen; places in the world are pixels.</summary>
    Overlay,
    /// <summary>Lies in the world like any other thing.</summary>
    InWorld,
}

/// <summary>
/// Draws the interface on its object and below it as one piece of the picture. What it has drawn it keeps until something changes. While
/// disabled it shows nothing and costs nothing, but its layout stays. A canvas inside another one has a sorting layer of its own.
/// </summary>
public sealed class UICanvas : Drawable
{
    private const int OverlayLayer = 31; // seen by no camera of the game

    private static readonly List<UICanvas> canvases = [];
    private static Camera? overlayCamera;

    [Copied] private Camera? camera;
    [Copied] private UICanvasKind kind;
    [Copied] private bool isPixelPerfect = true;

    private readonly UIBrush brush = new();
    private float screenScale; // pixels for a unit of a canvas that fills the screen
    private bool isOutdated = true;
    private int pictureMoves, letterVersion;

    /// <summary>Shows every canvas that names no camera, and turns world points into pixels for what lies on none.</summary>
    public static Camera? HudCamera { get; set; }

    /// <summary>The most pixels that a unit takes on any canvas before a camera; pictures are made for it.</summary>
    internal static float FinestScale
    {
        get
        {
            float finest = 1f;
            foreach (var canvas in canvases)
                finest = MathF.Max(finest, canvas.screenScale);
            return finest;
        }
    }

    public UIRect Rect => Object.rect!;

    /// <summary>The camera that it lies on. By default that of the canvas around it, else the <see cref="HudCamera"/>.</summary>
    public Camera? Camera
    {
        get
        {
            if (camera.Exists())
                return camera;
            if (kind == UICanvasKind.Overlay)
                return OverlayCamera;
            return Outer?.Camera ?? (HudCamera.Exists() ? HudCamera : null);
        }
        set
        {
            camera = value;
            FitScreen();
            Redraw();
        }
    }

    public UICanvasKind Kind
    {
        get => Outer?.Kind ?? kind;
        set
        {
            kind = value;
            FitScreen();
            Redraw();
        }
    }

    /// <summary>Edges and letters lie on whole pixels. Better off while it slides or shakes.</summary>
    public bool IsPixelPerfect
    {
        get => isPixelPerfect;
        set
        {
            if (isPixelPerfect == value)
                return;
            isPixelPerfect = value;
            Redraw();
        }
    }

    /// <summary>Pixels for each unit of this canvas.</summary>
    public float PixelsPerUnit => (Camera?.PixelsPerUnit ?? 1f) * MathF.Abs(Object.WorldScale.Y);

    /// <summary>The canvas around this one, or null.</summary>
    public UICanvas? Outer => Above(Object.Parent);

    /// <summary>The nearest canvas on an object or above it, or null.</summary>
    public static UICanvas? Above(SceneObject? thing)
    {
        for (; thing != null; thing = thing.Parent)
        {
            if (thing.rect?.OwnCanvas is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The camera through which an object of the interface is seen.</summary>
    public static Camera? CameraOf(SceneObject thing) => Above(thing) is { } canvas ? canvas.Camera : HudCamera.Exists() ? HudCamera : null;

    /// <summary>Where a world point near that object appears on the screen, in pixels.</summary>
    public static Vector2 ToPixel(SceneObject thing, Vector2 worldPoint) => CameraOf(thing)?.ToPixel(worldPoint) ?? worldPoint;

    public override Box WorldBounds => Kind == UICanvasKind.InWorld
        ? Rect.WorldBox
        : new Box(new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));

    /// <summary>Draws everything anew before the next picture.</summary>
    public void Redraw() => isOutdated = true;

    internal static void RedrawBelow(SceneObject top)
    {
        Above(top)?.Redraw();
        foreach (var canvas in canvases)
        {
            if (canvas.Object.IsInside(top))
                canvas.Redraw();
        }
    }

    internal static void FitAll()
    {
        for (int i = 0; i < canvases.Count; i++)
            canvases[i].FitScreen();
    }

    /// <summary>Takes the size of the screen and the place of its camera.</summary>
    internal void FitScreen()
    {
        if (!HasObject || kind == UICanvasKind.InWorld || Outer != null)
            return;
        if (kind == UICanvasKind.Overlay)
            Object.Layer = OverlayLayer;
        var view = Camera;
        var pixels = view?.PixelSize ?? new Vector2(Host.Window.Width, Host.Window.Height);
        var scaler = Object.Get<UIScaler>() is { Counts: true } own ? own : null;
        float perUnit = scaler?.PixelsPerUnit(pixels) ?? 1f;
        screenScale = perUnit;
        bool isPlain = view is not { MeasuresInPixels: false };
        Object.Position = isPlain ? pixels * 0.5f : view!.LooksAt;
        Object.Angle = isPlain ? 0f : view!.Object.Angle;
        Object.WorldScale = new Vector2(perUnit / (view?.PixelsPerUnit ?? 1f));
        Rect.Size = (scaler?.RoomOn(pixels) ?? pixels) / perUnit;
    }

    internal override void Attached(bool asCopy)
    {
        (Object.rect ?? Object.Add(new UIRect())).PartsChanged();
        Outer?.Redraw(); // it leaves all this to the new canvas
    }

    internal override void Detached()
    {
        Object.rect?.PartsChanged();
        Outer?.Redraw();
    }

    public override void OnEnabled()
    {
        base.OnEnabled();
        canvases.Add(this);
        FitScreen();
        Redraw();
    }

    public override void OnDisabled()
    {
        canvases.Remove(this);
        base.OnDisabled();
    }

    internal override void Draw(QuadBatch batch)
    {
        if (batch.Camera is { } by && Kind != UICanvasKind.InWorld && by.MeasuresInPixels != (Camera?.MeasuresInPixels ?? false))
            return;
        if (isOutdated || pictureMoves != Pictures.Moves || letterVersion != GlyphAtlas.Version)
        {
            isOutdated = false;
            pictureMoves = Pictures.Moves;
            letterVersion = GlyphAtlas.Version;
            Rebuild();
        }
        brush.Replay(batch);
    }

    private void Rebuild()
    {
        Matrix3x2 toPixels;
        if (Kind == UICanvasKind.InWorld)
        {
            if (!Matrix3x2.Invert(Object.WorldMatrix, out toPixels))
                toPixels = default; // it is scaled to nothing
            toPixels *= Matrix3x2.CreateScale(PixelsPerUnit);
        }
        else
        {
            toPixels = Matrix3x2.Identity;
            if (Camera is { } view)
                toPixels = view.ToView * Matrix3x2.CreateTranslation(1f, 1f) * Matrix3x2.CreateScale(view.PixelSize * 0.5f);
        }
        if (!brush.Begin(toPixels, PixelsPerUnit, isPixelPerfect && Kind != UICanvasKind.InWorld))
            return;
        brush.Alpha = UIRect.AlphaAt(Object);
        UIRect.ClipTo(Object, brush);
        if (brush.Alpha > 0f && !brush.IsShut)
            UIRect.Draw(Object, brush, this);
        isOutdated |= brush.IsWaiting;
    }

    private static Camera OverlayCamera
    {
        get
        {
            if (!overlayCamera.Exists())
            {
                overlayCamera = new SceneObject("Overlay camera").Add(new Camera { MeasuresInPixels = true, LayerMask = 1u << OverlayLayer });
                overlayCamera.Order = int.MaxValue;
            }
            return overlayCamera;
        }
    }
}
