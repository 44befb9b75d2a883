namespace Cindervale.Engine;

/// <summary>Carries one <see cref="Motion"/> through time. Its owner applies it to a pose each frame, after what the figure does anyway.</summary>
public struct MotionPlayer
{
    private Motion? motion;
    private float time;

    public readonly bool IsPlaying => motion != null;

    /// <summary>Begins a motion; the one before it ends at once.</summary>
    public void Play(Motion wanted)
    {
        motion = wanted;
        time = 0f;
    }

    /// <summary>Bends the pose to the present moment, then goes on. Moments that come up are told once each.</summary>
    public void Apply(ref Pose pose, float duration, Action<string>? moment = null)
    {
        if (motion == null)
            return;
        var playing = motion;
        float until = time + duration;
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
