namespace Cindervale.Engine;

/// <summary>Plays long pieces beside the effects: one channel for music, one for ambience.</summary>
public sealed class MusicChannel
{
    private IVoice? voice;
    private bool isWaiting; // for its samples

    internal MusicChannel() { }

    public MusicPiece? Piece { get; private set; }

    /// <summary>0 to 1; takes effect in the same frame.</summary>
    public float Volume { get; set; } = 1f;

    public bool IsPlaying => isWaiting || voice is { IsPlaying: true };

    /// <summary>Starts a piece from its beginning; if nobody asked to <see cref="Sounds.Prepare"/> it, a few seconds may pass.</summary>
    public void Play(MusicPiece piece)
    {
        Stop();
        Piece = piece;
        isWaiting = true;
        Sounds.Prepare(piece);
        Update();
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
        isWaiting = false;
        Piece = null;
    }

    internal void Update()
    {
        float volume = Math.Clamp(Volume, 0f, 1f) * Sounds.MasterVolume;
        if (isWaiting)
        {
            voice = Sounds.Start(Piece!, volume);
            isWaiting = voice == null;
        }
        else
        {
            voice?.Set(new Loudspeaking(volume));
        }
    }
}
