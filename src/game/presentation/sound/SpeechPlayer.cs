namespace Cindervale;

/// <summary>Plays spoken lines one after the other, and takes a breath before each.</summary>
public sealed class SpeechPlayer : CinderBehaviour
{
    private const float DelayBetweenTracksDuration = 0.4f; // seconds

    private readonly Timer timer = new();
    private readonly Queue<SpeechTrack> queuedTracks = new();
    private SoundSource audioSource = null!;
    private SpeechTrack? currentSpeechTrack;
    private bool isPlaying;

    public SpeechPlayer() => Enabled = false;

    public override void OnCreated() => audioSource = Object.Add(new SoundSource { Group = Sounds.Group(Options.SpeechGroup) });

    public void QueueSpeechTrack(SpeechTrack track)
    {
        if (currentSpeechTrack != null)
            queuedTracks.Enqueue(track);
        else
            SetCurrentTrack(track);
    }

    private void SetCurrentTrack(SpeechTrack? track)
    {
        currentSpeechTrack = track;
        isPlaying = false;
        timer.SetNewDuration(DelayBetweenTracksDuration);
        Enabled = track != null;
    }

    public override void Frame()
    {
        if (!isPlaying && timer.IsDone)
        {
            // In the language of this moment: it may have changed since.
            audioSource.Sound = currentSpeechTrack!.SoundForCurrentLanguage;
            if (audioSource.Sound != null)
                audioSource.Play();
            isPlaying = true;
        }
        else if (isPlaying && (audioSource.Sound == null || !audioSource.IsPlaying))
        {
            SetCurrentTrack(queuedTracks.TryDequeue(out var next) ? next : null);
        }
    }
}

/// <summary>One spoken line, and who has read it in which language.</summary>
/// <param name="Name">For whoever looks for it.</param>
/// <param name="Recordings">Names of sounds.</param>
public sealed record SpeechTrack(string Name, IReadOnlyDictionary<LanguageID, string> Recordings) : IShared
{
    /// <summary>Nobody has read anything yet. A row here is a command in the developer's bar.</summary>
    public static readonly SpeechTrack[] All = [];

    public Sound? SoundForCurrentLanguage => Recordings.TryGetValue(Language.Current.id, out string? sound) ? Sounds.Get(sound) : null;

    public void PlaySpeechTrack()
    {
        if (SoundForCurrentLanguage != null)
            game.speechPlayer.QueueSpeechTrack(this);
    }
}
