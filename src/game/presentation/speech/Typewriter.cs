namespace Cindervale;

/// <summary>Lets the signs of a text appear one by one, as fast as somebody speaks, who halts where a thought ends.</summary>
/// <param name="text">Already has its full size with the first letter.</param>
/// <param name="halt">Seconds after a comma, a question and a call.</param>
/// <param name="dotsOfSilence">So many in a row are a longer silence; a full stop alone is none.</param>
public sealed class Typewriter(UIText text, float halt, int dotsOfSilence)
{
    // Seconds.
    public const float BetweenLetters = 0.0268f;
    private const float Silence = 0.3216f;

    private string words = "";
    private int next, dots;

    public bool IsDone => next >= words.Length;

    /// <summary>What the last letter asks for, in seconds.</summary>
    public float Pause { get; private set; }

    /// <param name="sentence">May have tags; they are not typed.</param>
    public void Begin(string sentence)
    {
        text.Text = sentence;
        text.LettersShown = 0;
        (words, next, dots) = (text.Words, 0, 0);
    }

    /// <returns>The letter that has appeared. Of signs that are two in memory, the first half.</returns>
    public char Type()
    {
        char letter = words[next];
        next += char.IsHighSurrogate(letter) && next + 1 < words.Length ? 2 : 1;
        text.LettersShown++;
        dots = letter == '.' ? dots + 1 : 0;
        Pause = letter switch
        {
            '!' or ',' or '?' => halt,
            '.' when dots >= dotsOfSilence => Silence,
            _ => BetweenLetters,
        };
        return letter;
    }
}
