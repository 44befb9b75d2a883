/*
 * Lays a colour over the whole screen at once and lets it fade within 0.75 seconds. The public
 * flash methods only choose the colour; Begin restarts the one shared timer, so a new flash
 * replaces a running one. Frame runs while the component is enabled and ends in HardReset.
 * OnCreated has to come first, since it makes the image.
 */
namespace Cindervale;

/// <summary>The whole screen has a colour for a moment: somebody was hit, cursed, or got an offering.</summary>
public sealed class ScreenHitFlasher : CinderBehaviour
{
    private const float Duration = 0.75f; // seconds

    private static readonly Color redColor = Color.Hex("#ff2a3c28");
    private static readonly Color greenColor = Color.Hex("#7ccf3a28");
    private static readonly Color purpleCurseColor = Color.Hex("#a23cff38");
    private static readonly Color blueOfferingReceivedColor = Color.Hex("#6fd8ff38");

    private readonly Timer timer = new();
    private UIImage image = null!;
    private Color colorToUse;

    public ScreenHitFlasher() => Enabled = false;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("flash", Object, SortingLayers.ScreenTints, order: 2, fillsScreen: true);
        image = Widgets.Image("colour", canvas.Rect, null, Color.Clear);
        image.Object.Active = false;
    }

    public void Flash(ElementID element) => Begin(element == ElementID.Poison ? greenColor : redColor);

    public void FlashPurpleForCurse() => Begin(purpleCurseColor);
    public void FlashBlueForOfferingReceived() => Begin(blueOfferingReceivedColor);

    private void Begin(Color color)
    {
        colorToUse = color;
        timer.SetNewDuration(Duration);
        image.Object.Active = Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        // Fades to the same colour at zero alpha, not to Color.Clear, so that the hue holds to the
        // end.
        image.Tint = Color.Blend(colorToUse, colorToUse.WithAlpha(0f), timer.PercentageDoneSmoothStep);
        if (timer.IsDone)
            HardReset();
    }

    public void HardReset() => Enabled = image.Object.Active = false;
}
