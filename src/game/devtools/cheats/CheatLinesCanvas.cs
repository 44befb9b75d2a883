namespace Cindervale;

/// <summary>
/// A striped tape at the upper edge of the screen: developers have changed something. Once it is there it stays until the program ends, and as long as it is
/// there nothing is saved, counted or sent.
/// </summary>
public sealed class CheatLinesCanvas : CinderBehaviour
{
    private static readonly Color yellow = Color.Hex("#ffd927");

    private UIRect plate = null!;
    private UIText text_visible = null!;

    public bool IsActive => Object.Active;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer, order: -1);
        var tape = Widgets.Image("tape", Widgets.WholeScreen("edge", canvas.Rect), "ui/cheat_tape");
        tape.Repeats = true;
        (tape.Rect.AnchorMin, tape.Rect.AnchorMax, tape.Rect.Pivot, tape.Rect.SizeDelta) =
            (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f), new Vector2(0f, 6f));
        plate = Widgets.Image("plate", canvas.Rect, null, yellow).Rect.Place(new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(10f, 10f));
        plate.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(14f, 14f, 2f, 3f), ControlsWidths = true, ControlsHeights = true });
        plate.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        text_visible = Widgets.Label("words", plate, 12, tint: Widgets.Ink);
        text_visible.Wraps = false;
        game.LanguageChanged += Write;
    }

    /// <summary>The tabs of the menu need the room; the tape says enough.</summary>
    public override void Late() => plate.Object.Active = !canvasMenu.IsVisibleAtAll;

    public void ShowCheatLines()
    {
        Object.Active = true;
        Write();
    }

    private void Write() => text_visible.Text = GetString("DevCommand_DevModeEnabled").InCapitals() + Language.Current.period
        + (app.options.useDevCommandServers.IsEnabled ? " Online Co-op restricted to dev command servers." : "");
}
