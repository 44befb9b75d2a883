namespace Cindervale;

/// <summary>Once held, its finger may go anywhere: nobody drags a slider along a line.</summary>
public sealed class TouchArea_GenericArea : TouchArea
{
    protected override bool TouchNeedsToBeInsideArea => false;
}

/// <summary>Goes on from one thing to the next while a finger rests on it.</summary>
public sealed class TouchArea_OptionNavigator : TouchArea
{
    private const float RepeatDelay = 0.25f; // seconds

    private readonly Timer repeatTimer = new() { useUnscaledTime = true };

    /// <summary>At once when it is touched, then again and again.</summary>
    public bool isHeld_repeatTickThisFrame { get; private set; }

    public override void Frame()
    {
        base.Frame();
        isHeld_repeatTickThisFrame = IsHeld && (IsDown || repeatTimer.IsDone);
        if (isHeld_repeatTickThisFrame)
            repeatTimer.SetNewDuration(RepeatDelay);
    }

    protected override void _Reset() => isHeld_repeatTickThisFrame = false;
}

/// <summary>
/// Where the left thumb walks. With fixed arrows it matters on which side of them it lies; without them, where it goes from the place where it came down.
/// </summary>
public sealed class TouchArea_HorizontalDragger : TouchArea
{
    public CreatureTouchArea_MovementArrows arrows = null!;

    [Own] private Direction draggingDirection;
    [Own] private float start, turningPoint;
    [Own] private bool hasBrokenThreshold;

    public override bool IsDraggingWest => draggingDirection == Direction.West;
    public override bool IsDraggingEast => draggingDirection == Direction.East;

    /// <summary>A trembling thumb walks nowhere.</summary>
    private static float PixelThreshold => Screen.Width * app.options.touchscreen_movement_sliderThreshold.IntAmount switch
    {
        0 => 0.005f,
        1 => 0.01f,
        _ => 0.015f,
    };

    protected override void _OnTouchPhaseBegan(Vector2 position)
    {
        start = position.X;
        hasBrokenThreshold = false;
        arrows.OnDraggerTouched(position);
        _OnTouchPhaseMoved(position);
    }

    protected override void _OnTouchPhaseMoved(Vector2 position)
    {
        if (app.options.TouchscreenArrowsAreStatic)
            draggingDirection = position.X >= arrows.PivotPixel.X ? Direction.East : Direction.West;
        else
            Drag(position);
        arrows.Glow(draggingDirection);
    }

    /// <summary>He turns round when the thumb has gone back half as far as it takes to begin.</summary>
    private void Drag(Vector2 position)
    {
        if (!hasBrokenThreshold)
        {
            if (MathF.Abs(position.X - start) < PixelThreshold)
                return;
            hasBrokenThreshold = true;
            draggingDirection = position.X < start ? Direction.West : Direction.East;
            turningPoint = position.X;
        }

        arrows.FollowThumb(position);
        float ahead = draggingDirection == Direction.East ? position.X - turningPoint : turningPoint - position.X;
        if (ahead >= 0f)
        {
            turningPoint = position.X;
        }
        else if (ahead <= -PixelThreshold / 2f)
        {
            draggingDirection = draggingDirection == Direction.East ? Direction.West : Direction.East;
            turningPoint = position.X;
        }
    }

    public override void SetGlowsFalse()
    {
        base.SetGlowsFalse();
        arrows.Glow(Direction.None);
    }

    protected override void _Reset()
    {
        draggingDirection = Direction.None;
        hasBrokenThreshold = false;
        arrows.OnDraggerBecameReleased();
    }
}
