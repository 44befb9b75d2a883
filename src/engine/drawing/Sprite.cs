namespace Cindervale.Engine;

/// <summary>Shows a <see cref="Engine.Picture"/> at the place of its object.</summary>
public sealed class Sprite : Drawable
{
    [Copied] private Picture? picture;
    [Copied] private bool flipX;

    // Worked out again only after a change: what it covers, the upper left corner, the two edges that leave it, and the colours as the card takes them.
    private bool isPlaced;
    private Box bounds;
    private Vector2 corner, across, down;
    private uint color = uint.MaxValue;
    private uint flashColor;

    // Behind all that each frame reads: of thousands of sprites, less has to come from memory.
    [Copied] private Color tint = Color.White;
    [Copied] private Color flash = Color.Clear;

    public Picture? Picture
    {
        get => picture;
        set
        {
            picture = value;
            isPlaced = false;
            Stage.LookAgain(place);
        }
    }

    /// <summary>Multiplied with the picture; its alpha makes it fade.</summary>
    public Color Tint
    {
        get => tint;
        set
        {
            tint = value;
            color = value.Packed;
        }
    }

    /// <summary>Paints over the picture inside its outline, as far as the alpha says: the white blink of a hit.</summary>
    public Color Flash
    {
        get => flash;
        set
        {
            flash = value;
            flashColor = value.Straight;
        }
    }

    /// <summary>Mirrored about its pivot.</summary>
    public bool FlipX
    {
        get => flipX;
        set
        {
            flipX = value;
            PlacementChanged();
        }
    }

    public Blend Blend;

    /// <summary>Shows only where a <see cref="SpriteMask"/> covers it.</summary>
    public bool OnlyInsideMasks;

    /// <summary>Shows only where none does.</summary>
    public bool OnlyOutsideMasks;

    /// <summary>Shows only on that one, which lies behind it: blood on a door. Masks are areas of the whole picture, for everything masked.</summary>
    public Sprite? OnlyOn;

    public override Box WorldBounds
    {
        get
        {
            if (!isPlaced)
                UpdatePlace();
            return bounds;
        }
    }

    internal override bool HasContent => picture != null;
    internal override bool WatchesPlacement => true;
    internal override void PlacementChanged()
    {
        if (!isPlaced)
            return;
        isPlaced = false;
        if (piece == null)
            Stage.Moved(this);
    }

    public override void OnEnabled()
    {
        color = tint.Packed; // a copy has taken over the values, but not what follows from them
        flashColor = flash.Straight;
        isPlaced = false;
        base.OnEnabled();
    }

    internal override void Draw(QuadBatch batch)
    {
        if (!picture!.IsReady)
            return;
        if (!isPlaced)
            UpdatePlace();
        if (OnlyOn != null)
        {
            batch.Use(Stencil.MarkFigure);
            OnlyOn.DrawShape(batch, [Vector2.Zero], alpha: 1f, filling: 0);
        }

        bool isMasked = OnlyInsideMasks || OnlyOutsideMasks || OnlyOn != null;
        if (isMasked)
            batch.Use(OnlyOn != null ? Stencil.InsideFigure : OnlyInsideMasks ? Stencil.InsideMarks : Stencil.OutsideMarks);
        batch.Add(corner, across, down, picture.Page!, picture.UvMin, picture.UvMax, color, Blend, flashColor);
        if (OnlyOn != null)
        {
            batch.Use(Stencil.WipeFigure);
            OnlyOn.DrawShape(batch, [Vector2.Zero], alpha: 1f, filling: 0);
        }

        if (isMasked)
            batch.Use(Stencil.None);
    }

    /// <summary>Its outline, filled with one colour and moved aside: many of them make a rim.</summary>
    internal void DrawShape(QuadBatch batch, ReadOnlySpan<Vector2> offsets, float alpha, uint filling)
    {
        if (picture is not { IsReady: true })
            return;
        if (!isPlaced)
            UpdatePlace();
        uint opacity = Color.White.WithAlpha(tint.A * alpha).Packed;
        foreach (var offset in offsets)
            batch.Add(corner + offset, across, down, picture.Page!, picture.UvMin, picture.UvMax, opacity, Blend.Normal, filling);
    }

    private void UpdatePlace()
    {
        isPlaced = true;
        ref readonly var world = ref Object.World;
        var place = new Vector2(world.M41, world.M42);
        if (picture == null)
        {
            bounds = new Box(place, place);
            return;
        }
        var frame = picture.Frame;
        const float unit = 0.01f; // a hundred pixels are one
        var right = new Vector2(world.M11, world.M12) * (flipX ? -unit : unit);
        var up = new Vector2(world.M21, world.M22) * unit;
        corner = right * frame.Min.X + up * frame.Max.Y + place;
        across = right * frame.Width;
        down = up * -frame.Height;
        var half = (Vector2.Abs(across) + Vector2.Abs(down)) * 0.5f;
        var centre = corner + (across + down) * 0.5f;
        bounds = new Box(centre - half, centre + half);
    }
}
