namespace Cindervale.Engine;

/// <summary>
/// Places the children of its object in their order. Inactive ones and those that <see cref="UIRect.IgnoresLayout"/> take no room.
/// </summary>
public abstract class UILayout : UIPart, IUIWisher
{
    [Copied] private UIEdges padding;
    [Copied] private UIAlign align;

    /// <summary>Room that stays free along its own edges.</summary>
    public UIEdges Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children lie when there is more room than they need.</summary>
    public UIAlign Align { get => align; set => Set(ref align, value); }

    /// <summary>Whether it sets the sizes of its children along an axis, and not only their places.</summary>
    internal abstract bool Controls(int axis);
    internal abstract void Arrange(int axis);
    internal abstract UIWish Wish(int axis);

    UIWish IUIWisher.WishFor(int axis) => Wish(axis);

    /// <summary>The children that take part. Give the list back with <see cref="Lent{T}.Return"/>.</summary>
    private protected List<UIRect> TakeChildren()
    {
        var found = Lent<UIRect>.Take();
        foreach (var child in Object.children)
        {
            if (child.rect is { TakesPart: true } rect)
                found.Add(rect);
        }

        return found;
    }
}

/// <summary>One child after the other.</summary>
public abstract class UILayoutLine : UILayout
{
    [Copied] private float spacing;
    [Copied] private bool controlsWidths, controlsHeights, fillsWidth, fillsHeight;

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>The children get the widths that they want; if not, they keep their own.</summary>
    public bool ControlsWidths { get => controlsWidths; set => Set(ref controlsWidths, value); }
    public bool ControlsHeights { get => controlsHeights; set => Set(ref controlsHeights, value); }

    /// <summary>With controlled widths: room that is left over makes the children wider.</summary>
    public bool FillsWidth { get => fillsWidth; set => Set(ref fillsWidth, value); }
    public bool FillsHeight { get => fillsHeight; set => Set(ref fillsHeight, value); }

    /// <summary>0 for a row, 1 for a column.</summary>
    private protected abstract int LineAxis { get; }

    internal override bool Controls(int axis) => axis == 0 ? controlsWidths : controlsHeights;

    private bool Fills(int axis) => Controls(axis) && (axis == 0 ? fillsWidth : fillsHeight);

    internal override UIWish Wish(int axis)
    {
        var children = TakeChildren();
        float minimum = 0f, preferred = 0f;
        foreach (var child in children)
        {
            float wanted = child.Extent(axis, Controls(axis));
            float least = Controls(axis) ? child.Wish(axis).Minimum : wanted;
            if (axis == LineAxis)
            {
                minimum += least;
                preferred += wanted;
            }
            else
            {
                minimum = MathF.Max(minimum, least);
                preferred = MathF.Max(preferred, wanted);
            }
        }

        float around = Padding.Along(axis) + (axis == LineAxis ? spacing * Math.Max(0, children.Count - 1) : 0f);
        Lent<UIRect>.Return(children);
        return new UIWish(minimum + around, preferred + around);
    }

    internal override void Arrange(int axis)
    {
        var children = TakeChildren();
        float start = axis == 0 ? Padding.Left : Padding.Top;
        float room = Rect.Size[axis] - Padding.Along(axis);
        if (axis == LineAxis)
            ArrangeAlong(children, axis, start, room);
        else
            ArrangeAcross(children, axis, start, room);
        Lent<UIRect>.Return(children);
    }

    private void ArrangeAlong(List<UIRect> children, int axis, float start, float room)
    {
        float gaps = spacing * Math.Max(0, children.Count - 1);
        float least = 0f, wanted = 0f;
        foreach (var child in children)
        {
            float extent = child.Extent(axis, Controls(axis));
            wanted += extent;
            least += Controls(axis) ? MathF.Min(extent, child.Wish(axis).Minimum) : extent;
        }

        // Too little room is taken from what the children want beyond their minimum, too much is shared out.
        float missing = wanted + gaps - room;
        float squeeze = Controls(axis) && missing > 0f && wanted > least ? MathF.Min(1f, missing / (wanted - least)) : 0f;
        float extra = Fills(axis) && missing < 0f && children.Count > 0 ? -missing / children.Count : 0f;
        float at = start + MathF.Max(0f, -missing - extra * children.Count) * Align.Share(axis);
        foreach (var child in children)
        {
            float extent = child.Extent(axis, Controls(axis));
            if (squeeze > 0f)
                extent -= squeeze * MathF.Max(0f, extent - child.Wish(axis).Minimum);
            extent += extra;
            child.PlaceInLayout(axis, at, extent);
            at += extent + spacing;
        }
    }

    private void ArrangeAcross(List<UIRect> children, int axis, float start, float room)
    {
        foreach (var child in children)
        {
            float extent = child.Extent(axis, Controls(axis));
            if (Fills(axis))
                extent = MathF.Max(room, child.Wish(axis).Minimum);
            else if (Controls(axis))
                extent = MathF.Min(extent, MathF.Max(room, child.Wish(axis).Minimum));
            child.PlaceInLayout(axis, start + (room - extent) * Align.Share(axis), extent);
        }
    }
}

/// <summary>A row from left to right.</summary>
public sealed class UILayoutHorizontal : UILayoutLine
{
    private protected override int LineAxis => 0;
}

/// <summary>A column from top to bottom.</summary>
public sealed class UILayoutVertical : UILayoutLine
{
    private protected override int LineAxis => 1;
}

/// <summary>Cells of one size, row by row from the upper left corner.</summary>
public sealed class UILayoutGrid : UILayout
{
    [Copied] private Vector2 cellSize = new(100f);
    [Copied] private Vector2 spacing;
    [Copied] private int columns;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>How many cells make a row; 0 takes as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    internal override bool Controls(int axis) => true;

    internal override UIWish Wish(int axis)
    {
        var children = TakeChildren();
        int count = children.Count;
        Lent<UIRect>.Return(children);
        if (axis == 1)
        {
            float height = Length(1, (count + ColumnCount - 1) / ColumnCount);
            return new UIWish(height, height);
        }
        int most = columns > 0 ? Math.Min(columns, count) : count;
        return new UIWish(Length(0, columns > 0 ? most : Math.Min(1, count)), Length(0, most));
    }

    internal override void Arrange(int axis)
    {
        var children = TakeChildren();
        int perRow = ColumnCount;
        int rows = (children.Count + perRow - 1) / perRow;
        float used = Length(axis, axis == 0 ? Math.Min(perRow, children.Count) : rows);
        float start = (axis == 0 ? Padding.Left : Padding.Top) + (Rect.Size[axis] - used) * Align.Share(axis);
        for (int i = 0; i < children.Count; i++)
        {
            int cell = axis == 0 ? i % perRow : i / perRow;
            children[i].PlaceInLayout(axis, start + cell * (cellSize[axis] + spacing[axis]), cellSize[axis]);
        }

        Lent<UIRect>.Return(children);
    }

    private int ColumnCount => columns > 0
        ? columns
        : Math.Max(1, (int)MathF.Floor((Rect.Width - Padding.Along(0) + spacing.X + 0.01f) / MathF.Max(1f, cellSize.X + spacing.X)));

    private float Length(int axis, int cells) => Padding.Along(axis) + cells * cellSize[axis] + Math.Max(0, cells - 1) * spacing[axis];
}
