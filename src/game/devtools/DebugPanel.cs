/*
 * Gathers the texts of the options that are switched on into one label. OnCreated builds the
 * canvas hidden; Late then shows or hides it by showDebugPanel and rebuilds the text at most about
 * ten times a second.
 */
namespace Cindervale;

/// <summary>Live figures for those who build the game, one block for each setting among <see cref="Options"/> that asks for one.</summary>
public sealed class DebugPanel : CinderBehaviour
{
    private const float TimeBetweenUpdates = 0.1f; // seconds

    private readonly StringBuilder sb = new();
    private UICanvas canvas = null!;
    private UIText text = null!;
    private float untilUpdate;

    public string Text => text.Text;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer, active: false);
        var panel = Widgets.Image("panel", canvas.Rect, null, Widgets.Night.WithAlpha(0.7f)).Rect;
        panel.Place(new Vector2(0f, 1f), new Vector2(8f, -150f), new Vector2(10f, 10f));
        panel.Object.Add(new UILayoutVertical { Padding = new UIEdges(10f, 8f), ControlsWidths = true, ControlsHeights = true });
        panel.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        text = Widgets.Label("text", panel, 13, UIAlign.UpperLeft);
        text.Wraps = false;
    }

    public override void Late()
    {
        if (app.options is not { HasFinishedImporting: true } options)
            return;
        canvas.Object.Active = options.showDebugPanel.IsEnabled;
        // Unscaled time keeps the figures moving when the game is slowed. The countdown also runs
        // while the panel is hidden, so text is usually due as soon as it opens.
        untilUpdate -= Clock.UnscaledDelta;
        if (!canvas.Object.Active || untilUpdate > 0f)
            return;
        untilUpdate = TimeBetweenUpdates;
        sb.Clear();
        foreach (var option in options.All)
        {
            // An option without a text is passed over, and the line break comes only between
            // blocks.
            if (option is Option_Switch { IsEnabled: true, DebugPanelString: { } tell })
                sb.Append(sb.Length > 0 ? StringConsts.NewLine : "").Append(tell());
        }
        text.Text = sb.ToString();
    }
}
