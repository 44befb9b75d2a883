/*
 * Shows which key or stick scrolls the right panel. Make builds a hidden row of a stick picture, a
 * key label and a word. From then on Late does the work: it decides whether the row is seen, and
 * rewrites its content only when the state it was written for has changed.
 */
namespace Cindervale;

/// <summary>Below the frame: what turns a long text. Shown as long as there is one, and no button has that place.</summary>
public sealed class ScrollHint : CinderBehaviour
{
    private UIRect whole = null!;
    private UIText key = null!, words = null!;
    private UIImage stick = null!;
    private (InputDevice? Device, bool HasRowsBesideIt, LanguageID Language) shownFor;

    public static ScrollHint Make(UIRect front)
    {
        var whole = Widgets.Group("scroll", front, new Vector2(1f, 0f), new Vector2(0f, -59f), new Vector2(0f, 34f));
        whole.Object.Add(new UILayoutHorizontal { Spacing = 8f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        whole.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        var stick = Widgets.Image("stick", whole, "glyph/stick_r");
        stick.KeepsAspect = true;
        stick.Object.Add(new UISizeWish { PreferredWidth = 30f, PreferredHeight = 30f, MinimumWidth = 30f });
        var (key, words) = (Widgets.Label("key", whole, 14), Widgets.Label("word", whole, 14, tint: CanvasMenu.mutedColor));
        (key.Font, key.Wraps, words.Wraps) = (UIFont.Bold, false, false);
        whole.Object.Active = false;
        // The component sits on front and not on the row, because Late switches the row off and
        // has to switch it on again.
        return front.Object.Add(new ScrollHint { whole = whole, key = key, words = words, stick = stick });
    }

    public override void Late()
    {
        var player = canvasMenu.CurrentPlayer;
        bool hasPlace = canvasMenu.rightPanelScrollbar is { IsVisible: true, look.Object.ActiveInTree: true }
            && !canvasMenu.confirmButton.Object.Active && !canvasMenu.confirmButton_smallA.Object.Active;
        // Without a player or a device the pattern fails and the row is hidden, just as with a
        // touchscreen or a TV remote.
        whole.Object.Active = hasPlace && player is { inputDevice: { IsTouchscreen: false, IsTvRemote: false } };
        if (!whole.Object.Active)
            return;
        var now = (player!.inputDevice, canvasMenu.LeftPanelIsVisible, Language.Current.id);
        // shownFor starts without a device, while the device can't be null here, so the first pass
        // always goes on and writes the texts.
        if (shownFor == now)
            return;
        shownFor = now;
        (stick.Object.Active, key.Object.Active) = (!player.IsUsingKeyboard, player.IsUsingKeyboard);
        // The page keys are named while the left panel is visible, the arrow keys when the text
        // stands alone.
        key.Text = now.LeftPanelIsVisible ? $"{Name(KeyCode.PageUp)} {Name(KeyCode.PageDown)}" : $"{Name(KeyCode.Up)} {Name(KeyCode.Down)}";
        words.Text = GetString("COMMON_Scroll");
    }

    private static string Name(KeyCode key) =>
        CanvasMenu.WrapStringWithKeyboardBrackets(key.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: true));
}
