namespace Cindervale;

/// <summary>What somebody has to say, line by line, and what he does afterwards.</summary>
public sealed partial class Conversation : CinderClass
{
    private readonly List<Sentence> sentences = [];

    /// <summary>Once, when his speech bubble closes.</summary>
    public Action? actionOnEnd { get; init; }

    public int TotalSentences => sentences.Count;
    public Sentence GetSentence(int index) => sentences[index];

    /// <summary>What does not depend on the run.</summary>
    /// <param name="lines">Their ID, without the number.</param>
    public static Conversation Of(string lines)
    {
        var conversation = new Conversation();
        conversation.AddLines(lines, "[x]", "");
        return conversation;
    }

    /// <summary>Lines that follow each other end in 1, 2, 3: whoever writes a further one only adds its text.</summary>
    /// <param name="stringID">Without the number.</param>
    /// <param name="placeholder">Stands in them for something that changes.</param>
    /// <param name="value">What it is now.</param>
    private void AddLines(string stringID, string placeholder, string value)
    {
        if (db.HasString(stringID)) // a single one has no number
            Add(stringID);
        for (int i = 1; db.HasString(stringID + i); i++)
            Add(stringID + i);

        void Add(string lineID) => sentences.Add(new Sentence(GetString(lineID).Replace(placeholder, value, StringComparison.Ordinal)));
    }
}
