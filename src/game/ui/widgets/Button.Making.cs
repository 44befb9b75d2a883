namespace Cindervale;

public sealed partial class Button
{
    public const float Height = 56f;

    /// <summary>A red plate with words on it, in the middle of its parent until it is placed.</summary>
    /// <param name="name">For those who look at the tree.</param>
    /// <param name="parent">What it lies on.</param>
    /// <param name="width">In canvas units.</param>
    /// <param name="fontSize">Signs beside the words follow it.</param>
    /// <param name="role">Decides the sign for fingers.</param>
    /// <param name="height">In canvas units.</param>
    /// <param name="isQuiet">A plum plate: it only looks, or leaves.</param>
    public static Button Make(
        string name, UIRect parent, float width, int fontSize = 20, ButtonRole role = ButtonRole.Plain, float height = Height, bool isQuiet = false)
    {
        float glyphSize = 1.6f * fontSize;
        string plate = isQuiet ? "ui/button_quiet" : "ui/button";
        var whole = Widgets.Group(name, parent, new Vector2(0.5f), Vector2.Zero, new Vector2(width, height));
        bool wasActive = whole.Object.Active;
        whole.Object.Active = false; // nothing runs before everything is there

        var container = UIRect.Make("container", whole).Stretch();
        var background = Widgets.Image("background", container, plate);
        var glow = Widgets.Image("glow", container, plate, Widgets.Ember.WithAlpha(0.35f));
        var pointed = Widgets.Image("pointer", container, "ui/focus", CanvasMenu.hoverColor);
        pointed.Rect.Stretch(new UIEdges(-5f));
        var border = Widgets.Image("focus", container, "ui/focus", Widgets.Ember);
        border.Rect.Stretch(new UIEdges(-7f));
        border.Object.Active = pointed.Object.Active = false;

        var inside = UIRect.Make("inside", container).Stretch();
        var row = UIRect.Make("row", inside).Stretch(new UIEdges(14f, 14f, 0.12f * height, 0.08f * height));
        row.Object.Add(new UILayoutHorizontal { Spacing = Gap, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        var glyph = Widgets.Image("glyph", row, null);
        glyph.KeepsAspect = true;
        glyph.Object.Add(new UISizeWish { PreferredWidth = glyphSize, PreferredHeight = glyphSize, MinimumWidth = glyphSize });
        var padlock = Widgets.Image("padlock", row, "ui/padlock");
        padlock.KeepsAspect = true;
        padlock.Object.Add(new UISizeWish { PreferredWidth = glyphSize, PreferredHeight = glyphSize, MinimumWidth = glyphSize });
        var key = Widgets.Label("key", row, fontSize, tint: Widgets.Cream);
        (key.Font, key.Outline, key.Wraps) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2f), false);
        var label = Widgets.Heading("label", row, fontSize);

        var button = whole.Object.Add(new Button
        {
            role = role,
            canvasGroup = whole.Object.Add<UIGroup>(),
            container = container,
            backgroundImage = background,
            hoveredGlowImage = glow,
            indentContainer = inside,
            words = inside.Object.Add<UIGroup>(),
            glyphImage = glyph,
            keyComponent = key,
            textComponent = label,
            fontSize = fontSize,
            padlock = padlock,
            mouseHoverGlow = pointed,
            focusedBorder = border,
            focusedBorderScaler = border.Object.Add(new Scaler { scaleA = new Vector2(1.12f), scaleB = Vector2.One, duration = 0.15f }),
            touchArea = whole.Object.Add<TouchArea>(),
        });
        button.focusedBorderScaler.timer.useUnscaledTime = true;
        button.touchArea.canvasButton = button;
        glyph.Object.Active = padlock.Object.Active = key.Object.Active = false;
        whole.Object.Active = wasActive;
        return button;
    }

    /// <summary>The plum plate in place of the red one.</summary>
    public void SetQuiet(bool isQuiet) => backgroundImage.Picture = hoveredGlowImage.Picture = Pictures.Get(isQuiet ? "ui/button_quiet" : "ui/button");
}
