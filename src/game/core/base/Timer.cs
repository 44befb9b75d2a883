namespace Cindervale;

/// <summary>A span of time that its owner asks about; it never calls anyone. A new timer is done.</summary>
public sealed class Timer : CinderClass
{
    /// <summary>Also runs during pauses. Set right after making the timer, never later.</summary>
    public bool useUnscaledTime;

    private float startTime;
    private float endTime;
    private float duration;

    /// <summary>As last set; <see cref="ExtendDuration"/> moves start and end but leaves this.</summary>
    public float Duration => duration;

    public float Time => useUnscaledTime ? Clock.UnscaledTime : Clock.Time;
    public bool HasDuration => duration > 0f;
    public bool IsDone => Time >= endTime;
    public bool IsRunning => duration > 0f && Time < endTime;

    /// <summary>Negative before the start; goes on after the end.</summary>
    public float SecondsElapsed => Time - startTime;

    /// <summary>Negative after the end.</summary>
    public float SecondsRemaining => endTime - Time;

    public float PercentageDone => startTime == endTime ? 0f : Math.Clamp((Time - startTime) / (endTime - startTime), 0f, 1f);
    public float PercentageRemaining => startTime == endTime ? 0f : Math.Clamp((Time - endTime) / (startTime - endTime), 0f, 1f);
    public float PercentageDoneSmoothStep => SmoothStep(PercentageDone);
    public float PercentageDoneSmoothStepDouble => SmoothStep(SmoothStep(PercentageDone));
    public float PercentageRemainingSmoothStep => SmoothStep(PercentageRemaining);

    /// <summary>The timer as it travels in records.</summary>
    public TimerData TimerData => new(duration, PercentageDone);

    public void SetNewDuration(float newDuration) => SetDurationAndPercentageDone(newDuration, 0f);

    /// <summary>As if a part of the duration had passed already.</summary>
    public void SetDurationAndPercentageDone(float newDuration, float percentageDone)
    {
        duration = newDuration;
        startTime = Time - newDuration * percentageDone;
        endTime = Time + newDuration * (1f - percentageDone); // exactly now for what is done
    }

    /// <summary>Goes on where a timer on another machine or in a saved game was, by this machine's clock.</summary>
    public void ImportTimerData(TimerData? data)
    {
        if (data is { } given)
            SetDurationAndPercentageDone(given.duration, given.percentageDone);
    }

    /// <summary>Done, without a duration.</summary>
    public void Reset()
    {
        duration = startTime = endTime = -1f;
    }

    /// <summary>Moves start and end to a later moment, so that timers of a group run one after another.</summary>
    public void ExtendDuration(float seconds)
    {
        startTime += seconds;
        endTime += seconds;
    }

    private static float SmoothStep(float x) => x * x * (3f - 2f * x);
}
