namespace Cindervale.Engine;

public enum UIFill : byte
{
    Off,
    FromLeft, FromRight, FromBottom, FromTop,
    /// <summary>Around the centre, from the top.</summary>
    Clockwise, CounterClockwise,
}

/// <summary>
/// Shows a picture or a texture in its rectangle. Pictures with borders keep the shape of their corners when they are stretched.
/// </summary>
public sealed class UIImage : UIGraphic, IUIWisher
{
    [Copied] private Picture? picture;
    [Copied] private Texture? texture;
    [Copied] private UIEdges? borders;
    [Copied] private bool keepsAspect;
    [Copied] private UIFill fill;
    [Copied] private float fillAmount = 1f;
    [Copied] private bool repeats;
    [Copied] private Vector2 repeatOffset;

    public Picture? Picture { get => picture; set => Set(ref picture, value); }

    /// <summary>Shown in place of a picture, such as what a camera has drawn. Without either it is a plain rectangle.</summary>
    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    /// <summary>Null takes those that belong to the picture.</summary>
    public UIEdges? Borders { get => borders; set => Set(ref borders, value); }

    /// <summary>As large as fits in the middle of its rectangle.</summary>
    public bool KeepsAspect { get => keepsAspect; set => SetLook(ref keepsAspect, value); }

    /// <summary>From which side the <see cref="FillAmount"/> is counted.</summary>
    public UIFill Fill { get => fill; set => SetLook(ref fill, value); }

    /// <summary>The part that is shown, from 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => SetLook(ref fillAmount, Math.Clamp(value, 0f, 1f)); }

    /// <summary>Laid side by side in its own size instead of being stretched.</summary>
    public bool Repeats { get => repeats; set => SetLook(ref repeats, value); }

    /// <summary>Moves the repeated pictures to the left and down; 1 is a whole picture.</summary>
    public Vector2 RepeatOffset { get => repeatOffset; set => SetLook(ref repeatOffset, value); }

    private UIEdges EdgesNow => borders ?? (picture == null || texture != null ? UIEdges.None : UIBorders.Of(picture));

    private Vector2 OwnSize => texture != null ? new Vector2(texture.Width, texture.Height) : picture?.Frame.Size ?? Vector2.Zero;

    UIWish IUIWisher.WishFor(int axis)
    {
        var edges = EdgesNow;
        return new UIWish(0f, edges != UIEdges.None ? edges.Along(axis) : repeats ? 0f : OwnSize[axis]);
    }

    internal override void Draw(UIBrush brush)
    {
        if (fill != UIFill.Off && fillAmount <= 0f)
            return;
        if (texture == null && picture is { IsReady: false })
        {
            brush.Wait();
            return;
        }
        var page = texture ?? picture?.Page ?? Texture.White;
        var (uvMin, uvMax) = texture == null && picture != null ? (picture.UvMin, picture.UvMax) : (Vector2.Zero, Vector2.One);
        uint color = Tint.WithAlpha(Tint.A * brush.Alpha).Packed;
        if (color >> 24 == 0)
            return;
        var box = Rect.LocalBox;
        if (keepsAspect && OwnSize is { X: > 0f, Y: > 0f } own)
            box = Box.Around(box.Centre, own * MathF.Min(box.Width / own.X, box.Height / own.Y));

        if (fill is UIFill.Clockwise or UIFill.CounterClockwise && fillAmount < 1f)
            DrawSector(brush, page, box, uvMin, uvMax, color);
        else if (repeats)
            DrawRepeated(brush, page, box, uvMin, uvMax, color);
        else if (EdgesNow is var edges && edges != UIEdges.None)
            DrawStretched(brush, page, box, uvMin, uvMax, color, edges);
        else
            DrawPart(brush, page, box, box, uvMin, uvMax, color);
    }

    /// <summary>A part of the whole, without what the fill leaves out.</summary>
    private void DrawPart(UIBrush brush, Texture page, in Box whole, in Box part, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        var shown = Shown(whole).Shared(part);
        if (shown.Width <= 0f || shown.Height <= 0f)
            return;
        if (shown != part)
        {
            var perUnit = (uvMax - uvMin) / part.Size;
            uvMax -= new Vector2(part.Max.X - shown.Max.X, shown.Min.Y - part.Min.Y) * perUnit;
            uvMin += new Vector2(shown.Min.X - part.Min.X, part.Max.Y - shown.Max.Y) * perUnit;
        }
        brush.Add(page, shown, uvMin, uvMax, color);
    }

    private Box Shown(in Box whole)
    {
        var left = whole.Size * (1f - fillAmount);
        return fill switch
        {
            UIFill.FromLeft => whole with { Max = whole.Max - left with { Y = 0f } },
            UIFill.FromRight => whole with { Min = whole.Min + left with { Y = 0f } },
            UIFill.FromBottom => whole with { Max = whole.Max - left with { X = 0f } },
            UIFill.FromTop => whole with { Min = whole.Min + left with { X = 0f } },
            _ => whole,
        };
    }

    private void DrawStretched(UIBrush brush, Texture page, in Box box, Vector2 uvMin, Vector2 uvMax, uint color, UIEdges edges)
    {
        // Too small for its borders, it squeezes them evenly.
        float fitX = MathF.Min(1f, box.Width / MathF.Max(1f, edges.Left + edges.Right));
        float fitY = MathF.Min(1f, box.Height / MathF.Max(1f, edges.Top + edges.Bottom));
        var perUnit = (uvMax - uvMin) / OwnSize;
        Span<float> x = stackalloc float[] { box.Min.X, box.Min.X + edges.Left * fitX, box.Max.X - edges.Right * fitX, box.Max.X };
        Span<float> y = stackalloc float[] { box.Max.Y, box.Max.Y - edges.Top * fitY, box.Min.Y + edges.Bottom * fitY, box.Min.Y };
        Span<float> u = stackalloc float[] { uvMin.X, uvMin.X + edges.Left * perUnit.X, uvMax.X - edges.Right * perUnit.X, uvMax.X };
        Span<float> v = stackalloc float[] { uvMin.Y, uvMin.Y + edges.Top * perUnit.Y, uvMax.Y - edges.Bottom * perUnit.Y, uvMax.Y };
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var part = new Box(new Vector2(x[column], y[row + 1]), new Vector2(x[column + 1], y[row]));
                DrawPart(brush, page, box, part, new Vector2(u[column], v[row]), new Vector2(u[column + 1], v[row + 1]), color);
            }
        }
    }

    private void DrawRepeated(UIBrush brush, Texture page, in Box box, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        var step = Vector2.Max(OwnSize, Vector2.One);
        var start = box.Min - new Vector2(Part(repeatOffset.X), Part(repeatOffset.Y)) * step;
        for (float y = start.Y; y < box.Max.Y; y += step.Y)
        {
            for (float x = start.X; x < box.Max.X; x += step.X)
                DrawPart(brush, page, box, new Box(new Vector2(x, y), new Vector2(x, y) + step), uvMin, uvMax, color);
        }

        static float Part(float value) => value - MathF.Floor(value);
    }

    private void DrawSector(UIBrush brush, Texture page, in Box box, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        // Eight points on the border are enough: the corners and the middles of the sides, and the end of the sector between two of them.
        ReadOnlySpan<Vector2> border =
        [
            new(0f, 1f), new(1f, 1f), new(1f, 0f), new(1f, -1f), new(0f, -1f), new(-1f, -1f), new(-1f, 0f), new(-1f, 1f), new(0f, 1f),
        ];
        var (centre, half) = (box.Centre, box.Size * 0.5f);
        float side = fill == UIFill.Clockwise ? 1f : -1f;
        float end = fillAmount * 8f;
        Span<QuadVertex> corners = stackalloc QuadVertex[3];
        for (int i = 0; i < end; i++)
        {
            var to = border[i + 1];
            if (i + 1 > end)
            {
                var ray = Turn.Direction(90f - fillAmount * 360f);
                to = ray / MathF.Max(MathF.Abs(ray.X), MathF.Abs(ray.Y));
            }

            (corners[0], corners[1], corners[2]) = (Corner(Vector2.Zero), Corner(border[i]), Corner(to));
            brush.AddShape(page, corners);
        }

        QuadVertex Corner(Vector2 at)
        {
            at.X *= side;
            return new QuadVertex(centre + at * half, uvMin + (uvMax - uvMin) * new Vector2(0.5f + at.X * 0.5f, 0.5f - at.Y * 0.5f), color, 0);
        }
    }
}
