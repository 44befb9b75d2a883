namespace Cindervale;

/// <summary>One line of dialogue.</summary>
public readonly record struct Sentence(string theString, SentenceSound sound)
{
    private const int LongestLine = 49; // in chars

    /// <summary>Without a sound; a long sentence is broken once, near its middle.</summary>
    public Sentence(string text) : this(Broken(text), SentenceSound.None) { }

    private static string Broken(string text)
    {
        if (text.Length <= LongestLine)
            return text;
        string[] words = text.Split(' ');
        int last = words.Length / 2;
        return last == 0 ? text : $"{string.Join(' ', words[..(last + 1)])}\n{string.Join(' ', words[(last + 1)..])}".Trim();
    }
}

public enum SentenceSound : byte
{
    None = 0,
    Happy = 1,
    Evil = 2,
}
