namespace Cindervale.Engine;

/// <summary>Walks through a recipe or score line by line and word by word, and remembers what could not be understood.</summary>
/// <remarks>A mistake costs the word or line it stands in, never the whole game: it is noted with file and line, and reading goes on.</remarks>
public sealed class SoundText(string file, string text, List<string> problems)
{
    private readonly string[] lines = text.Split('\n');
    private string[] words = [];
    private int line = -1;
    private int next;

    /// <summary>The file's name without its folder and ending.</summary>
    public string Name { get; } = file[(file.LastIndexOf('/') + 1)..].Split('.')[0];

    public bool IsIndented { get; private set; }
    public bool HasWord => next < words.Length;
    public string Word => words[next];

    /// <summary>The current line without its comment, for lines that are more than words.</summary>
    public string Line { get; private set; } = "";

    /// <summary>Goes to the next line that says something; false at the end of the text.</summary>
    public bool NextLine()
    {
        while (++line < lines.Length)
        {
            // "#" is also the sign of a raised note, so a comment starts a line or follows a blank.
            Line = lines[line].StartsWith('#') ? "" : lines[line].Split(" #")[0].TrimEnd();
            words = Line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            next = 0;
            IsIndented = Line.Length > 0 && char.IsWhiteSpace(Line[0]);
            if (words.Length > 0)
                return true;
        }
        return false;
    }

    public string Take() => HasWord ? words[next++] : "";

    /// <summary>Takes the next word as a plain number, or leaves it and answers the given one.</summary>
    public float TakeNumber(float otherwise)
    {
        if (!HasWord || !Sweep.ReadNumber(Word, out float value))
            return otherwise;
        next++;
        return value;
    }

    /// <summary>Takes a number that must be there.</summary>
    public float TakeNumber(string meaning)
    {
        float value = TakeNumber(float.NaN);
        if (!float.IsNaN(value))
            return value;
        Complain($"{meaning} must be a number; 0 is used");
        return 0f;
    }

    public Sweep TakeSweep(string meaning)
    {
        if (HasWord && Sweep.Read(Word) is { } sweep)
        {
            next++;
            return sweep;
        }
        Complain($"{meaning} must be a number, a note or a slide such as 900>300; 1 is used");
        return new Sweep(1f);
    }

    public bool IsSweep => HasWord && Sweep.Read(Word) != null;

    /// <summary>The current line as editors count.</summary>
    public int LineNumber => line + 1;

    public void Complain(string what) => Complain(what, LineNumber);

    public void Complain(string what, int lineNumber)
    {
        string problem = $"{file}, line {lineNumber}: {what}.";
        if (!problems.Contains(problem)) // a section is counted out as often as it is played
            problems.Add(problem);
    }
}
