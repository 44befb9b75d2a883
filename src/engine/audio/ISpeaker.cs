namespace Cindervale.Engine;

/// <summary>What makes samples heard; without a sound device a <see cref="SilentSpeaker"/> takes its place.</summary>
internal interface ISpeaker
{
    /// <summary>Whether anybody listens: if not, nothing has to be rendered.</summary>
    bool NeedsSamples { get; }

    /// <summary>Begins to play one take. Throws if there is no device.</summary>
    IVoice Play(Sound sound, int take, bool loops, in Loudspeaking how);

    /// <summary>Begins a long piece; without samples if nobody needs them.</summary>
    IVoice Play(MusicPiece piece, RenderedSound? samples, float volume);

    /// <summary>Once in each frame.</summary>
    void Update() { }
}

/// <param name="Volume">0 to 1</param>
/// <param name="Pitch">Speed of the samples, 0.5 to 2.</param>
/// <param name="Pan">-1 left, 1 right</param>
internal readonly record struct Loudspeaking(float Volume, float Pitch = 1f, float Pan = 0f);

/// <summary>One sound while it is heard.</summary>
internal interface IVoice
{
    /// <summary>False after its end; a paused one still has something to play.</summary>
    bool IsPlaying { get; }

    /// <summary>Called in every frame.</summary>
    void Set(in Loudspeaking how);
    void Pause(bool paused);

    /// <summary>The last call: another sound may use the voice from now on.</summary>
    void Stop();
}

/// <summary>Nothing is heard, but everything ends when it would have ended.</summary>
internal sealed class SilentSpeaker : ISpeaker
{
    private readonly Stack<SilentVoice> idle = [];

    public bool NeedsSamples => false;

    public IVoice Play(Sound sound, int take, bool loops, in Loudspeaking how) => Begin(loops ? float.PositiveInfinity : sound.SecondsOf(take), how.Pitch);

    public IVoice Play(MusicPiece piece, RenderedSound? samples, float volume) => Begin(piece.Loops ? float.PositiveInfinity : piece.Seconds, 1f);

    private SilentVoice Begin(float seconds, float pitch)
    {
        if (!idle.TryPop(out var voice))
            voice = new SilentVoice(idle);
        voice.Begin(seconds, pitch);
        return voice;
    }

    private sealed class SilentVoice(Stack<SilentVoice> idle) : IVoice
    {
        private float left, pitch, since;
        private bool isPaused;

        public void Begin(float seconds, float atPitch) => (left, pitch, since, isPaused) = (seconds, atPitch, Clock.UnscaledTime, false);

        public bool IsPlaying
        {
            get
            {
                Advance();
                return left > 0f;
            }
        }

        public void Set(in Loudspeaking how)
        {
            Advance();
            pitch = how.Pitch;
        }

        public void Pause(bool paused)
        {
            Advance();
            isPaused = paused;
        }

        public void Stop()
        {
            left = 0f;
            idle.Push(this);
        }

        private void Advance()
        {
            if (!isPaused)
                left -= (Clock.UnscaledTime - since) * pitch;
            since = Clock.UnscaledTime;
        }
    }
}
