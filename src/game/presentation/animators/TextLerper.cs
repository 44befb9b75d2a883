/*
 * LerpText stores both ends and starts the timer; each Frame works out the number between them and
 * hands it to the canvas menu, until the timer ends and the coin pops.
 */
namespace Cindervale;

/// <summary>Counts from one number to another.</summary>
public sealed class TextLerper : CinderBehaviour
{
    public float duration; // seconds
    public TextLerperType type;
    public readonly Timer timer = new() { useUnscaledTime = true };
    [Own] private uint from, to;

    public TextLerper() => Enabled = false;

    public void LerpText(uint newFrom, uint newTo, float durationMultiplier)
    {
        (from, to) = (newFrom, newTo);
        timer.SetNewDuration(duration * durationMultiplier);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        // The double keeps the difference negative when counting down, where uint would wrap: from
        // 100 to 40, halfway gives 70. The end is taken from the target itself, free of rounding.
        uint shown = timer.IsDone ? to : (uint)Math.Round(from + ((double)to - from) * timer.PercentageDoneSmoothStep);
        if (type == TextLerperType.CanvasMenu_YourGoldContainer && canvasMenu.yourGold_container.Object.Active)
            canvasMenu.WriteYourGold(shown);
        if (!timer.IsDone)
            return;
        Enabled = false;
        if (type == TextLerperType.CanvasMenu_YourGoldContainer)
            canvasMenu.PopCoin();
    }
}
