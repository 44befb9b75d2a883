/*
 * Shows up to three small displays in a row at the right edge of the screen: ping, battery and
 * frames per second. Late reads the options in each frame, hides the canvas if none is wanted, and
 * otherwise lines up the visible parts from right to left. The battery is looked at only now and
 * then: HasBattery both answers from its last look and redraws the icon when a new one is due.
 */
namespace Cindervale;

/// <summary>
/// In a corner of the screen, for those who ask for it: how quickly the server answers, what is left in the battery, and how many pictures a second they get.
/// </summary>
public sealed class SystemInfoPanel : CinderBehaviour
{
    private const float SecondsBetweenLooksAtBattery = 5f; // the system answers slowly
    private const float LowCharge = 0.2f;
    private const float Gap = 8f, JuiceWidth = 20f;
    private const int Bars = 3;

    private static readonly Color green = Color.Hex("#7bc558"), yellow = Color.Hex("#ffc145"), red = Color.Hex("#ff5a4a"), grey = Color.Hex("#a58fc0");

    private readonly UIImage[] pingBars = new UIImage[Bars];
    private UICanvas canvas = null!;
    private UIRect panel = null!, ping = null!, battery = null!, fps = null!;
    private UIImage batteryJuice = null!, batteryLightning = null!;
    private UIText text_fps = null!;
    /// <summary>
    /// Starts at 0, so the first call of HasBattery looks at once.
    /// </summary>
    private float untilLookAtBattery;
    /// <summary>
    /// The answer of the last look, given until the next is due.
    /// </summary>
    private bool hasBattery;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.ContextMenu, active: false); // the menu in which it is chosen does not cover it
        panel = Widgets.Group("panel", canvas.Rect, Vector2.One, Vector2.Zero, new Vector2(200f, 14f));

        ping = Part("ping", 14f);
        for (int i = 0; i < Bars; i++)
        {
            pingBars[i] = Widgets.Image("bar", ping, null);
            // Bars 4, 8 and 12 high, each 4 wide with a gap of 1.
            pingBars[i].Rect.Place(Vector2.Zero, new Vector2(i * 5f, 1f), new Vector2(4f, 4f + i * 4f));
        }

        // Shell and pole take 24 + 3 units. The dark inside leaves a rim of 1 all round, and the
        // juice another 1 within that.
        battery = Part("battery", JuiceWidth + 8f);
        Widgets.Image("shell", battery, null, Widgets.Lilac).Rect.Place(Vector2.Zero, new Vector2(0f, 1f), new Vector2(JuiceWidth + 4f, 12f));
        Widgets.Image("pole", battery, null, Widgets.Lilac).Rect.Place(Vector2.Zero, new Vector2(JuiceWidth + 4f, 4f), new Vector2(3f, 6f));
        Widgets.Image("inside", battery, null, Widgets.Ink).Rect.Place(Vector2.Zero, new Vector2(1f, 2f), new Vector2(JuiceWidth + 2f, 10f));
        batteryJuice = Widgets.Image("juice", battery, null);
        batteryLightning = Widgets.Image("lightning", battery, "icon/lightning");
        batteryLightning.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(14f, 14f));

        fps = Part("fps", 90f);
        text_fps = Widgets.Label("text", fps, 14, UIAlign.MiddleRight, Widgets.Lilac);
        text_fps.Outline = new UIOutline(Widgets.Ink, 2f);

        UIRect Part(string name, float width) => Widgets.Group(name, panel, new Vector2(1f, 0f), Vector2.Zero, new Vector2(width, 14f));
    }

    public override void Late()
    {
        // Until the options are there, everything stays as it is.
        if (app.options is not { HasFinishedImporting: true } options)
            return;
        bool showsPing = device.isOnline && options.showPingBar.IsEnabled;
        // HasBattery comes second, so the system isn't asked while the option is off.
        bool showsBattery = options.showBattery.IsEnabled && HasBattery();
        bool showsFps = options.showFPS.IsEnabled;
        canvas.Object.Active = showsPing || showsBattery || showsFps;
        if (!canvas.Object.Active)
            return;

        SetCornerPosition(isBelow: device.isOnline || game.PlayerIsRompingThroughDungeon);
        float x = 0f;
        // The order of these calls is the order on the screen, starting at the right edge.
        Place(ping, showsPing, ref x);
        Place(battery, showsBattery, ref x);
        Place(fps, showsFps, ref x);
        if (showsPing)
            UpdatePingColor(network.PingOfServer);
        if (showsFps)
            text_fps.Text = options.frameCounter.Text;
    }

    private void SetCornerPosition(bool isBelow)
    {
        var corner = new Vector2(1f, isBelow ? 0f : 1f);
        // Anchors and pivot move together, so that the offset is counted from the chosen corner in
        // both cases.
        panel.AnchorMin = panel.AnchorMax = panel.Pivot = corner;
        panel.AnchoredPosition = new Vector2(-10f, isBelow ? 10f : -12f);
    }

    private static void Place(UIRect part, bool isShown, ref float x)
    {
        part.Object.Active = isShown;
        if (!isShown)
            return;
        part.AnchoredPosition = new Vector2(x, 0f);
        // Only a visible part takes room: after the ping the next one starts at -(14 + 8) = -22,
        // after the battery at -22 - (28 + 8) = -58.
        x -= part.Width + Gap;
    }

    /// <param name="milliseconds">Below 0 until it is measured.</param>
    private void UpdatePingColor(int milliseconds)
    {
        // 100 is still green, 101 yellow, 201 red. An unmeasured ping lights no bar, and all three
        // are grey.
        var (color, bars) = milliseconds switch { < 0 => (grey, 0), <= 100 => (green, Bars), <= 200 => (yellow, 2), _ => (red, 1) };
        for (int i = 0; i < Bars; i++)
            pingBars[i].Tint = i < bars ? color : grey;
    }

    private bool HasBattery()
    {
        // Unscaled, so it runs on while the game stands still, though only in frames in which
        // somebody asks.
        untilLookAtBattery -= Clock.UnscaledDelta;
        if (untilLookAtBattery > 0f)
            return hasBattery;
        untilLookAtBattery = SecondsBetweenLooksAtBattery;
        float charge = Machine.BatteryCharge;
        // A charge of 0 or less counts as no battery, and Late then hides this part.
        hasBattery = charge > 0f;
        bool isCharging = Machine.IsCharging;
        batteryLightning.Object.Active = isCharging;
        // Red at 0.2 or below, unless it is charging.
        batteryJuice.Tint = charge <= LowCharge && !isCharging ? red : green;
        // Grows from the left: a charge of 0.5 fills 10 of the 20 units.
        batteryJuice.Rect.Place(Vector2.Zero, new Vector2(2f, 3f), new Vector2(JuiceWidth * MathF.Max(0f, charge), 8f));
        return hasBattery;
    }
}
