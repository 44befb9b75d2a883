/*
 * Slides a UIRect between two anchored positions, in x alone or in both axes. BeginLerping sets
 * the timer and places the rect at once; Frame then follows the curve until the timer is done, and
 * either switches the component off or, with repeat, starts another pass.
 */
namespace Cindervale;

/// <summary>Moves a part of the interface from one place to another, or back and forth.</summary>
public sealed class AnchoredPositionLerper : CinderBehaviour
{
    public AnchoredPositionLerperBehaviour behaviour;
    public UIRect rectTransform = null!;
    public float xA, xB;
    public readonly Timer timer = new();
    public Curve curve = Curve.Eased;
    public bool doBothXAndY;
    public float yA, yB;

    /// <summary>The curve may lead beyond both ends.</summary>
    public bool useUnclamped;
    public bool repeat;

    /// <summary>Above 0 it starts by itself.</summary>
    public float autoStartWithDuration = -1f; // seconds
    public bool pingPong;

    public override void FirstFrame()
    {
        if (autoStartWithDuration > 0f)
            BeginLerping(autoStartWithDuration);
        else if (!timer.HasDuration) // nobody has started it
            Enabled = false;
    }

    public void BeginLerping(float duration)
    {
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (behaviour == AnchoredPositionLerperBehaviour.DialogueBoxArrow && db.gameState_promptingToSkipCutscene.IsOnStack)
            return;

        float t = curve.At(timer.PercentageDone);
        if (!useUnclamped)
            t = Math.Clamp(t, 0f, 1f);
        // Without doBothXAndY the rect keeps the height it has at the moment. Unclamped, a t of
        // 1.1 between 0 and 100 lands on 110.
        rectTransform.AnchoredPosition = new Vector2(xA + t * (xB - xA), doBothXAndY ? yA + t * (yB - yA) : rectTransform.AnchoredPosition.Y);
        if (!timer.IsDone)
            return;
        if (!repeat)
        {
            Enabled = false;
            return;
        }
        // The ends themselves are swapped, so after an odd number of passes xA holds the former
        // xB. Without pingPong the next pass starts from A again.
        if (pingPong)
            (xA, xB, yA, yB) = (xB, xA, yB, yA);
        timer.SetNewDuration(timer.Duration);
    }
}

public enum AnchoredPositionLerperBehaviour : byte
{
    Generic = 0,
    DialogueBoxArrow = 1,
}
