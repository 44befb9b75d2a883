namespace Cindervale.Engine;

/// <summary>
/// The rectangle that makes an object a part of the interface. It hangs on its parent's rectangle: the anchors say between which parts of
/// the parent it is held (0 to 1 from the lower left corner), the size delta how much larger than that it is, and the anchored position
/// where its pivot lies from there. Size and place always follow at once; only layouts, fitters and texts wait for the end of the
/// frame or for <see cref="LayoutNow"/>. Without a picture or a text it serves as a marker.
/// </summary>
public sealed partial class UIRect : Component
{
    private static readonly Vector2 middle = new(0.5f);

    [Copied] private Vector2 anchorMin = middle;
    [Copied] private Vector2 anchorMax = middle;
    [Copied] private Vector2 pivot = middle;
    [Copied] private Vector2 anchored;
    [Copied] private Vector2 sizeDelta = new(100f);
    [Copied] private Vector2 size;
    [Copied] private Vector2 settledPivot = middle; // the one that its children know
    [Copied] private Vector2 placedAt; // what this rectangle last wrote into its object; anything else there was written by others

    /// <summary>A new object with a rectangle.</summary>
    public static UIRect Make(string name, SceneObject? parent = null, bool active = true) => new SceneObject(name, parent, active).Add<UIRect>();

    /// <inheritdoc cref="Make(string, SceneObject?, bool)"/>
    public static UIRect Make(string name, UIRect parent, bool active = true) => Make(name, parent.Object, active);

    #region Values

    /// <summary>The lower left one of the two points of the parent that hold this rectangle.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Change(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Change(ref anchorMax, value); }

    /// <summary>The point that is placed, and about which it turns and is scaled: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Pivot { get => pivot; set => Change(ref pivot, value); }

    public Vector2 AnchoredPosition
    {
        get
        {
            NoticeMoves();
            return anchored;
        }
        set
        {
            NoticeMoves();
            Change(ref anchored, value);
        }
    }

    /// <summary>Added to the room between the anchors. Where both anchors are the same, it is the size.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Change(ref sizeDelta, value); }

    public Vector2 Size
    {
        get => size;
        set => SizeDelta = value - RoomBetweenAnchors;
    }

    public float Width
    {
        get => size.X;
        set => Size = new Vector2(value, size.Y);
    }

    public float Height
    {
        get => size.Y;
        set => Size = new Vector2(size.X, value);
    }

    /// <summary>Holds it at one point of its parent; the same point of itself lies there, moved by the offset.</summary>
    public UIRect Place(Vector2 anchor, Vector2 offset, Vector2 newSize)
    {
        NoticeMoves();
        (anchorMin, anchorMax, pivot, anchored, sizeDelta) = (anchor, anchor, anchor, offset, newSize);
        Refit();
        return this;
    }

    /// <summary>Fills its parent but for these margins.</summary>
    public UIRect Stretch(UIEdges margins = default)
    {
        NoticeMoves();
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        sizeDelta = new Vector2(-margins.Left - margins.Right, -margins.Top - margins.Bottom);
        anchored = new Vector2(margins.Left, margins.Bottom) + pivot * sizeDelta;
        Refit();
        return this;
    }

    #endregion

    #region Corners

    /// <summary>Around its pivot.</summary>
    public Box LocalBox => new(-pivot * size, (Vector2.One - pivot) * size);

    /// <summary>A point of it in the world: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 ToWorld(Vector2 part) => Object.ToWorld((part - pivot) * size);

    /// <summary>A point of it on the screen, in pixels from the lower left corner.</summary>
    public Vector2 ToPixel(Vector2 part) => UICanvas.ToPixel(Object, ToWorld(part));

    /// <summary>The upright box around its corners in the world.</summary>
    public Box WorldBox => LocalBox.Transformed(Object.WorldMatrix);

    /// <summary>The upright box around its corners on the screen, in pixels.</summary>
    public Box PixelBox
    {
        get
        {
            var (a, b, c, d) = (ToPixel(Vector2.Zero), ToPixel(Vector2.One), ToPixel(Vector2.UnitX), ToPixel(Vector2.UnitY));
            return new Box(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }

    #endregion

    private UIRect? Parent => Object.Parent?.rect;

    private Vector2 RoomBetweenAnchors => (Parent?.size ?? Vector2.Zero) * (anchorMax - anchorMin);

    private void Change(ref Vector2 value, Vector2 to)
    {
        if (value == to)
            return;
        NoticeMoves();
        value = to;
        Refit();
    }

    /// <summary>Somebody may have moved the object itself; the anchored position then follows.</summary>
    private void NoticeMoves()
    {
        var now = Object.LocalPosition;
        if (now == placedAt)
            return;
        anchored += now - placedAt;
        placedAt = now;
    }

    /// <summary>Works out size and place again, and those of everything that hangs on them.</summary>
    private void Refit()
    {
        NoticeMoves();
        var at = anchored;
        var newSize = sizeDelta;
        if (Parent is { } parent)
        {
            at += parent.size * (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot);
            newSize += parent.size * (anchorMax - anchorMin);
        }
        Object.LocalPosition = placedAt = at;

        bool wider = newSize.X != size.X, higher = newSize.Y != size.Y;
        if (!wider && !higher && pivot == settledPivot)
            return;
        size = newSize;
        settledPivot = pivot;
        if (wider || higher)
            SizeChanged(wider, higher);
        Redraw();
        foreach (var child in Object.children)
            child.rect?.Refit();
    }

    internal override void Attached(bool asCopy)
    {
        if (Object.rect != null)
            throw new InvalidOperationException($"{Object.Path} has a rectangle already.");
        Object.rect = this;
        if (asCopy)
            return;
        marks = Marks.None;
        placedAt = anchored = Object.LocalPosition;
        Refit();
        Mark(Marks.All);
    }

    internal override void Detached() => Object.rect = null;

    /// <summary>Its object hangs below another one, or is a fresh copy.</summary>
    internal void Rehung(bool keepWorldPlacement)
    {
        drawnBy?.Redraw();
        drawnBy = null;
        if (keepWorldPlacement)
        {
            // Find the anchored position that leads to where it is now.
            var now = Object.LocalPosition;
            placedAt = now;
            Refit();
            anchored += now - placedAt;
            Object.LocalPosition = placedAt = now;
        }
        else
        {
            Refit();
        }
        MarkAgain();
        Redraw();
    }
}
