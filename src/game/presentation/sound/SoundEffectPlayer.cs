namespace Cindervale;

/// <summary>Plays the sounds that have no place in the room, from a pool of sources.</summary>
public sealed class SoundEffectPlayer : CinderBehaviour
{
    private readonly List<(SoundSource Source, SoundEffectProfile Profile)> playing = [];
    private readonly Stack<SoundSource> idle = [];

    public static SoundEffectPlayer Global { get; private set; } = null!;

    public override void OnCreated() => Global = this;

    internal SoundSource? Play(SoundEffectProfile profile, float pitch)
    {
        if (!idle.TryPop(out var source))
            source = new SceneObject("Sound", Object).Add<SoundSource>();
        (source.Sound, source.Volume, source.Pitch) = (profile.Sound, profile.volume, pitch);
        if (!source.Play())
        {
            idle.Push(source);
            return null;
        }
        playing.Add((source, profile));
        return source;
    }

    public override void Late()
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (playing[i].Source is { IsPlaying: false, IsPaused: false })
                Release(i);
        }
    }

    private void Release(int i)
    {
        playing[i].Source.Stop();
        idle.Push(playing[i].Source);
        playing.RemoveAt(i);
    }

    /// <summary>Everything but what the alert box says.</summary>
    public void PauseCurrentSoundEffects()
    {
        foreach (var (source, profile) in playing)
        {
            if (profile.CanBePaused)
                source.Pause();
        }
    }

    public void UnpauseCurrentSoundEffects()
    {
        foreach (var (source, _) in playing)
        {
            if (source.IsPaused)
                source.Resume();
        }
    }

    /// <summary>What was paused is never heard again.</summary>
    public void ReturnPausedSoundEffectsToPool()
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (playing[i].Source.IsPaused)
                Release(i);
        }
    }
}
