namespace Cindervale.Engine;

/// <summary>Plays long pieces beside the effects, one at a time.</summary>
public sealed class MusicChannel
{
    private const float Behind = 0.15f; // of its usual loudness, during a tune
    private const float StepSeconds = 0.25f, ReturnSeconds = 1.5f;

    private IVoice? voice;
    private float fade = 1f;
    private float fadeSpeed; // a second; below 0 it ends in silence
    private float hush = 1f, hushTo = 1f, hushSpeed; // 0 is silence in which the piece goes on
    private float step = 1f; // back, behind a tune
    private float tuneEnds = float.NegativeInfinity;

    internal MusicChannel() { }

    /// <summary>Null after a stop and after the end.</summary>
    public MusicPiece? Piece { get; private set; }

    public bool IsPlaying => Piece != null;

    /// <summary>It will stop by itself, unless it is let back in.</summary>
    public bool IsFadingOut => IsPlaying && fadeSpeed < 0f;

    /// <summary>0 to 1; heard in the same frame.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Starts a piece from its beginning. Without <see cref="Sounds.Prepare"/> it may take a second until it is heard.</summary>
    public void Play(MusicPiece piece, float fadeIn = 0f)
    {
        Stop();
        Piece = piece;
        fade = fadeIn > 0f ? 0f : 1f;
        fadeSpeed = fadeIn > 0f ? 1f / fadeIn : 0f;
        Sounds.Prepare(piece);
        Update();
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
        Piece = null;
    }

    /// <summary>Grows silent over that time, then stops.</summary>
    public void FadeOut(float seconds) => fadeSpeed = -1f / MathF.Max(seconds, 0.001f);

    /// <summary>Takes back a <see cref="FadeOut"/> that is under way.</summary>
    public void FadeIn(float seconds) => fadeSpeed = 1f / MathF.Max(seconds, 0.001f);

    /// <summary>For others to be heard. Whatever is played meanwhile is hushed, too.</summary>
    /// <param name="level">Of its usual loudness: 0 is silence, 1 brings it back.</param>
    /// <param name="seconds">Until it has come there.</param>
    public void Hush(float level, float seconds) => (hushTo, hushSpeed) = (level, 1f / MathF.Max(seconds, 0.001f));

    /// <summary>Makes room for a tune that is played as an effect: two at once, in two keys, are noise.</summary>
    public void StepBehind(float seconds) => tuneEnds = MathF.Max(tuneEnds, Clock.UnscaledTime + seconds);

    /// <summary>Once in each frame.</summary>
    internal void Update()
    {
        float change = hushSpeed * Clock.UnscaledDelta;
        hush = Math.Clamp(hushTo, hush - change, hush + change);
        step = Math.Clamp(step + Clock.UnscaledDelta / (Clock.UnscaledTime < tuneEnds ? -StepSeconds : ReturnSeconds), Behind, 1f);
        if (Piece == null)
            return;
        if (voice == null)
        {
            voice = Sounds.Start(Piece, Loudness);
            return;
        }

        fade = Math.Clamp(fade + fadeSpeed * Clock.UnscaledDelta, 0f, 1f);
        if (!voice.IsPlaying || fade == 0f && fadeSpeed < 0f)
            Stop();
        else
            voice.Set(new Loudspeaking(Loudness));
    }

    private float Loudness => Math.Clamp(Volume, 0f, 1f) * fade * hush * step * Sounds.MasterVolume;

    internal void Reset()
    {
        Stop();
        Volume = hush = hushTo = step = 1f;
        tuneEnds = float.NegativeInfinity;
    }
}
