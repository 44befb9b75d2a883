/*
 * Blends a graphic's tint between colorStart and colorEnd. BeginLerping wakes the object and Frame
 * runs until the timer is done; the profile then decides whether the component stops, also
 * deactivates its object, or turns round for another pass.
 */
namespace Cindervale;

/// <summary>Leads a picture or a text from one colour to another.</summary>
public sealed class ColorLerper : CinderBehaviour
{
    public ColorLerperProfile profile;

    /// <summary>The picture or the text.</summary>
    public UIGraphic? graphic;
    public Color colorStart, colorEnd;
    public float duration; // seconds
    public readonly Timer timer = new();
    /// <summary>
    /// While true, a PingPong pass runs from colorEnd back to colorStart; it flips when such a pass
    /// is over.
    /// </summary>
    [Own] private bool pingPong_goingToB;

    public ColorLerper() => Enabled = false;

    public void BeginLerping()
    {
        timer.SetNewDuration(duration);
        SetActiveIfNeeded();
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        bool isGoingBack = profile == ColorLerperProfile.PingPong && pingPong_goingToB;
        // Without a graphic the timer still runs out, and the profile's ending still takes place.
        if (graphic.Exists())
            graphic.Tint = Color.Blend(colorStart, colorEnd, isGoingBack ? 1f - timer.PercentageDoneSmoothStep : timer.PercentageDoneSmoothStep);
        if (!timer.IsDone)
            return;
        switch (profile)
        {
            case ColorLerperProfile.DisableSceneObjectOnFinish:
                Enabled = false;
                SetInactiveIfNeeded();
                break;
            case ColorLerperProfile.KeepSceneObjectActiveOnFinish:
                Enabled = false;
                break;
            default:
                pingPong_goingToB = !pingPong_goingToB;
                timer.SetNewDuration(duration);
                break;
        }
    }
}
