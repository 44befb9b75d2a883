namespace Cindervale;

/// <summary>
/// A small text box beside something in the room, or in a panel of the HUD. For things that can be used it also shows the key. It grows with its words up to a
/// width, then they wrap.
/// </summary>
public sealed class Tooltip : CinderBehaviour
{
    private const int SizeOfInteractable = 16;

    public float maxWidth = 360f; // canvas units
    public UIRect panel = null!;
    public TwinText text = null!;
    public UIImage glyph = null!;
    private UILayoutHorizontal row = null!;
    public Scaler scaler = null!;

    /// <summary>Held at a point of its parent, growing upwards from there.</summary>
    public static Tooltip Make(UIRect parent, Vector2 anchor, Vector2 offset)
    {
        var panel = UIRect.Make("tooltip", parent, active: false);
        (panel.AnchorMin, panel.AnchorMax, panel.Pivot, panel.AnchoredPosition) = (anchor, anchor, new Vector2(0.5f, 0f), offset);
        panel.Object.Add(new UIImage { Picture = Pictures.Get("ui/tooltip") });
        var row = panel.Object.Add(
            new UILayoutHorizontal { Padding = new UIEdges(18f, 11f), Spacing = 8f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        panel.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        var glyph = Widgets.Image("glyph", panel, null);
        glyph.KeepsAspect = true;
        glyph.Object.Add(new UISizeWish { PreferredWidth = 28f, PreferredHeight = 28f, MinimumWidth = 28f });
        glyph.Object.Active = false;
        var text = TwinText.Make("text", panel.Object);
        text.Tint = Widgets.Cream;
        return panel.Object.Add(new Tooltip
        {
            panel = panel,
            row = row,
            glyph = glyph,
            text = text,
            scaler = panel.Object.Add(new Scaler { scaleA = new Vector2(0.8f), duration = 0.1f }),
        });
    }

    public void SetTooltipText(string words)
    {
        glyph.Object.Active = false;
        Write(words, beside: 0f);
    }

    /// <summary>What the creature can use where it stands, and the key for it.</summary>
    public void SetTooltipTextForInteractable(Creature creature, InteractableObject interactable) =>
        SetTooltipTextWithKey(interactable.GetInteractableActionStringForCreature(creature), creature.player?.inputDevice, creature.player?.interact);

    /// <param name="words">What the press does.</param>
    /// <param name="device">In whose signs the press is shown.</param>
    /// <param name="press">The action that is asked for.</param>
    public void SetTooltipTextWithKey(string words, InputDevice? device, InputAction? press)
    {
        words = $"<size={SizeOfInteractable}>{words}</size>";
        if (device is { usesGlyphs: true } && press?.MainControllerButton.GlyphSprite is { } sign)
            glyph.Picture = sign;
        else
            sign = null;
        glyph.Object.Active = sign != null;
        if (device is { usesKeyboardKeys: true } && press != null)
        {
            string key = press.MainKeyCodeCombo.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false);
            words = $"{CanvasMenu.WrapStringWithKeyboardBrackets(key)} {words}";
        }

        Write(words, beside: sign != null ? 36f : 0f);
    }

    private void Write(string words, float beside)
    {
        text.Text = words;
        // The widest line decides, unless it would be too wide.
        bool wraps = text.Hidden.PreferredWidth + row.Padding.Left + row.Padding.Right + beside > maxWidth;
        var fitter = panel.Object.Get<UIFitter>()!;
        fitter.Horizontal = wraps ? UIFit.Off : UIFit.Preferred;
        if (wraps)
            panel.Width = maxWidth;
    }

    public void ShowTooltipIfNeeded()
    {
        if (Object.Active)
            return;
        Object.Active = true;
        scaler.BeginScaling();
    }

    public void Hide() => Object.Active = false;

    /// <summary>Beside a point of the room; the anchor is the lower left corner of the screen then.</summary>
    public void MoveToWorldPoint(Vector2 point)
    {
        var pixel = Camera.Main!.ToPixel(point);
        panel.AnchoredPosition = new Vector2(MathF.Floor(pixel.X), MathF.Floor(pixel.Y)) * app.options.uiScale.DownscalePercentage;
    }
}
