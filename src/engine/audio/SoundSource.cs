namespace Cindervale.Engine;

/// <summary>Plays one sound at a time, from the place of its object if it has a <see cref="FarDistance"/>. It runs on while time stands still.</summary>
public sealed class SoundSource : Component
{
    private const float ForceSpread = 1.5f; // dB
    private const float Spread = 0.6f; // how far to the side a sound from the edge of the picture goes

    private IVoice? voice;
    private float bend = 1f, force = 1f; // of this play
    private Sound? played;
    private int take;
    private float latest; // when it is better left out
    private bool isLate; // its samples are not ready

    public Sound? Sound;

    /// <summary>0 to 1, before the volumes of group, distance and master.</summary>
    public float Volume = 1f;

    /// <summary>0.5 to 2; twice the pitch is an octave higher and half as long.</summary>
    public float Pitch = 1f;

    /// <summary>Null means that of the sound.</summary>
    public SoundGroup? Group;

    public bool Loop;

    /// <summary>Up to here it is heard at full volume, at twice the distance at half of it; measured in the plane from the main camera.</summary>
    public float NearDistance = 1f;

    /// <summary>From here on it gets no softer; 0 makes it equally loud everywhere.</summary>
    public float FarDistance;

    public bool IsPaused { get; private set; }

    /// <summary>False while it is paused and after its end.</summary>
    public bool IsPlaying => !IsPaused && (isLate || voice is { IsPlaying: true });

    internal bool IsEndless => Loop || played is { Loops: true };

    /// <summary>Starts from the beginning. False if there is nothing to play, or if the same sound was heard a moment ago.</summary>
    public bool Play()
    {
        Stop();
        if (Sound == null || !IsRunning || !Sound.Begin(out take))
            return false;
        played = Sound;
        bend = 1f + Sound.Recipe.PitchSpread * Sounds.Chance();
        force = !Sound.Recipe.VariesInForce ? 1f : SoundFormat.Gain(ForceSpread * Sounds.Chance());
        Sounds.Join(this, Sound);
        latest = IsEndless ? float.PositiveInfinity : Clock.UnscaledTime + Sounds.LongestWait;
        Start();
        return true;
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
        isLate = IsPaused = false;
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPaused = true;
        voice?.Pause(true);
    }

    public void Resume()
    {
        IsPaused = false;
        voice?.Pause(false);
    }

    /// <summary>Once a frame while there is something to hear; false at its end.</summary>
    internal bool UpdateVoice()
    {
        if (IsPaused)
            return true;
        if (isLate)
            Start();
        else if (voice is { IsPlaying: true })
            voice.Set(How());
        else
            Stop();
        return isLate || voice != null;
    }

    private void Start()
    {
        voice = Sounds.Start(played!, take, IsEndless, How());
        isLate = voice == null && Clock.UnscaledTime < latest;
    }

    private Loudspeaking How()
    {
        float volume = Math.Clamp(Volume * force, 0f, 1f) * (Group ?? played!.Group).Volume * Sounds.MasterVolume;
        float pan = 0f;
        if (FarDistance > 0f && Camera.Main.Exists())
        {
            var way = Object.Position - Camera.Main.LooksAt;
            volume *= NearDistance / Math.Clamp(way.Length(), NearDistance, FarDistance);
            pan = Math.Clamp(way.X / (Camera.Main.VisibleSize.X * 0.5f), -1f, 1f) * Spread;
        }
        return new Loudspeaking(volume, Math.Clamp(Pitch * bend, 0.5f, 2f), pan);
    }

    public override void OnDisabled() => Stop();
}
