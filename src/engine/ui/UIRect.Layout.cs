namespace Cindervale.Engine;

// How sizes settle. A change only marks: the rectangle itself, every layout above that cares, and the way down to them from the root.
// A pass then measures from the leaves up and places from the root down, first all widths, then all heights, since the height of a
// text follows from its width. Subtrees without marks are never entered.
public sealed partial class UIRect
{
    [Flags]
    private enum Marks : byte
    {
        None = 0,
        Width = 1, Height = 2,
        WidthBelow = 4, HeightBelow = 8, // something below has to settle
        All = 15,
    }

    private Marks marks = Marks.All;
    internal bool awaitsLayout; // a root that is on the list of the next pass
    private UIWish widthWish, heightWish;
    [Copied] private bool ignoresLayout;

    private bool partsKnown;
    private UILayout? layout;
    private UIFitter? fitter;
    private UISizeWish? sizeWish;
    private readonly List<IUIWisher> wishers = [];

    /// <summary>Layouts above neither place it nor leave room for it.</summary>
    public bool IgnoresLayout
    {
        get => ignoresLayout;
        set
        {
            if (ignoresLayout == value)
                return;
            ignoresLayout = value;
            Parent?.MarkForLayout();
        }
    }

    /// <summary>The width and height that its texts, pictures, layout and <see cref="UISizeWish"/> ask for.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            Measure(0);
            Measure(1);
            return new Vector2(widthWish.Preferred, heightWish.Preferred);
        }
    }

    /// <summary>Settles every size and place now; what is read afterwards is final for this frame.</summary>
    public void LayoutNow()
    {
        Parent?.LayoutNow();
        if (Parent == null || !Object.Active) // the pass of the parent does not enter what is switched off
            Settle();
    }

    /// <summary>Its content may want another size now.</summary>
    public void MarkForLayout() => Mark(Marks.Width | Marks.Height);

    internal void PartsChanged() => partsKnown = false;

    internal void Settle()
    {
        canvas?.FitScreen();
        // One round is enough unless a width follows from a height. Who never comes to rest is looked at again in the next frame.
        for (int round = 0; round < 2 && marks != Marks.None; round++)
        {
            Measure(0);
            Arrange(0);
            Measure(1);
            Arrange(1);
        }

        if (marks != Marks.None)
            Layout.Join(this);
    }

    /// <summary>How much room a layout leaves for it along one axis.</summary>
    internal float Extent(int axis, bool isControlled)
    {
        var mode = isControlled ? UIFit.Preferred : FitterMode(axis);
        return mode switch
        {
            UIFit.Off => size[axis],
            UIFit.Minimum => Wish(axis).Minimum,
            _ => Wish(axis).Preferred,
        };
    }

    internal UIWish Wish(int axis) => axis == 0 ? widthWish : heightWish;

    /// <summary>For layouts: puts its edge so far from the left or upper edge of the parent.</summary>
    internal void PlaceInLayout(int axis, float distance, float extent)
    {
        NoticeMoves();
        anchorMin[axis] = anchorMax[axis] = axis; // the left or the upper edge
        sizeDelta[axis] = extent;
        anchored[axis] = axis == 0 ? distance + pivot.X * extent : -distance - (1f - pivot.Y) * extent;
        Refit();
    }

    internal bool TakesPart => !ignoresLayout && Object.Active;

    private UIFit FitterMode(int axis)
    {
        FindParts();
        return fitter is { Counts: true } ? axis == 0 ? fitter.Horizontal : fitter.Vertical : UIFit.Off;
    }

    private void Mark(Marks added)
    {
        if ((marks & added) == added)
            return;
        marks |= added;
        if (Parent is not { } parent)
        {
            Layout.Join(this);
            return;
        }
        var own = added & (Marks.Width | Marks.Height);
        var above = (Marks)((int)own << 2) | added & (Marks.WidthBelow | Marks.HeightBelow);
        if (own != 0 && !ignoresLayout && parent.FindLayout() != null)
            above |= own;
        parent.Mark(above);
    }

    /// <summary>Tells those above once more; they may have forgotten about it while it was switched off or hung elsewhere.</summary>
    private void MarkAgain()
    {
        var now = marks | Marks.Width | Marks.Height;
        marks = Marks.None;
        Mark(now);
    }

    private void SizeChanged(bool wider, bool higher) => Mark(wider ? Marks.Width | Marks.Height : higher ? Marks.Height : Marks.None);

    private UILayout? FindLayout()
    {
        FindParts();
        return layout is { Counts: true } ? layout : null;
    }

    private void FindParts()
    {
        if (!partsKnown) // asked for each rectangle several times in a frame
            LookForParts();
    }

    private void LookForParts()
    {
        partsKnown = true;
        layout = null;
        fitter = null;
        sizeWish = null;
        canvas = null;
        group = null;
        mask = null;
        wishers.Clear();
        graphics.Clear();
        foreach (var component in Object.components)
        {
            switch (component)
            {
                case UILayout found: layout = found; break;
                case UIFitter found: fitter = found; break;
                case UISizeWish found: sizeWish = found; break;
                case UICanvas found: canvas = found; break;
                case UIGroup found: group = found; break;
                case UIMask found: mask = found; break;
                case UIGraphic found: graphics.Add(found); break;
            }
            if (component is IUIWisher wisher)
                wishers.Add(wisher);
        }
    }

    private static Marks Own(int axis) => axis == 0 ? Marks.Width : Marks.Height;
    private static Marks Below(int axis) => axis == 0 ? Marks.WidthBelow : Marks.HeightBelow;

    /// <summary>From the leaves up: what does everything want to measure?</summary>
    private void Measure(int axis)
    {
        if ((marks & (Own(axis) | Below(axis))) == 0)
            return;
        FindParts();
        if ((marks & Below(axis)) != 0)
        {
            foreach (var child in Object.children)
            {
                if (child.Active)
                    child.rect?.Measure(axis);
            }
        }
        if ((marks & Own(axis)) == 0)
            return;

        var wish = default(UIWish);
        foreach (var wisher in wishers)
        {
            if (((UIPart)wisher).Counts)
                wish = UIWish.Larger(wish, wisher.WishFor(axis));
        }
        if (sizeWish is { Counts: true })
            wish = sizeWish.Over(wish, axis);
        wish = new UIWish(wish.Minimum, MathF.Max(wish.Minimum, wish.Preferred));
        if (axis == 0)
            widthWish = wish;
        else
            heightWish = wish;
    }

    /// <summary>From the root down: fitters take their size, layouts place their children.</summary>
    private void Arrange(int axis)
    {
        if ((marks & (Own(axis) | Below(axis))) == 0)
            return;
        if ((marks & Own(axis)) != 0)
        {
            if (FitterMode(axis) != UIFit.Off && (ignoresLayout || Parent?.FindLayout()?.Controls(axis) != true))
            {
                var wanted = size;
                wanted[axis] = Extent(axis, isControlled: false);
                Size = wanted;
            }
            FindLayout()?.Arrange(axis);
        }
        foreach (var child in Object.children)
        {
            if (child.Active)
                child.rect?.Arrange(axis);
        }

        // Only now, so that the changes made on the way down do not mark it for another round.
        marks &= ~(Own(axis) | Below(axis));
    }

    public override void OnEnabled()
    {
        // The rectangles below were told before and are still right, unless a layout left one out.
        if (marks != Marks.None || Parent?.FindLayout() != null)
            MarkAgain();
        Redraw();
    }

    public override void OnDisabled()
    {
        drawnBy?.Redraw();
        drawnBy = null;
        if (Parent is { Object.ActiveInTree: true } parent && parent.FindLayout() != null)
            parent.MarkForLayout();
    }

    public override void OnChildrenChanged()
    {
        if (FindLayout() != null)
            MarkForLayout();
        Redraw();
    }
}
