namespace Cindervale.Engine;

/// <summary>Something visible on a canvas. Its canvas keeps what it drew until something changes.</summary>
public abstract class UIGraphic : UIPart
{
    [Copied] private Color tint = Color.White;

    /// <summary>Multiplied with what it shows; its alpha makes it fade.</summary>
    public Color Tint { get => tint; set => SetLook(ref tint, value); }

    internal abstract void Draw(UIBrush brush);

    /// <summary>For what moves by itself, such as particles: called in every frame, at its place among the others.</summary>
    internal virtual void DrawLive(QuadBatch batch, float alpha) { }
}

/// <summary>Fades everything on its object and below it. While disabled its alpha does not count.</summary>
public sealed class UIGroup : UIPart
{
    [Copied] private float alpha = 1f;
    [Copied] private bool ignoresParents;

    public float Alpha { get => alpha; set => SetLook(ref alpha, Math.Clamp(value, 0f, 1f)); }

    /// <summary>The groups above do not fade it.</summary>
    public bool IgnoresParents { get => ignoresParents; set => SetLook(ref ignoresParents, value); }

    private protected override void LookChanged() => UICanvas.RedrawBelow(Object);
}

/// <summary>Shows what lies below its object only inside its rectangle.</summary>
public sealed class UIMask : UIPart
{
    [Copied] private UIEdges padding;

    /// <summary>Makes the opening smaller than the rectangle.</summary>
    public UIEdges Padding { get => padding; set => SetLook(ref padding, value); }

    internal Box LocalBox
    {
        get
        {
            var box = Rect.LocalBox;
            return new Box(box.Min + new Vector2(padding.Left, padding.Bottom), box.Max - new Vector2(padding.Right, padding.Top));
        }
    }

    private protected override void LookChanged() => UICanvas.RedrawBelow(Object);
}
