/*
 * Plays randomly chosen cries through a sound source, in two ways. Throat waits between single
 * cries, with the pool and the range of pauses that ApplyMode sets; SoundEffectChirper strings
 * short ones together and raises the pitch until its whole duration is over. Both are disabled
 * until ApplyMode or BeginChirping has filled their sounds and timers, and their Frame then does
 * the rest.
 */
namespace Cindervale;

/// <summary>Lets a kitten meow by itself, now and then.</summary>
public sealed class Throat : CinderBehaviour
{
    private const float Loudness = 0.75f; // as loud as all effects

    public SoundSource audioSource = null!; // its distances are units from the middle of the picture
    public SoundEffectChirper? chirper;
    [Own] public ThroatMode mode;
    [Own] public IReadOnlyList<SoundEffectProfile> sounds = [];
    public readonly Timer timer = new();

    // Seconds.
    [Own] public float minPauseBetweenPlays;
    [Own] public float maxPauseBetweenPlays;

    public Throat() => Enabled = false;

    public void ApplyMode(ThroatMode newMode)
    {
        mode = newMode;
        switch (newMode)
        {
            case ThroatMode.KittenHomeRoomSqueaks:
                (sounds, minPauseBetweenPlays, maxPauseBetweenPlays) = (db.kittenSounds_homeRoomSqueaks, 2f, 15f);
                (audioSource.NearDistance, audioSource.FarDistance) = (0.75f, 1f);
                break;
            case ThroatMode.KittenDistressedLocked:
                (sounds, minPauseBetweenPlays, maxPauseBetweenPlays) = (db.kittenSounds_distressed, 3f, 5f);
                (audioSource.NearDistance, audioSource.FarDistance) = (6f, 25f);
                break;
            default:
                // Ends further cries only: one that is already playing is not cut off.
                Enabled = false;
                return;
        }

        audioSource.Volume = Loudness;
        ApplyNewAudioClip();
        // Drawn before Frame runs, so the first cry comes after a pause and not at once.
        SetNewTimerValues();
        Enabled = true;
        Frame();
    }

    private void ApplyNewAudioClip() => audioSource.Sound = sounds[game.seedFactory_generic.GetRandomInt(0, sounds.Count)].sound;
    private void SetNewTimerValues() => timer.SetNewDuration(game.seedFactory_generic.GetRandomFloat(minPauseBetweenPlays, maxPauseBetweenPlays));

    public override void Frame()
    {
        // The pause counts from the start of a cry, not from its end. With a pause of 3 seconds
        // and a cry of 4, the next one begins when the first is over.
        if (audioSource.IsPlaying || timer.IsRunning)
            return;
        SetNewTimerValues();
        ApplyNewAudioClip();
        audioSource.Play();
    }
}

/// <summary>A row of short cries that rise.</summary>
public sealed class SoundEffectChirper : CinderBehaviour
{
    private const float ChirpDuration = 0.13f; // seconds

    public SoundSource audioSource = null!;
    [Own] public IReadOnlyList<SoundEffectProfile> sounds = [];
    public readonly Timer timer_wholeDuration = new();
    public readonly Timer timer_miniChirps = new();
    public float minPitch = 0.9f;
    public float maxPitch = 1.1f;

    public SoundEffectChirper() => Enabled = false;

    public void BeginChirping(IReadOnlyList<SoundEffectProfile> newSounds, float totalDuration)
    {
        sounds = newSounds;
        // Must come before Chirp, which reads its pitch from this timer.
        timer_wholeDuration.SetNewDuration(totalDuration);
        Chirp();
        Enabled = true;
        Frame();
    }

    private void Chirp()
    {
        audioSource.Stop();
        audioSource.Sound = sounds[game.seedFactory_generic.GetRandomInt(0, sounds.Count)].sound;
        // With the default pitches, a chirp halfway through the whole duration is played at 1.0.
        audioSource.Pitch = float.Lerp(minPitch, maxPitch, timer_wholeDuration.PercentageDone);
        audioSource.Play();
        timer_miniChirps.SetNewDuration(ChirpDuration);
    }

    public override void Frame()
    {
        // Asked first, so that no new chirp starts after the end; the last one may ring out.
        if (timer_wholeDuration.IsDone)
            Enabled = false;
        else if (timer_miniChirps.IsDone)
            Chirp();
    }
}
