namespace Cindervale.Engine;

/// <summary>A chord such as "Dm7/A": a root, what stands above it, and the note in the bass.</summary>
public sealed record MusicChord(int Root, int Bass, int[] Tones)
{
    // Half steps above the root.
    private static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["aug"] = [0, 4, 8],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["mmaj7"] = [0, 3, 7, 11],
        ["m7b5"] = [0, 3, 6, 10],
        ["dim7"] = [0, 3, 6, 9],
        ["7sus4"] = [0, 5, 7, 10],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["9"] = [4, 7, 10, 14],
        ["m9"] = [3, 7, 10, 14],
        ["maj9"] = [4, 7, 11, 14],
    };

    public static MusicChord? Read(string word)
    {
        string[] halves = word.Split('/');
        if (NoteNames.ReadTone(halves[0], out int used) is not { } root || !kinds.TryGetValue(halves[0][used..], out int[]? tones))
            return null;
        int bass = root;
        if (halves.Length > 1)
            bass = NoteNames.ReadTone(halves[1], out _) ?? root;
        return new MusicChord((root + 12) % 12, (bass + 12) % 12, tones);
    }

    /// <summary>The step above the root as musicians count: 1 is the root, 3 the third of this chord, 8 the octave.</summary>
    public int HalfStepsTo(int step, MusicKey key)
    {
        int octave = (step - 1) / 7;
        int place = (step - 1) % 7;
        // A chord that holds back its third ("sus") has its second or fourth there.
        (int least, int most) = place switch { 2 => (2, 5), 4 => (6, 8), 6 => (10, 11), _ => (99, 99) };
        foreach (int tone in Tones)
        {
            if (tone >= least && tone <= most)
                return tone + (12 * octave);
        }
        return key.HalfStepsAbove(Root, place) + (12 * octave);
    }

    /// <summary>Spreads the chord so that each voice moves as little as it can from where it was.</summary>
    public int[] Voice(int[] before, int lowest)
    {
        int[] best = [];
        float least = float.MaxValue;
        int[] tones = [.. Tones.Select(tone => tone % 12).Order()];
        for (int turn = -tones.Length; turn < tones.Length * 2; turn++)
        {
            var voices = new int[tones.Length];
            int start = lowest + ((((Root - lowest) % 12) + 12) % 12);
            for (int i = 0; i < voices.Length; i++)
            {
                int place = i + turn;
                int octave = (int)MathF.Floor((float)place / tones.Length);
                voices[i] = start + tones[place - (octave * tones.Length)] + (12 * octave);
            }
            if (voices[0] < lowest || voices[0] > lowest + 11)
                continue;
            // Far from home counts a little, or a long piece would climb out of its register.
            float way = 0.25f * MathF.Abs(voices[0] - lowest - 4);
            foreach (int voice in voices)
            {
                way += before.Length == 0 ? 0f : before.Min(old => MathF.Abs(old - voice));
                way += voices.Contains(voice + 1) ? 5f : 0f; // neighbours a half step apart grind
            }
            if (way < least)
                (least, best) = (way, voices);
        }
        return best;
    }
}

/// <summary>A scale: a root and seven notes.</summary>
public sealed record MusicKey(int Root, int[] Steps)
{
    private static readonly Dictionary<string, int[]> modes = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
        ["lydian"] = [0, 2, 4, 6, 7, 9, 11],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["locrian"] = [0, 1, 3, 5, 6, 8, 10],
        ["harmonic"] = [0, 2, 3, 5, 7, 8, 11],
        ["dominant"] = [0, 1, 4, 5, 7, 8, 10],
    };

    public static MusicKey? Read(string root, string mode) =>
        NoteNames.ReadTone(root, out int used) is { } tone && used == root.Length && modes.TryGetValue(mode, out int[]? steps)
            ? new MusicKey((tone + 12) % 12, steps)
            : null;

    /// <summary>Half steps from a note up to the one that stands some places higher in the scale.</summary>
    public int HalfStepsAbove(int tone, int places)
    {
        int from = Array.FindIndex(Steps, step => (Root + step) % 12 == tone);
        if (from < 0) // a borrowed chord: its own major scale is the best guess
            return modes["major"][places];
        int to = from + places;
        return Steps[to % 7] + (12 * (to / 7)) - Steps[from];
    }
}
