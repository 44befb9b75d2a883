using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Cindervale;

/// <summary>Small helpers for texts.</summary>
public static partial class ExtensionMethods
{
    private static readonly string[] lineBreaks = ["\r\n", "\r", "\n"];

    /// <summary>Neither null nor empty.</summary>
    public static bool HasLength([NotNullWhen(true)] this string? text) => !string.IsNullOrEmpty(text);

    public static string AddThreeDots(this string text) => text + Language.Current.threeDots;

    /// <summary>Each word begins with a capital and goes on in small letters; words in capitals, such as "NPC", stay.</summary>
    public static string ToTitleCase(this string text)
    {
        char[] letters = text.ToCharArray();
        for (int start = 0; start < letters.Length; start++)
        {
            if (!char.IsLetter(letters[start]))
                continue;
            int end = start + 1;
            while (end < letters.Length && (char.IsLetter(letters[end]) || letters[end] == '\''))
                end++;
            var word = letters.AsSpan(start, end - start);
            if (word.Length == 1 || !IsUpper(word))
            {
                for (int i = 0; i < word.Length; i++)
                    word[i] = i == 0 ? char.ToUpperInvariant(word[i]) : char.ToLowerInvariant(word[i]);
            }

            start = end;
        }

        return new string(letters);

        static bool IsUpper(ReadOnlySpan<char> word)
        {
            foreach (char letter in word)
            {
                if (char.IsLower(letter))
                    return false;
            }

            return true;
        }
    }

    /// <summary>The name in a line such as "Max Health: 5": some languages write a colon of their own, or put a blank before it.</summary>
    public static string WithoutColon(this string text) =>
        text.Replace(StringConsts.NonBreakingSpace + ":", "", StringComparison.Ordinal).Replace(":", "", StringComparison.Ordinal)
            .Replace("：", "", StringComparison.Ordinal);

    /// <summary>For headings and labels. Markup must be added afterwards.</summary>
    public static string InCapitals(this string text) => Language.Current.Capitals(text);

    /// <summary>For headings over groups: in capitals, the first of each word larger.</summary>
    public static string WithFancyHeaderSizes(this string text, int size) => Language.Current.UsesFancyHeaderSizes
        ? string.Join(' ', text.InCapitals().Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => $"<size={size}>{word[0]}</size>{word[1..]}"))
        : text;

    /// <summary>For titles whose values have a colour of their own.</summary>
    public static string InCapitalsButForTags(this string text) => text.Contains('<')
        ? string.Concat(TagsAndWords().Matches(text).Select(static part => part.ValueSpan[0] == '<' ? part.Value : part.Value.InCapitals()))
        : text.InCapitals();

    [GeneratedRegex("<[^>]*>|[^<]+|<")]
    private static partial Regex TagsAndWords();

    /// <summary>The first of the longest.</summary>
    public static string Longest(this IEnumerable<string> texts)
    {
        string longest = "";
        foreach (string text in texts)
        {
            if (text.Length > longest.Length)
                longest = text;
        }

        return longest;
    }

    public static string UppercaseFirstLetter(this string text) => text.Length == 0 ? text : char.ToUpperInvariant(text[0]) + text[1..];
    public static bool FirstLetterIsUppercase(this string text) => text.Length > 0 && text[0] == char.ToUpperInvariant(text[0]);

    /// <summary>Empty lines stay.</summary>
    public static string[] ToLines(this string text) => text.Split(lineBreaks, StringSplitOptions.None);

    /// <summary>Empty parts stay.</summary>
    public static string[] Explode(this string text, string separator) => text.Split(separator);

    /// <summary>The parts between white space, empty ones too.</summary>
    public static string[] Words(this string text) => text.Split((char[]?)null);

    [return: NotNullIfNotNull(nameof(bytes))]
    public static string? ToBase64(this byte[]? bytes) => bytes == null ? null : Convert.ToBase64String(bytes);

    public static string ToIniStringValue(this bool value) => value ? StringConsts.True : StringConsts.False;

    /// <summary>A stack trace without the places in the source, and with our name in short: fit for reports.</summary>
    public static string ToPrettyStackTrace(this string text)
    {
        var pretty = new StringBuilder();
        var reader = new StringReader(text);
        while (reader.ReadLine() is { } line)
        {
            int place = line.IndexOf(") in ", StringComparison.Ordinal);
            if (place < 0)
                place = line.IndexOf(") (at ", StringComparison.Ordinal);
            pretty.Append(place < 0 ? line : line[..(place + 1)]).Append('\n');
        }

        return pretty.Replace("Cindervale2.", "CV2.").Replace("Cindervale.", "CV2.").ToString();
    }
}
