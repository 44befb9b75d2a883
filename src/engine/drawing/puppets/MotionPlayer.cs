namespace Cindervale.Engine;

/// <summary>Carries one <see cref="Motion"/> through time. Its owner applies it to a pose each frame, after what the figure does anyway.</summary>
public struct MotionPlayer
{
    private Motion? motion;
    private float time;
    private float pace;

    public readonly bool IsPlaying => motion != null;
    public readonly string? Name => motion?.Name;

    /// <summary>What a column says now that is no part of a pose.</summary>
    /// <param name="column">Of the motion.</param>
    /// <param name="rest">Where it says nothing, and while nothing plays.</param>
    public readonly float At(string column, float rest) => motion?.At(column, time, rest) ?? rest;

    /// <summary>Begins a motion; the one before it ends at once.</summary>
    /// <param name="wanted">From its first row on.</param>
    /// <param name="newPace">Half of it takes twice as long.</param>
    public void Play(Motion wanted, float newPace = 1f)
    {
        motion = wanted;
        (time, pace) = (0f, newPace);
    }

    /// <summary>Bends the pose to the present moment, then goes on. Moments that come up are told once each.</summary>
    public void Apply(ref Pose pose, float duration, Action<string>? moment = null)
    {
        if (motion == null)
            return;
        var playing = motion;
        float until = time + duration * pace;
        playing.Apply(ref pose, time);
        int index = 0;
        while (moment != null && playing.MomentBetween(time, until, ref index) is { } name)
            moment(name);
        if (motion != playing) // the moment began another one
            return;
        time = until;
        if (time >= playing.Length)
            motion = null;
    }
}
