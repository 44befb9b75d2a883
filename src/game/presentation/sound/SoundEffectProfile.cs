namespace Cindervale;

/// <summary>A sound as the game plays it: every effect goes through here.</summary>
public sealed partial class SoundEffectProfile(string name) : CinderClass, IShared
{
    public Sound? sound { get; } = Sounds.Get(name);

    /// <summary>Null if the same sound was heard a moment ago.</summary>
    public SoundEffectInstance? PlaySoundEffect(float pitch = 1f) => game.soundEffectPlayer.PlaySoundEffect(this, pitch);

    public override string ToString() => name;
}

/// <summary>A sound that is being played.</summary>
public sealed partial class SoundEffectInstance : CinderBehaviour
{
    public SoundSource audioSource = null!;

    public bool IsPlaying => audioSource.IsPlaying;

    public void StopPlaying() => audioSource.Stop();
}

/// <summary>Lends sounds a source to be heard from.</summary>
public sealed partial class SoundEffectPlayer : CinderBehaviour
{
    private readonly List<SoundEffectInstance> instances = [];

    public SoundEffectInstance? PlaySoundEffect(SoundEffectProfile profile, float pitch)
    {
        if (profile.sound == null)
            return null;
        var instance = FreeInstance();
        (instance.audioSource.Sound, instance.audioSource.Pitch) = (profile.sound, pitch);
        return instance.audioSource.Play() ? instance : null;
    }

    private SoundEffectInstance FreeInstance()
    {
        foreach (var instance in instances)
        {
            if (!instance.IsPlaying)
                return instance;
        }

        var thing = new SceneObject("SoundEffect", Object);
        var added = thing.Add(new SoundEffectInstance { audioSource = thing.Add<SoundSource>() });
        instances.Add(added);
        return added;
    }
}

public static class ExtensionMethods_SoundEffects
{
    public static SoundEffectInstance? PlayRandomSoundEffect(this IReadOnlyList<SoundEffectProfile> profiles) =>
        profiles.Count == 0 ? null : profiles[Game.Global.seedFactory_generic.GetRandomInt(0, profiles.Count)].PlaySoundEffect();
}
