namespace Cindervale.Engine;

/// <summary>Note names as numbers: middle c is "c4" and 60, each half step is 1, "#" raises and "b" lowers.</summary>
public static class NoteNames
{
    private const string Letters = "c d ef g a b"; // a blank is a black key

    /// <summary>The number of a note such as "eb4"; null when the word is no note.</summary>
    public static int? Read(string word)
    {
        int? tone = ReadTone(word, out int used);
        return tone != null && int.TryParse(word.AsSpan(used), out int octave) ? tone + (12 * (octave + 1)) : null;
    }

    /// <summary>The letter and its signs at the start of a word, as half steps above c; "cb" is -1.</summary>
    public static int? ReadTone(ReadOnlySpan<char> word, out int used)
    {
        used = 0;
        int tone = word.Length == 0 || word[0] == ' ' ? -1 : Letters.IndexOf(char.ToLowerInvariant(word[0]));
        if (tone < 0)
            return null;
        for (used = 1; used < word.Length && word[used] is '#' or 'b'; used++)
            tone += word[used] == '#' ? 1 : -1;
        return tone;
    }

    public static float Frequency(float note) => 440f * MathF.Pow(2f, (note - 69f) / 12f);
}
