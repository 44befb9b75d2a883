namespace Cindervale;

/// <summary>Building texts piece by piece. Numbers and punctuation follow the player's language; every call gives back its builder.</summary>
public static partial class ExtensionMethods
{
    public static StringBuilder Add(this StringBuilder text, string? more) => text.Append(more);

    public static StringBuilder AddNewLine(this StringBuilder text) => text.Append('\n');
    public static StringBuilder AddDoubleNewLine(this StringBuilder text) => text.Append("\n\n");
    public static StringBuilder AddSpace(this StringBuilder text) => text.Append(Language.Current.singleSpace);
    public static StringBuilder AddColonAndSpace(this StringBuilder text) => text.Append(Language.Current.ColonAndSpace);
    public static StringBuilder AddGreyBullet(this StringBuilder text) => text.Append("•".WrapAsGrey());
    public static StringBuilder AddClosingColorTag(this StringBuilder text) => text.Append(StringConsts.ClosingColorTag);
    public static StringBuilder AddClosingSizeTag(this StringBuilder text) => text.Append(StringConsts.ClosingSizeTag);

    public static StringBuilder Replace(this StringBuilder text, string old, int number) => text.Replace(old, NumberFormatter.FormatNumber(number));

    /// <summary>
    /// Replaces everything between two texts, and the texts themselves: "&lt;b*&gt;". With "?" in place of "*" at most one letter may stand
    /// between them, and the first longer place ends the search.
    /// </summary>
    public static StringBuilder WildcardReplace(this StringBuilder text, string find, string replaceWith)
    {
        if (find.Count(static letter => letter is '*' or '?') > 1)
            throw new ArgumentException("Only one wildcard is supported, but more than one was supplied.", nameof(find));
        bool oneLetter = find.Contains('?');
        string[] parts = find.Split(oneLetter ? '?' : '*', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != 2)
            throw new ArgumentException("The wildcard must stand between two texts.", nameof(find));

        string source = text.ToString();
        int done = 0;
        text.Clear();
        while (true)
        {
            int from = source.IndexOf(parts[0], done, StringComparison.Ordinal);
            int tail = from < 0 ? -1 : source.IndexOf(parts[1], from + parts[0].Length, StringComparison.Ordinal);
            int end = tail + parts[1].Length;
            if (tail < 0 || oneLetter && end - from > find.Length)
                return text.Append(source, done, source.Length - done);
            text.Append(source, done, from - done).Append(replaceWith);
            done = end;
        }
    }
}
