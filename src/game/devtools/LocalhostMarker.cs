namespace Cindervale;

/// <summary>Says in a corner that the game talks only to servers on this machine, so that nobody wonders where his friends are.</summary>
public sealed class LocalhostMarker : CinderBehaviour
{
    private UICanvas canvas = null!;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer, active: false);
        var text = Widgets.Label("text", canvas.Rect, 12, UIAlign.LowerRight, Widgets.Ember);
        text.Outline = new UIOutline(Widgets.Ink, 2f);
        text.Text = "127.0.0.1";
        text.Rect.Place(new Vector2(1f, 0f), new Vector2(-8f, 6f), new Vector2(120f, 20f));
        app.options.forceLocalhost.Changed += ShowIfNeeded;
        ShowIfNeeded();
    }

    private void ShowIfNeeded() => canvas.Object.Active = app.options.forceLocalhost.IsEnabled;
}
