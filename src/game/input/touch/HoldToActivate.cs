namespace Cindervale;

/// <summary>A touch area that must be held for a moment before it does something, so that nobody pauses the game with the palm.</summary>
public sealed class HoldToActivate : CinderBehaviour
{
    private const float Duration = 0.8f; // seconds

    /// <summary>Whether the player wants that.</summary>
    public Option_Switch option = null!;

    /// <summary>Shows how much of the time is over.</summary>
    public UIImage? circle;

    /// <summary>With its circle in the middle of a button.</summary>
    public static HoldToActivate Make(UIRect button, Option_Switch option)
    {
        const float CircleSize = 66f; // canvas units
        var circle = Widgets.Image("hold", button, "touch/ring", Widgets.Ember);
        circle.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(CircleSize));
        (circle.Fill, circle.FillAmount) = (UIFill.Clockwise, 0f);
        return button.Object.Add(new HoldToActivate { option = option, circle = circle });
    }

    private readonly Timer timer = new() { useUnscaledTime = true };
    private int frameBecameDownOnceTimerFinished = -1;

    public bool IsInProgress => timer.HasDuration;
    public bool IsHeldAndTimerIsDone => timer.HasDuration && timer.IsDone;

    /// <summary>True in one frame: the first in which somebody asks after the time is over.</summary>
    public bool IsDownAndTimerIsDone
    {
        get
        {
            if (frameBecameDownOnceTimerFinished < 0 && IsHeldAndTimerIsDone)
                frameBecameDownOnceTimerFinished = Clock.FrameNumber;
            return frameBecameDownOnceTimerFinished == Clock.FrameNumber;
        }
    }

    public void BeginHolding()
    {
        frameBecameDownOnceTimerFinished = -1;
        timer.SetNewDuration(Duration);
        UpdateCircle();
    }

    public void UpdateCircle()
    {
        if (circle.Exists())
            circle.FillAmount = timer.PercentageDone;
    }

    public void StopHolding()
    {
        timer.Reset();
        frameBecameDownOnceTimerFinished = -1;
        if (circle.Exists())
            circle.FillAmount = 0f;
    }
}
