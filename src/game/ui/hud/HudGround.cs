namespace Cindervale;

/// <summary>Soft night behind the display: it can be read before gold and fire. While a foe is behind it, it lets him through.</summary>
public sealed class HudGround : CinderBehaviour
{
    private const float Duration = 0.25f; // seconds
    private const float Faint = 0.4f;

    private static readonly Vector2 place = new(-210f, 150f), size = new(1060f, 430f); // canvas units; the glow is only dense in its middle
    private const float Height = 120f;

    private UIGroup display = null!;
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
        panel.Object.Add(new HudGround { display = panel.Object.Add(new UIGroup()), area = area, rows = rows });
        return area.Object.Add(new UIObstructor { bottomLeftPoint = area, topRightPoint = area });
    }

    public override void Frame()
    {
        float width = 0f;
        foreach (var row in rows)
            width = MathF.Max(width, row.AnchoredPosition.X + row.Size.X);
        area.SizeDelta = new Vector2(width, Height);

        float wished = SomebodyIsBehind ? Faint : 1f;
        if (display.Alpha == wished)
            return;
        float step = Clock.UnscaledDelta * (1f - Faint) / Duration;
        display.Alpha = Math.Clamp(wished, display.Alpha - step, display.Alpha + step);
    }

    private bool SomebodyIsBehind
    {
        get
        {
            if (!Camera.Main.Exists())
                return false;
            var (min, max) = (Camera.Main.ToWorld(area.ToPixel(Vector2.Zero)), Camera.Main.ToWorld(area.ToPixel(Vector2.One)));
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body.Exists() && new Box(min, max).Contains(foe.body.CenterPointPosition))
                    return true;
            }

            return false;
        }
    }
}
