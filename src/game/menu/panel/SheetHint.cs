/*
 * Hangs a key label and a stick picture below the page counter, and lifts the counter while one of
 * them is seen. Both are children of the counter, so they move with it. Late does this anew only
 * when the device, the visibility of the scrollbar or the language differs from shownFor.
 */
namespace Cindervale;

/// <summary>Below the counter of pages, which makes room for it: what turns them. The same keys turn a long text first, and then are named there.</summary>
public sealed class SheetHint : CinderBehaviour
{
    public const float HeightOfCounter = -53f; // canvas units, without the hint
    private const float Rise = 9f;
    private const int FontSize = 13;

    private UIRect counter = null!;
    private UIText keys = null!;
    private UIImage stick = null!;
    private (InputDevice? Device, bool TurnsText, LanguageID Language) shownFor;

    public static void Make(UIText counter)
    {
        var keys = Widgets.Label("keys", counter.Rect, FontSize);
        (keys.Font, keys.Wraps, keys.Outline) = (UIFont.Bold, false, counter.Outline);
        keys.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, -15f), new Vector2(170f, 18f));
        var stick = Widgets.Image("stick", counter.Rect, "glyph/stick_r_sideways");
        stick.KeepsAspect = true;
        stick.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, -26f), new Vector2(38f));
        counter.Object.Add(new SheetHint { counter = counter.Rect, keys = keys, stick = stick });
    }

    public override void Late()
    {
        var device = canvasMenu.CurrentPlayer?.inputDevice;
        var now = (device, canvasMenu.rightPanelScrollbar.IsVisible, Language.Current.id);
        if (shownFor == now)
            return;
        shownFor = now;
        // A null device matches neither pattern, so both stay hidden. A visible scrollbar takes
        // away only the keys, not the stick.
        keys.Object.Active = device is { usesKeyboardKeys: true } && !now.IsVisible;
        stick.Object.Active = device is { usesKeyboardKeys: false, usesGlyphs: true, IsTvRemote: false };
        keys.WriteToFit($"{ScrollHint.Name(KeyCode.PageUp)} {ScrollHint.Name(KeyCode.PageDown)}", FontSize, keys.Rect.Width);
        float rise = keys.Object.Active || stick.Object.Active ? Rise : 0f;
        // Reckoned from the constant and not from the present height, so repeated passes can't add
        // up: -53 + 9 = -44 with a hint, -53 without.
        counter.AnchoredPosition = counter.AnchoredPosition with { Y = HeightOfCounter + rise };
    }
}
