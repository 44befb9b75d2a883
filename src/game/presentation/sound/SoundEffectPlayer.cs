/*
 * Plays sound effects through a pool of reusable sources. A profile asks PlaySoundEffect for a
 * play; an instance is taken from the pool, or made if none is free, and listed as current while
 * it sounds. Each instance watches itself in Frame and goes back to the pool once it neither plays
 * nor is paused. Pausing notes the sounding instances in a second list, and afterwards they must
 * be either resumed or returned, which empties that list.
 */
namespace Cindervale;

/// <summary>Lends sounds a source to be heard from, and can hold all of them for a while.</summary>
public sealed partial class SoundEffectPlayer : CinderBehaviour
{
    private const float Loudness = 0.75f; // leaves room for many at once
    private const int UsualNumber = 16; // at once, in a fight

    private readonly FreeList<SoundEffectInstance> availableSoundEffectInstances = new();
    private readonly List<SoundEffectInstance> currentSoundEffectInstances = [];
    private readonly List<SoundEffectInstance> currentSoundEffectInstances_paused = [];

    public override void OnCreated()
    {
        for (int i = 0; i < UsualNumber; i++)
            availableSoundEffectInstances.Return(MakeInstance());
    }

    public SoundEffectInstance? PlaySoundEffect(SoundEffectProfile profile, float pitch, float loudness = 1f)
    {
        if (profile.sound == null || profile.IsTooSoon)
            return null;
        // The number made at the start is no limit: a 17th sound at once gets a new instance,
        // which joins the pool when it ends.
        var instance = availableSoundEffectInstances.Take() ?? MakeInstance();
        instance.Object.Active = true;
        instance.profile = profile;
        var source = instance.audioSource;
        (source.Sound, source.Pitch, source.Group) = (profile.sound, pitch, profile.mixer);
        // The product is clamped before it is scaled, so 0.75 is the loudest a source is set to:
        // volume 1 with loudness 0.5 gives 0.375, and with loudness 2 still 0.75.
        source.Volume = Loudness * Math.Clamp(profile.volume * loudness, 0f, 1f);
        // A source that does not start gives its instance back at once. It is not in the current
        // list yet, so Remove finds nothing there, and the profile's interval has not begun, so
        // this attempt does not hold up the next.
        if (!source.Play())
        {
            ReturnInstanceToPool(instance);
            return null;
        }

        currentSoundEffectInstances.Add(instance);
        profile.OnPlayed();
        return instance;
    }

    private SoundEffectInstance MakeInstance()
    {
        var thing = new SceneObject("SoundEffect", Object, active: false);
        return thing.Add(new SoundEffectInstance { audioSource = thing.Add<SoundSource>() });
    }

    public void ReturnInstanceToPool(SoundEffectInstance instance)
    {
        currentSoundEffectInstances.Remove(instance);
        if (instance.Object.Parent != Object)
            instance.Object.SetParent(Object);
        instance.StopPlaying();
        instance.Object.Active = false;
        availableSoundEffectInstances.Return(instance);
    }

    #region While somebody is asked whether he wants to see a scene to its end

    public void PauseCurrentSoundEffects()
    {
        foreach (var instance in currentSoundEffectInstances)
        {
            if (!instance.IsPlaying)
                continue;
            // An alert lands in this list too, though Pause leaves it sounding; that is why both
            // ways out ask for IsPaused first.
            currentSoundEffectInstances_paused.Add(instance);
            instance.Pause();
        }
    }

    public void UnpauseCurrentSoundEffects()
    {
        foreach (var instance in currentSoundEffectInstances_paused)
        {
            if (instance.IsPaused)
                instance.Unpause();
        }

        currentSoundEffectInstances_paused.Clear();
    }

    /// <summary>They will not be heard any more.</summary>
    public void ReturnPausedSoundEffectsToPool()
    {
        foreach (var instance in currentSoundEffectInstances_paused)
        {
            if (instance.IsPaused)
                ReturnInstanceToPool(instance);
        }

        currentSoundEffectInstances_paused.Clear();
    }

    public void HardReset() => ReturnPausedSoundEffectsToPool();

    #endregion
}

/// <summary>A sound that is being played. It goes back to its pool at its end: whoever keeps it longer may stop somebody else's.</summary>
public sealed partial class SoundEffectInstance : CinderBehaviour
{
    public SoundSource audioSource = null!;
    public SoundEffectProfile? profile;

    public bool IsPlaying => audioSource.IsPlaying;
    public bool IsPaused => audioSource.IsPaused;

    public void Pause()
    {
        if (profile is { CanBePaused: true })
            audioSource.Pause();
    }

    public void Unpause() => audioSource.Resume();
    public void StopPlaying() => audioSource.Stop();
    public void ReturnToPool() => game.soundEffectPlayer.ReturnInstanceToPool(this);

    public override void Frame()
    {
        // Without the second test a held sound would go back to the pool in the next frame and
        // could not be resumed.
        if (!IsPlaying && !IsPaused)
            ReturnToPool();
    }
}
