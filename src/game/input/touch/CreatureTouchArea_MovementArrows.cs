namespace Cindervale;

/// <summary>How the arrows may look.</summary>
public sealed record TouchscreenMovementIconStyle(string StringID_Name, string Picture)
{
    /// <summary>Options hold the place in this list.</summary>
    public static readonly TouchscreenMovementIconStyle[] All =
    [
        new("Touchscreen_Style_Classic", "touch/arrow_classic"),
        new("Touchscreen_Style_Slim", "touch/arrow_slim"),
        new("Touchscreen_Style_Bold", "touch/arrow_bold"),
    ];
}

/// <summary>One arrow to the left, one to the right. They stay where the player put them, or come to his thumb and go with it.</summary>
public sealed class CreatureTouchArea_MovementArrows : CinderBehaviour
{
    private const float ArrowSize = 116f; // canvas units
    private const float FadeOutDuration = 0.15f; // seconds

    private static readonly Vector2 restOfSlider = new(0.35f, 0.5f);
    private static readonly Color litColor = Widgets.Ember;

    private readonly UIImage[] arrows = new UIImage[2]; // west, east
    private UIRect whole = null!, pivotPoint = null!;
    private CanvasGroupLerper fader = null!;
    private Direction lit;
    private float reach; // to either side of the pivot

    public TouchArea_HorizontalDragger dragger = null!;

    private static bool StaysInPlace => app.options.TouchscreenArrowsAreStatic;

    public Vector2 PivotPixel => pivotPoint.ToPixel(new Vector2(0.5f));

    public static CreatureTouchArea_MovementArrows Make(UIRect parent)
    {
        var whole = UIRect.Make("movement arrows", parent).Stretch();
        var group = new CreatureTouchArea_MovementArrows
        {
            whole = whole,
            pivotPoint = Widgets.Group("pivot", whole, Vector2.Zero, Vector2.Zero, Vector2.Zero),
        };
        group.pivotPoint.Pivot = new Vector2(0.5f);
        group.fader = CanvasGroupLerper.Make(group.pivotPoint.Object.Add<UIGroup>(), isUnscaled: true);
        for (int i = 0; i < 2; i++)
        {
            group.arrows[i] = Widgets.Image(i == 0 ? "west" : "east", group.pivotPoint, null);
            group.arrows[i].Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(ArrowSize));
            group.arrows[i].Object.LocalScale = new Vector2(i == 0 ? -1f : 1f, 1f);
        }

        var reachOfThumb = UIRect.Make("thumb", whole);
        (reachOfThumb.AnchorMin, reachOfThumb.AnchorMax, reachOfThumb.SizeDelta, reachOfThumb.AnchoredPosition) =
            (Vector2.Zero, new Vector2(0.5f, 0.55f), Vector2.Zero, Vector2.Zero);
        group.dragger = reachOfThumb.Object.Add(new TouchArea_HorizontalDragger { arrows = group });
        return whole.Object.Add(group);
    }

    internal void LayOut(float scale)
    {
        var options = app.options;
        scale *= options.touchscreen_movement_iconSize.IntAmount / 100f;
        float fromMiddle = (options.touchscreen_movement_arrowGap.IntAmount + ArrowSize) / 2f;
        reach = scale * (fromMiddle + ArrowSize / 2f);
        pivotPoint.Object.LocalScale = new Vector2(scale);
        var picture = Pictures.Get(TouchscreenMovementIconStyle.All[options.touchscreen_movement_iconStyle.IntAmount].Picture);
        for (int i = 0; i < 2; i++)
            (arrows[i].Picture, arrows[i].Rect.AnchoredPosition) = (picture, new Vector2(i == 0 ? -fromMiddle : fromMiddle, 0f));
        lit = Direction.North; // whatever it was, it is shown anew
        Glow(Direction.None);
        MoveToRegularPosition();
    }

    /// <summary>Between an eighth and a quarter of the screen from the left, and between an eighth and three eighths from below.</summary>
    private void MoveToRegularPosition()
    {
        fader.Reset();
        var options = app.options;
        var part = StaysInPlace
            ? new Vector2(options.touchscreen_positionX_movementArrows.AsPercentage, options.touchscreen_positionY_movementArrows.AsPercentage)
            : restOfSlider;
        MoveTo(whole.Size * (new Vector2(0.125f) + part * new Vector2(0.125f, 0.25f)));
    }

    private void MoveTo(Vector2 place) => pivotPoint.AnchoredPosition = new Vector2(
        CreatureTouchAreas.Inside(place.X, reach, reach, whole.Width),
        CreatureTouchAreas.Inside(place.Y, ArrowSize / 2f * pivotPoint.Object.LocalScale.Y, 0f, whole.Height));

    /// <summary>The thumb has come down: arrows that do not stay in their place come to it.</summary>
    internal void OnDraggerTouched(Vector2 pixel)
    {
        if (StaysInPlace)
            return;
        fader.Reset();
        MoveTo(ToPlace(pixel));
    }

    /// <summary>To the sides only.</summary>
    internal void FollowThumb(Vector2 pixel) => MoveTo(pivotPoint.AnchoredPosition with { X = ToPlace(pixel).X });

    private Vector2 ToPlace(Vector2 pixel)
    {
        var box = whole.PixelBox;
        return (pixel - box.Min) / box.Size * whole.Size;
    }

    internal void Glow(Direction direction)
    {
        if (lit == direction)
            return;
        lit = direction;
        float opacity = app.options.touchscreen_movement_iconOpacity.AsPercentage;
        for (int i = 0; i < 2; i++)
            arrows[i].Tint = direction == (i == 0 ? Direction.West : Direction.East) ? litColor : Color.White.WithAlpha(opacity);
    }

    /// <summary>Arrows that come to the thumb go when it goes; until somebody has tried it, they show what there is to do.</summary>
    internal void OnDraggerBecameReleased()
    {
        Glow(Direction.None);
        if (!StaysInPlace && fader.Object.ActiveInTree)
            fader.FadeOut(1f, 0f, FadeOutDuration);
    }
}
