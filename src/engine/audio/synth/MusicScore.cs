namespace Cindervale.Engine;

/// <summary>One line of a score: an instrument and its place on the stage.</summary>
public sealed class MusicPart(string name, SoundRecipe instrument)
{
    public string Name { get; } = name;
    public SoundRecipe Instrument { get; } = instrument;
    public float Gain;           // dB
    public float Pan;            // -1 left, 1 right
    public float Room = 0.3f;    // how much of it the hall hears
    public float Echo;
    public int Lowest = 48;      // note numbers: where chord steps and whole chords start
    public float Strum;          // seconds between the notes of a chord
    public float Looseness = 0.006f; // seconds that a player is early or late
}

/// <param name="Part">Index into the parts of the score.</param>
/// <param name="Start">Seconds from the beginning.</param>
/// <param name="Length">Seconds until it is let go.</param>
/// <param name="Pitch">Note number; 69 is a4.</param>
/// <param name="Strength">1 is a normal blow.</param>
public readonly record struct MusicNote(int Part, float Start, float Length, float Pitch, float Strength);

/// <summary>A piece of music, read and counted out: which note starts when.</summary>
public sealed class MusicScore(string name)
{
    public string Name { get; } = name;
    public float Loudness = -18f;    // dB on average
    public float Seconds;

    /// <summary>With the room ringing on after a piece that ends.</summary>
    public float FullSeconds => Seconds + (Loops ? 0f : RoomSeconds + 0.5f);

    public bool Loops = true;        // the last bar leads into the first
    public float FadeIn, FadeOut;    // seconds, for pieces that end
    public float RoomSeconds = 2f, RoomBright = 3200f;
    public float EchoSeconds, EchoFeedback;
    public readonly List<MusicPart> Parts = [];
    public readonly List<MusicNote> Notes = [];
}
