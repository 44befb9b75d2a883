namespace Cindervale;

/// <summary>
/// The whole screen has a colour for a moment: somebody was cursed or got an offering. At a hit only its rim has, for in the middle the fight goes on.
/// </summary>
public sealed class ScreenHitFlasher : CinderBehaviour
{
    private const float Duration = 0.75f; // seconds
    private const float DurationOfHit = 0.35f; // what comes next is more important than what was
    private const float BeyondAtHit = 0.07f, FurtherElsewhere = 0.4f; // of the size of the screen, past each of its edges, and past those from which a scratch didn't come
    private const float LightOfScratch = 0.65f; // the lower, the more: one edge alone needs more than four

    private static readonly Color redColor = Color.Hex("#ff2a3c90");
    private static readonly Color greenColor = Color.Hex("#7ccf3a68");
    private static readonly Color purpleCurseColor = Color.Hex("#a23cff60");
    private static readonly Color blueOfferingReceivedColor = Color.Hex("#6fd8ff60");

    private readonly Picture rim = Pictures.Get("fx/screen_edge");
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

    /// <param name="element">Of the hit.</param>
    /// <param name="strength">From 0 to 1.</param>
    /// <param name="way">To which side it threw him: only the edge from which it came lights up, unless it was grievous. 0 for all of them.</param>
    public void Flash(ElementID element, float strength, float way = 0f)
    {
        var color = element == ElementID.Poison ? greenColor : redColor;
        color = color.WithAlpha(color.A * MathF.Pow(strength, LightOfScratch));
        if (!Enabled || image.Tint.A <= color.A) // a scratch does not wipe away what is worse
            Begin(color, rim, DurationOfHit * MathF.Sqrt(strength), BeyondAtHit, FurtherElsewhere * (1f - strength), way);
    }

    public void FlashPurpleForCurse() => Begin(purpleCurseColor);
    public void FlashBlueForOfferingReceived() => Begin(blueOfferingReceivedColor);

    private void Begin(Color color, Picture? picture = null, float duration = Duration, float beyond = 0f, float further = 0f, float way = 0f)
    {
        if (way == 0f)
            further = 0f;
        image.Rect.AnchorMin = new Vector2(-beyond - (way > 0f ? 0f : further), -beyond - further);
        image.Rect.AnchorMax = new Vector2(1f + beyond + (way < 0f ? 0f : further), 1f + beyond + further);
        colorToUse = color;
        image.Picture = picture;
        timer.SetNewDuration(duration);
        image.Object.Active = Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        image.Tint = Color.Blend(colorToUse, colorToUse.WithAlpha(0f), timer.PercentageDoneSmoothStep);
        if (timer.IsDone)
            HardReset();
    }

    public void HardReset() => Enabled = image.Object.Active = false;
}
