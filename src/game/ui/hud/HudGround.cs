namespace Cindervale;

/// <summary>Soft night behind the display: it can be read before gold and fire.</summary>
public sealed class HudGround : CinderBehaviour
{
    private static readonly Vector2 place = new(-210f, 150f), size = new(1060f, 430f); // canvas units; the glow is only dense in its middle
    private const float Height = 120f;

    private UIRect area = null!;
    private UIRect[] rows = [];

    /// <param name="panel">All that is shown; it gets a ground as its first child.</param>
    /// <param name="rows">Which of them is the longest changes with what the hero has.</param>
    /// <returns>Marks what is covered.</returns>
    public static UIObstructor AddTo(UIRect panel, params UIRect[] rows)
    {
        var ground = Widgets.Image("ground", panel, "fx/glow", Widgets.Ink.WithAlpha(0.8f));
        ground.Rect.Place(Vector2.UnitY, place, size);
        ground.Object.ChildIndex = 0;
        var area = UIRect.Make("covered", panel).Place(Vector2.UnitY, Vector2.Zero, new Vector2(0f, Height));
        panel.Object.Add(new HudGround { area = area, rows = rows });
        return area.Object.Add(new UIObstructor { bottomLeftPoint = area, topRightPoint = area });
    }

    public override void Frame()
    {
        float width = 0f;
        foreach (var row in rows)
            width = MathF.Max(width, row.AnchoredPosition.X + row.Size.X);
        area.SizeDelta = new Vector2(width, Height);
    }
}
