namespace Cindervale;

/// <summary>A sound as the game plays it: every effect goes through here.</summary>
/// <param name="name">Of its recipe.</param>
public sealed partial class SoundEffectProfile(string name) : CinderClass, IShared
{
    private readonly Timer intervalTimer = new() { useUnscaledTime = true };

    public SoundEffectType type { get; init; }
    public Sound? sound { get; } = Sounds.Get(name);

    /// <summary>0 to 1.</summary>
    public float volume { get; init; } = 1f;

    /// <summary>Drawn anew for each play.</summary>
    public Between audioPitch { get; init; } = 1f;

    /// <summary>The least time from one play to the next, in seconds; not above 0 for none.</summary>
    public float intervalBetweenSounds { get; init; } = -1f;

    /// <summary>Null means that of the sound.</summary>
    public SoundGroup? mixer { get; init; }

    /// <summary>The music steps back until it has ended.</summary>
    public bool isTune { get; init; }

    /// <summary>What an alert says is heard to its end.</summary>
    public bool CanBePaused => type != SoundEffectType.AlertBox;

    internal bool IsTooSoon => intervalBetweenSounds > 0f && !intervalTimer.IsDone;

    internal void OnPlayed()
    {
        if (intervalBetweenSounds > 0f)
            intervalTimer.SetNewDuration(intervalBetweenSounds);
        if (isTune)
            Sounds.Music.StepBehind(sound!.Seconds);
    }

    /// <summary>Null if it was heard a moment ago.</summary>
    public SoundEffectInstance? PlaySoundEffect() => PlaySoundEffect(NextPitch);

    /// <inheritdoc cref="PlaySoundEffect()"/>
    /// <param name="pitch">In place of its own.</param>
    public SoundEffectInstance? PlaySoundEffect(float pitch) => game.soundEffectPlayer.PlaySoundEffect(this, pitch);

    /// <inheritdoc cref="PlaySoundEffect()"/>
    /// <param name="loudness">Of its own volume, 0 to 1.</param>
    /// <param name="pitch">Times its own.</param>
    public SoundEffectInstance? PlaySofter(float loudness, float pitch = 1f) => game.soundEffectPlayer.PlaySoundEffect(this, NextPitch * pitch, loudness);

    private float NextPitch => audioPitch.From == audioPitch.To ? audioPitch.From : game.seedFactory_generic.GetRandomFloat(audioPitch.From, audioPitch.To);

    public override string ToString() => name;
}
