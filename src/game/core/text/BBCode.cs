/*
 * Turns marked-up text into the interface's colour and size tags, line by line first and then as a
 * whole. Each line loses the marks that apply here, is dropped if a mark for others remains, and
 * otherwise gets its spacing from the lines kept before it. Only then are surplus blank lines
 * collapsed and style words replaced.
 */
namespace Cindervale;

/// <summary>
/// The markup of long texts that are written once for every edition: version notes, privacy pages. [h1], [b], [b2] and [dim] style words; a mark such as
/// [desktop] or [exclude_keyboard] says for whom a line is.
/// </summary>
public static class BBCode
{
    private const string SmallGap = "<size=12>\n</size>";

    /// <summary>
    /// Must stand above the two arrays, since static fields are initialised in textual order: the
    /// running system's mark has to be in the first to be kept out of the second.
    /// </summary>
    private static readonly string system = OperatingSystem.IsWindows() ? "[windows]" : OperatingSystem.IsMacOS() ? "[macos]" : "[linux]";

    /// <summary>Lines for us.</summary>
    private static readonly string[] good =
        ["[desktop]", system, "[keyboard]", "[mobile_and_keyboard]", "[custom_gamepads]",
            "[exclude_mobile]", "[exclude_steam]", "[exclude_website]", "[image_01]", "[image_02]"];

    /// <summary>Lines for others.</summary>
    private static readonly string[] bad = [.. new[]
    {
        "[android]", "[ios]", "[mobile]", "[steam]", "[windows]", "[macos]", "[linux]",
        "[itch]", "[google_play]", "[website_or_itch]", "[website]", "[ios_or_google_play]", "[exclude_keyboard]",
    }.Except(good)];

    private static readonly (string Tag, string Becomes)[] styles =
    [
        ("[h1]", "\n<size=17><color=#00c0ff>"),
        ("[/h1]", "</color></size>"),
        ("[b]", "<color=#ffd98a>"),
        ("[/b]", StringConsts.ClosingColorTag),
        ("[b2]", "<color=#ff9a57>"),
        ("[/b2]", StringConsts.ClosingColorTag),
        ("[dim]", "<color=#a48fbb>"),
        ("[/dim]", StringConsts.ClosingColorTag),
        ("•", $"<color=#ffc145>•{StringConsts.ClosingColorTag}"),
    ];

    /// <summary>The text as the interface shows it.</summary>
    public static string? ParseAsIngameText(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        var kept = New.StringBuilder("");
        bool isAfterBold = false, isUnderHeader = false;
        foreach (string written in text.Split('\n'))
        {
            string line = written;
            foreach (string mark in good)
                line = line.Replace(mark, "", StringComparison.Ordinal);
            line = line.Trim();
            if (Array.Exists(bad, mark => line.Contains(mark, StringComparison.Ordinal)))
                continue;
            // The blank line after a [b] line shrinks to a small gap; a dropped line in between
            // leaves the flag as it was.
            if (isAfterBold && line.Length == 0)
            {
                kept.Append(SmallGap);
                isAfterBold = false;
                continue;
            }

            bool isHeader = line.StartsWith("[h1]", StringComparison.Ordinal);
            isAfterBold = line.StartsWith("[b]", StringComparison.Ordinal);
            if (isAfterBold && !isUnderHeader)
                kept.Append(SmallGap);
            // Holds from a header to its first [b] line, which therefore gets no gap above it; the
            // second [b] line does.
            isUnderHeader = isHeader || isUnderHeader && !isAfterBold;
            kept.Append(line).Append('\n');
        }

        string result = kept.ToString();
        // One pass can leave three breaks in a row, so it repeats: five become four, then three,
        // then two.
        while (result.Contains("\n\n\n", StringComparison.Ordinal))
            result = result.Replace("\n\n\n", "\n\n", StringComparison.Ordinal);
        // Comes after the collapse because [h1] brings a line break of its own, which would
        // otherwise be removed as surplus.
        foreach (var (tag, becomes) in styles)
            result = result.Replace(tag, becomes, StringComparison.Ordinal);
        return result.Trim();
    }
}
