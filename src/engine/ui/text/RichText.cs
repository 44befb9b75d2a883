using System.Globalization;

namespace Cindervale.Engine;

/// <summary>A stretch of a text that looks the same from end to end. Without a colour or size of its own it takes those of the text.</summary>
internal readonly record struct TextRun(int Start, int Length, Color? Color, int? Size);

/// <summary>
/// Reads the tags of a text: &lt;color=#rrggbb&gt;, &lt;color=#rrggbbaa&gt; and &lt;size=n&gt;, nested, the values also in double quotes. What is no such tag,
/// or has no partner, is text like any other.
/// </summary>
internal static class RichText
{
    private struct Tag
    {
        public int Start, Length, Size;
        public Color Color;
        public bool IsColor, Opens, HasPartner;
    }

    private static readonly List<Tag> tags = [];
    private static readonly List<int> open = []; // indexes of tags that wait for their end

    public static void Read(string text, List<TextRun> into)
    {
        FindTags(text);
        open.Clear();
        int from = 0;
        for (int i = 0; i < tags.Count; i++)
        {
            var tag = tags[i];
            if (!tag.HasPartner)
                continue;
            Add(from, tag.Start);
            from = tag.Start + tag.Length;
            if (tag.Opens)
                open.Add(i);
            else
                open.RemoveAt(open.Count - 1);
        }

        Add(from, text.Length);

        void Add(int start, int end)
        {
            if (start == end)
                return;
            Color? color = null;
            int? size = null;
            foreach (int index in open)
            {
                if (tags[index].IsColor)
                    color = tags[index].Color;
                else
                    size = tags[index].Size;
            }

            into.Add(new TextRun(start, end - start, color, size));
        }
    }

    /// <summary>The words alone, as they are read on the screen.</summary>
    public static string WithoutTags(string text)
    {
        var runs = Lent<TextRun>.Take();
        Read(text, runs);
        var words = string.Concat(runs.Select(run => text.Substring(run.Start, run.Length)));
        Lent<TextRun>.Return(runs);
        return words;
    }

    /// <summary>Makes words of other people harmless: they can neither colour nor resize anything, nor break lines.</summary>
    public static string Plain(string text, int longest)
    {
        if (text.Length > longest)
            text = text[..(longest > 0 && char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)]; // half a sign is none
        bool isPlain = true;
        foreach (char sign in text)
            isPlain &= sign is not ('<' or '>') && !char.IsControl(sign);
        if (isPlain)
            return text;
        var kept = new System.Text.StringBuilder(text.Length);
        foreach (char sign in text)
        {
            if (!char.IsControl(sign))
                kept.Append(sign switch { '<' => '＜', '>' => '＞', _ => sign });
        }

        return kept.ToString();
    }

    private static void FindTags(string text)
    {
        tags.Clear();
        open.Clear();
        for (int at = text.IndexOf('<', StringComparison.Ordinal); at >= 0; at = at + 1 < text.Length ? text.IndexOf('<', at + 1) : -1)
        {
            if (!TryRead(text, at, out var tag))
                continue;
            if (tag.Opens)
            {
                open.Add(tags.Count);
            }
            else if (open.Count > 0 && tags[open[^1]].IsColor == tag.IsColor)
            {
                tags[open[^1]] = tags[open[^1]] with { HasPartner = true };
                open.RemoveAt(open.Count - 1);
                tag.HasPartner = true;
            }
            tags.Add(tag);
        }
    }

    private static bool TryRead(string text, int at, out Tag tag)
    {
        tag = default;
        int end = text.IndexOf('>', at);
        if (end < 0)
            return false;
        var inside = text.AsSpan(at + 1, end - at - 1);
        tag.Start = at;
        tag.Length = end - at + 1;
        switch (inside)
        {
            case "/color":
                tag.IsColor = true;
                return true;
            case "/size":
                return true;
        }

        tag.Opens = true;
        tag.IsColor = inside.StartsWith("color=");
        if (!tag.IsColor && !inside.StartsWith("size="))
            return false;
        var value = inside[(inside.IndexOf('=') + 1)..];
        if (value is ['"', .. var quoted, '"'])
            value = quoted;
        return tag.IsColor
            ? value is ['#', ..] && Color.TryHex(value, out tag.Color)
            : int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out tag.Size) && tag.Size is > 0 and < 1000;
    }
}
