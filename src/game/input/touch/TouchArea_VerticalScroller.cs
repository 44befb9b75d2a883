namespace Cindervale;

/// <summary>A viewport whose content a finger drags up and down. Let go with a swing, it glides on for a moment.</summary>
public sealed class TouchArea_VerticalScroller : TouchArea
{
    private const int Samples = 4; // frames
    private const float VelocityMultiplier = 0.25f * 0.9f;
    private const float MaxVelocity = 1.5f;
    private const float Decay = 1.2f; // each second

    private readonly (float Seconds, float Height)[] samples = new (float, float)[Samples];
    private int frames;

    /// <summary>How fast it glides; 0 while a finger holds it.</summary>
    public float velocity { get; private set; }

    /// <summary>Where the finger went.</summary>
    public Direction scrollingDirection { get; private set; }

    public void StopGliding() => velocity = 0f;

    public override void Frame()
    {
        bool wasHeld = IsHeld;
        base.Frame();
        if (IsDown)
            (frames, velocity, scrollingDirection) = (0, 0f, Direction.None);
        if (IsHeld)
            samples[frames++ % Samples] = (Clock.UnscaledDelta, TouchPosition.Y);
        else if (wasHeld && frames > 1)
            LetGo();
        else if (velocity > 0f)
            velocity = Math.Clamp(velocity - Decay * Clock.UnscaledDelta, 0f, MaxVelocity);
    }

    private void LetGo()
    {
        int count = Math.Min(frames, Samples);
        var (seconds, lowest, highest) = (0f, float.MaxValue, float.MinValue);
        for (int i = 0; i < count; i++)
            (seconds, lowest, highest) = (seconds + samples[i].Seconds, MathF.Min(lowest, samples[i].Height), MathF.Max(highest, samples[i].Height));
        float way = samples[(frames - 1) % Samples].Height - samples[(frames - count) % Samples].Height;
        scrollingDirection = way < 0f ? Direction.North : Direction.South; // the list goes the other way
        velocity = Math.Min(seconds * (highest - lowest) * VelocityMultiplier, MaxVelocity);
    }
}
