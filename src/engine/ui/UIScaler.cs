namespace Cindervale.Engine;

/// <summary>
/// Decides how many pixels a unit of its canvas takes: as the player's UI scale says, or so that a reference size fits the screen. On screens with more pixels
/// than the one that everything was drawn for, a unit takes as many more. While disabled a unit is a pixel.
/// </summary>
public sealed class UIScaler : UIPart
{
    private static readonly Vector2 drawnFor = new(1920f, 1080f);

    private static float uiScale = 100f;
    private static Vector2 seenPart = Vector2.One;

    [Copied] private Vector2 referenceSize;
    [Copied] private float match;
    [Copied] private Vector2 smallestSize;
    [Copied] private bool fillsScreen;

    /// <summary>Per cent, for all canvases with a scaler at once.</summary>
    public static float UIScale
    {
        get => uiScale;
        set
        {
            uiScale = value;
            UICanvas.FitAll();
        }
    }

    /// <summary>
    /// How much of the screen everybody sees, around its middle: some televisions swallow the edges. All canvases with a scaler lie within; what shall cover
    /// the edges as well is a <see cref="UIBackdrop"/>, or on a canvas that <see cref="FillsScreen"/>.
    /// </summary>
    public static Vector2 SeenPart
    {
        get => seenPart;
        set
        {
            seenPart = value;
            UICanvas.FitAll();
            UIBackdrop.FitAll();
        }
    }

    /// <summary>Pixels of a unit at a <see cref="UIScale"/> of 100. Smaller screens hold less, in the same size.</summary>
    public static float PixelsOnScreen(Vector2 screen) => MathF.Max(1f, MathF.Min(screen.X / drawnFor.X, screen.Y / drawnFor.Y));

    /// <summary>The canvas measures this much, whatever the screen; zero follows <see cref="UIScale"/>.</summary>
    public Vector2 ReferenceSize { get => referenceSize; set => Set(ref referenceSize, value); }

    /// <summary>Which side of the reference size counts where the screen has another shape: 0 the width, 1 the height, or something between.</summary>
    public float Match { get => match; set => Set(ref match, value); }

    /// <summary>With a reference size: the canvas follows <see cref="UIScale"/>, too, until it would measure less than this.</summary>
    public Vector2 SmallestSize { get => smallestSize; set => Set(ref smallestSize, value); }

    /// <summary>For what has no words: it also takes the edges that not everybody sees.</summary>
    public bool FillsScreen { get => fillsScreen; set => Set(ref fillsScreen, value); }

    /// <summary>The pixels that its canvas takes.</summary>
    internal Vector2 RoomOn(Vector2 screen) => fillsScreen ? screen : screen * seenPart;

    internal float PixelsPerUnit(Vector2 screen)
    {
        if (referenceSize == Vector2.Zero)
            return uiScale / 100f * PixelsOnScreen(screen);
        var room = RoomOn(screen);
        float byWidth = MathF.Log2(room.X / referenceSize.X), byHeight = MathF.Log2(room.Y / referenceSize.Y);
        float fitting = MathF.Pow(2f, byWidth + (byHeight - byWidth) * match);
        return smallestSize == Vector2.Zero
            ? fitting
            : MathF.Min(fitting * uiScale / 100f, MathF.Min(room.X / smallestSize.X, room.Y / smallestSize.Y));
    }
}
